/*
 * Builds the dialogs that the home page opens. Plain texts go through Announce or OpenOkNotice,
 * while dialogs about items first fill a content component and hand it to UIDialogManager.Open.
 * NoticeButton decides what a press does: with a report, the request goes out first and the dialog
 * leaves in the success callback. The caller's action follows; MypageMain passes the search for
 * its next notice there, so a dialog that dropped it would stop the chain. The dialog with the
 * news is kept and reused.
 */
using Bar = Quorel.Ui.Dialog.UIDialog.Button;
using Icon = Quorel.Ui.Dialog.UIDialog.Icon;
using Window = Quorel.Ui.Dialog.UIDialog.Window;

namespace Quorel.Features.Home;

/// <summary>The dialogs of the home page. A notice tells the server that it was seen before it closes.</summary>
public sealed class MypageDialogManager : SingletonComponent<MypageDialogManager>
{
    static Tag Tag => AppSceneMypage.TagName;

    UIDialogWebView? m_webViewDialog;
    /// <summary>
    /// Read when the web dialog closes. That dialog is built once with a callback that looks here,
    /// so the action of the latest call runs and not that of the first.
    /// </summary>
    Action? m_webviewAction;

    public void CreateStoryOpenDialog(Action closeAction) =>
        Announce(Icon.None, Bar.S_Mi, Notice.Di_Dialog_RankUp_Title01.Text(),
        Notice.Di_Dialog_RankUp_Text01.Text(), reportAsSeen: SysRequestAnnounce.StoryOpenAnnounceDown, closeAction);

    public void CreateRankReplaceDialog(ItemEventInfoRootObject? reward, int oldPlyerRank, Action closeAction) =>
        Announce(Icon.None, Bar.S_Mi, Mp_Dialog_Title12.Text(), RankText(reward, oldPlyerRank),
            reportAsSeen: SysRequestAnnounce.RankReplaceAnnounceDown, closeAction); // the rank was counted anew

    /// <summary>
    /// The same notice and report as CreateEventFinishDialogToPresent, but without the way to the
    /// presents, for when a later notice offers it.
    /// </summary>
    public void CreateEventFinishDialogToClose(Action closeAction) =>
        Announce(Icon.Reward, Bar.L_Mi, Mp_Dialog_Title07.Text(), Mp_Dialog_Text06.Text(),
            reportAsSeen: SysRequestAnnounce.EventFinishAnnounceDown, closeAction);

    public void CreateEventFinishDialogToPresent(Action closeAction, Action toPresentAction) =>
        Announce(Icon.Reward, Bar.L_Mi_Po, Mp_Dialog_Title07.Text(), Mp_Dialog_Text06.Text(),
            reportAsSeen: SysRequestAnnounce.EventFinishAnnounceDown, closeAction, ToPresent, toPresentAction);

    /// <summary>
    /// A null onToPresents leaves only the closing button, hence the bar L_Mi here and L_Mi_Po in
    /// the variant with two buttons.
    /// </summary>
    public void CreateGetRewardItemDialog(Action closeAction, int? optionId) =>
        OpenRewardItem(Bar.L_Mi, optionId, closeAction, onToPresents: null);
    public void CreateGetRewardItemDialogToPresent(Action closeAction, Action toPresentAction, int? optionId) =>
        OpenRewardItem(Bar.L_Mi_Po, optionId, closeAction, toPresentAction);

    public void CreateChangeItemDialog(int itemId, int changeItemId,
        uint num, Action closeAction, Action toPresentAction)
    {
        var content = UIDialogManager.CreateContent<DialogChangeLetter>(DialogChangeLetter.Path, Tag, App.UI.Overlay);
        content.Initialize(itemId, changeItemId, num);
        UIDialogManager.Open(Icon.Reward, Mp_Dialog_Title08.Text(), content, Bar.L_Mi_Po,
            CreateButtons(reportAsSeen: SysRequestAnnounce.ChangeItemAnnounceDown,
                closeAction, ToPresent, toPresentAction));
    }

    public void CreateRookieGetDialog(Action closeAction, Action toRookieChallengeAction) =>
        Announce(Icon.Reward, Bar.S_Ne_Po, Mp_Dialog_Title04.Text(), Mp_Dialog_Text03.Text(),
        reportAsSeen: SysRequestAnnounce.RookieAnnounceDown,
        closeAction, Mp_ToRookieChallenge.Text(), toRookieChallengeAction);

