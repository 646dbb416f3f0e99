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

/// <summary>Plays a play in the running game. Each step is done as soon as it can be.</summary>
/// <param name="painter">Keeps the pictures; null for a play without them.</param>
public sealed class PlayRunner(Play play, HandTouches hands, WindowPainter? painter = null, string? pictures = null)
{
    static readonly string[] s_waysOn =
        ["#Center", "Tap to go on", "#tapArea", "#TapArea", "Tap to begin", "#TouchScreen"];
    const double LongestStep = 30, LongestWay = 400, WordsASecond = 4;

    /// <summary>
    /// Real time that a stuck step still gets, because a clock that is moved by hand runs ahead of the threads for
    /// which a step may wait.
    /// </summary>
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);
    readonly PlayingHand m_player = new(hands);
    readonly Dictionary<string, string> m_notes = [];
    string? m_order, m_page;
    string m_line = "";
    bool? m_isSignedIn;
    int m_next;
    readonly HashSet<string> m_read = [], m_given = [];
    double m_since = -1, m_begun, m_readUntil;
    long m_sinceReal = Stopwatch.GetTimestamp();
    Task? m_away;
    bool m_wentOnAway;

    /// <summary>
    /// The game that is played. The caller puts another one here when <see cref="WantsRestart"/> is set.
    /// </summary>
    public required LocalGame Game
    {
        get;
        set => (field, WantsRestart) = (value, false);
    }

    /// <summary>
    /// Whether the next step leaves the page without a button of the game, whatever may still come there.
    /// </summary>
    public bool Jumps => m_next < play.Steps.Count && play.Steps[m_next].Text.StartsWith("open ");

    public bool WantsRestart { get; private set; }

    /// <summary>The program's exit code; null while the play runs.</summary>
    public int? Result { get; private set; }

    /// <summary>Why the play failed, and what was on the screen; null if it didn't.</summary>
    public string? Report { get; private set; }

    /// <summary>Goes on with the play; called once before every frame.</summary>
    public void Frame()
    {
        if (Report != null)
        {
            if (painter is not { HasToKeep: true }) Result = 1;
            return;
        }
        double now = Scene.Current.Clock.Seconds;
        if (m_since < 0) m_since = now;
        // Cards take no taps before their pictures are there.
        if (hands.Busy || painter is { HasToKeep: true } || AppResourceManager.IsLoading) return;
        if (m_next == play.Steps.Count)
        {
            if (painter is not { IsFilming: true }) Result = 0;
            return;
        }
        var step = play.Steps[m_next];
        if (step.Do(this, m_player) is not { } trouble)
        {
            (m_next, m_since, m_begun, m_sinceReal) = (m_next + 1, now, now, Stopwatch.GetTimestamp());
            if (m_next == play.Steps.Count && !hands.Busy
                && painter is not ({ HasToKeep: true } or { IsFilming: true }))
                Result = 0;
        }
        else if ((now - m_since > LongestStep || now - m_begun > LongestWay)
            && Stopwatch.GetElapsedTime(m_sinceReal) > s_patience)
        {
            string fatal = AppErrorReportManager.Read() is { } report ? $"Error report: {report}\n" : "";
            Report = $"line {step.Line}: {step.Text}: {trouble}\n{fatal}{SceneText.Tree()}";
            TakePicture($"failed-line-{step.Line}");
        }
    }

    /// <summary>
    /// Waits until a time of the game. While a film is taken that time passes slowly, and the play isn't stuck.
    /// </summary>
    public string? Wait(double until)
    {
        if (Engine.Scenes.Time.Now >= until) return null;
        m_since = Scene.Current.Clock.Seconds;
        return "it isn't time yet";
    }

    /// <summary>
    /// Goes on in the game until a text is there: enters, closes notices, reads stories, and taps where a tap is asked
    /// for.
    /// </summary>
    public string? GoOn(string text)
    {
        if (m_player.Sees(text)) return null;
        if (!AppUICollider.IsOn && (Answer() || Array.Exists(s_waysOn, m_player.Tap)))
            m_since = Scene.Current.Clock.Seconds;
        return $"\"{text}\" didn't come";
    }

    /// <summary>Takes the first answer to a choice that wasn't given yet.</summary>
    bool Answer()
    {
        if (PlayingHand.Texts("choiesUILabel").Find(answer => !m_given.Contains(answer)) is not { } answer
            || !m_player.Tap(answer))
            return false;
        m_given.Add(answer);
        // The other answers are still there while this one is taken.
        m_readUntil = Scene.Current.Clock.Seconds + 2;
        return true;
    }

    /// <summary>Does the same as <see cref="GoOn"/>, at the pace of a player who reads every word.</summary>
    public string? ReadOn(string text)
    {
        if (m_player.Sees(text)) return null;
        double now = Scene.Current.Clock.Seconds;
        foreach (var line in PlayingHand.Lines())
        {
            if (!m_read.Add(line)) continue;
            // A text that is being typed comes again with each letter.
            int seen = m_line != "" && line.StartsWith(m_line) ? m_line.Split(' ').Length : 0;
            m_readUntil = Math.Max(m_readUntil, now) + (line.Split(' ').Length - seen) / WordsASecond;
            m_line = line;
        }
        if (now < m_readUntil)
        {
            m_since = now;
            return $"there is something to read before \"{text}\"";
        }
        return GoOn(text);
    }

    public string? Type(string text)
    {
        hands.Type(text);
        return null;
    }

    /// <returns>Never null, because there may be more letters to erase.</returns>
    public string Erase()
    {
        hands.Hit(Key.Backspace);
        return "letters are left";
    }

    /// <summary>Keeps the text of an object, to type it later.</summary>
    public string? Note(string name)
    {
        if (PlayingHand.Texts(name[1..]) is not [{ Length: > 0 } text, ..]) return $"{name} says nothing";
        m_notes[name] = text;
        return null;
    }

    public string? TypeNoted(string name) =>
        m_notes.TryGetValue(name, out var text) ? Type(text) : $"{name} was never noted";

    public string? Restart()
    {
        WantsRestart = true;
        m_isSignedIn = null;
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
    public string? SetLuck(bool? luck)
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        server.Luck = luck;
        return null;
    }

    public string? SetTill(Till till)
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        server.Till = till;
        return null;
    }

    public string? ChangeDevice()
    {
        LocalGame.ChangeDevice();
        return null;
    }

    /// <summary>Puts the window away, and waits until it is back.</summary>
    public string? GoAway()
    {
        if (painter == null || !OperatingSystem.IsLinux())
        {
            Game.Scene.Pause(true);
            Game.Scene.Pause(false);
            return null;
        }
        m_away ??= WindowManagerStandIn.PutAway();
        m_wentOnAway |= Game.Scene.IsAway;
        if (!m_away.IsCompleted || Game.Scene.IsAway) return "the window is still away";
        if (!m_wentOnAway) return "the game stood still while its window was away";
        (m_away, m_wentOnAway) = (null, false);
        return null;
    }

    public string? Crash()
    {
        Game.EndsWithFaults = false;
        App.LogFatal("A play asked for it");
        return null;
    }

    /// <summary>
    /// Goes to a screen, also to one to which no button leads yet. From the title the player signs in first.
    /// </summary>
    public string? Open(AppScreen.ScreenType screen, params (string, object?)[] told)
    {
        if (!AppSceneManager.IsIdle || AppUICollider.IsOn || AppScreenCollider.IsOn
            || AppSceneManager.CurrentScreen < AppScreen.ScreenType.Title_Top)
            return "the screen before it isn't ready";
        if (AppSceneManager.CurrentScreen == AppScreen.ScreenType.Title_Top && !SignIn()) return "the player signs in";
        AppSceneManager.Next(screen, told);
        return null;
    }

    bool SignIn()
    {
        if (m_isSignedIn == null)
            SysRequestInfo.Basic(_ => SysRequestInfo.Event(_ => SysRequestInfo.Low(_ => m_isSignedIn = true)));
        return m_isSignedIn ??= false;
    }

    /// <summary>
    /// Gives the player so much money, or the thing with this number. The game learns of it when the player signs in.
    /// </summary>
    public string? Give(Sys.ItemType kind, int number)
    {
        if (Game.Server is not { } server) return "the server runs elsewhere";
        if (!AppSceneManager.IsIdle || AppSceneManager.CurrentScreen != AppScreen.ScreenType.Title_Top)
            return "things are given at the title, before the first screen is opened";
        if (!SignIn()) return "the player signs in";
        bool money = kind is Sys.ItemType.FreeDiamond or Sys.ItemType.Coin or Sys.ItemType.FriendPoint
            or Sys.ItemType.VotePoint;
        bool got = false;
        server.Change(visit => got = visit.Receive((int)kind, money ? number : 1, money ? null : number));
        m_isSignedIn = null;
        return got ? null : "there is no room for it";
    }

    /// <summary>Orders a product as the shop does, which opens the window for the payment.</summary>
    public string? Buy(int product)
    {
        if (m_order == null)
        {
            m_order = "the order is on its way";
            SysRequestPurchase.Nimbocreateorder($"{product}", _ => m_order = "");
        }
        if (m_order != "") return m_order;
        m_order = null;
        var order = ApiCommManager.Instance!.DataStoreReader.ShopNimbocreateorder?.body;
        WkCallbackListerner.Instance!.SdkPay("", order?.out_trade_no ?? "", "0", "", "0", "",
            order?.extension_info ?? "", "0");
        return null;
    }

    public string? Back()
    {
        // The game takes neither taps nor the back key while a panel moves.
        if (AppUICollider.IsOn) return "a panel still moves";
        hands.Hit(Key.Escape);
        return null;
    }

    /// <summary>Opens a dialog of this shape, to show what it looks like. Each of its buttons closes it.</summary>
    public string? OpenDialog(UIDialog.Window size, UIDialog.Icon icon, UIDialog.Button bar)
    {
        if (AppUICollider.IsOn) return "a panel still moves";
        UIDialog dialog = null!;
        string[] captions = [.. bar.ToString().Split('_')[1..]
            .Select(static kind => kind switch { "Po" => "Go on", "Ne" => "Step back", _ => "Close" })];
        string? left = captions.Length > 1 ? captions[0] : null,
            middle = captions.Length % 2 == 1 ? captions[captions.Length / 2] : null,
            right = left == null ? null : captions[^1];
        // The wide window has no template for a text alone.
        dialog = size == UIDialog.Window.Wide
            ? UIDialogManager.Create(size, icon, $"{size} window", null, bar, left, Close, middle, Close, right, Close,
                App.UI.Front, AppTag.Dynamic)
            : UIDialogManager.CreateSimple(size, icon, $"{size} window", "You can go on from this\nline at any time.",
                bar, left, Close, middle, Close, right, Close, App.UI.Front, AppTag.Dynamic);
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

    public string? SwitchNetwork(bool on)
    {
        if (Scene.Current.Device is SilentDevice silent) silent.HasNetwork = on;
        else ((DesktopDevice)Scene.Current.Device).HasNetwork = on;
        return null;
    }

    public string? TakePicture(string name)
    {
        if (pictures != null) painter?.Keep(Path.Combine(pictures, name + ".png"));
        return null;
    }

    /// <summary>
    /// Reads on in a story. Each page gets the time of a step, because stories are longer than other steps.
    /// </summary>
    internal string? Read(PageTurner reader)
    {
        string? page = reader.Read();
        if (page != m_page)
            (m_page, m_since, m_sinceReal) = (page, Scene.Current.Clock.Seconds, Stopwatch.GetTimestamp());
        return page;
    }

    public string? Film(string name, double seconds)
    {
        if (painter is { IsFilming: true }) return "another film is still being taken";
        if (pictures != null) painter?.Film(Path.Combine(pictures, name), seconds);
        return null;
    }
}
