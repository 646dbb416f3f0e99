using System.Text.RegularExpressions;
using Quorel.Content.Sound;
using Quorel.Engine.Text;
using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

/// <summary>
/// Reads one episode, as README.md tells, and writes it as rows for the story player. What can't be played is a fault
/// with its line, and what would read badly is a flaw.
/// </summary>
public sealed partial class StoryReader
{
    /// <summary>What stands for the player's name in texts.</summary>
    const string PlayerName = StorySetting.kReplacePlayerName;

    /// <summary>The widest name that a player can have, for measuring lines.</summary>
    const string WidestName = "WWWWWWWWWW";
    const string Off = "off";

    /// <summary>The width of a line in the text window. A page has two lines.</summary>
    const float PageWidth = 866;
    const float TextSize = StorySetting.kDefaultFontSize;

    static readonly Font s_font = Font.Of(FontWeight.SemiBold);

    /// <summary>
    /// The kinds of episodes by the beginning of their names: the least and the most lines, and the master table.
    /// </summary>
    static readonly Dictionary<string, (int MinLines, int MaxLines, string Table)> s_kinds = new()
    {
        ["main"] = (60, 90, "m_story_episode"), ["event"] = (50, 80, "m_story_event_episode"),
        ["back"] = (40, 70, "m_story_backstage_episode"),
        ["cross"] = (40, 70, "m_story_cross_backstage"), ["camp"] = (40, 70, "m_story_camp_backstage"),
        ["StoryMini"] = (20, 35, "m_story_program_lesson_episode"),
    };

    /// <summary>How some people talk, as far as a pattern can check it.</summary>
    static readonly Dictionary<string, (string Description, Regex Pattern)> s_manners = new()
    {
        ["Nell"] = ("speaks without commas", NoCommaPattern()),
        ["Priya"] = ("speaks only in questions", QuestionsPattern()),
        ["Zigg"] = ("holds up signs, in capitals", CapitalsPattern()),
        ["Pebblo"] = ("says Urf", UrfPattern()),
    };

    /// <summary>The key of the first episode, which ends with a ticket to tear.</summary>
    const string FirstEpisode = "main_001_001";

    readonly StoryWorld m_world;
    readonly string m_key;
    int m_lineNumber;

    StoryReader(StoryWorld world, string key) => (m_world, m_key) = (world, key);

    public List<string> Faults { get; } = [];

    /// <summary>What would read badly. An episode with flaws can still be played.</summary>
    public List<string> Warnings { get; } = [];
    public StoryBasicDataSet UsedAssets { get; } = new();
    public List<StoryScenarioData> Rows { get; } = [];
    public List<SpokenCue> Voices { get; } = [];

    /// <summary>Pictures that are made for this episode, by their path: a place, a photo, a stamp.</summary>
    public Dictionary<string, StoryPicture> Pictures { get; } = [];

    public static StoryReader Read(StoryWorld world, string file) =>
        Read(world, Path.GetFileNameWithoutExtension(file), File.ReadAllLines(file));

    /// <param name="key">The episode's name. One that begins with "test" may have any length and any title.</param>
    public static StoryReader Read(StoryWorld world, string key, IReadOnlyList<string> lines)
    {
        var reader = new StoryReader(world, key);
        if (!reader.IsTest && !world.Episodes.ContainsKey(key))
            reader.AddFault(s_kinds.TryGetValue(reader.Kind, out var kind)
                ? $"no row of world/tables/{kind.Table}.tsv is this episode"
                : $"the name must begin with {string.Join(", ", s_kinds.Keys)} or test");
        reader.ReadAll(lines);
        return reader;
    }

    string Kind => m_key.StartsWith("StoryMini", StringComparison.Ordinal) ? "StoryMini" : m_key.Split('_')[0];
    bool IsTest => m_key.StartsWith("test", StringComparison.Ordinal);

    /// <summary>Returns the folder of an episode's data, which is also that of its voices.</summary>
    public static string FolderOf(string key)
    {
        if (key.StartsWith("StoryMini", StringComparison.Ordinal)) return "mini";
        return key.StartsWith("test", StringComparison.Ordinal) ? "test" : key.Split('_')[0];
    }

    static string NumberOf(string key) =>
        key[(key.StartsWith("StoryMini", StringComparison.Ordinal) ? "StoryMini".Length : key.IndexOf('_') + 1)..];

    string VoiceSheet => $"Sound004_{FolderOf(m_key)}_{NumberOf(m_key)}";
    public string VoiceFile => $"resource/sound/sound004/{FolderOf(m_key)}/{VoiceSheet.ToLowerInvariant()}.bank";

    string Location => m_lineNumber == 0 ? $"{m_key}.txt" : $"{m_key}.txt:{m_lineNumber}";
    void AddFault(string what) => Faults.Add($"{Location}: {what}");
    void AddWarning(string what) => Warnings.Add($"{Location}: {what}");

