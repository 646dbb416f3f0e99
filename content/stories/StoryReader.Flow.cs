using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

// Choices and jumps. Whichever way the player takes, the same people are on the stage.
public sealed partial class StoryReader
{
    /// <summary>What a line finds on the stage: people, sounds, pictures and the place.</summary>
    sealed record Scene(Dictionary<string, Standing> Stage, HashSet<string> Looped, string? Screen, string? Up,
        string Place, PlacePicture? At, string Says, string Music, int Quiet)
    {
        public bool Like(Scene other) =>
            (Screen, Up, Place, Music) == (other.Screen, other.Up, other.Place, other.Music)
                && Looped.SetEquals(other.Looped) && Stage.Count == other.Stage.Count
                && Stage.All(one => other.Stage.TryGetValue(one.Key, out var there) && there == one.Value);
    }

    sealed class Open
    {
        public required Scene Start;

        /// <summary>The number of the row before which the buttons are inserted.</summary>
        public required int At;
        public int Number, Reads;
        public readonly List<string> Buttons = [];
        public readonly List<Scene> Ends = [];
    }

    readonly Dictionary<string, (Scene? Scene, int Reads)> m_here = [];
    readonly List<(int Row, string Name, Scene Scene, int Reads)> m_go = [];
    Open? m_choice;
    int m_choices;

    Scene Now => new(new(m_stage), [.. m_looped], m_screen, m_up, m_place, m_at, m_says, m_music, m_quiet);

    void Return(Scene scene) =>
        (m_stage, m_looped, m_screen, m_up, m_place, m_at, m_says, m_music, m_quiet) = (new(scene.Stage),
            [.. scene.Looped], scene.Screen, scene.Up, scene.Place, scene.At, scene.Says, scene.Music, scene.Quiet);

    void Choice(string value)
    {
        if (value == "end")
        {
            if (m_choice is not { } choice)
            {
                Bad("no choice is open");
                return;
            }
            Branch(choice);
            m_choice = null;
            if (choice.Buttons.Count is not (2 or 3)) Bad("a choice has two or three options");
            if (choice.Ends.Exists(end => !end.Like(choice.Ends[0])))
                Bad("the consequences leave different people, sounds or pictures on stage");
            Rows.InsertRange(choice.At, Buttons(choice));
            m_gone = choice.Ends.Count == 0;
            if (choice.Ends.Count > 0) Return(choice.Ends[0]);
            Label($"after {choice.Number}");
        }
        else if (value != "" || m_choice != null) Bad("[choice] ... [choice: end], one at a time");
        else
        {
            ComeToLight();
            m_choice = new() { Start = Now, At = Rows.Count, Number = ++m_choices, Reads = m_reads };
        }
    }

    static IEnumerable<StoryScenarioData> Buttons(Open choice)
    {
        const int apart = 74;
        for (int i = 0; i < choice.Buttons.Count; i++)
            yield return new()
            {
                mCommand = StorySetting.IdChoice, mArg1 = $"*choice {choice.Number}.{i + 1}", mArg5 = "0",
                mArg6 = $"{(choice.Buttons.Count - 1) * apart / 2 - i * apart}", mText = choice.Buttons[i],
            };
        yield return new() { mCommand = StorySetting.IdChoiceEnd };
    }

    void Option(string label)
    {
        EndMonologue();
        if (m_choice is not { } choice)
        {
            Bad("an option without [choice]");
            return;
        }
        if (choice.Buttons.Count > 0) Branch(choice);
        (choice.Reads, m_gone, m_still) = (m_reads, false, 0);
        Return(choice.Start);
        m_hidden = false;
        Fits(label, 32, 1, "button");
        if (choice.Buttons.Contains(label)) Bad("the same button twice");
        choice.Buttons.Add(label);
        Label($"choice {choice.Number}.{choice.Buttons.Count}");
    }

    /// <summary>Ends the consequence of an option.</summary>
    void Branch(Open choice)
    {
        if (m_reads - choice.Reads is < 1 or > 8) Bad("a consequence has one to eight lines");
        if (m_gone) return;
        ComeToLight();
        ShowWindow();
        choice.Ends.Add(Now);
        Jump($"after {choice.Number}");
    }

    void Here(string value)
    {
        ComeToLight();
        ShowWindow();
        if (!m_here.TryAdd(value, (m_gone ? null : Now, m_reads))) Bad($"[here: {value}] twice");
        if (!m_gone) Jump(value);
        m_gone = false;
        Label(value);
    }

    void Go(string value)
    {
        ComeToLight();
        ShowWindow();
        m_go.Add((m_row, value, Now, m_reads));
        Jump(value);
        m_gone = true;
    }

    void Close()
    {
        if (m_ended == null) Bad("the last line is missing: [curtain]");
        foreach (var (row, name, scene, reads) in m_go)
        {
            m_row = row;
            if (!m_here.TryGetValue(name, out var here)) Bad($"[go: {name}] leads nowhere");
            else if (here.Scene is { } there && !there.Like(scene))
                Bad($"[go: {name}] arrives with other people, sounds or pictures than [here: {name}] has");
            // A loop without a line to read would never end.
            else if (here.Reads == reads) Bad($"[go: {name}] goes round without a line to read");
        }
        foreach (string name in m_here.Keys.Except(m_go.Select(static go => go.Name)))
            Bad($"nobody goes to [here: {name}]");
        if (m_world.Episodes.ContainsKey(m_key)) CheckShape();
    }

    void CheckShape()
    {
        var (of, number, title) = m_world.Episodes[m_key];
        string[] titles = [.. number == 1 ? (string[])[$"[title: {of}]"] : [],
            number is { } n ? $"[episode {n}: {title}]" : $"[episode: {title}]"];
        if (!m_titles.SequenceEqual(titles)) Poor($"the titles must be {string.Join(' ', titles)}");
        // A sample is the beginning of a story, for players who haven't earned the story yet.
        bool isSample = m_key.EndsWith('s');
        string end = isSample
            || of != null && m_world.Episodes.ContainsKey($"{m_key[..^3]}{int.Parse(m_key[^3..]) + 1:000}")
            ? "to be continued"
            : Kind == "StoryMini" ? "end"
            : "clear";
        if (m_ended != end) Poor($"the last line must be {(end == "end" ? "[curtain]" : $"[curtain: {end}]")}");
        foreach (var (picture, _) in m_world.Pictures.Where(one => one.Value.Episode == m_key
            && !m_shown.Contains(one.Key)))
            Poor($"the album has a picture from this episode: [picture: {picture}]");
        var (least, most, _) = s_kinds[Kind];
        if (!isSample && (m_reads < least || m_reads > most))
            Poor($"{m_reads} lines; {Kind} stories have {least} to {most}");
        if (m_told * 3 > m_reads) Poor($"{m_told} of {m_reads} lines are told; a third at most, the rest is said");
    }
}
