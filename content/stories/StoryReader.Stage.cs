using System.Text.RegularExpressions;
using Quorel.Features.Story;
using Quorel.Features.Story.Commands;

namespace Quorel.Content.Stories;

// Stage directions: which there are, and those that only change the light, the window or the titles.
public sealed partial class StoryReader
{
    static readonly string[] s_directionsWithoutValue = ["fade", "choice", "bottle", "porthole", "read", "flash",
        "shake", "curtain"];

    /// <summary>The story player's forms of titles: of a story, and of episodes with and without a number.</summary>
    const string StoryTitleForm = "1", NumberedTitleForm = "2", PlainTitleForm = "3";

    /// <summary>The titles that the episode has shown so far.</summary>
    readonly List<string> m_titles = [];

    /// <summary>"bottle" or "porthole" while that screen of the phone is open.</summary>
    string? m_phoneScreen;

    /// <summary>
    /// The ending that the last line names, as in [curtain: to be continued], or "end" for [curtain]; null before that
    /// line.
    /// </summary>
    string? m_ending;

    /// <summary>Whether the text window is hidden, so that something else can be seen.</summary>
    bool m_isWindowHidden;
    bool m_isDark = true;

    /// <summary>Whether [go] stands before the present line, so that nobody gets there from the line before.</summary>
    bool m_isNextLineUnreachable;

    int m_linesRead, m_narratedLines, m_linesSinceDirection;

    /// <summary>The number of lines on the open page of a monologue.</summary>
    int m_monologueLines;

    void ReadDirections(string line)
    {
        var matches = DirectionPattern().Matches(line);
        string otherText = DirectionPattern().Replace(line, "").Trim();
        if (otherText != "" || matches.Count != line.Count(static letter => letter == '['))
        {
            AddFault($"not a stage direction: {line}");
            return;
        }
        foreach (Match match in matches)
        {
            string name = match.Groups["name"].Value, number = match.Groups["number"].Value;
            string argument = match.Groups["argument"].Value;
            if (argument == "" && !s_directionsWithoutValue.Contains(name))
            {
                AddFault($"[{name}: what?]");
                continue;
            }
            if (m_ending != null) AddFault("something follows the end");
            if (m_isNextLineUnreachable && name is not ("choice" or "here"))
                AddFault("nobody gets here: [go] stands before it");
            m_linesSinceDirection = 0;
            EndMonologue();
            ApplyDirection(name, number, argument);
        }
    }

    void ApplyDirection(string name, string number, string argument)
    {
        switch (name)
        {
            case "place": GoTo(argument); break;
            case "enter": Enter(argument); break;
            case "exit": Exit(argument); break;
            case "move": Move(argument); break;
            case "act": HopOrBow(argument); break;
            case "music": PlayMusic(argument); break;
            case "sound": PlaySound(argument); break;
            case "picture": ShowAlbumPicture(argument); break;
            case "board": ShowBoard(argument); break;
            case "wall": ChangeBoardInHall(argument); break;
            case "title": ShowTitle(argument); break;
            case "episode": ShowEpisodeTitle(number, argument); break;
            case "fade": FadeOut(argument); break;
            case "flash": Flash(); break;
            case "shake": Shake(); break;
            case "rush": SwitchEffect(argument, StorySetting.IdSpeedLine, StorySetting.IdSpeedLineOff); break;
            case "memory": SwitchEffect(argument, StorySetting.IdReflection, StorySetting.IdReflectionOff); break;
            case "wait": Wait(argument); break;
            case "choice": OpenOrEndChoice(argument); break;
            case "here": AddJumpTarget(argument); break;
            case "go": JumpTo(argument); break;
            case "bottle":
                OpenOrClosePhone(name, argument, StorySetting.IdZoreStart, StorySetting.IdZoreEnd);
                break;
            case "porthole":
                OpenOrClosePhone(name, argument, StorySetting.IdDuzurStart, StorySetting.IdDuzurEnd);
                break;
            case "read": MarkRead(argument); break;
            case "photo": TakePhoto(argument); break;
            case "do": AddCommand(argument); break;
            case "curtain": EndStory(argument); break;
            default: AddFault($"no stage direction \"{name}\""); break;
        }
    }

    void ShowTitle(string value)
    {
        m_titles.Add($"[title: {value}]");
        BringLightBack();
        Rows.Add(new() { mCommand = StorySetting.IdTitle, mArg1 = StoryTitleForm, mText = value });
        AddRow(StorySetting.IdTitleOff, StoryTitleForm, "Out");
    }

