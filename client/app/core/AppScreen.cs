namespace Quorel.Core;

/// <summary>Knows the area, the header, the class and the id of each screen. Data names screens by their ids.</summary>
public static partial class AppScreen
{
    public enum AreaType
    {
        None, Free, DownloadShort, DownloadLong, Title, Mypage, Story, Acting, Member, Scout, Friend, Arbeit, Menu
    }

    /// <summary>The persistent header that a screen shows.</summary>
    public enum HeaderType { None, Mypage, Footer, Jewel, Ticket_Tension, Jewel_Tension, Coin }

    /// <summary>The bits of a screen id that name its area.</summary>
    const ulong AreaMask = (1 << 10) - 1;

    /// <summary>Returns whether a screen with this id can be opened. Check links from outside with it.</summary>
    public static bool IsScreen(ulong screenId) =>
        Array.Exists(s_rows, row => row.Id == screenId && row.Scene != AppSceneType.SceneType.None);

    /// <summary>Returns the screen with this id, or Free when no screen has it.</summary>
    public static ScreenType GetScreen(ulong screenId)
    {
        int index = Array.FindIndex(s_rows, row => row.Id == screenId);
        App.Assert(index >= 0, "GetScreen Error:" + screenId);
        return index < 0 ? ScreenType.Free : (ScreenType)index;
    }

    public static AreaType GetArea(ulong screenId)
    {
        int area = Array.IndexOf(s_areaIds, screenId & AreaMask);
        App.Assert(area >= 0, "GetArea Error:" + screenId);
        return area < 0 ? AreaType.Free : (AreaType)area;
    }

    public static AreaType GetArea(ScreenType screen) => GetArea(s_rows[(int)screen].Id);
    public static HeaderType GetHeader(ScreenType screen) => s_rows[(int)screen].Header;
    [ForPatches] public static HeaderType GetHeader(ulong screenId) => GetHeader(GetScreen(screenId));

    /// <summary>Returns whether a screen can be opened. Some are only names for a window of another screen.</summary>
    public static bool HasScene(ScreenType screen) =>
        Enum.IsDefined(screen) && s_rows[(int)screen].Scene != AppSceneType.SceneType.None;

    /// <summary>Returns the kind of screen object that shows the screen, or None when there is none.</summary>
    public static AppSceneType.SceneType GetScene(ScreenType screen)
    {
        var scene = s_rows[(int)screen].Scene;
        App.Assert(scene != AppSceneType.SceneType.None, "GetScene None:" + screen);
        return scene == AppSceneType.SceneType.Movie ? AppSceneManager.MovieScene : scene;
    }
}
