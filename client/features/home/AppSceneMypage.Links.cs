using Quorel.Features.Event.Top;

namespace Quorel.Features.Home;

public sealed partial class AppSceneMypage
{
    const ulong RevivalSelectScreen = AppScreen.ScreenId_Mypage_RevivalEventSelect;

    /// <summary>
    /// Follows a link of a banner or a page. A link that can't be read is logged and leads nowhere: one bad row mustn't
    /// end the game.
    /// </summary>
    /// <param name="leave">Called with the change of screens, which is to run when the page has left.</param>
    /// <param name="onDeadLink">Called when the link leads nowhere.</param>
    public static void ParamSceneNext(ulong screenId, string? linkType,
        Action<Action> leave, string? param, Action? onDeadLink = null)
    {
        if (RouteOf(screenId, linkType, param, out var arguments) is not { } screen)
        {
            App.LogError($"paramSceneNext エラー : {screenId} {linkType} {param}");
            onDeadLink?.Invoke();
        }
        else if (arguments is [(AppSceneEventTop.EventIdKey, int event_id)])
            leave(() => AppSceneEventTop.SceneNext(event_id));
        else leave(() => AppSceneManager.Next(screen, arguments));
    }

    /// <returns>The screen that the link leads to; null for a link that leads nowhere.</returns>
    public static ScreenType? RouteOf(ulong screenId, string? linkType, string? param,
        out (string Key, object? Value)[] arguments)
    {
        arguments = [];
        if (!AppScreen.IsScreen(screenId)) return null;
        var screen = AppScreen.GetScreen(screenId);
        bool isEvent = linkType is "event" or "eventRevival";
        if (string.IsNullOrEmpty(param) || (isEvent && screenId == RevivalSelectScreen)) return screen;
        if (!int.TryParse(param, out int linkNumber)) return null;
        (string, object?)[]? linkArguments = linkType switch
        {
            "event" or "eventRevival" => [("event_id", linkNumber)],
            "scout" => [("scout_id", linkNumber)],
            "member" => linkNumber switch // the company's page opens by its screen alone
            {
                1 => [], // the first link to the company
                2 => CreateArgumentsThatPageIgnores(startScene: 5, listType: 0), // the second link
                3 => CreateArgumentsThatPageIgnores(startScene: 3, listType: 2), // the third link
                4 => CreateArgumentsThatPageIgnores(startScene: 5, listType: 1), // the fourth link
                5 or 6 => [("startScene", linkNumber)], // ignored, too
                _ => null,
            },
            _ => null,
        };
        if (linkArguments == null) return null;
        arguments = linkArguments;
        return isEvent ? ScreenType.Mypage_EventTop : screen;

        static (string, object?)[] CreateArgumentsThatPageIgnores(int startScene, int listType) =>
            [("startScene", startScene), ("listType", listType)];
    }
}
