/*
 * Turns the lines of a play into a list of steps, which PlayRunner carries out frame by frame.
 * Read passes the lines that hold more than a comment to Add, which splits each with the Words
 * pattern and chooses a case by its verb and operands. Nothing is played meanwhile: a case stores
 * a delegate that closes over the values parsed from its line, and PlayRunner.RunFrame calls this
 * until it returns null. Some delegates change what they captured, so a play has to be read anew
 * for another run.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Quorel.Core;
using Quorel.Engine.Playing;
using Quorel.Rules;
using Quorel.Server;
using Quorel.Ui.Cards;
using Quorel.Ui.Dialog;

namespace Quorel.Desktop.Plays;

/// <summary>A step of a play, which is one line of its file.</summary>
public sealed record PlayStep(int Line, string Text, PlayStep.RunStep Run)
{
    /// <summary>
    /// Does a step. Returns null when it is done, otherwise why it can't be done yet; it is then called again in the
    /// next frame.
    /// </summary>
    public delegate string? RunStep(PlayRunner runner, PlayingHand player);
}

/// <summary>
/// What a player does and sees, as a text file with one step a line. tests/README.md lists all steps.
/// </summary>
public sealed partial class Play
{
    readonly List<PlayStep> m_steps = [];

    /// <summary>The profile with which the server starts the player.</summary>
    public string Profile { get; private set; } = "new";
    public IReadOnlyList<PlayStep> Steps => m_steps;

    /// <exception cref="FormatException">A line that is no step.</exception>
    public static Play Read(IEnumerable<string> lines)
    {
        var play = new Play();
        int lineNumber = 0;
        foreach (string rawLine in lines)
        {
            // Blank lines and comments count too, so that the numbers in messages match the file.
            lineNumber++;
            string line = rawLine.Trim();
            if (line.Length > 0 && line[0] != '#') play.Add(lineNumber, line);
        }
        return play;
    }

    /// <summary>
    /// An icon without a request doesn't hold up the play, since the pattern matches neither null
    /// nor a finished request.
    /// </summary>
    static bool AreCardsLoading() =>
        Engine.Scenes.Scene.Current.Root.FindAll<UICardIcon>(includesInactive: false)
            .Any(static icon => icon.Request is { IsDone: false });

    /// <summary>Why the game isn't yet on a screen; null when it is.</summary>
    static string? DescribeWait(AppScreen.ScreenType screen)
    {
        if (AppSceneManager.CurrentScreen != screen) return $"the screen is {AppSceneManager.CurrentScreen}";
        return AppSceneManager.IsIdle ? null : $"{screen} is still loading";
    }

    void Add(int lineNumber, string line)
    {
        // A line that doesn't match needs no check here: its groups are empty, so the verb fits no
        // case and the default throws.
        var match = Words().Match(line);
        string verb = match.Groups["verb"].Value;
        string name = match.Groups["name"].Value;
        string text = match.Groups["text"].Value.Replace("\\\"", "\"");
        string target = text.Length > 0 ? text : name;
        bool isQuoted = match.Groups["text"].Success;
        bool isObjectName = name.StartsWith('#');
        // The guards belong to the grammar: a known verb with unfitting operands falls through to
        // the faults at the end.
        switch (verb)
        {
            case "player" when name != "":
                // The profile has to be settled before the first step, because "give" checks it
                // while the file is read.
                if (m_steps.Count > 0) throw Fault("the player stands before all steps");
                Profile = name;
                break;
            case "wait screen"
                when Enum.TryParse(name, out AppScreen.ScreenType screen) && AppScreen.HasScene(screen):
                AddStep((_, _) => DescribeWait(screen));
                break;
            case "wait" when float.TryParse(name, CultureInfo.InvariantCulture, out float seconds):
                // Set at the first call and not while reading, so the wait counts from the moment
                // its turn comes. With "wait 2.5", a first call at 10 ends the wait at 12.5, and
                // later calls keep that end.
                double? waitEndTime = null;
                AddStep((runner, _) => runner.Wait(waitEndTime ??= Engine.Scenes.Time.Now + seconds));
                break;
            case "wait text" or "see" when isQuoted:
                AddStep((_, player) => player.Sees(text) ? null : player.Trouble);
                break;
            case "not see" when isQuoted:
                // Done in the first frame without the text; it doesn't watch whether the text
                // comes later.
                AddStep((_, player) => player.Sees(text) ? $"\"{text}\" is on the screen" : null);
                break;
            case "until" when isQuoted:
                AddStep((runner, _) => runner.ContinueUntil(text));
                break;
            case "read" when isQuoted:
                AddStep((runner, _) => runner.ReadUntil(text));
                break;
            case "within" when int.TryParse(name, CultureInfo.InvariantCulture, out int minutes):
                // The limit is compared with RealNow itself, not with the time since the step
                // before: "within 3" passes up to 180 seconds.
                AddStep((_, _) => Engine.Scenes.Time.RealNow <= minutes * 60
                    ? null
                    : $"{TimeSpan.FromSeconds(Engine.Scenes.Time.RealNow):mm\\:ss} have passed");
                break;
            case "tap" when isQuoted || isObjectName:
                // Only an object name waits for the pictures; a quoted text is tapped at once.
                AddStep((_, player) =>
                {
                    // Cards take no taps before their pictures are there.
                    if (isObjectName && AreCardsLoading()) return "pictures of cards are still on their way";
                    return player.Tap(target) ? null : player.Trouble;
                });
                break;
            case "hold" when isQuoted || isObjectName:
                AddStep((_, player) => player.Hold(target) ? null : player.Trouble);
                break;
            // The pattern captures x and y only together, so checking x is enough.
            case "drag" when isObjectName && match.Groups["x"].Success:
                var distance = new Vector2(ReadNumber("x"), ReadNumber("y"));
                AddStep((_, player) => player.Drag(name, distance) ? null : player.Trouble);
                break;
            case "type" when isQuoted:
                AddStep((runner, _) => runner.Type(text));
                break;
            case "erase" when int.TryParse(name, out int lettersToErase):
                // Each call uses up one letter, and Erase never returns null, so the runner calls
                // again. "erase 3" presses the key in three calls and is done in the fourth.
                AddStep((runner, _) => lettersToErase-- > 0 ? runner.Erase() : null);
                break;
            case "note" when isObjectName:
                // The text is kept under the name with its #, so a later "type" must use the same
                // name.
                AddStep((runner, _) => runner.NoteTextOf(name));
                break;
            case "type" when isObjectName:
                AddStep((runner, _) => runner.TypeNotedText(name));
                break;
            case "restart" when !isQuoted && name == "":
                AddStep((runner, _) => runner.Restart());
                break;
            // "+2d/08:30" gives 2 days and half past eight; without the first part the days are 0.
            // TryParse refuses times that only look right, such as 08:75.
            case "clock"
                when Clock().Match(name) is { Success: true } clock
                    && TimeSpan.TryParse(clock.Groups["time"].Value, CultureInfo.InvariantCulture, out var time):
                int days = clock.Groups["days"].Success
                    ? int.Parse(clock.Groups["days"].Value, CultureInfo.InvariantCulture)
                    : 0;
                AddStep((runner, _) => runner.SetClock(days, time));
                break;
            case "device" when name == "other":
                AddStep((runner, _) => runner.ChangeDevice());
                break;
            case "network" when name == "breaks":
                AddStep((runner, _) => runner.LoseAnswer());
                break;
            case "network" when name is "on" or "off":
                AddStep((runner, _) => runner.SwitchNetwork(name == "on"));
                break;
            case "dialog"
                when name.Split('/') is [var sizeName, var iconName, var buttonNames]
                    && Enum.TryParse(sizeName, out UIDialog.Window size)
                    && Enum.TryParse(iconName, out UIDialog.Icon icon)
                    && Enum.TryParse(buttonNames, out UIDialog.Button buttons):
                AddStep((runner, _) => runner.OpenDialog(size, icon, buttons));
                break;
            // After the place, "?id=5&page=2" becomes the pairs (id, 5) and (page, 2). The values
            // must be whole numbers and are parsed while the file is read.
            case "open"
                when name.Split('?') is [var place, .. var argumentTexts]
                    && Enum.TryParse(place, out AppScreen.ScreenType screen) && AppScreen.HasScene(screen):
                (string, object?)[] arguments =
                    [.. argumentTexts.SelectMany(static argumentText => argumentText.Split('&'))
                    .Select(static one => one.Split('='))
                    .Select(static pair => (pair[0], (object?)int.Parse(pair[1], CultureInfo.InvariantCulture)))];
                AddStep((runner, _) => runner.Open(screen, arguments));
                break;
            case "give" when RewardWords.TypesByWord.TryGetValue(name, out var itemType)
                && match.Groups["number"].Success:
                if (Profile == "new") throw Fault("nobody plays yet: begin with \"player fresh\"");
                AddStep((runner, _) => runner.Give(itemType, (int)ReadNumber("number")));
                break;
            case "luck" when name is "good" or "bad" or "usual":
                // Null hands the outcome back to chance.
                AddStep((runner, _) => runner.SetLuck(name switch { "good" => true, "bad" => false, _ => null }));
                break;
            // The till is where pearls are paid.
            case "till" when Enum.TryParse(name, ignoreCase: true, out PaymentMode paymentMode):
                AddStep((runner, _) => runner.SetPaymentMode(paymentMode));
                break;
            case "away" when !isQuoted && name == "": // the player looks at another window
                AddStep((runner, _) => runner.MinimizeWindow());
                break;
            case "crash" when !isQuoted && name == "":
                AddStep((runner, _) => runner.Crash());
                break;
            case "buy" when int.TryParse(name, CultureInfo.InvariantCulture, out int product):
                AddStep((runner, _) => runner.Buy(product));
                break;
            case "back" when !isQuoted && name == "":
                AddStep((runner, _) => runner.Back());
                break;
            case "picture" when name != "" && !isObjectName:
                AddStep((runner, _) => runner.TakePicture(name));
                break;
            case "read" when name != "" && !isObjectName:
                // Made at the first call and then kept, because one reader must serve all frames
                // of the story.
                PageTurner? reader = null;
                AddStep((runner, player) =>
                    runner.ReadStory(reader ??= new(name, player, pictureName => runner.TakePicture(pictureName))));
                break;
            case "film" when match.Groups["number"].Success:
                AddStep((runner, _) => runner.Film(name, ReadNumber("number")));
                break;
            // Reached only when the cases above refused the name, so the message can list the
            // screens that would do.
            case "open" or "wait screen" when name != "":
                throw Fault("no such screen; there are "
                    + string.Join(", ", Enum.GetValues<AppScreen.ScreenType>().Where(AppScreen.HasScene)));
            default: throw Fault("no such step");
        }

        // The text must stay as written: PlayRunner.IsJumpNext looks for "open " at its start, and
        // failure reports quote it.
        void AddStep(PlayStep.RunStep runStep) => m_steps.Add(new(lineNumber, line, runStep));
        // The culture is fixed so that 2.5 reads alike on every system.
        float ReadNumber(string group) => float.Parse(match.Groups[group].Value, CultureInfo.InvariantCulture);
        FormatException Fault(string reason) => new($"line {lineNumber}: {line}: {reason}");
    }

    /// <summary>
    /// Two-word verbs are tried before the general one. After the operand, one number goes to
    /// "number" and two go to x and y, so "drag #list 0 -200" gives x 0 and y -200. A number
    /// directly after the verb, as in "wait 5", lands in "name".
    /// </summary>
    [GeneratedRegex("""^(?<verb>wait screen|wait text|not see|[a-z]+)"""
        + """(?: +(?:"(?<text>(?:[^"\\]|\\.)*)"|(?<name>[^\s"]+)))?"""
        + """(?: +(?<x>-?[\d.]+) +(?<y>-?[\d.]+)| +(?<number>[\d.]+))?$""")]
    private static partial Regex Words();

    /// <summary>
    /// Four digits at most keep the days within int.Parse's range.
    /// </summary>
    [GeneratedRegex(@"^(?:\+(?<days>\d{1,4})d/)?(?<time>\d\d:\d\d(?::\d\d)?)$")]
    private static partial Regex Clock();
}
