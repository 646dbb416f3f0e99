using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>
/// Tells a writer all that happens in a sequence: first what its players do, then cue by cue what happens around them.
/// Seconds count from its beginning.
/// </summary>
sealed class SequenceCues(StageWriter writer, Company company, StagedSequence sequence, SceneTexts texts,
    SceneSounds sounds)
{
    /// <summary>The seconds after their last word for which upright windows may show only those who talk.</summary>
    const double Talk = 2;

    /// <summary>Where row A's balloons end, from the middle of the stage: at the left, where nobody stands.</summary>
    static readonly Vector2 s_overRowA = new(-400, -262);

    readonly StagedScene m_scene = sequence.Scene;
    readonly double m_length = sequence.To - sequence.From;
    readonly List<StageCue> m_cues = CuesOf(sequence);
    readonly List<Role.Way> m_views = [], m_grounds = [];

    public void Write()
    {
        if (sequence.Players.Count > 0) Play();
        foreach (var cue in m_cues) Write(cue, Math.Min(m_length, cue.At + (cue.Lasts > 0 ? cue.Lasts : 1)));
        if (m_scene.Kind.IsPerformance && (sequence.Players.Count == 0 || sequence.Path.StartsWith("Staging/")))
            Perform();
        if (m_scene.Kind.HasVoices && sequence.Players.Count > 0)
            foreach (var (at, voice) in new StageVoices(company.Folder).Of(m_cues, SlotOf))
                writer.Voice(at, m_length, voice);
        if (m_views.Count > 0)
            writer.Timeline("View", SequenceTemplates.View).Role("View", new()
            {
                Ways = [.. m_views],
                // Upright windows find the middle by themselves.
                UprightWays = [.. m_views.Select(static way => way with
                {
                    From = way.From with { X = 0, Y = 0 }, To = way.To with { X = 0, Y = 0 }
                })],
            });
        if (m_grounds.Count > 0)
            writer.Timeline("Ground", SequenceTemplates.Ground).Role("Ground", new() { Ways = [.. m_grounds] });
    }

    static List<StageCue> CuesOf(StagedSequence sequence) =>
        [.. from one in sequence.Parts
            let number = sequence.Scene.Parts.IndexOf(one.Part)
            from cue in sequence.Scene.Cues
            where cue.Part == number && (sequence.Takes?.Invoke(cue) ?? true)
            let at = cue.At - one.Part.Begins + one.At - sequence.From
            where at >= 0
            orderby at
            select cue with { At = at }];

    void Play()
    {
        var rehearsal = new Rehearsal(company, m_scene, sequence.Parts, sequence.GoesOn);
        foreach (var player in sequence.Players) writer.Timeline(player.Role, player.Owner);
        // Players come in such an order that a figure moves before what it holds.
        foreach (var player in sequence.Players)
            writer.Role(player.Role, rehearsal.RoleOf(player.Role, sequence.From, sequence.To, player.Frame));
        // Hands that belong to another sequence are found through a timeline of their own.
        foreach (string holder in rehearsal.Holders.Except(sequence.Players.Select(static one => one.Role)))
            if (SequenceList.OwnerOf(m_scene, holder) is { } owner) writer.Timeline(holder, owner);
    }

    void Write(StageCue cue, double until)
    {
        switch (cue.Who)
        {
            case "view": MoveView(cue); break;
            case "ground": MoveGround(cue); break;
            case "sound" or "music": Sound(cue); break;
            case "voice": writer.Voice(cue.At, m_length, int.Parse(cue.What)); break;
            case "tell": writer.Tells(cue.At, until, texts.Narrations.IndexOf(cue.Text) + 1); break;
            case "sign": HangSign(cue, until); break;
            case "light" or "curtain" or "rowA": MoveHouse(cue, until); break;
            default: Act(cue, until); break;
        }
    }

    void MoveView(StageCue cue)
    {
        var (x, y, size) = ((float)cue.There!.X, (float)cue.There.Y, (float)cue.There.Size);
        m_views.Add(WayOf(cue, m_views is [.., var last] ? last.To : default, new(-x * size, -y * size, 0, size)));
    }

    void MoveGround(StageCue cue)
    {
        var here = m_grounds is [.., var last] ? last.To : Vector4.UnitW;
        m_grounds.Add(WayOf(cue, here, here with { X = here.X + (float)cue.There!.X }));
    }

    static Role.Way WayOf(StageCue cue, Vector4 from, Vector4 to) =>
        new((float)cue.At, (float)(cue.At + cue.Lasts), from, to, 0);

    void Sound(StageCue cue)
    {
        if (cue.What.EndsWith("off", StringComparison.Ordinal) || sounds.Number(cue.What) is not (> 0 and var id))
            return;
        bool isMusic = cue.Who == "music";
        // A sound that goes on is ended by its own "off", and a song by the next one.
        var off = m_cues.Find(other => other.Who == cue.Who && other.At > cue.At
            && (isMusic || other.What == cue.What + " off"));
        // A song may begin at one of its sections.
        string[] song = cue.What.Split(' ');
        double start = isMusic ? company.SongBook.StartOf(song[0], song.ElementAtOrDefault(1) ?? "") : 0;
        writer.Sound(cue.At, off?.At ?? m_length, id, ends: isMusic || off != null, start);
    }

    void HangSign(StageCue cue, double until)
    {
        string place = cue.What["at ".Length..];
        string? wearer = OwnerOf(place);
        writer.Label(cue.At, until, wearer != null ? SceneTexts.Pinned : SceneTexts.Sign, LabelOf(cue),
            wearer ?? SequenceTemplates.SignAt(place), WidthOf(cue.Text));
        if (!m_scene.Kind.IsPerformance) return;
        // A sign is for all people on the stage, both when it comes and when it goes.
        int[] all = [.. Enumerable.Range(1, m_scene.Roles.Length)];
        writer.Awaits(cue.At, all);
        writer.Awaits(until, all);
    }

    /// <summary>Moves the light, the curtain or row A, and shows the curtain's title or what row A shouts.</summary>
    void MoveHouse(StageCue cue, double until)
    {
        string rig = SequenceTemplates.RigName + cue.Who;
        if (cue.What != "") Rig(cue, cue.What.Split(' ')[0]);
        if (cue is { Who: "curtain", Text: not "" }) writer.Label(cue.At, until, SceneTexts.Title, LabelOf(cue), rig);
        if (cue is { Who: "rowA", Text: not "" })
            writer.Says(cue.At, until, 0, texts.Message(cue.Text), TypeOf(cue.Text), s_overRowA, rig);
    }

    /// <summary>Gives a piece of machinery a state, which lasts until its next one.</summary>
    void Rig(StageCue cue, string state)
    {
        double until = m_cues.Find(other => other.Who == cue.Who && other.At > cue.At && other.What != "")?.At
            ?? m_length;
        string rig = SequenceTemplates.RigName + cue.Who, figure = m_scene.Rigs.GetValueOrDefault(cue.Who)?.On ?? "";
        if (OwnerOf(figure) != null) writer.State(figure, cue.At, until, state, rig);
        else writer.Timeline(rig, rig).State(rig, cue.At, until, state);
    }

    /// <summary>Writes people's words, name plates and marks. What people do is in their roles.</summary>
    void Act(StageCue cue, double until)
    {
        switch (cue.What)
        {
            case "state": Rig(cue, cue.Text); break;
            case "says" when m_scene.Voices.ContainsKey(cue.Speakers[0]):
                writer.Says(cue.At, until, 0, texts.Message(cue.Text), TypeOf(cue.Text), default,
                    SequenceTemplates.VoiceOf(cue.Speakers[0]));
                break;
            case "says":
                foreach (string speaker in cue.Speakers) Say(speaker, cue, until);
                break;
            case "name": Introduce(cue, until); break;
            case "mark" when SlotOf(cue.Who) is > 0 and var slot:
                writer.Mark(cue.At, until, slot, Array.IndexOf(Company.Marks, cue.Text) + 1);
                break;
        }
    }

    void Say(string speaker, StageCue cue, double until)
    {
        int slot = SlotOf(speaker);
        if (slot == 0) return;
        var place = PlaceOf(speaker, cue.At, cue.Part);
        // A person who sits on another one's head is about half as large.
        double size = place?.What == "rides"
            ? .35
            : (place?.There ?? m_scene.Spots.GetValueOrDefault(speaker))?.Size ?? .62;
        writer.Says(cue.At, until, slot, m_scene.Kind.HasOwnWords ? slot : texts.Message(cue.Text), TypeOf(cue.Text),
            new(0, (float)(Body.Tall * size)));
        if (m_scene.Kind.HasOwnWords) writer.Voice(cue.At, m_length, slot * 10 + 1);
    }

    void Introduce(StageCue cue, double until)
    {
        // A person who sits on another one's head shares that one's name plate.
        string figure = PlaceOf(cue.Who, cue.At) is { What: "rides", Text: var carrier } ? carrier : cue.Who;
        if (OwnerOf(figure) is not { } owner) return;
        writer.Label(cue.At, until, SceneTexts.Role, LabelOf(cue), owner, WidthOf(cue.Text));
        if (m_cues.Exists(said => said.What == "says" && said.At < cue.At && said.At + said.Lasts + Talk > cue.At))
            writer.Awaits(cue.At, [SlotOf(cue.Who)]);
    }

    /// <summary>Returns the cue that has put a person where they are: at a place, or on another one's head.</summary>
    StageCue? PlaceOf(string who, double at, int part = int.MaxValue) =>
        m_scene.Cues.LastOrDefault(cue => cue.Who == who && (cue.There != null || cue.What == "rides")
            && cue.Part <= part && cue.At <= at + sequence.From);

    /// <summary>Writes the clock of a performance, its beams of light, and the lines of its songs.</summary>
    void Perform()
    {
        if (sequence.Players.Count == 0) writer.Counts(m_scene.Clock.From, m_scene.Clock.To);
        foreach (var (from, to, who, alone) in Beams().Where(beam => IsSeen(beam.From)))
            writer.Follows(from - sequence.From, to - sequence.From,
                [.. who.Select(one => Array.IndexOf(m_scene.Roles, one) + 1)], alone);
        var songs = new SceneSongs(company, m_scene);
        foreach (var line in songs.Lines.Where(line => IsSeen(line.From)))
            writer.Sings(line.From - sequence.From, line.To - sequence.From, songs.Words.IndexOf(line.Words) + 1);

        bool IsSeen(double at) => at >= sequence.From && at < sequence.To;
    }

    /// <summary>
    /// Returns the beams of light. A beam is on the people who speak, until soon after their last word, unless the
    /// light shows the whole stage.
    /// </summary>
    IEnumerable<(double From, double To, string[] Who, bool Alone)> Beams()
    {
        const double gap = 1.2;
        var lights = m_scene.Cues.Where(static cue => cue.Who == "light").ToList();
        var says = m_scene.Cues.Where(static cue => cue.What == "says").OrderBy(static cue => cue.At).ToList();
        for (int i = 0; i < says.Count; i++)
        {
            double over = says[i].At + says[i].Lasts, next = i + 1 < says.Count ? says[i + 1].At : over;
            string[] who = [.. says[i].Speakers.Intersect(m_scene.Roles)];
            if (who.Length > 0
                && lights.FindLast(light => light.At <= says[i].At)?.What is null or "follow" or "dusk" or "night")
                yield return (says[i].At, next < over + gap ? Math.Max(next, says[i].At + 0.1) : over, who, false);
        }
        foreach (var light in lights.Where(static light => light.What.StartsWith("only ", StringComparison.Ordinal)))
            yield return (light.At, lights.Find(other => other.At > light.At)?.At ?? m_scene.Seconds,
                [light.What[5..]], true);
    }

    string? OwnerOf(string who) => sequence.Players.FirstOrDefault(player => player.Role == who)?.Owner;
    int SlotOf(string who) => sequence.Slots.ToList().IndexOf(who) + 1;
    int LabelOf(StageCue cue) => texts.Labels.IndexOf(cue.Text) + 1;

    static FMessageType TypeOf(string text) =>
        text[0] == '('
            ? FMessageType.Ballon_Inner
            : text.Any(char.IsLetter) && text == text.ToUpperInvariant() ? FMessageType.Ballon_Shout
            : FMessageType.Ballon_Default;

    /// <summary>Returns the width of a sign or a name plate.</summary>
    static int WidthOf(string text) => 36 + 11 * text.Length;
}