    /// <param name="episodeNumber">The number of the episode, or empty where episodes have none.</param>
    void ShowEpisodeTitle(string episodeNumber, string title)
    {
        m_titles.Add($"[episode{(episodeNumber == "" ? "" : " " + episodeNumber)}: {title}]");
        BringLightBack();
        string titleForm = episodeNumber == "" ? PlainTitleForm : NumberedTitleForm;
        // Only episodes of the main story have the number of their act, which is the middle of their key.
        bool hasAct = episodeNumber != "" && Kind == "main" && m_world.Episodes.ContainsKey(m_key);
        string act = hasAct ? $"{int.Parse(m_key.Split('_')[1])}" : "";
        Rows.Add(new()
        {
            mCommand = StorySetting.IdTitle, mArg1 = titleForm, mArg5 = act, mArg6 = episodeNumber, mText = title
        });
        AddRow(StorySetting.IdTitleOff, titleForm);
        m_isWindowHidden = false;
    }

    /// <summary>The commands by which a dark or white picture fades in over the scene, and out again.</summary>
    const string CoverScene = StorySetting.IdFadeIn, UncoverScene = StorySetting.IdFadeOut;

    void FadeOut(string value)
    {
        if (value is not ("" or "white")) AddFault("[fade] or [fade: white]");
        if (m_isDark) AddFault("it is dark already");
        AddRow(CoverScene, arg2: value == "white" ? "FFFFFF" : "1C1838");
        m_isDark = true;
    }

    void Flash()
    {
        const string white = "FFFFFF", secondsToWhite = "0.08", secondsFromWhite = "0.22";
        AddRow(CoverScene, arg2: white, arg6: secondsToWhite);
        AddRow(UncoverScene, arg6: secondsFromWhite);
    }

    void Shake()
    {
        AddRow(StorySetting.IdVibrate);
        AddRow(StorySetting.IdTween, m_placeLabel, "ShakePosition", "x=16 y=12 time=0.5");
    }

    void Wait(string value)
    {
        if (!HalfSecondsPattern().IsMatch(value) || value == "0") AddFault("wait half seconds, ten at most");
        else
        {
            float seconds = float.Parse(value, System.Globalization.CultureInfo.InvariantCulture);
            float halfSeconds = 2 * seconds;
            AddRow(StorySetting.IdWait, arg6: Number(halfSeconds));
        }
    }

    void EndStory(string ending)
    {
        if (ending is not ("" or "complete" or "to be continued")) AddFault($"no end \"{ending}\"");
        if (m_isDark) AddFault("the light never came back");
        if (m_phoneScreen != null) AddFault($"[{m_phoneScreen}: off] first");
        if (m_openChoice != null) AddFault("[choice: end] first");
        m_ending = ending == "" ? "end" : ending;
        AddRow(ending switch
        {
            "complete" => StorySetting.IdStoryClear,
            "" => StorySetting.IdStoryEnd,
            _ => StorySetting.IdStoryContinue
        });
        // A player who skips gets the last row that ends the episode, so a plain end without anything to tap follows.
        // The first episode has no plain end, since its ticket is always torn.
        if (ending == "to be continued" && m_key != FirstEpisode) AddRow(StorySetting.IdStoryEnd);
    }

    /// <summary>
    /// Adds a command of the story player, with up to three cells after its name. Only tests do that.
    /// </summary>
    void AddCommand(string value)
    {
        string[] cells = value.Split(", ");
        if (!StoryCreateCommand.Names.Contains(cells[0]) || cells.Length > 4)
            AddFault($"no command \"{cells[0]}\" with three cells at most");
        else if (!IsTest) AddFault("[do] is for tests");
        else
            AddRow(cells[0], cells.ElementAtOrDefault(1) ?? "",
                cells.ElementAtOrDefault(2) ?? "", cells.ElementAtOrDefault(3) ?? "");
    }

    /// <summary>Brings the light back, before the next thing to read or to look at.</summary>
    void BringLightBack()
    {
        if (m_isDark) AddRow(UncoverScene);
        m_isDark = false;
    }

    void HideWindow()
    {
        if (!m_isWindowHidden) AddRow(StorySetting.IdUiOff, "Window");
        m_isWindowHidden = true;
    }

    /// <summary>Brings the text window back, before the next page.</summary>
    void ShowWindow()
    {
        if (m_isWindowHidden) AddRow(StorySetting.IdUi, "Window");
        m_isWindowHidden = false;
    }

    void SwitchEffect(string value, string onCommand, string offCommand)
    {
        if (value is not ("on" or "off")) AddFault("on or off");
        AddRow(value == "on" ? onCommand : offCommand);
    }

    [GeneratedRegex(@"\[(?<name>[a-z]+)(?: (?<number>\d+))?(?:: (?<argument>[^\]]+))?\]")]
    private static partial Regex DirectionPattern();
    [GeneratedRegex(@"^\d(\.5)?$")] private static partial Regex HalfSecondsPattern();
}
