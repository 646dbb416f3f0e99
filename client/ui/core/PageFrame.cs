using Header = Quorel.Core.AppScreen.HeaderType;

namespace Quorel.Ui.Core;

/// <summary>
/// Title, counters and footer around a page. Upright windows have fewer pixels from side to side, so all of it is
/// larger there, and the counters hang in a second line.
/// </summary>
public static class PageFrame
{
    /// <summary>What pages leave free at both edges of wide windows, in units.</summary>
    public const float Top = 78, Bottom = 84;

    /// <summary>
    /// How much larger it is in upright windows, and what a line of the curtain measures before that.
    /// </summary>
    public const float LargerTop = 1.5f, LargerBottom = 1.3f, Line = 50;

    /// <summary>The company's pages keep the counters of its first one.</summary>
    static Header Now => AppScreen.GetScene(AppSceneManager.NextScreen) == AppSceneType.SceneType.Member ? Header.Coin
        : AppScreen.GetHeader(AppSceneManager.NextScreen);

    /// <summary>What the open screen has to leave free above what wide windows need.</summary>
    public static float MoreAbove => !WindowFit.IsUpright ? 0 : Now switch
    {
        Header.None => 0,
        Header.Mypage => 138,
        Header.Footer => Top * (LargerTop - 1),
        _ => Top * (LargerTop - 1) + Line * LargerTop,
    };

    public static float MoreBelow => WindowFit.IsUpright && Now != Header.None ? Bottom * (LargerBottom - 1) : 0;

    /// <summary>All that it takes from the open screen.</summary>
    public static float Above => Now == Header.None ? 0 : Top + MoreAbove;
    public static float Below => Now == Header.None ? 0 : Bottom + MoreBelow;
}
