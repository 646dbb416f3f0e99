using System.Numerics;
using Quorel.Content.Templates;
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Acting;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Content.Staging;

/// <summary>Every sequence of every scene.</summary>
public sealed class SequenceTemplates : ITemplates
{
    /// <summary>The object that is moved and sized when the view changes.</summary>
    public const string View = "ctrlScaleObj";

    /// <summary>The object whose place tells how far the ground has gone.</summary>
    public const string Ground = "Ground";

    /// <summary>Before the name of each piece of machinery, so that nothing else is taken for it.</summary>
    public const string RigName = "Rig_";

    /// <summary>For so many seconds after their last word upright windows may look at those who talk alone.</summary>
    const double Talk = 2;

    /// <summary>
    /// Where row A's balloons end, from the middle of the stage: at the left, where nobody stands behind.
    /// </summary>
    static readonly Vector2 s_overRowA = new(-400, -262);

    public void Write(TemplateBook book)
    {
        var company = new Company(Tool.ProjectFolder.Content);
        foreach (var scene in StagedScene.All(company))
        {
            if (scene.Faults.Count > 0)
            {
                book.Add($"Staging/{scene.Folder}/{scene.Name}",
                    _ => throw new InvalidDataException(string.Join("\n  ", scene.Faults)));
                continue;
            }
            var (texts, sounds) = (new SceneTexts(scene), new SceneSounds(company, scene));
            foreach (var sequence in SequenceList.Of(scene))
                book.Add(sequence.Path, t => Write(t, company, sequence, texts, sounds));
        }
    }

    public static void Write(TemplateMaker t, Company company, StagedSequence sequence, SceneTexts texts,
        SceneSounds sounds) =>
            Write(new SequenceWriter(t, sequence.To - sequence.From), company, sequence, texts, sounds);