    void AddUnknownFault(string what, string name, IEnumerable<string> known) =>
        AddFault($"no {what} \"{name}\"; there are {string.Join(what == "song" ? "; " : ", ", known)}");

    void ReadAll(IReadOnlyList<string> lines)
    {
        AddLabel("StartLabel");
        AddRow(CoverScene, arg6: NoTime);
        StartFirstMusic(lines);
        foreach (string rawLine in lines)
        {
            m_lineNumber++;
            string line = rawLine.TrimEnd();
            if (line == "" || line[0] == '#') continue;
            if (m_ending != null)
            {
                AddFault("something follows the end");
                break;
            }
            if (line.Contains('\t')) AddFault("a tab; use spaces");
            if (line[0] == '[') ReadDirections(line);
            else if (line[0] == '>') AddChoiceButton(line[1..].Trim());
            else ReadLine(BlanksPattern().Split(line.Trim()));
        }
        CheckEnding();
    }

    void CheckReadText(string text, int width, int lines, string what = "page")
    {
        if (m_isNextLineUnreachable)
        {
            AddFault("nobody gets here: [go] stands before it");
            m_isNextLineUnreachable = false;
        }
        m_linesRead++;
        CountWordsWithoutSound(text);
        m_linesSinceDirection++;
        if (m_linesSinceDirection == 9) AddWarning("nine lines without a stage direction: what happens?");
        CheckLength(text, width, lines, what);
    }

    void CheckLength(string text, int width, int lines, string what)
    {
        if (OddSignsPattern().Match(text.Replace(PlayerName, "")) is { Success: true, Value: var oddSign })
            AddFault($"no {oddSign} in texts");
        var rows = Wrap(text.Replace(PlayerName, WidestName), width);
        if (rows.Count > lines || rows.Exists(row => row.Length > width))
            AddFault($"too long for a {what} of {lines} x {width} letters: {text}");
    }

    static List<string> Wrap(string text, int width)
    {
        var rows = new List<string> { "" };
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (rows[^1] == "") rows[^1] = word;
            else if (rows[^1].Length + 1 + word.Length <= width) rows[^1] += " " + word;
            else rows.Add(word);
        return rows;
    }

    void ReadLine(string[] cells)
    {
        var (who, text) = (cells[0], cells.ElementAtOrDefault(2) ?? "");
        // A line of a chat has its time here, and a post in the photo feed the number of waves that people gave it.
        string faceOrTimeOrWaves = cells.ElementAtOrDefault(1) ?? "";
        if (cells.Length > 3) AddFault("two blanks inside the text");
        if (who != "~") EndMonologue();
        if (ClockPattern().IsMatch(faceOrTimeOrWaves)) ShowChatMessage(who, faceOrTimeOrWaves, text);
        else if (faceOrTimeOrWaves.EndsWith(" waves", StringComparison.Ordinal)
            && int.TryParse(faceOrTimeOrWaves[..^" waves".Length], out int waveCount))
            ShowPhotoPost(who, waveCount, text);
        else if (who == "~") ShowMonologueLine(faceOrTimeOrWaves, text);
        else Say(who, faceOrTimeOrWaves, text);
    }

    void Say(string who, string face, string text)
    {
        (who, string nameOnPlate) = SplitAt(who, " as ");
        (face, string emotion) = SplitAt(face, ", ");
        if (nameOnPlate.Length > 16) AddFault("the plate holds 16 letters");
        int emotionIconNumber = Array.IndexOf(StoryWorld.EmotionIcons, emotion) + 1;
        if (emotion != "" && emotionIconNumber == 0) AddUnknownFault("mark", emotion, StoryWorld.EmotionIcons);
        if (text != "")
        {
            CheckReadText(text, width: 56, lines: 2);
            if (who == ".") m_narratedLines++;
            BringLightBack();
            ShowWindow();
        }
        if (who is "." or PlayerName)
        {
            if (face != "." || text == "") AddFault($"{who} has no face; write a dot, then the text");
            string speaker = who == PlayerName ? PlayerName : "";
            Rows.Add(new()
            {
                mCommand = StorySetting.IdText, mArg2 = nameOnPlate != "" ? nameOnPlate : speaker,
                mText = BreakText(text)
            });
            return;
        }
        string[] names = who.Split(" & ");
        foreach (string name in names)
        {
            if (m_world.OffstagePeople.ContainsKey(name))
            {
                if (face != Off) AddFault($"{name} is only heard: off");
            }
            else if (!m_world.People.ContainsKey(name))
            {
                AddUnknownFault("person", name, m_world.People.Keys.Concat(m_world.OffstagePeople.Keys));
                return;
            }
            else if (face == Off)
            {
                if (m_stage.ContainsKey(name)) AddFault($"{name} is on stage, so give a face");
            }
            else if (!m_stage.ContainsKey(name)) AddFault($"{name} is not on stage; [enter: {name} ...] first, or off");
            if (face != Off && face != "." && !m_world.Faces.Contains(face))
                AddUnknownFault("face", face, m_world.Faces);
            CheckManner(name, text);
            if (m_world.Faces.Contains(face))
                AddRow(StorySetting.IdFace, LabelOf(name), $"{Array.IndexOf(m_world.Faces, face) + 1}");
            if (emotionIconNumber > 0) Rows.Add(new()
            {
                // The mark over a person who is turned to the left would be mirrored, so it is mirrored once more.
                mCommand = StorySetting.IdEmotion, mArg1 = LabelOf(name), mArg2 = $"{emotionIconNumber}",
                mArg4 = IsTurnedLeft(name) ? StorySetting.ArgsEmotionReverse : "",
                // Without a text, the story waits until the mark is gone.
                mPageCtrl = text == "" ? StorySetting.WaitType.Wait : StorySetting.WaitType.NoWait,
            });
        }
        if (text == "") return;
        var row = new StoryScenarioData
        {
            mArg1 = LabelOf(names[0]), mArg2 = nameOnPlate, mText = BreakText(text),
            mVoice = string.Join(',', names.Select(name => AddVoice(name, text)))
        };
        if (names.Length > 1)
        {
            row.mCommand = StorySetting.IdSynchro;
            row.mArg2 = nameOnPlate != "" ? nameOnPlate : who;
            row.mArg3 = string.Join(',', names.Select(LabelOf));
        }
        Rows.Add(row);
    }

