/*
 * Wires the buttons of the title menu in Begin, each to a dialog, a web address or the opening
 * film. The dialogs are created at the first press and kept in fields, so later presses open the
 * same ones. Clearing the files is open only to players who have finished the tutorial. The film
 * plays at once if it is on the device; otherwise TitleDialogMovieDownload asks first and runs
 * nextMovie on agreement.
 */
using Quorel.Features.Menu;
using Quorel.Features.Movie;

namespace Quorel.Features.Title;

/// <summary>
/// The menu of the title screen: deleting files, the opening film, the publisher's page, the support, and bringing an
/// account from another device.
/// </summary>
public sealed class TitleMenuMain : TitleDialog
{
    /// <summary>
    /// Optional in the prefab; Begin wires it only if it is there.
    /// </summary>
    [Authored] TouchArea? m_btnCacheClear;
    [Authored] TouchArea m_btnMovie = null!, m_btnTwitter = null!, m_btnSupport = null!, m_btnHandover = null!;

    TitleDialogCacheClear? m_dialogCacheClear;
    TitleDialogMovieDownload? m_dialogMovieDownload;
    UIDialogSupport? m_dialogSupport;
    TitleHandoverMain? m_dialogHandover;

    public static void CreateIn(Action<TitleMenuMain> onCreated, Action? finish) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Middle, UIDialog.Icon.None, UIDialog.Button.S_Mi,
            Title_Menu.Text(), "Prefab/UI/Title/DialogContS_TitleMenu", App.UI.Front),
            (menu, dialog) => menu.SetDialogClose(dialog, finish), onCreated);

    protected override void Begin()
    {
        if (m_btnCacheClear != null) RunOnClick(m_btnCacheClear, OnCacheClear);
        RunOnClick(m_btnMovie, OnMovie);
        RunOnClick(m_btnTwitter, static () => Scene.Current.Device.Open(App.OrderURL));
        RunOnClick(m_btnSupport,
            () => (m_dialogSupport ??= UIDialogManager.CreateSupport(animeFinishDel: null,
                App.UI.Fore, AppSceneTitle.TagName)).In());
        // A player who has begun anew on this device may still bring an older account.
        RunOnClick(m_btnHandover, () =>
        {
            if (m_dialogHandover != null) m_dialogHandover.Dialog!.In();
            else TitleHandoverMain.CreateIn(dialog => m_dialogHandover = dialog, finish: null);
        });

        static void RunOnClick(TouchArea button, Action onPress) =>
            AppClickSoundEventClick.Get(button.Object).Click += _ => onPress();
    }

    void OnCacheClear()
    {
        if (!SysUser.TutorialClear)
            AppSceneTitle.OpenDialogError(Common.Error.Text(), Ti_Dialog_Text06.Text(), finishDel: null);
        else if (m_dialogCacheClear != null) m_dialogCacheClear.Dialog!.In();
        else
            TitleDialogCacheClear.CreateIn(AppSceneTitle.Instance!.LoadingRequestObj,
                AppSceneTitle.TagName, dialog => m_dialogCacheClear = dialog);
    }

    void OnMovie()
    {
        // TitleMain.nextTutorial writes other values under this key when the film belongs to the
        // tutorial, so the menu sets its own before the film can play.
        AppGlobalManager.SetInt(AppSceneTitle.KEY_IsTutorialMovie, AppSceneTitle.FilmWithoutPrologue);
        if (AppResourceManager.IsDownloaded(AppSceneTitle.OpeningMovie)) nextMovie();
        else if (m_dialogMovieDownload != null) Ask(m_dialogMovieDownload);
        else
            TitleDialogMovieDownload.CreateIn(AppSceneTitle.Instance!.LoadingRequestObj, AppSceneTitle.TagName,
                dialog =>
            {
                m_dialogMovieDownload = dialog;
                // CreateIn doesn't set the action, and without it an agreement would only close
                // the dialog.
                dialog.NextDel = nextMovie;
            });

        static void Ask(TitleDialogMovieDownload dialog)
        {
            // An earlier agreement has emptied NextDel, so it is set again before the dialog
            // opens.
            dialog.NextDel = nextMovie;
            dialog.Dialog!.In();
        }
    }

    /// <summary>Plays the opening film, which leads back to the title screen.</summary>
    public static void nextMovie() => AppSceneMovie.Open(ScreenType.Title_Top);
}