    /// <summary>Tells the player that other missions open after the beginners' tasks.</summary>
    public void CreateBtnMissionDialog(Action? closeAction, Action toRookieChallengeAction) =>
        Announce(Icon.Caution, Bar.S_Ne_Po, Mp_Dialog_Title06.Text(), Mp_Dialog_Text05.Text(),
        reportAsSeen: null, closeAction, Mp_ToRookieChallenge.Text(), toRookieChallengeAction);

    /// <summary>
    /// SetMainTutorialID also needs the number of the step, so a lambda gives it the shape of a
    /// report. The step is sent before okAction runs.
    /// </summary>
    public void CreateTutorialSecondDialog(Action okAction) =>
        OpenOkNotice(Window.Middle, Icon.Reward, Tu_Dialog_Title05, Tu_Dialog_Text05,
            static onAnswer =>
                SysRequestTutorial.SetMainTutorialID((int)Tutorial.TutorialMainDef.ID.Mypage_Navi_2, onAnswer),
            okAction);

    /// <summary>
    /// Nothing is reported to the server here. A missing tracker is skipped by ?. and doesn't keep
    /// okAction from running.
    /// </summary>
    public void CreateTutorialSecondFinishDialog(Action okAction) =>
        OpenOkNotice(Window.Small, Icon.None, Tu_Dialog_Title06, Tu_Dialog_Text06, reportAsSeen: null, () =>
        {
            LtvManager.Instance?.LtvTrackEvent(LtvManager.ltvPointId.TutorialComp, productId: 0); // for statistics
            AttributionManager.Instance?.TrackEvent(AttributionManager.EventType.TutorialComp, productId: 0);
            okAction();
        });

    /// <summary>Tells what the player must do before the diary opens.</summary>
    public void CreateBlogConditionsDialog(AppSceneMypage.BlogOpenType blogOpenType)
    {
        var screen = AppSceneMypage.Instance!;
        string title = screen.BlogAsset?.Title ?? "";
        // ClearMissionRookie gets the text with the title alone, and another type the one with the
        // story's place, so openBlog comes here only for the two closed types. An id such as "2_5"
        // is split at the underscore, which fills the text with the title, "2" and "5".
        string conditionText = blogOpenType == AppSceneMypage.BlogOpenType.ClearMissionRookie
            ? Mp_Dialog_Text10.Text(title)
            : Mp_Dialog_Text09.Text([title, .. screen.readBlogMainStoryActEpisodeId.Split('_')]);
        UIDialogManager.Open(Icon.Caution, Mp_Dialog_Title10.Text(), conditionText, Bar.L_Po,
            [new(Common.Btn_Ok.Text())], Tag);
    }

    /// <summary>Opens the web page with the news, whose dialog is made only once.</summary>
    /// <param name="setBeginDelegate">Called with a change of screens, when a link on the web page leads to
    /// one.</param>
    public void CreateInformationDialog(Action? onClosed, Action<Action> setBeginDelegate, string url)
    {
        m_webviewAction = onClosed;
        m_webViewDialog ??= UIDialogManager.CreateWebView(() => m_webviewAction?.Invoke(),
            AppWebViewManager.webViewType.NewsAll, Tag);
        // Set again at each call, because the handler holds that call's setBeginDelegate. The
        // change of screens waits for the callback of Out, so the dialog has gone before the
        // player is led on.
        m_webViewDialog.LinkPressed = (screen, linkType, linkParam) => m_webViewDialog.Out(_ =>
            AppSceneMypage.ParamSceneNext(screen, linkType, setBeginDelegate, linkParam, m_webviewAction));
        // MypageMain passes an empty address when the server's settings give none.
        if (url != "") m_webViewDialog.Additional(url);
        m_webViewDialog.In();
    }

    static string? ToPresent => Common.ToPresent.Text();

    void OpenRewardItem(Bar bar, int? cardId, Action onClose, Action? onToPresents)
    {
        var content = UIDialogManager.CreateContent<UIDialogEventPtRewardMain>(UIDialogEventPtRewardMain.Path,
            Tag, App.UI.Overlay);
        content.SetupItem((int)Sys.ItemType.Card, cardId, Mp_Dialog_Text11.Text(), Tag);
        UIDialogManager.Open(Icon.Reward, Mp_Dialog_Title11.Text(), content, bar,
            CreateButtons(reportAsSeen: SysRequestAnnounce.EventRewardReceiptAnnounceDown,
                onClose, ToPresent, onToPresents));
    }