    public static void Write(StageWriter writer, Company company, StagedSequence sequence, SceneTexts texts,
        SceneSounds sounds)
    {
        var (scene, begin, end) = (sequence.Scene, sequence.From, sequence.To - sequence.From);
        if (sequence.Players.Count > 0)
        {
            var rehearsal = new Rehearsal(company, scene, sequence.Parts, sequence.GoesOn);
            foreach (var player in sequence.Players) writer.Timeline(player.Role, player.Owner);
            // Whoever holds something moves first.
            foreach (var player in sequence.Players)
                writer.Role(player.Role, rehearsal.RoleOf(player.Role, begin, begin + end, player.Frame));
            NameHolders(writer, scene, sequence, rehearsal);
        }
        var cues = (from one in sequence.Parts
                    let number = scene.Parts.IndexOf(one.Part)
                    from cue in scene.Cues
                    where cue.Part == number && (sequence.Takes?.Invoke(cue) ?? true)
                    let at = cue.At - one.Part.Begins + one.At - begin
                    where at >= 0
                    orderby at
                    select cue with { At = at }).ToList();
        Vector4 view = default, ground = Vector4.UnitW;
        var (views, grounds) = (new List<Role.Way>(), new List<Role.Way>());
        foreach (var cue in cues)
        {
            double until = Math.Min(end, cue.At + (cue.Lasts > 0 ? cue.Lasts : 1));
            switch (cue.Who)
            {
                case "view":
                    var (x, y, size) = ((float)cue.There!.X, (float)cue.There.Y, (float)cue.There.Size);
                    var there = new Vector4(-x * size, -y * size, 0, size);
                    views.Add(new((float)cue.At, (float)(cue.At + cue.Lasts), view, there, 0));
                    view = there;
                    break;
                case "ground":
                    var further = ground with { X = ground.X + (float)cue.There!.X };
                    grounds.Add(new((float)cue.At, (float)(cue.At + cue.Lasts), ground, further, 0));
                    ground = further;
                    break;
                case "sound" or "music":
                    if (cue.What.EndsWith("off", StringComparison.Ordinal)) break;
                    // What goes on is ended by its own "off".
                    var off = cues.Find(other => other.Who == cue.Who && other.At > cue.At
                        && (other.What == cue.What + " off" || cue.Who == "music"));
                    int id = sounds.Number(cue.What);
                    // A song may be taken up again in the middle.
                    string[] song = cue.What.Split(' ');
                    double start = cue.Who == "music"
                        ? company.SongBook.StartOf(song[0], song.ElementAtOrDefault(1) ?? "")
                        : 0;
                    if (id > 0) writer.Sound(cue.At, off?.At ?? end, id, off != null || cue.Who == "music", start);
                    break;
                case "voice": writer.Voice(cue.At, end, int.Parse(cue.What)); break;
                case "tell": writer.Tells(cue.At, until, texts.Narrations.IndexOf(cue.Text) + 1); break;
                case "sign":
                    string? wearer = OwnerOf(cue.What[3..]);
                    writer.Label(cue.At, until, wearer != null ? SceneTexts.Pinned : SceneTexts.Sign,
                        texts.Labels.IndexOf(cue.Text) + 1, wearer ?? SignAt(cue.What[3..]), WidthOf(cue.Text));
                    // Signs are for everybody, from their first moment to their last.
                    if (scene.Kind.IsPerformance)
                        foreach (double at in (double[])[cue.At, until])
                            writer.Awaits(at, [.. Enumerable.Range(1, scene.Roles.Length)]);
                    break;
                case "light" or "curtain" or "rowA":
                    if (cue.What != "") Rig(cue, cue.What.Split(' ')[0]);
                    if (cue is { Who: "curtain", Text: not "" })
                        writer.Label(cue.At, until, SceneTexts.Title, texts.Labels.IndexOf(cue.Text) + 1,
                            RigName + "curtain");
                    if (cue is { Who: "rowA", Text: not "" })
                        writer.Says(cue.At, until, 0, texts.Message(cue.Text), TypeOf(cue.Text), s_overRowA,
                            RigName + "rowA");
                    break;
                default:
                    if (cue.What == "state") Rig(cue, cue.Text);
                    else if (cue.What == "says") Says(cue, until);
                    else if (cue.What == "name"
                        && OwnerOf(CarrierOf(scene, cue.Who, cue.At + begin) ?? cue.Who) is { } figure)
                    {
                        writer.Label(cue.At, until, SceneTexts.Role, texts.Labels.IndexOf(cue.Text) + 1, figure,
                            WidthOf(cue.Text));
                        if (cues.Exists(said => said.What == "says" && said.At < cue.At
                            && said.At + said.Lasts + Talk > cue.At))
                                writer.Awaits(cue.At, [SlotOf(cue.Who)]);
                    }
                    else
                        if (cue.What == "mark" && SlotOf(cue.Who) is > 0 and var slot)
                            writer.Mark(cue.At, until, slot, Array.IndexOf(Company.Marks, cue.Text) + 1);
                    break;
            }
        }
        if (scene.Kind.IsPerformance && (sequence.Players.Count == 0 || sequence.Path.StartsWith("Staging/")))
        {
            if (sequence.Players.Count == 0) writer.Counts(scene.Clock.From, scene.Clock.To);
            foreach (var (from, to, who, alone) in Spots(scene)) if (from >= begin && from < begin + end)
                writer.Follows(from - begin, to - begin, [.. who.Select(one => Array.IndexOf(scene.Roles, one) + 1)],
                    alone);
            var songs = new SceneSongs(company, scene);
            foreach (var line in songs.Lines.Where(line => line.From >= begin && line.From < begin + end))
                writer.Sings(line.From - begin, line.To - begin, songs.Words.IndexOf(line.Words) + 1);
        }
        if (scene.Kind.HasVoices && sequence.Players.Count > 0)
            foreach (var (at, voice) in new StageVoices(company.Folder).Of(cues, SlotOf)) writer.Voice(at, end, voice);
        if (views.Count > 0)
            writer.Timeline("View", View).Role("View", new()
            {
                Ways = [.. views],
                // Upright windows find the middle by themselves.
                UprightWays = [.. views.Select(static way => way with
                {
                    From = way.From with { X = 0, Y = 0 }, To = way.To with { X = 0, Y = 0 }
                })],
            });
        if (grounds.Count > 0) writer.Timeline("Ground", Ground).Role("Ground", new() { Ways = [.. grounds] });

        // A state of the machinery lasts until its next one.
        void Rig(StageCue cue, string state)
        {
            double until = cues.Find(other => other.Who == cue.Who && other.At > cue.At && other.What != "")?.At ?? end;
            string rig = RigName + cue.Who, figure = scene.Rigs.GetValueOrDefault(cue.Who)?.On ?? "";
            if (OwnerOf(figure) != null) writer.State(figure, cue.At, until, state, rig);
            else writer.Timeline(rig, rig).State(rig, cue.At, until, state);
        }

        void Says(StageCue cue, double until)
        {
            if (scene.Voices.ContainsKey(cue.Speakers[0]))
            {
                writer.Says(cue.At, until, 0, texts.Message(cue.Text), TypeOf(cue.Text), default,
                    VoiceOf(cue.Speakers[0]));
                return;
            }
            foreach (string speaker in cue.Speakers)
            {
                int slot = SlotOf(speaker);
                if (slot == 0) continue;
                double size = SizeOf(scene, speaker, cue.At + begin, cue.Part);
                writer.Says(cue.At, until, slot, scene.Kind.HasOwnWords ? slot : texts.Message(cue.Text),
                    TypeOf(cue.Text), new(0, (float)(Body.Tall * size)));
                if (scene.Kind.HasOwnWords) writer.Voice(cue.At, end, slot * 10 + 1);
            }
        }

        string? OwnerOf(string who) => sequence.Players.FirstOrDefault(player => player.Role == who)?.Owner;
        int SlotOf(string who) => sequence.Slots.ToList().IndexOf(who) + 1;
    }

