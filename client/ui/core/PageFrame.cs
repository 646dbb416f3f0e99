using Header = Quorel.Core.AppScreen.HeaderType;

namespace Quorel.Ui.Core;

/// <summary>
/// The room that title, counters and footer take around a page. Upright windows have fewer pixels from side to side, so
/// all three are larger there, and the counters hang in a second line.
/// </summary>
public static class PageFrame
{
    /// <summary>The heights that pages leave free at the upper and lower edge of wide windows, in units.</summary>
    public const float TopMarginInWideWindows = 78, BottomMarginInWideWindows = 84;

    /// <summary>How much larger title and footer are in upright windows.</summary>
    public const float TopScale = 1.5f, BottomScale = 1.3f;

    /// <summary>The height of the counters' line, before it is enlarged.</summary>
    public const float CounterLineHeight = 50;

    /// <summary>How much higher the home page's counters are in upright windows than in wide ones.</summary>
    const float HomeExtraHeight = 138;

    /// <summary>The header of the open screen. The company's pages all keep the counters of the first one.</summary>
    static Header CurrentHeader => IsCompanyPage ? Header.Coin : AppScreen.GetHeader(AppSceneManager.NextScreen);

    static bool IsCompanyPage => AppScreen.GetScene(AppSceneManager.NextScreen) == AppSceneType.SceneType.Member;

    /// <summary>
    /// How much more than in wide windows the open screen has to leave free at its upper edge, in units.
    /// </summary>
    public static float ExtraTopMargin => !WindowFit.IsUpright ? 0 : CurrentHeader switch
    {
        Header.None => 0,
        Header.Mypage => HomeExtraHeight,
        Header.Footer => TopMarginInWideWindows * (TopScale - 1),
        _ => TopMarginInWideWindows * (TopScale - 1) + CounterLineHeight * TopScale,
    };

    public static float ExtraBottomMargin =>
        WindowFit.IsUpright && CurrentHeader != Header.None ? BottomMarginInWideWindows * (BottomScale - 1) : 0;

    /// <summary>The whole height that title and counters take from the open screen, in units.</summary>
    public static float TopMargin => CurrentHeader == Header.None ? 0 : TopMarginInWideWindows + ExtraTopMargin;
    public static float BottomMargin =>
        CurrentHeader == Header.None ? 0 : BottomMarginInWideWindows + ExtraBottomMargin;
}
