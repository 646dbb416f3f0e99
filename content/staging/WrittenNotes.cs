/*
 * Turns a cue of a staged scene into the notes that playing it should leave. Of chooses by who the
 * cue is for: a few fixed names are answered directly, the parts of the house go to OfHouse, and
 * any other name is taken as a figure or thing by OfActing, which chooses by what is done. No
 * arrays at all means that nothing is demanded of the cue. IsLast keeps out cues whose effect is
 * replaced within the same moment.
 */
using Quorel.Features.Cutscene.Acting;

namespace Quorel.Content.Staging;

/// <summary>What must be played of each cue, in the words of <see cref="StageNotes"/>.</summary>
sealed class WrittenNotes(Company company, StagedScene scene)
{
    readonly SceneTexts m_texts = new(scene);
    readonly SceneSounds m_sounds = new(company, scene);

    /// <summary>Returns the notes that a cue must leave, one of each array: in a choir one has the balloon.</summary>
    public IEnumerable<string[]> Of(StageCue cue) => cue.Who switch
    {
        "view" => [[StageNotes.Goes("View")]],
        "ground" => [[StageNotes.Goes("Ground")]],
        "sound" or "music" =>
            cue.What.EndsWith("off", StringComparison.Ordinal) ? [] : [[StageNotes.Heard(m_sounds.Number(cue.What))]],
        "voice" => [[StageNotes.Voice(int.Parse(cue.What))]],
        "tell" => [[StageNotes.Told(m_texts.Narrations.IndexOf(cue.Text) + 1)]],
        "sign" => [[StageNotes.Label(m_texts.Labels.IndexOf(cue.Text) + 1)]],
        "light" or "curtain" or "rowA" => OfHouse(cue),
        _ => OfActing(cue),
    };

    IEnumerable<string[]> OfHouse(StageCue cue)
    {
        // Only the first word is the state; words after it don't reach the note.
        if (cue.What != "") yield return [StageNotes.Rig(cue.Who, cue.What.Split(' ')[0])];
        // Labels count from 1 in the notes, so the first text gives 1, and a text that isn't in
        // the list gives 0.
        if (cue is { Who: "curtain", Text: not "" })
            yield return [StageNotes.Label(m_texts.Labels.IndexOf(cue.Text) + 1)];
        if (cue is { Who: "rowA", Text: not "" })
            yield return [StageNotes.Line(SequenceTemplates.RigName + "rowA", m_texts.Message(cue.Text))];
    }

    IEnumerable<string[]> OfActing(StageCue cue)
    {
        bool isPerson = scene.Roles.Contains(cue.Who);
        switch (cue.What)
        {
            case "state": yield return [StageNotes.Rig(cue.Who, cue.Text)]; break;
            case "name": yield return [StageNotes.Label(m_texts.Labels.IndexOf(cue.Text) + 1)]; break;
            case "says":
                // A scene whose kind has its own words expects message 1, whatever the cue's text
                // is.
                int message = scene.Kind.HasOwnWords ? 1 : m_texts.Message(cue.Text);
                // One array for all speakers, so a line from any of them is enough. A speaker
                // listed in the voices is expected under the name of the voice.
                yield return [.. cue.Speakers.Select(one => StageNotes.Line(scene.Voices.ContainsKey(one)
                    ? SequenceTemplates.VoiceOf(one)
                    : one, message))];
                // A second array, thus a second demand, made only if at least one speaker has a
                // role in the scene.
                if (cue.Speakers.Any(scene.Roles.Contains)) yield return [.. cue.Speakers.Select(StageNotes.Speaks)];
                break;
            // Marks count from 1 but faces, below, from 0.
            case "mark": yield return [StageNotes.Signs(cue.Who, Array.IndexOf(Company.Marks, cue.Text) + 1)]; break;
            // If a later cue replaces this one, no case matches and the cue demands nothing.
            case "face" when IsLast(cue, "face"):
                yield return [StageNotes.Face(cue.Who, Array.IndexOf(Puppet.Faces, cue.Text))];
                break;
            case "tilt" when IsLast(cue, "tilt"): yield return [StageNotes.Tilt(cue.Who, cue.Number)]; break;
            case "moves" when IsLast(cue, "moves", "goes", "still"):
                yield return [StageNotes.Move(cue.Who, cue.Text)];
                break;
            case "still" when IsLast(cue, "moves", "goes", "still"): yield return [StageNotes.Move(cue.Who, "")]; break;
            case "goes" or "at": yield return [StageNotes.Goes(cue.Who)]; break;
            case "pale": yield return [StageNotes.Pale(cue.Who)]; break;
            case "opens": yield return [StageNotes.Opens(cue.Who)]; break;
            case "takes" or "wears" or "carries" or "hides" when IsLast(cue, "takes", "wears", "carries", "hides"):
                yield return [StageNotes.Has(cue.Who, cue.Text)];
                break;
            // The note is turned round: what is ridden has the rider.
            case "rides": yield return [StageNotes.Has(cue.Text, cue.Who)]; break;
        }
        // A person who goes must also be seen moving, besides the note of the place above. Rolling
        // is left out, as it is in IsLast.
        if (cue.What == "goes" && isPerson && cue.Text != "roll" && IsLast(cue, "moves", "goes", "still"))
            yield return [StageNotes.Move(cue.Who, cue.Text)];
    }

    /// <summary>Whether no later cue of this moment replaces the cue. A carried figure does nothing else.</summary>
    bool IsLast(StageCue cue, params string[] kinds)
    {
        // Only cues further down the list with the same time and part count as later. If a figure
        // first "moves" and then is "still" in one moment, only "still" leaves its note.
        var later = scene.Cues.Skip(scene.Cues.IndexOf(cue) + 1)
            .Where(other => other.At == cue.At && other.Part == cue.Part).ToList();
        // Another cue that carries or drops this figure overrides it too, whatever kinds were
        // asked for.
        return !later.Exists(other => other.Who == cue.Who && kinds.Contains(other.What)
            && !(other.What == "goes" && other.Text == "roll"))
            && !later.Exists(other => other.Text == cue.Who && other.What is "carries" or "drops");
    }
}