    void CheckManner(string name, string text)
    {
        if (text != "" && s_manners.TryGetValue(name, out var manner) && !manner.Pattern.IsMatch(text))
            AddWarning($"{name} {manner.Description}: {text}");
    }

    void ShowMonologueLine(string style, string text)
    {
        if (style is not ("." or "typed")) AddFault("a monologue line is faded in (.) or typed");
        m_monologueLines++;
        if (m_monologueLines > 10) AddFault("a monologue page holds ten lines");
        CheckReadText(text, width: 50, lines: 1, "monologue line");
        m_narratedLines++;
        BringLightBack();
        Rows.Add(new() { mCommand = StorySetting.IdMonologue, mArg1 = style == "typed" ? "typing" : "", mText = text });
    }

    void EndMonologue()
    {
        if (m_monologueLines == 0) return;
        AddRow(StorySetting.IdMonologueEnd);
        m_monologueLines = 0;
        m_isWindowHidden = false;
    }

    /// <summary>
    /// Breaks a text of two lines where a sentence ends, if that is possible, and else evenly. So no word jumps to the
    /// next line while it is typed.
    /// </summary>
    static string BreakText(string text)
    {
        if (WidthOf(text) <= PageWidth) return text;
        string bestText = text;
        float leastCost = float.MaxValue;
        for (int i = text.IndexOf(' '); i > 0; i = text.IndexOf(' ', i + 1))
        {
            float firstWidth = WidthOf(text[..i]), secondWidth = WidthOf(text[(i + 1)..]);
            if (firstWidth > PageWidth || secondWidth > PageWidth) continue;
            // Two lines are the worse the more their widths differ. A break within a sentence counts as such a
            // difference, too.
            const float costAfterSentence = 0, costAfterComma = 260, costAfterWord = 420;
            float breakCost = text[i - 1] switch
            {
                '.' or '!' or '?' => costAfterSentence,
                ',' or ':' or ';' => costAfterComma,
                _ => costAfterWord
            };
            float cost = MathF.Abs(firstWidth - secondWidth) + breakCost;
            if (cost >= leastCost) continue;
            leastCost = cost;
            bestText = $"{text[..i]}\n{text[(i + 1)..]}";
        }
        return bestText;
    }

    static float WidthOf(string text)
    {
        var layout = new TextLayout();
        layout.LayOut(text.Replace(PlayerName, WidestName), s_font, TextSize);
        return layout.Width;
    }

    static (string Before, string After) SplitAt(string text, string separator) =>
        text.IndexOf(separator, StringComparison.Ordinal) is var i and >= 0
            ? (text[..i], text[(i + separator.Length)..])
            : (text, "");

    [GeneratedRegex(" {2,}")] private static partial Regex BlanksPattern();
    [GeneratedRegex(@"^\d\d:\d\d$")] private static partial Regex ClockPattern();
    [GeneratedRegex("[\\[\\]{}“”‘’…–—]|  ")] private static partial Regex OddSignsPattern();
    [GeneratedRegex("^[^,]*$")] private static partial Regex NoCommaPattern();
    [GeneratedRegex(@"^(\.\.\.|((\.\.\.|[^.!?""]|"")+\?(""| |$)*)+)$")] private static partial Regex QuestionsPattern();
    [GeneratedRegex("^[^a-z]*$")] private static partial Regex CapitalsPattern();
    [GeneratedRegex(@"^(\.\.\.|Urf([,.!?] ?urf)*[.!?])$", RegexOptions.IgnoreCase)]
    private static partial Regex UrfPattern();
}
