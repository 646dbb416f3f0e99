using System.Text.RegularExpressions;
using Quorel.Features.Story;
using Quorel.Features.Story.Commands;

namespace Quorel.Content.Stories;

// Stage directions: which there are, and those that only change the light, the window or the titles.
public sealed partial class StoryReader
{
    static readonly string[] s_bare = ["fade", "choice", "bottle", "porthole", "read", "flash", "shake", "curtain"];

    /// <summary>The titles that the episode has shown so far.</summary>
    readonly List<string> m_titles = [];

    /// <summary>"bottle" or "porthole" while one is open; and how the curtain has ended the episode.</summary>
    string? m_screen, m_ended;

    /// <summary>Whether the text window is hidden, so that something else can be seen.</summary>
    bool m_hidden;
    bool m_dark = true;

    /// <summary>Whether [go] stands before this line, so that it can only be reached from elsewhere.</summary>
    bool m_gone;

    /// <summary>The number of lines to read, of narrated ones, and of lines since the last direction.</summary>
    int m_reads, m_told, m_still;

    /// <summary>The number of lines on the open page of a monologue.</summary>
    int m_page;

    void Directions(string line)
    {
        var found = Direction().Matches(line);
        if (Direction().Replace(line, "").Trim() != "" || found.Count != line.Count(static letter => letter == '['))
        {
            Bad($"not a stage direction: {line}");
            return;
        }
        foreach (Match match in found)
        {
            var (name, number, value) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
            if (value == "" && !s_bare.Contains(name))
            {
                Bad($"[{name}: what?]");
                continue;
            }
            if (m_ended != null) Bad("something follows the end");
            if (m_gone && name is not ("choice" or "here")) Bad("nobody gets here: [go] stands before it");
            m_still = 0;
            EndMonologue();
            Direct(name, number, value);
        }
    }

    void Direct(string name, string number, string value)
    {
        switch (name)
        {
            case "place": GoTo(value); break;
            case "enter": Enter(value); break;
            case "exit": Exit(value); break;
            case "move": Move(value); break;
            case "act": Act(value); break;
            case "music": Music(value); break;
            case "sound": Noise(value); break;
            case "picture": Picture(value); break;
            case "board": Board(value); break;
            case "wall": WriteOnWall(value); break;
            case "title": Title(value); break;
            case "episode": Episode(number, value); break;
            case "fade": FadeOut(value); break;
            case "flash": Flash(); break;
            case "shake": Shake(); break;
            case "rush": Switch(value, StorySetting.IdSpeedLine, StorySetting.IdSpeedLineOff); break;
            case "memory": Switch(value, StorySetting.IdReflection, StorySetting.IdReflectionOff); break;
            case "wait": Wait(value); break;
            case "choice": Choice(value); break;
            case "here": Here(value); break;
            case "go": Go(value); break;
            case "bottle": Phone(name, value, StorySetting.IdZoreStart, StorySetting.IdZoreEnd); break;
            case "porthole": Phone(name, value, StorySetting.IdDuzurStart, StorySetting.IdDuzurEnd); break;
            case "read": MarkRead(value); break;
            case "photo": Photo(value); break;
            case "do": Row(value); break;
            case "curtain": End(value); break;
            default: Bad($"no stage direction \"{name}\""); break;
        }
    }

    void Title(string value)
    {
        m_titles.Add($"[title: {value}]");
        ComeToLight();
        Rows.Add(new() { mCommand = StorySetting.IdTitle, mArg1 = "1", mText = value });
        Do(StorySetting.IdTitleOff, "1", "Out");
    }

    /// <param name="number">The number of the episode, or empty where episodes have none.</param>
    void Episode(string number, string value)
    {
        m_titles.Add($"[episode{(number == "" ? "" : " " + number)}: {value}]");
        ComeToLight();
        string form = number == "" ? "3" : "2",
            act = number != "" && Kind == "main" && m_world.Episodes.ContainsKey(m_key)
                ? $"{int.Parse(m_key[5..8])}"
                : "";
        Rows.Add(new()
        {
            mCommand = StorySetting.IdTitle, mArg1 = form, mArg5 = act, mArg6 = number, mText = value
        });
        Do(StorySetting.IdTitleOff, form);
        m_hidden = false;
    }

    void FadeOut(string value)
    {
        if (value is not ("" or "white")) Bad("[fade] or [fade: white]");
        if (m_dark) Bad("it is dark already");
        Do(StorySetting.IdFadeIn, two: value == "white" ? "FFFFFF" : "1C1838");
        m_dark = true;
    }

    void Flash()
    {
        Do(StorySetting.IdFadeIn, two: "FFFFFF", six: "0.08");
        Do(StorySetting.IdFadeOut, six: "0.22");
    }

    void Shake()
    {
        Do(StorySetting.IdVibrate);
        Do(StorySetting.IdTween, m_place, "ShakePosition", "x=16 y=12 time=0.5");
    }

    void Wait(string value)
    {
        if (!HalfSeconds().IsMatch(value) || value == "0") Bad("wait half seconds, ten at most");
        else
            Do(StorySetting.IdWait,
                six: Number(2 * float.Parse(value, System.Globalization.CultureInfo.InvariantCulture)));
    }

    void End(string value)
    {
        if (value is not ("" or "clear" or "to be continued")) Bad($"no end \"{value}\"");
        if (m_dark) Bad("the light never came back");
        if (m_screen != null) Bad($"[{m_screen}: off] first");
        if (m_choice != null) Bad("[choice: end] first");
        m_ended = value == "" ? "end" : value;
        Do(value switch
        {
            "clear" => StorySetting.IdStoryClear,
            "" => StorySetting.IdStoryEnd,
            _ => StorySetting.IdStoryContinue
        });
        // When the player skips, the last end runs, which has nothing more to tap. The first episode has only one end,
        // since its ticket is always torn.
        if (value == "to be continued" && m_key != FirstEpisode) Do(StorySetting.IdStoryEnd);
    }

    /// <summary>Adds a command of the story player as it is, with its first cells.</summary>
    void Row(string value)
    {
        string[] cells = value.Split(", ");
        if (!StoryCreateCommand.Names.Contains(cells[0]) || cells.Length > 4)
            Bad($"no command \"{cells[0]}\" with three cells at most");
        else if (!IsTest) Bad("[do] is for tests");
        else
            Do(cells[0], cells.ElementAtOrDefault(1) ?? "", cells.ElementAtOrDefault(2) ?? "",
                cells.ElementAtOrDefault(3) ?? "");
    }

    /// <summary>Brings the light back, before the next thing to read or to look at.</summary>
    void ComeToLight()
    {
        if (m_dark) Do(StorySetting.IdFadeOut);
        m_dark = false;
    }

    void HideWindow()
    {
        if (!m_hidden) Do(StorySetting.IdUiOff, "Window");
        m_hidden = true;
    }

    /// <summary>Brings the text window back, before the next page.</summary>
    void ShowWindow()
    {
        if (m_hidden) Do(StorySetting.IdUi, "Window");
        m_hidden = false;
    }

    void Switch(string value, string on, string off)
    {
        if (value is not ("on" or "off")) Bad("on or off");
        Do(value == "on" ? on : off);
    }

    [GeneratedRegex(@"\[([a-z]+)(?: (\d+))?(?:: ([^\]]+))?\]")] private static partial Regex Direction();
    [GeneratedRegex(@"^\d(\.5)?$")] private static partial Regex HalfSeconds();
}
