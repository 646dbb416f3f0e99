using Quorel.Features.Home;

namespace Quorel.Ui.Widgets;

/// <summary>
/// Shows banners: pictures from the image server that lead somewhere when they are tapped. A banner whose link can't be
/// read leads nowhere.
/// </summary>
public abstract class BannerDownloadBase : AutoHierarchy
{
    public enum TransitionType { NextScene = 1, OpenURL, InfoView, ParamScene }
    public enum Search { ScreenId, Type, Param }

    UIDialogWebView? m_webViewDialog;

    /// <summary>The address of the banner in each file that was downloaded since the program began.</summary>
    static readonly Dictionary<string, string> s_fetchedUrls = [];

    /// <summary>Shows the blank picture until the banner's own is there.</summary>
    public static IEnumerator BannerResorceDownload(Picture imgBnr, SceneObject? indicator, string pathName,
        string blankImgPath, string bannerUrl, Tag tagName)
    {
        imgBnr.Texture = AppResourceManager.Load<Texture>(blankImgPath, tagName);
        var file = new AppFileInfoCache($"banner/{pathName}.png");
        if (s_fetchedUrls.GetValueOrDefault(file.FullName) != bannerUrl || !File.Exists(file.FullName))
        {
            var request = AppResourceManager.DownloadUrlNoUI(AppAssetManager.BannerUrl + bannerUrl,
                file.FullName, tagName);
            while (request is { IsDone: false }) yield return null;
            if (request is null or { IsError: true }) yield break;
            s_fetchedUrls[file.FullName] = bannerUrl;
            if (imgBnr.IsDiscarded) yield break;
        }
        if (ReadPicture(file.FullName) is { } picture)
        {
            imgBnr.Texture = picture;
            imgBnr.Object.Add<OwnPicture>().Texture = picture;
            if (indicator != null) indicator.Active = false;
        }
    }

    /// <summary>
    /// Reads a picture from a file. Its pixels are prepared on another thread, while the page is put together.
    /// </summary>
    static Texture? ReadPicture(string path)
    {
        try
        {
            var picture = PictureFile.ReadLazily(File.ReadAllBytes(path), path);
            var painter = Scene.Current.Painter;
            if (picture != null) BackgroundWork.Run(() => painter.Prepare(picture));
            return picture;
        }
        catch (IOException e)
        {
            App.LogException(e);
            return null;
        }
    }

    /// <param name="sceneNextDelegate">Called with a change of screens, to run that change when the present screen has
    /// left.</param>
    public void TapBannerSceneNext(TransitionType transitionType, long? transitionLink, string url,
        Action<Action> sceneNextDelegate, int subBannerEventId, Action? infoViewAction, Tag tagName)
    {
        switch (transitionType)
        {
            case TransitionType.NextScene when transitionLink is { } link:
                bool isEvent = (ulong)link == AppScreen.ScreenId_Mypage_EventTop;
                AppSceneMypage.ParamSceneNext((ulong)link, isEvent ? "event" : null, sceneNextDelegate,
                    isEvent ? subBannerEventId.ToString() : null);
                break;
            case TransitionType.OpenURL: Scene.Current.Device.Open(url); break;
            case TransitionType.InfoView: infoViewDialogOpen(infoViewAction, tagName, url, sceneNextDelegate); break;
            case TransitionType.ParamScene: parameterSet(url, sceneNextDelegate); break;
        }
    }

    public void infoViewDialogOpen(Action? action, Tag tagName, string url, Action<Action> sceneNextDelegate)
    {
        url = AppWebViewManager.AddressOf(url);
        if (tagName == AppSceneMypage.TagName)
            MypageDialogManager.Instance?.CreateInformationDialog(onClosed: null, sceneNextDelegate, url);
        else
        {
            m_webViewDialog ??= UIDialogManager.CreateWebView(action,
                AppWebViewManager.webViewType.Other, tagName, url);
            m_webViewDialog.Additional(url);
            m_webViewDialog.In();
        }
    }

    public static void parameterSet(string url, Action<Action> sceneNextDelegate)
    {
        if (ulong.TryParse(FindValue(url, Search.ScreenId), out ulong screen))
            AppSceneMypage.ParamSceneNext(screen, ValueOf(url, Search.Type),
                sceneNextDelegate, ValueOf(url, Search.Param));
        else App.LogError("screenIdが数値ではありません " + url);
    }

    /// <summary>The value of a key, or null when the text hasn't got it.</summary>
    public static string? ValueOf(string text, Search search) =>
        text.Contains(KeyOf(search)) ? FindValue(text, search) : null;

    /// <summary>
    /// The value of a key in "screen_id=1&amp;type=event&amp;param=2"; the whole text when the key is missing.
    /// </summary>
    public static string FindValue(string text, Search key) => TransitionSearch(text, key);

    public static string TransitionSearch(string str, Search search)
    {
        string key = KeyOf(search);
        int keyPosition = str.IndexOf(key, StringComparison.Ordinal);
        if (keyPosition < 0) return str;
        string textFromValue = str[(keyPosition + key.Length)..];
        int valueEnd = textFromValue.IndexOf('&');
        return valueEnd > 0 ? textFromValue[..valueEnd] : textFromValue;
    }

    static string KeyOf(Search search) => search switch
    {
        Search.ScreenId => "screen_id=",
        Search.Type => "type=",
        Search.Param => "param=",
        _ => ""
    };
}
