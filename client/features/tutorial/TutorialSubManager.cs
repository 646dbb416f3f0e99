namespace Quorel.Features.Tutorial;

/// <summary>Shows the help of one feature: the first time by itself, later when the player asks.</summary>
public sealed class TutorialSubManager(TutorialSubDef.ScreenType screenType, Tag tagName)
{
    const string PathDialog = "Prefab/UI/Tutorial/TutorialDialog";

    readonly TutorialSubDef.ScreenType m_typeId = screenType;
    TutorialSubInfoAsset.GuideData? m_data;
    TutorialDialog? m_dialog;

    public Tag TagName { get; set; } = tagName;

    /// <summary>The help for a feature if the player hasn't seen it yet, else null.</summary>
    public static TutorialSubManager? CreateIfUnseen(TutorialSubDef.ScreenType type, Tag tagName) =>
        SysRequestTutorial.IsHelpUnseen((int)type) ? new(type, tagName) : null;

    public void DownloadResource()
    {
        AppResourceManager.Download(TutorialSubInfoAsset.AssetPath, TagName, path =>
        {
            m_data = AppResourceManager.Load<TutorialSubInfoAsset>(TutorialSubInfoAsset.AssetPath, TagName)?.guides
                .Find(guide => guide.id == (int)m_typeId);
            App.Assert(m_data != null, "asset none:" + path);
            if (m_data == null) return;
            if (m_data.pathUI != "") SysDownload.Download(TutorialMainManager.PathCursor, TagName);
            SysDownload.Download(
                m_data.guides.Where(static page => page.pathImage != "").Select(GetPicturePath), TagName);
        });
        SysDownload.Download(PathDialog, TagName);
    }

    public void Init()
    {
        App.Assert(m_data != null, "asset none:" + TutorialSubInfoAsset.AssetPath);
        if (m_data == null) return;
        m_dialog = AppUIManager.CreateInstance<TutorialDialog>(PathDialog, App.UI.Fore, TagName);
        var hand = m_data.pathUI == ""
            ? null
            : AppUIManager.CreateInstance<TutorialCursor>(TutorialMainManager.PathCursor, m_dialog.Link, TagName);
        // In the help the hand doesn't block touches.
        if (hand != null) hand.m_ctrlCol.Active = false;
        m_dialog.Setup([.. m_data.guides.Select(page => new TutorialDialog.Guide(LoadPicture(page), page.text))],
            hand?.Object);
    }

    /// <param name="finishDel">Called when the pages have gone, or at once if there are none.</param>
    /// <param name="reportsAsSeen">Whether to tell the server that the player has seen the help.</param>
    public void In(Action? finishDel, bool reportsAsSeen)
    {
        if (m_dialog == null) finishDel?.Invoke();
        else PageCover.RunWhenSeen(() => m_dialog.LiveOrNull()?.In(finishDel, reportsAsSeen ? m_typeId : null));
    }

    /// <returns>Null for a page without a picture.</returns>
    Texture? LoadPicture(TutorialSubInfoAsset.Guide page) =>
        page.pathImage == "" ? null : AppResourceManager.Load<Texture>(GetPicturePath(page), TagName);

    static string GetPicturePath(TutorialSubInfoAsset.Guide page) => $"Img/Tutorial/{page.pathImage}.png";
}
