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
sealed partial class Eyes
{
    /// <summary>The number of frames between two checks of the screen.</summary>
    const int Blink = 6;

    readonly ConcurrentQueue<(string Call, string Name, long By)> m_come = [];
    readonly List<(string Call, string Name, long By, int Page)> m_untold = [];
    readonly List<string> m_faults = [];
    GameServer? m_server;
    Wealth? m_before;
    ScreenType m_screen;
    int m_frame, m_page;

    public string? Report => m_faults.Count == 0 ? null : string.Join('\n', m_faults);

    /// <summary>Checks what the screen shows in the current frame. Called once in every frame.</summary>
    /// <param name="jumps">Whether the play leaves the screen at once, before the screen has told all.</param>
    public void Read(GameServer server, bool jumps)
    {
        if (server != m_server) Follow(server);
        var screen = AppSceneManager.CurrentScreen;
        if (screen != m_screen) (m_screen, m_page) = (screen, m_page + 1);
        bool isNew = !m_come.IsEmpty;
        while (m_come.TryDequeue(out var one)) m_untold.Add((one.Call, one.Name, one.By, m_page));
        if (m_untold.Count == 0 || !isNew && ++m_frame % Blink != 0 && !jumps) return;
        // Before the home screen nothing can be won, and the tutorial tells a story without amounts.
        if (jumps || screen < ScreenType.Mypage_Top || !SysUser.TutorialClear)
        {
            m_untold.Clear();
            return;
        }
        var told = Told();
        m_untold.RemoveAll(one => IsTold(one.Name, one.By, told));
        m_faults.AddRange(m_untold.Where(IsLate)
            .Select(one => $"{one.Call}: {one.Name} +{one.By} was told nowhere before {m_screen}"));
        m_untold.RemoveAll(IsLate);

        bool IsLate((string, string, long, int Page) one) => m_page > one.Page + 1;
    }

    void Follow(GameServer server)
    {
        m_server = server;
        // These calls start the game, before the player can win anything.
        server.Asked = (path, _) => m_before = path.Split('/')[1] is "network" or "info" or "version" or "player"
            ? null
            : Wealth.Of(server, apart: true);
        server.Answered = (path, _) =>
        {
            if (m_before is not { } before) return;
            foreach (var (name, had, has) in Wealth.Of(server, apart: true).Since(before))
                if (has > had) m_come.Enqueue((path, name, has - had));
        };
    }

    /// <summary>
    /// Whether the screen tells of the gain: money and points by their amount, all else by its name or picture.
    /// </summary>
    static bool IsTold(string name, long by, HashSet<string> told)
    {
        if (name.Contains(" in ") && told.Any(static line => line.Contains("in Presents"))) return true;
        var words = name.Split(' ');
        var type = words[0] == "thing" ? ItemType.OthersItem : Enum.TryParse(words[0], out ItemType one) ? one : 0;
        if (type is 0 or ItemType.FreeDiamond or ItemType.Coin or ItemType.FriendPoint or ItemType.VotePoint)
            return words[0] == "experience" || words[0] == "points" && ActingUtil.IsOver(int.Parse(words[1]))
                || told.Contains($"{by}");
        int id = int.Parse(words[1]);
        string called = SysString.GetRewardItem((int)type, id, SysString.CardNameType.CardNameOnly,
            SysString.TitleNameType.OneLine);
        return told.Contains(SysPath.GetIcon((int)type, id)) || called != "" && told.Any(line => line.Contains(called));
    }

    /// <summary>Returns all texts, numbers and names of pictures that can be seen on the screen.</summary>
    static HashSet<string> Told()
    {
        var told = new HashSet<string>();
        foreach (var widget in Scene.Current.Root.All<Widget>(alsoOff: false))
        {
            if (Sight.Of(widget.Object, widget.Object.ScenePlace) == null) continue;
            if (widget is Picture { Texture.Name: { } picture }) told.Add(picture);
            if (widget is not Label label) continue;
            told.Add(label.Text);
            foreach (Match number in Number().Matches(label.Text)) told.Add(number.Value.Replace(",", ""));
        }
        // Some numbers are rows of pictures.
        foreach (var row in Scene.Current.Root.All<Sprite>(alsoOff: false)
            .Where(static one => one.Name is [.., '_', >= '0' and <= '9']).GroupBy(static one => one.Object.Parent))
            told.Add(string.Concat(row.OrderBy(static one => one.Object.ScenePlace.X)
                .Select(static one => one.Name![^1])));
        return told;
    }

    [GeneratedRegex("[0-9][0-9,]*")]
    private static partial Regex Number();
}
