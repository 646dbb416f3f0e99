using System.Text.RegularExpressions;
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story;

/// <summary>
/// Puts one page of text on the screen at a time, letter by letter, and tells when it has been read. A page stands in
/// the window, or in a line of a monologue.
/// </summary>
public sealed partial class StoryTextManager : Component
{
    enum PageStatus { None, SendChar, SendCharEnd, WaitInput, NextCommand }
    enum TextStatus { None, Text, Monologue }

    /// <summary>
    /// The seconds between two letters at speed 1. At twice the speed letters come after half the time.
    /// </summary>
    const double WaitEndSec = 0.5;
    const float MonologueSpeed = (float)SysOption.OptionTextSpeed.Normal,
        InstantSpeed = (float)SysOption.OptionTextSpeed.Bulk;
    const string NamePlateSprite = "PlateName01";

    /// <summary>A text that is typed letter by letter.</summary>
    sealed class Line
    {
        public string Text = "";

        /// <summary>The number of letters that have been typed, tags included.</summary>
        public int TypedLength;

        public void Start(string text)
        {
            Text = text;
            TypedLength = 0;
        }

        public string TakeRemainingText()
        {
            string remainingText = Text[Math.Min(TypedLength, Text.Length)..];
            TypedLength = Text.Length;
            return remainingText;
        }

        /// <summary>The next letter, together with the tags before it.</summary>
        public string TakeNextLetter()
        {
            int start = TypedLength;
            while (TypedLength < Text.Length && Text[TypedLength] == '['
                && Text.IndexOf(']', TypedLength) is var tagEnd and > 0)
                TypedLength = tagEnd + 1; // a tag takes no time
            if (TypedLength < Text.Length) TypedLength++;
            return Text[start..TypedLength];
        }
    }

    readonly Line m_windowText = new(), m_windowRubyText = new(), m_windowRuby2Text = new();
    Label? m_label, m_labelRuby, m_labelRuby2;
    float m_speed;
    double m_waitingSec;
    PageStatus m_pageStatus;
    TextStatus m_textStatus;

    /// <summary>Whether the next page appears at once, as after a step back.</summary>
    public bool isTextSkip { get; set; }

    public sbyte IsWaitTextCommand =>
        m_pageStatus is PageStatus.None or PageStatus.NextCommand ? StorySetting.kNoWait : StorySetting.kWait;

    public bool IsTyping => m_pageStatus == PageStatus.SendChar;

    static StoryMain Window => StoryEngine.Current.storyMain;

    /// <summary>What the player is called in stories.</summary>
    public static string PlayerName =>
        AppSceneStoryMain.Instance is { IsTestEpisode: false } && SysUser.Instance.heroine_name is { } name
            ? Label.EscapeColourCodes(name)
            : StorySetting.kPlayerame;

    public static string WithPlayerName(string text) => text.Replace(StorySetting.kReplacePlayerName, PlayerName);

    public void SendText(StoryScenarioData scenarioRow)
    {
        m_textStatus = TextStatus.Text;
        m_label = Window.windowUILabel;
        m_labelRuby = Window.windowUILabelRuby;
        m_labelRuby2 = Window.windowUILabelRuby2;
        SetFontSize(scenarioRow);
        var (plainText, tags) = SplitTags(scenarioRow.mText);
        var (text, ruby, centredReadings) = LayRuby(BreakLines(plainText, m_label));
        string colour = StorySetting.kDefaultTextColor + (tags.Count > 0 ? tags[0] : "");
        m_windowText.Start(WithPlayerName($"{colour}{text}[-]"));
        m_windowRubyText.Start($"{colour}{ruby}[-]");
        m_windowRuby2Text.Start($"{colour}{centredReadings}[-]");
        m_speed = SysOption.GetOptionTextSpeed();
        StartPage();
        ShowSpeaker(scenarioRow);
    }

    /// <summary>Breaks the lines of a page anew if they don't fit: scripts break them for wide windows.</summary>
    static string BreakLines(string text, Label label)
    {
        if (CountLines(text) <= text.Count(static letter => letter == '\n') + 1) return text;
        string page = "";
        string line = "";
        foreach (string word in WordGaps().Split(text))
        {
            string longerLine = line == "" ? word : $"{line} {word}";
            if (line != "" && CountLines(longerLine) > 1)
            {
                page += $"{line}\n";
                line = word;
            }
            else line = longerLine;
        }
        return page + line;

        // Counts the lines without readings in small letters, which don't make a line longer.
        int CountLines(string part)
        {
            label.Text = WithPlayerName(LayRuby(part).Text);
            return label.LineCount;
        }
    }

    /// <summary>The gaps between words, but not those within a reading in small letters.</summary>
    [GeneratedRegex(@"[ \n](?![^{}]*\})")]
    private static partial Regex WordGaps();

    /// <param name="uiLabel">The label into which the text is typed.</param>
    public void SendTextMonologue(StoryScenarioData scenarioRow, Label uiLabel)
    {
        m_textStatus = TextStatus.Monologue;
        m_label = uiLabel;
        m_speed = MonologueSpeed;
        m_windowText.Start(WithPlayerName(scenarioRow.mText));
        const string noReadings = "";
        m_windowRubyText.Start(noReadings);
        m_windowRuby2Text.Start(noReadings);
        StartPage();
        SetFontSize(scenarioRow);
    }