    /// <summary>Light is on whoever speaks, until soon after the last word, unless it shows the whole stage.</summary>
    static IEnumerable<(double From, double To, string[] Who, bool Alone)> Spots(StagedScene scene)
    {
        const double gap = 1.2;
        var lights = scene.Cues.Where(static cue => cue.Who == "light").ToList();
        var says = scene.Cues.Where(static cue => cue.What == "says").OrderBy(static cue => cue.At).ToList();
        for (int i = 0; i < says.Count; i++)
        {
            double over = says[i].At + says[i].Lasts, next = i + 1 < says.Count ? says[i + 1].At : over;
            string[] who = [.. says[i].Speakers.Intersect(scene.Roles)];
            if (who.Length > 0
                && lights.FindLast(light => light.At <= says[i].At)?.What is null or "follow" or "dusk" or "night")
                    yield return (says[i].At, next < over + gap ? Math.Max(next, says[i].At + 0.1) : over, who, false);
        }
        foreach (var light in lights.Where(static light => light.What.StartsWith("only ", StringComparison.Ordinal)))
            yield return (light.At, lights.Find(other => other.At > light.At)?.At ?? scene.Seconds, [light.What[5..]],
                true);
    }

    static FMessageType TypeOf(string text) =>
        text[0] == '('
            ? FMessageType.Ballon_Inner
            : text.Any(char.IsLetter) && text == text.ToUpperInvariant() ? FMessageType.Ballon_Shout
            : FMessageType.Ballon_Default;

    /// <summary>Of a small plate.</summary>
    static int WidthOf(string text) => 36 + 11 * text.Length;

    /// <summary>The object from which a sign hangs over a mark.</summary>
    public static string SignAt(string mark) => "Sign_" + mark.Replace('.', '_').Replace(',', '_');

    /// <summary>The object at which the balloons of somebody without a figure end.</summary>
    public static string VoiceOf(string other) => "Voice_" + other;

    /// <summary>On whose head somebody sits, if they do.</summary>
    static string? CarrierOf(StagedScene scene, string who, double at)
    {
        var last = scene.Cues.LastOrDefault(cue => cue.Who == who && (cue.What == "rides" || cue.There != null)
            && cue.At <= at);
        return last?.What == "rides" ? last.Text : null;
    }

    /// <summary>Who sits on somebody's head is about half as large.</summary>
    static double SizeOf(StagedScene scene, string who, double at, int part)
    {
        var last = scene.Cues.LastOrDefault(other => other.Who == who && (other.There != null || other.What == "rides")
            && other.Part <= part && other.At <= at);
        return last?.What == "rides" ? .35 : (last?.There ?? scene.Spots.GetValueOrDefault(who))?.Size ?? .62;
    }

    /// <summary>Hands that belong to another sequence are found through a timeline of their own.</summary>
    static void NameHolders(StageWriter writer, StagedScene scene, StagedSequence sequence, Rehearsal rehearsal)
    {
        foreach (string holder in rehearsal.Holders.Except(sequence.Players.Select(static one => one.Role)))
            if (SequenceList.OwnerOf(scene, holder) is { } owner) writer.Timeline(holder, owner);
    }
}
