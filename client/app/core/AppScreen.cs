namespace Quorel.Core;

/// <summary>Which area, header and screen class belong to a screen, and which number names it in data.</summary>
public static partial class AppScreen
{
    public enum AreaType
    {
        None, Free, DownloadShort, DownloadLong, Title, Mypage, Story, Acting, Member, Scout, Friend, Arbeit, Menu
    }

    /// <summary>The persistent header that a screen shows.</summary>
    public enum HeaderType { None, Mypage, Footer, Jewel, Ticket_Tension, Jewel_Tension, Coin }

    /// <summary>A screen that can be opened has this id. Links come from outside: ask before you follow one.</summary>
    public static bool IsScreen(ulong screenId) =>
        Array.Exists(s_rows, row => row.Id == screenId && row.Scene != AppSceneType.SceneType.None);

    /// <summary>The screen of this id; Free for an id that no screen has.</summary>
    public static ScreenType GetScreen(ulong screenId)
    {
        int index = Array.FindIndex(s_rows, row => row.Id == screenId);
        App.Assert(index >= 0, "GetScreen Error:" + screenId);
        return index < 0 ? ScreenType.Free : (ScreenType)index;
    }

    public static AreaType GetArea(ulong screenId)
    {
        int area = Array.IndexOf(s_areaIds, screenId & 1023);
        App.Assert(area >= 0, "GetArea Error:" + screenId);
        return area < 0 ? AreaType.Free : (AreaType)area;
    }

    public static AreaType GetArea(ScreenType screen) => GetArea(s_rows[(int)screen].Id);
    public static HeaderType GetHeader(ScreenType screen) => s_rows[(int)screen].Header;
    public static HeaderType GetHeader(ulong screenId) => GetHeader(GetScreen(screenId));

    /// <summary>Some have only a name: what they would show is a window of another screen.</summary>
    public static bool HasScene(ScreenType screen) =>
        Enum.IsDefined(screen) && s_rows[(int)screen].Scene != AppSceneType.SceneType.None;

    /// <summary>The kind of screen object that shows the screen; None when there is none.</summary>
    public static AppSceneType.SceneType GetScene(ScreenType screen)
    {
        var scene = s_rows[(int)screen].Scene;
        App.Assert(scene != AppSceneType.SceneType.None, "GetScene None:" + screen);
        return scene == AppSceneType.SceneType.Movie ? AppSceneManager.MovieScene : scene;
    }
}