    public void SetPageStatusNone() => m_pageStatus = PageStatus.None;

    /// <summary>Lets the page wait for a tap, also when auto mode has already let it pass.</summary>
    public void WaitForTap()
    {
        if (IsWaitTextCommand != StorySetting.kNoWait) return;
        m_pageStatus = PageStatus.WaitInput;
        Window.TapToGoOnSign.Active = m_textStatus == TextStatus.Text;
    }

    /// <summary>The first tap completes a page, the next one goes on.</summary>
    public void StoryInputTouch()
    {
        if (m_pageStatus == PageStatus.WaitInput) m_pageStatus = PageStatus.NextCommand;
        else if (m_pageStatus == PageStatus.SendChar) CompletePage();
    }

    void StartPage()
    {
        m_pageStatus = PageStatus.SendChar;
        m_label!.Text = "";
        Window.TapToGoOnSign.Active = false;
        if (m_labelRuby != null && m_labelRuby2 != null) m_labelRuby.Text = m_labelRuby2.Text = "";
        m_waitingSec = 0;
    }

    void SetFontSize(StoryScenarioData data)
    {
        int defaultSize = m_textStatus == TextStatus.Monologue
            ? StorySetting.kDefaultMonologueFontSize
            : StorySetting.kDefaultFontSize;
        bool hasOwnSize = int.TryParse(data.mArg7, CultureInfo.InvariantCulture, out int ownSize);
        m_label!.FontSize = hasOwnSize ? ownSize : defaultSize;
    }

    static void ShowSpeaker(StoryScenarioData scenarioRow)
    {
        var engine = StoryEngine.Current;
        string speaker = scenarioRow.mArg1;
        string givenName = scenarioRow.mArg2;
        engine.story3DMain.CharaTalk(speaker);
        Window.windowNameUISprite.Name = NamePlateSprite;
        string name = "";
        string plateColour = "";
        if (speaker != "")
        {
            if (engine.dataLoader.charaDatas.TryGetValue(speaker, out var person))
                (name, plateColour) = (person.mNameText, person.mNameBoxColor);
            if (givenName != "") name = givenName;
        }
        else if (givenName == StorySetting.kReplacePlayerName)
            (name, plateColour) = (PlayerName, StorySetting.kPlayerColor);
        else if (givenName != "") (name, plateColour) = (givenName, StorySetting.kPlayerDefaultColor);
        else
        {
            Window.windowName.Active = false;
            Window.windowNameUILabel.Text = "";
            return;
        }
        Window.windowNameUILabel.Text = name;
        Window.windowName.Active = true;
        if (plateColour.Length == 6 && Colour.TryParse(plateColour, out var colour))
            Window.windowNameUISprite.Tint = colour;
    }

    protected override void Tick(float step)
    {
        switch (m_pageStatus)
        {
            case PageStatus.SendChar when !StoryEngine.Current.storyUIManager.IsAskingToSkip: updateSendChar(); break;
            case PageStatus.WaitInput when StoryEngine.Current.scenarioPlayer.isAuto:
                m_pageStatus = PageStatus.NextCommand;
                break;
            case PageStatus.NextCommand:
                m_pageStatus = PageStatus.None;
                if (m_textStatus == TextStatus.Text) Window.TapToGoOnSign.Active = false;
                break;
        }
    }

    void updateSendChar()
    {
        if (isTextSkip || m_speed == InstantSpeed)
        {
            CompletePage();
            return;
        }
        m_waitingSec += m_speed * AppTime.unscaledDeltaTime;
        if (m_waitingSec < WaitEndSec) return;
        m_waitingSec = 0;
        m_label!.Text += m_windowText.TakeNextLetter();
        if (m_textStatus == TextStatus.Text)
        {
            m_labelRuby!.Text += TakeTwoSmallLetters(m_windowRubyText);
            m_labelRuby2!.Text += TakeTwoSmallLetters(m_windowRuby2Text); // readings of one or three letters
        }
        if (m_windowText.TypedLength >= m_windowText.Text.Length) updateSendCharEnd();

        // Readings are written in letters half as wide as the text's.
        static string TakeTwoSmallLetters(Line readings) => readings.TakeNextLetter() + readings.TakeNextLetter();
    }

    void CompletePage()
    {
        StoryEngine.Current.historyManager.EndInstantPlayback();
        m_label!.Text += m_windowText.TakeRemainingText();
        if (m_textStatus == TextStatus.Text)
        {
            m_labelRuby!.Text += m_windowRubyText.TakeRemainingText();
            m_labelRuby2!.Text += m_windowRuby2Text.TakeRemainingText();
        }
        updateSendCharEnd();
    }

    void updateSendCharEnd()
    {
        bool isInTextWindow = m_textStatus == TextStatus.Text;
        if (isInTextWindow) Window.TapToGoOnSign.Active = true;
        m_pageStatus = isInTextWindow && StoryEngine.Current.scenarioPlayer.isAuto
            ? PageStatus.NextCommand
            : PageStatus.WaitInput;
    }
}