    /// <summary>
    /// The number of buttons follows from onSecondButton and not from bar, so a caller must choose
    /// the two together: L_Mi or S_Mi for one button, L_Mi_Po or S_Ne_Po for two.
    /// </summary>
    void Announce(Icon icon, Bar bar, string? title, string? text, Action<Action<enStatusCode>>? reportAsSeen,
        Action? onClose, string? secondCaption = null, Action? onSecondButton = null) =>
        UIDialogManager.Open(icon, title, text, bar,
            CreateButtons(reportAsSeen, onClose, secondCaption, onSecondButton), Tag, App.UI.Overlay);

    static void OpenOkNotice(Window window, Icon icon, FixedStringAppStringTutorial.ID title,
        FixedStringAppStringTutorial.ID text, Action<Action<enStatusCode>>? reportAsSeen, Action onClosed) =>
            UIDialogManager.Open(icon, SysString.GetTutorial(title), SysString.GetTutorial(text), Bar.S_Po,
                [NoticeButton(reportAsSeen, Common.Btn_Ok.Text(), onClosed)], Tag, App.UI.Overlay, window);

    /// <summary>
    /// Makes the buttons of a notice: one that closes it, and on its right one that leads elsewhere, if
    /// <c>onSecondButton</c> is given.
    /// </summary>
    static DialogButton[] CreateButtons(Action<Action<enStatusCode>>? reportAsSeen,
        Action? onClose, string? secondCaption, Action? onSecondButton)
    {
        var closeButton = NoticeButton(reportAsSeen, Common.Btn_Close.Text(), onClose);
        // Both buttons carry the same report, so the notice counts as seen whichever one the
        // player presses.
        return onSecondButton == null
            ? [closeButton]
            : [closeButton, NoticeButton(reportAsSeen, secondCaption, onSecondButton)];
    }

    /// <summary>
    /// With a report, a press leaves the dialog open until the request has succeeded; only then
    /// does Out start, and onClosed runs after it. Without one, the action goes straight to the
    /// button.
    /// </summary>
    static DialogButton NoticeButton(Action<Action<enStatusCode>>? reportAsSeen, string? caption, Action? onClosed) =>
        reportAsSeen == null
            ? new(caption, onClosed)
            : new(caption, dialog => reportAsSeen(SysRequest.OnSuccess(() => dialog.Out(_ => onClosed?.Invoke()))));

    /// <summary>
    /// With an old rank of 12, a present rank of 15 and 50 pearls but no brass buttons,
    /// Mp_Dialog_Text13 gets 12, 15, the pearls' name, 50 and their unit.
    /// </summary>
    static string RankText(ItemEventInfoRootObject? reward, int oldRank)
    {
        int rank = AppUser.Rank;
        int pearlCount = CountRewards(Sys.ItemType.FreeDiamond);
        int brassButtonCount = CountRewards(Sys.ItemType.OthersItem); // ranks give no other things of this type
        string brassButtonName = Common.PremiumMedal.Text();
        // The case with both gifts must come first, because the next one accepts any count of
        // brass buttons and would leave them out of the text.
        return (pearlCount, brassButtonCount) switch
        {
            ( > 0, > 0) => Fill(Mp_Dialog_Text14, Common.Diamond.Text(), pearlCount, Common.UnitPiece.Text(),
                brassButtonName, brassButtonCount, Common.UnitSheet.Text()),
            ( > 0, _) => Fill(Mp_Dialog_Text13, Common.Diamond.Text(), pearlCount, Common.UnitPiece.Text()),
            (_, > 0) => Fill(Mp_Dialog_Text13, brassButtonName, brassButtonCount, Common.UnitSheet.Text()),
            _ => Fill(Mp_Dialog_Text12),
        };

        // Adds up the entries of one type, so 30 and 20 give 50. A missing reward or list counts
        // as 0.
        int CountRewards(Sys.ItemType type) =>
            reward?.item_event_info?.Where(item => item.type == (int)type).Sum(static item => item.num) ?? 0;
        string Fill(FixedStringAppStringMypage.ID id, params object?[] details) => id.Text([oldRank, rank, .. details]);
    }
}

/// <summary>
/// The content of a dialog about items that were turned into others, as happens at the end of a season.
/// </summary>
public sealed class DialogChangeLetter : Component
{
    public const string Path = "Prefab/UI/Mypage/DialogContM_ChangeLetter";

    [Authored] Picture m_item01 = null!, m_item02 = null!;
    [Authored] Label m_label = null!;

    public void Initialize(int itemId, int changeItemId, uint num)
    {
        m_item01.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(itemId), AppSceneMypage.TagName);
        m_item02.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(changeItemId), AppSceneMypage.TagName);
        // The text names only the old item, with the number; if none is found, the label becomes
        // empty.
        m_label.Text = Sys.GetFixedString(m_label, SysString.GetItemName(itemId), num) ?? "";
    }
}
