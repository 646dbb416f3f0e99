using System.Diagnostics;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Playing;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Platform;
using Quorel.Server;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;

namespace Quorel.Desktop.Plays;

/// <summary>
/// Plays a play in the running game. Each step has a method, which is called until the step is done: it returns null
/// then, and before that a text that says what still hinders the step.
/// </summary>
/// <param name="painter">Keeps the pictures; null for a play without them.</param>
public sealed class PlayRunner(Play play, ManualTouches touches,
    WindowPainter? painter = null, string? pictureFolder = null)
{
    static readonly string[] s_continueTargets =
        ["#Center", "Tap to go on", "#tapArea", "#TapArea", "Tap to begin", "#TouchScreen"];

    /// <summary>Seconds without progress after which a step has failed, and the most that any step gets.</summary>
    const double MaxIdleSeconds = 30, MaxStepSeconds = 400;

    /// <summary>Seconds for which the other answers to a choice can still be seen after one was taken.</summary>
    const double ChoiceFadeSeconds = 2;

    /// <summary>How fast the player reads.</summary>
    const double WordsPerSecond = 4;

    /// <summary>
    /// Real time that a stuck step still gets, because a clock that is moved by hand runs ahead of the threads for
    /// which a step may wait.
    /// </summary>
    static readonly TimeSpan s_minStuckTime = TimeSpan.FromSeconds(10);

    enum OrderState { None, Underway, Answered }

    enum SignInState { NotBegun, Underway, Done }

    readonly PlayingHand m_player = new(touches);
    readonly Dictionary<string, string> m_notedTexts = [];
    string? m_lastStoryStatus;
    string m_lastLine = "";
    OrderState m_orderState;
    SignInState m_signInState;
    int m_nextStep;
    readonly HashSet<string> m_readLines = [], m_givenAnswers = [];
    double m_lastProgressTime = -1, m_stepStartTime, m_readingDoneTime;
    long m_lastProgressTimestamp = Stopwatch.GetTimestamp();
    Task? m_minimizeTask;
    bool m_hasRunInBackground;

    /// <summary>
    /// The game that is played. The caller puts another one here when <see cref="WantsRestart"/> is set.
    /// </summary>
    public required LocalGame Game
    {
        get;
        set => (field, WantsRestart) = (value, false);
    }

    /// <summary>
    /// Whether the next step changes the screen without a button, and so skips whatever may still come on this page.
    /// </summary>
    public bool IsJumpNext => m_nextStep < play.Steps.Count && play.Steps[m_nextStep].Text.StartsWith("open ");

    public bool WantsRestart { get; private set; }

    /// <summary>The program's exit code; null while the play runs.</summary>
    public int? ExitCode { get; private set; }

    /// <summary>Why the play failed, and what was on the screen; null if it didn't.</summary>
    public string? Report { get; private set; }

    /// <summary>Called at every picture of the play, before the next step.</summary>
    public Action? OnPicture { get; set; }

    /// <summary>Goes on with the play; called once before every frame.</summary>
    public void RunFrame()
    {
        if (Report != null)
        {
            if (painter is not { HasPendingPicture: true }) ExitCode = 1;
            return;
        }
        double now = Scene.Current.Clock.Seconds;
        if (m_lastProgressTime < 0) m_lastProgressTime = now;
        // A card can't be tapped before its picture is loaded.
        if (touches.HasMovesLeft || painter is { HasPendingPicture: true } || AppResourceManager.IsLoading) return;
        if (m_nextStep == play.Steps.Count)
        {
            if (painter is not { IsFilming: true }) ExitCode = 0;
            return;
        }
        var step = play.Steps[m_nextStep];
        if (step.Run(this, m_player) is not { } trouble)
        {
            m_nextStep++;
            m_lastProgressTime = now;
            m_stepStartTime = now;
            m_lastProgressTimestamp = Stopwatch.GetTimestamp();
            if (m_nextStep == play.Steps.Count && !touches.HasMovesLeft
                && painter is not ({ HasPendingPicture: true } or { IsFilming: true }))
                ExitCode = 0;
        }
        else if (IsStuck())
        {
            string errorReport = AppErrorReportManager.Read() is { } report ? $"Error report: {report}\n" : "";
            Report = $"line {step.Line}: {step.Text}: {trouble}\n{errorReport}{SceneText.Tree()}";
            TakePicture($"failed-line-{step.Line}");
        }

        bool IsStuck()
        {
            bool isStepTooLong = now - m_lastProgressTime > MaxIdleSeconds || now - m_stepStartTime > MaxStepSeconds;
            return isStepTooLong && Stopwatch.GetElapsedTime(m_lastProgressTimestamp) > s_minStuckTime;
        }
    }

    /// <summary>
    /// Waits until a time of the game. While a film is taken that time passes slowly, and the play isn't stuck.
    /// </summary>
    public string? Wait(double until)
    {
        if (Engine.Scenes.Time.Now >= until) return null;
        m_lastProgressTime = Scene.Current.Clock.Seconds;
        return "it isn't time yet";
    }

    /// <summary>
    /// Goes on in the game until a text is there: enters, closes notices, reads stories, and taps where a tap is asked
    /// for.
    /// </summary>
    public string? ContinueUntil(string text)
    {
        if (m_player.Sees(text)) return null;
        if (!AppUICollider.IsOn && (TryGiveAnswer() || Array.Exists(s_continueTargets, m_player.Tap)))
            m_lastProgressTime = Scene.Current.Clock.Seconds;
        return $"\"{text}\" didn't come";
    }

    /// <summary>Takes the first answer to a choice that wasn't given yet.</summary>
    bool TryGiveAnswer()
    {
        if (PlayingHand.Texts("choiesUILabel").Find(answer => !m_givenAnswers.Contains(answer)) is not { } answer
            || !m_player.Tap(answer))
            return false;
        m_givenAnswers.Add(answer);
        // While the answers that weren't chosen fade out, they must not be taken for a new choice.
        m_readingDoneTime = Scene.Current.Clock.Seconds + ChoiceFadeSeconds;
        return true;
    }

    /// <summary>Goes on in the game until a text is there, at the pace of a player who reads every word.</summary>
    public string? ReadUntil(string text)
    {
        if (m_player.Sees(text)) return null;
        double now = Scene.Current.Clock.Seconds;
        foreach (var line in PlayingHand.TextsToRead())
        {
            if (!m_readLines.Add(line)) continue;
            // A text that is being typed is another, longer text in each frame. Only its new words take time to read.
            int wordsRead = m_lastLine != "" && line.StartsWith(m_lastLine) ? m_lastLine.Split(' ').Length : 0;
            int newWords = line.Split(' ').Length - wordsRead;
            m_readingDoneTime = Math.Max(m_readingDoneTime, now) + newWords / WordsPerSecond;
            m_lastLine = line;
        }
        if (now < m_readingDoneTime)
        {
            m_lastProgressTime = now;
            return $"there is something to read before \"{text}\"";
        }
        return ContinueUntil(text);
    }

    public string? Type(string text)
    {
        touches.Type(text);
        return null;
    }

    /// <summary>Erases one letter. The answer is never null, as for a step that must be called again.</summary>
    public string Erase()
    {
        touches.Hit(Key.Backspace);
        return "letters are left";
    }

    /// <summary>Keeps the text of an object, to type it later.</summary>
    public string? NoteTextOf(string name)
    {
        if (PlayingHand.Texts(name[1..]) is not [{ Length: > 0 } text, ..]) return $"{name} says nothing";
        m_notedTexts[name] = text;
        return null;
    }

    public string? TypeNotedText(string name) =>
        m_notedTexts.TryGetValue(name, out var text) ? Type(text) : $"{name} was never noted";

    public string? Restart()
    {
        WantsRestart = true;
        m_signInState = SignInState.NotBegun; // the new game still has to sign in
        return null;
    }

    /// <summary>Sets the server's clock; the game hears of it with the next answer.</summary>
    /// <param name="days">Days from the date that the server has.</param>
    public string? SetClock(int days, TimeSpan time)
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        server.Clock.Now = server.Clock.Now.Date.AddDays(days) + time;
        return null;
    }

    /// <summary>Decides whether the server's chances turn out well; null leaves them to chance again.</summary>
    public string? SetLuck(bool? isLucky)
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        server.IsLucky = isLucky;
        return null;
    }

    public string? SetPaymentMode(PaymentMode paymentMode)
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        server.PaymentMode = paymentMode;
        return null;
    }

    public string? ChangeDevice()
    {
        LocalGame.ChangeDevice();
        return null;
    }

    /// <summary>Puts the window away, and waits until it is back.</summary>
    public string? MinimizeWindow()
    {
        if (painter == null || !OperatingSystem.IsLinux())
        {
            Game.Scene.SetInBackground(true);
            Game.Scene.SetInBackground(false);
            return null;
        }
        m_minimizeTask ??= WindowManagerStandIn.MinimizeForAWhile();
        m_hasRunInBackground |= Game.Scene.IsInBackground;
        if (!m_minimizeTask.IsCompleted || Game.Scene.IsInBackground) return "the window is still away";
        if (!m_hasRunInBackground) return "the game stood still while its window was away";
        m_minimizeTask = null;
        m_hasRunInBackground = false;
        return null;
    }

    public string? Crash()
    {
        Game.EndsAtFirstFault = false;
        App.LogFatal("A play asked for it");
        return null;
    }

    /// <summary>
    /// Goes to a screen, also to one to which no button leads yet. From the title the player signs in first.
    /// </summary>
    public string? Open(AppScreen.ScreenType screen, params (string, object?)[] arguments)
    {
        if (!AppSceneManager.IsIdle || AppUICollider.IsOn || AppScreenCollider.IsOn || !AppSceneManager.IsTitleReached)
            return "the screen before it isn't ready";
        bool isAtTitle = AppSceneManager.CurrentScreen == AppScreen.ScreenType.Title_Top;
        if (isAtTitle && !TrySignIn()) return "the player isn't signed in yet";
        AppSceneManager.Next(screen, arguments);
        return null;
    }

    bool TrySignIn()
    {
        if (m_signInState == SignInState.NotBegun)
        {
            m_signInState = SignInState.Underway;
            SysRequestInfo.Basic(_ => SysRequestInfo.Event(_ =>
                SysRequestInfo.Low(_ => m_signInState = SignInState.Done)));
        }
        return m_signInState == SignInState.Done;
    }

    /// <summary>
    /// Gives the player an amount of money, or the thing with this number. The game learns of it when the player signs
    /// in.
    /// </summary>
    public string? Give(Sys.ItemType itemType, int amountOrId)
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        if (!AppSceneManager.IsIdle || AppSceneManager.CurrentScreen != AppScreen.ScreenType.Title_Top)
            return "things are given at the title, before the first screen is opened";
        if (!TrySignIn()) return "the player isn't signed in yet";
        bool isMoney = itemType is Sys.ItemType.FreeDiamond or Sys.ItemType.Coin or Sys.ItemType.FriendPoint
            or Sys.ItemType.VotePoint;
        bool isReceived = false;
        int amount = isMoney ? amountOrId : 1;
        int? id = isMoney ? null : amountOrId;
        server.ChangePlayer(visit => isReceived = visit.TryReceive((int)itemType, amount, id));
        m_signInState = SignInState.NotBegun; // the next sign-in tells the game of the gift
        return isReceived ? null : "there is no room for it";
    }

    /// <summary>Orders a product as the shop does, which opens the window for the payment.</summary>
    public string? Buy(int product)
    {
        if (m_orderState == OrderState.None)
        {
            m_orderState = OrderState.Underway;
            SysRequestPurchase.Nimbocreateorder($"{product}", _ => m_orderState = OrderState.Answered);
        }
        if (m_orderState == OrderState.Underway) return "the order is on its way";
        m_orderState = OrderState.None;
        var order = ApiCommManager.Instance!.DataStoreReader.ShopNimbocreateorder?.body;
        WkCallbackListerner.Instance!.SdkPay(itemId_ios_only: "", order?.out_trade_no ?? "", money: "0",
            productName: "", productCount: "0", productDescription: "", order?.extension_info ?? "", total_fee: "0");
        return null;
    }

    public string? Back()
    {
        // The game takes neither taps nor the back key while a panel moves.
        if (AppUICollider.IsOn) return "a panel still moves";
        touches.Hit(Key.Escape);
        return null;
    }

    /// <summary>Opens a dialog of this shape, to show what it looks like. Each of its buttons closes it.</summary>
    public string? OpenDialog(UIDialog.Window size, UIDialog.Icon icon, UIDialog.Button buttons)
    {
        if (AppUICollider.IsOn) return "a panel still moves";
        UIDialog dialog = null!;
        string[] buttonKinds = buttons.ToString().Split('_')[1..];
        string[] captions = [.. buttonKinds
            .Select(static kind => kind switch { "Po" => "Go on", "Ne" => "Step back", _ => "Close" })];
        string? leftCaption = captions.Length > 1 ? captions[0] : null;
        string? middleCaption = captions.Length % 2 == 1 ? captions[captions.Length / 2] : null;
        string? rightCaption = leftCaption == null ? null : captions[^1];
        // CreateSimple has no template of the wide window.
        dialog = size == UIDialog.Window.Wide
            ? UIDialogManager.Create(size, icon, $"{size} window", uiPath: null,
                buttons, leftCaption, Close, middleCaption, Close, rightCaption, Close, App.UI.Front, AppTag.Dynamic)
            : UIDialogManager.CreateSimple(size, icon, $"{size} window", "You can go on from this\nline at any time.",
                buttons, leftCaption, Close, middleCaption, Close, rightCaption, Close, App.UI.Front, AppTag.Dynamic);
        dialog.In();
        return null;

        void Close(SceneObject pressed) => dialog.Out(_ => dialog.Object.Discard());
    }

    /// <summary>Lets the server do what the game asks next, but lose its answer.</summary>
    public string? LoseAnswer()
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        server.LosesNextAnswer = true;
        return null;
    }

    public string? SwitchNetwork(bool isOn)
    {
        if (Scene.Current.Device is SilentDevice silentDevice) silentDevice.HasNetwork = isOn;
        else ((DesktopDevice)Scene.Current.Device).HasNetwork = isOn;
        return null;
    }

    public string? TakePicture(string name)
    {
        OnPicture?.Invoke();
        if (pictureFolder != null) painter?.SavePicture(Path.Combine(pictureFolder, name + ".png"));
        return null;
    }

    /// <summary>
    /// Reads on in a story. Each page gets the time of a step, because stories are longer than other steps.
    /// </summary>
    internal string? ReadStory(PageTurner reader)
    {
        string? storyStatus = reader.Read();
        if (storyStatus != m_lastStoryStatus)
        {
            m_lastStoryStatus = storyStatus;
            m_lastProgressTime = Scene.Current.Clock.Seconds;
            m_lastProgressTimestamp = Stopwatch.GetTimestamp();
        }
        return storyStatus;
    }

    public string? Film(string name, double seconds)
    {
        if (painter is { IsFilming: true }) return "another film is still being taken";
        if (pictureFolder != null) painter?.StartFilm(Path.Combine(pictureFolder, name), seconds);
        return null;
    }
}
