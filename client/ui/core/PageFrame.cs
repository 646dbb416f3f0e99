using Header = Quorel.Core.AppScreen.HeaderType;

namespace Quorel.Ui.Core;

/// <summary>
/// The room that title, counters and footer take around a page. Upright windows have fewer pixels from side to side, so
/// all three are larger there, and the counters hang in a second line.
/// </summary>
public static class PageFrame
{
    /// <summary>The heights that pages leave free at the upper and lower edge of wide windows, in units.</summary>
    public const float Top = 78, Bottom = 84;

    /// <summary>
    /// How much larger title and footer are in upright windows, and the height of a line at the upper edge before that.
    /// </summary>
    public const float LargerTop = 1.5f, LargerBottom = 1.3f, Line = 50;

    /// <summary>The header of the open screen. The company's pages all keep the counters of the first one.</summary>
    static Header Now => AppScreen.GetScene(AppSceneManager.NextScreen) == AppSceneType.SceneType.Member ? Header.Coin
        : AppScreen.GetHeader(AppSceneManager.NextScreen);

    /// <summary>
    /// How much more than in wide windows the open screen has to leave free at its upper edge, in units.
    /// </summary>
    public static float MoreAbove => !WindowFit.IsUpright ? 0 : Now switch
    {
        Header.None => 0,
        Header.Mypage => 138,
        Header.Footer => Top * (LargerTop - 1),
        _ => Top * (LargerTop - 1) + Line * LargerTop,
    };

    public static float MoreBelow => WindowFit.IsUpright && Now != Header.None ? Bottom * (LargerBottom - 1) : 0;

    /// <summary>The whole height that title and counters take from the open screen, in units.</summary>
    public static float Above => Now == Header.None ? 0 : Top + MoreAbove;
    public static float Below => Now == Header.None ? 0 : Bottom + MoreBelow;
}
