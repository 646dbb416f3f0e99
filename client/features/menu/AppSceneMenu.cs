using Quorel.Features.Title;

namespace Quorel.Features.Menu;

/// <summary>The menu, with everything that fits nowhere else. All screens for help and system lead here.</summary>
[ScreenOf(AppSceneType.SceneType.Menu)]
public sealed class AppSceneMenu() : AppScene<AppSceneMenu>(TagName, SysString.Category_AppSceneMenu)
{
    public static readonly Tag TagName = new("Menu");

    MenuMain m_main = null!;
    LoadingRequestObject m_loadingSign = null!;
    UIDialog? m_options;
    UIDialogSupport? m_support;
    UIDialogWebView? m_help;
    TitleDialogDownloadData? m_dataDownload;
    TitleDialogCacheClear? m_cacheClear;
    TitleDialogMovieDownload? m_filmDownload;

    /// <summary>How the player gets a picture for the title screen.</summary>
    const int AvailableFromStart = 1, UnlockedByAct = 2;

    /// <summary>
    /// The pictures for the title screen that the player may choose from: some are there from the start, others come
    /// with the acts he has finished.
    /// </summary>
    static IEnumerable<int> TitleScreens =>
        (SysMaster.Instance.m_option_background ?? [])
            .Where(static row => row.get_type == AvailableFromStart
                || row.get_type == UnlockedByAct && row.option_id1 <= SysUser.Instance.clear_section_id)
            .Select(static row => row.prefab_id);

    public override IEnumerator DownloadResource()
    {
        SysDownload.DownloadAll(TagName, MenuMain.Path, DialogContWOptionMain.Path,
            DialogContWTitleScreenScroll.Path, DialogContWTitleScreenScroll.ItemPath,
            SupportDialogs.SupportPath, SupportDialogs.InquiryPath, VolumeDataSet.AssetPath);
        SysDownload.Download(SysSound.GetVolumeVoice(), TagName);
        SysDownload.Download(TitleScreens.Select(SysPath.GetTitleScreen), TagName);
        // The publisher's chat shows the player with the picture of the first favourite.
        if (CommunityManager.Instance != null && SysUser.Instance.u_deck_favorite is [{ } lineUp, ..]
            && SysUser.GetCardObject(lineUp.card_no_1) is { } card)
            SysDownload.Download(SysPath.GetCardCommunityIcon(card.card_id), TagName);
        AppBgmManager.Instance?.MusicDownload();
        yield break;
    }

    public override IEnumerator Init()
    {
        CommunityManager.Instance?.UpdateCommunityIcon();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
        m_loadingSign = new SceneObject("LoadingRequest", Object).Add<LoadingRequestObject>();
        m_main = ScreenPage.Open<MenuMain>(MenuMain.Path, "", TagName, topScreen: null);
        m_main.Init(this);
        yield break;
    }

    public override void UpdateStart() => m_main.In();

    public override void UnloadResource()
    {
        base.UnloadResource();
        AppCueSheetManager.Instance?.removeCueSheet(SysSound.GetVolumeVoice().cueSheetName);
    }

    public void InOption()
    {
        m_options ??= CreateOptions();
        m_options.ui!.FindFirst<DialogContWOptionMain>()!.OnInit();
        m_options.In();
    }

    UIDialog CreateOptions()
    {
        UIDialog dialog = null!;
        DialogContWOptionMain options = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.None, "", DialogContWOptionMain.Path,
            UIDialog.Button.S_Ne_Po, SysString.Cancel, _ => dialog.Out(_ => options.CanselOptionValue()), SysString.OK,
            _ => options.SetOptionValue(() => dialog.Out()), App.UI.Front, TagName);
        dialog.title!.Object.Active = false; // an untitled dialog needs no bar for a title
        options = dialog.ui!.FindFirst<DialogContWOptionMain>()!;
        options.OnAwake([.. TitleScreens]);
        return dialog;
    }

    public void InSupport() =>
        (m_support ??= UIDialogManager.CreateSupport(animeFinishDel: null, App.UI.Front, TagName)).In();

    public void InHelpDialog()
    {
        m_help ??= UIDialogManager.CreateWebView(animeFinishDel: null, AppWebViewManager.webViewType.Help, TagName);
        m_help.LinkPressed = (screen, type, param) =>
            m_help.Out(_ => Home.AppSceneMypage.ParamSceneNext(screen, type, m_main.Leave, param));
        m_help.In();
    }

    public void InDownloadDataDialog()
    {
        if (m_dataDownload != null) m_dataDownload.Dialog!.In();
        else TitleDialogDownloadData.CreateIn(m_loadingSign, TagName, dialog => m_dataDownload = dialog);
    }

    public void InCacheClearDialog()
    {
        if (m_cacheClear != null) m_cacheClear.Dialog!.In();
        else TitleDialogCacheClear.CreateIn(m_loadingSign, TagName, dialog => m_cacheClear = dialog);
    }

    /// <param name="leave">Leads back to the title screen; called when the player has answered OK.</param>
    public static void InTitleBack(Action leave) =>
        UIDialogManager.Ask(UIDialog.Icon.Caution, Op_Dialog_Title06.Text(), Op_Dialog_Text06.Text(),
            new(SysString.Cancel), new(SysString.OK, leave), TagName, App.UI.Fore);

    /// <summary>
    /// Starts the film at once when it is on the device; else the player is asked before it is downloaded.
    /// </summary>
    public void InMovieDialog()
    {
        if (AppResourceManager.IsDownloaded(Movie.AppSceneMovie.MoviePath)) PlayFilm();
        else if (m_filmDownload != null)
        {
            m_filmDownload.NextDel = PlayFilm;
            m_filmDownload.Dialog!.In();
        }
        else
        {
            TitleDialogMovieDownload.CreateIn(m_loadingSign, TagName, dialog =>
            {
                m_filmDownload = dialog;
                dialog.NextDel = PlayFilm;
            });
        }

        void PlayFilm() => m_main.Leave(static () => Movie.AppSceneMovie.Open(ScreenType.Menu_Top));
    }
}
