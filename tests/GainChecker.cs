using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Departures;
using Quorel.Server;
using Quorel.Tests.Server;
using Quorel.Text;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests;

/// <summary>
/// Checks while a play runs that the player is told of everything that a call to the server has given him, on the same
/// screen or on the next one.
/// </summary>
sealed partial class GainChecker
{
    /// <summary>The number of frames between two checks of the screen.</summary>
    const int FramesPerCheck = 6;

    readonly ConcurrentQueue<(string Call, string Name, long Amount)> m_newGains = [];
    readonly List<(string Call, string Name, long Amount, int ScreenNumber)> m_untoldGains = [];
    readonly List<string> m_faults = [];
    GameServer? m_server;
    Belongings? m_belongingsBefore;
    ScreenType m_screen;
    int m_frameCount, m_screenNumber;

    public string? Report => m_faults.Count == 0 ? null : string.Join('\n', m_faults);

    /// <summary>Checks what the screen shows in the current frame. Called once in every frame.</summary>
    /// <param name="isLeaving">Whether the play leaves the screen at once, before the screen has told all.</param>
    public void Read(GameServer server, bool isLeaving)
    {
        if (server != m_server) WatchServer(server);
        var screen = AppSceneManager.CurrentScreen;
        if (screen != m_screen)
        {
            m_screen = screen;
            m_screenNumber++;
        }
        bool hasNewGains = !m_newGains.IsEmpty;
        while (m_newGains.TryDequeue(out var gain))
            m_untoldGains.Add((gain.Call, gain.Name, gain.Amount, m_screenNumber));
        if (m_untoldGains.Count == 0) return;
        bool isCheckDue = hasNewGains || ++m_frameCount % FramesPerCheck == 0 || isLeaving;
        if (!isCheckDue) return;
        // Before the home screen nothing can be won, and the tutorial tells a story without amounts.
        if (isLeaving || screen < ScreenType.Mypage_Top || !SysUser.TutorialClear)
        {
            m_untoldGains.Clear();
            return;
        }
        var shownTexts = GetShownTexts();
        m_untoldGains.RemoveAll(gain => IsTold(gain.Name, gain.Amount, shownTexts));
        m_faults.AddRange(m_untoldGains.Where(IsOverdue)
            .Select(gain => $"{gain.Call}: {gain.Name} +{gain.Amount} was told nowhere before {m_screen}"));
        m_untoldGains.RemoveAll(IsOverdue);

        bool IsOverdue((string Call, string Name, long Amount, int ScreenNumber) untoldGain)
        {
            int lastScreenThatMayTell = untoldGain.ScreenNumber + 1;
            return m_screenNumber > lastScreenThatMayTell;
        }
    }

    void WatchServer(GameServer server)
    {
        m_server = server;
        server.OnCallReceived = (path, _) =>
        {
            // These calls start the game, before the player can win anything.
            bool startsGame = path.Split('/')[1] is "network" or "info" or "version" or "player";
            m_belongingsBefore = startsGame ? null : Belongings.Of(server, separatePresents: true);
        };
        server.OnCallAnswered = (path, _) =>
        {
            if (m_belongingsBefore is not { } belongingsBefore) return;
            foreach (var (name, oldAmount, newAmount) in Belongings.Of(server, separatePresents: true)
                .ChangesSince(belongingsBefore))
                if (newAmount > oldAmount) m_newGains.Enqueue((path, name, newAmount - oldAmount));
        };
    }

    /// <summary>
    /// Whether the screen tells of the gain: money and points by their amount, all else by its name or picture.
    /// </summary>
    static bool IsTold(string name, long amount, HashSet<string> shownTexts)
    {
        bool liesInPresents = name.Contains(" in ");
        if (liesInPresents && shownTexts.Any(static line => line.Contains("in Presents"))) return true;
        var kindAndId = name.Split(' ');
        string gainKind = kindAndId[0];
        var rewardType = gainKind switch
        {
            "thing" => ItemType.OthersItem,
            _ when Enum.TryParse(gainKind, out ItemType itemType) => itemType,
            _ => default,
        };
        if (rewardType is 0 or ItemType.FreeDiamond or ItemType.Coin or ItemType.FriendPoint or ItemType.VotePoint)
        {
            bool isOfPastEvent = gainKind == "points" && ActingUtil.IsOver(program_id: int.Parse(kindAndId[1]));
            bool needsNoWords = gainKind == "experience" || isOfPastEvent;
            return needsNoWords || shownTexts.Contains($"{amount}");
        }
        int rewardId = int.Parse(kindAndId[1]);
        string rewardName = SysString.GetRewardItem((int)rewardType, rewardId,
            SysString.CardNameType.CardNameOnly, SysString.TitleNameType.OneLine);
        return shownTexts.Contains(SysPath.GetIcon((int)rewardType, rewardId))
            || rewardName != "" && shownTexts.Any(line => line.Contains(rewardName));
    }

    /// <summary>Returns all texts, numbers and names of pictures that can be seen on the screen.</summary>
    static HashSet<string> GetShownTexts()
    {
        var shownTexts = new HashSet<string>();
        foreach (var widget in Scene.Current.Root.FindAll<Widget>(includesInactive: false))
        {
            if (ScreenFinder.FindOnScreen(widget.Object, widget.Object.ScenePosition) == null) continue;
            if (widget is Picture { Texture.Name: { } picture }) shownTexts.Add(picture);
            if (widget is not Label label) continue;
            shownTexts.Add(label.Text);
            foreach (Match number in NumberPattern().Matches(label.Text)) shownTexts.Add(number.Value.Replace(",", ""));
        }
        // Some numbers are shown as a row of sprites, one for each digit.
        var digits = Scene.Current.Root.FindAll<Sprite>(includesInactive: false)
            .Where(static sprite => sprite.Name is [.., '_', >= '0' and <= '9']);
        foreach (var digitsOfNumber in digits.GroupBy(static digit => digit.Object.Parent))
        {
            var digitsFromLeft = digitsOfNumber.OrderBy(static digit => digit.Object.ScenePosition.X);
            shownTexts.Add(string.Concat(digitsFromLeft.Select(static digit => digit.Name![^1])));
        }
        return shownTexts;
    }

    [GeneratedRegex("[0-9][0-9,]*")]
    private static partial Regex NumberPattern();
}
