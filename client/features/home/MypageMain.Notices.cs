using Quorel.Features.Menu;
using Quorel.Features.Scout;
using Quorel.Features.Shop;

namespace Quorel.Features.Home;

// The notices about what is new, one after another. When a notice closes, the next one is looked for; each comes once
// for each visit.
public sealed partial class MypageMain
{
    enum Step
    {
        News = 1, StoryOpen, RankReplace, FriendPoints, PresentBox, EventFinish, EventReward, ChangedItems, Diamonds,
        Title, Task, Rookie, Purchase
    }

    /// <summary>
    /// For notices that pass by themselves: the last answer of the server that they told of, and the last such
    /// notice. With the same answer none of them comes again, not even on a later visit.
    /// </summary>
    static (object? Answer, Step LastNotice) s_lastPassingNotice;

    /// <summary>
    /// Passing notices stay below the page's signs, because they may be about one of them, and off the actor's face
    /// and the footer's badges.
    /// </summary>
    static float PassingNoticeY =>
        WindowFit.IsUpright ? 177 - UiRoot.HeightIn(Canvas.Current.Size) / 2 : -246;

    readonly HashSet<Step> _informationCheckList = [];
    UIDialogBelt? m_belt;

    /// <summary>News come with a new revision of the server's tables.</summary>
    static string RevisionOfNews => ApiCommManager.Instance!.RevBasic;
    static string RevisionOfSeenNews => AppSaveDataManager.GetString(SysString.MYPAGE_INFORMATION_KEY, "");

    void ShowNextNotice() => myPageStartInformation();

    public void myPageStartInformation()
    {
        // The answer about a payment may come after the player has left.
        if (IsDiscarded) return;
        if (UnseenDraw.Exists)
        {
            UnseenDraw.FindCards(showCards =>
            {
                if (showCards == null) ShowNextNotice();
                // If the player has left the page meanwhile, the dialog about the cards that arrived comes on the next
                // visit.
                else if (!IsDiscarded)
                    UIDialogManager.Confirm(UIDialog.Icon.Info, Mp_Arrived_Title.Text(), Mp_Arrived.Text(),
                        AppSceneMypage.TagName, () => SetBeginDelegate(showCards), App.UI.Overlay);
            });
            return;
        }
        int lastNotice = AppGlobalManager.GetInt(SysString.MYPAGE_NOTIFICATION_KEY, 0);
        foreach (var notice in Enum.GetValues<Step>())
        {
            // Some notices pass by themselves, as a strip across the window. They come once a day.
            bool passesByItself = notice is Step.FriendPoints or Step.PresentBox or Step.Diamonds;
            if (passesByItself && lastNotice >= (int)notice) continue;
            if (informationOverlapCheck(notice) && ShowNotice(notice)) return;
        }
        informationFinish();
    }

    /// <returns>False when the notice was already looked for on this visit.</returns>
    bool informationOverlapCheck(Step notice)
    {
        if (!_informationCheckList.Add(notice)) return false;
        AppGlobalManager.SetInt(SysString.MYPAGE_NOTIFICATION_KEY, (int)notice);
        return true;
    }

    /// <returns>False when this notice has nothing to tell.</returns>
    bool ShowNotice(Step notice)
    {
        var homeAnswer = ApiCommManager.Instance!.DataStoreReader.MypageMypage?.body;
        var dialogs = MypageDialogManager.Instance!;
        bool wasAlreadyShown = homeAnswer == s_lastPassingNotice.Answer && notice <= s_lastPassingNotice.LastNotice;
        if (wasAlreadyShown) homeAnswer = null;
        switch (notice)
        {
            case Step.News when RevisionOfSeenNews != RevisionOfNews:
                informationDialog();
                AppSaveDataManager.SetString(SysString.MYPAGE_INFORMATION_KEY, RevisionOfNews);
                AppSaveDataManager.Save();
                return true;
            case Step.FriendPoints when homeAnswer is { total_friend_point: > 0 }:
                ShowPassingNotice(notice, Notice.Di_Belt_Friend_Text001.Text(
                    Notice.Di_Belt_Friend_Text002.Text(homeAnswer.friend_support_count),
                    Notice.Di_Belt_Friend_Text003.Text(homeAnswer.friend_flower_count), homeAnswer.total_friend_point));
                return true;
            case Step.PresentBox when homeAnswer?.box_alert_flag == 1:
                ShowPassingNotice(notice, Notice.Di_Belt_Present_Text001.Text());
                return true;
            case Step.Purchase when InAppPurchaseManager.Instance!.exceptionFlag:
                InAppPurchaseManager.Instance.ExceptionDialog(ShowNextNotice);
                return true;
            case Step.Purchase when InAppPurchaseManager.IsPending:
                InAppPurchaseManager.Instance!.VerifyCheckDialog(ShowNextNotice,
                    InAppPurchaseManager.ReceiptCheckType.Refresh);
                return true;
            case Step.Diamonds when homeAnswer?.diamond_alert_flag == 1:
                ShowPassingNotice(notice, Notice.Di_Belt_UseBy_Text001.Text());
                return true;
        }
        if (_mypageAnnounce is not { } news) return false;
        bool hasChangedItems = news.change_item?.Any(static item => item.change_type == ItemExchange.Monthly) == true;
        bool hasNewTask = news.last_get_task_limited_id != null || news.last_get_task_weekly_id != null
            || news.last_get_task_daily_id != null;
        switch (notice)
        {
            case Step.StoryOpen when news.story_open_flag == 1:
                dialogs.CreateStoryOpenDialog(ShowNextNotice);
                return true;
            case Step.RankReplace when news.rank_replace_reward != null:
                dialogs.CreateRankReplaceDialog(news.rank_replace_reward, // the rank was counted anew
                    news.rank_replace_old_rank, ShowNextNotice);
                return true;
            case Step.EventFinish when news.event_finish_flag == 1:
                // Only the last notice about presents has a button that leads to them.
                if (hasChangedItems || news.event_reward_receipt_flag == 1 && RewardCardId() != 0)
                    dialogs.CreateEventFinishDialogToClose(ShowNextNotice);
                else dialogs.CreateEventFinishDialogToPresent(ShowNextNotice, ToPresents);
                return true;
            case Step.EventReward when news.event_reward_receipt_flag == 1 && RewardCardId() is var cardId and not 0:
                if (hasChangedItems) dialogs.CreateGetRewardItemDialog(ShowNextNotice, cardId);
                else dialogs.CreateGetRewardItemDialogToPresent(ShowNextNotice, ToPresents, cardId);
                return true;
            case Step.ChangedItems when hasChangedItems:
                var changedItem = news.change_item!.First(static item => item.change_type == ItemExchange.Monthly);
                dialogs.CreateChangeItemDialog(changedItem.item_id, changedItem.change_item_id,
                    changedItem.num, ShowNextNotice, ToPresents);
                return true;
            case Step.Title when news.last_get_title_id != null:
                MenuTitleAnnounceManager.Instance.Announce(ShowNextNotice,
                    () => LeaveFor(ScreenType.Menu_Title), AppSceneMypage.TagName);
                return true;
            case Step.Task when hasNewTask:
                ChallengeUtil.InClearTask(ShowNextNotice, Mp_ToChallenge.Text(),
                    () => LeaveFor(ScreenType.Mypage_Mission_Daily), App.UI.Front, AppSceneMypage.TagName);
                return true;
            case Step.Rookie when news.last_get_task_rookie_id != null:
                dialogs.CreateRookieGetDialog(ShowNextNotice, () => LeaveFor(ScreenType.Mypage_Mission_Rookie));
                return true;
            default: return false;
        }

        void ToPresents() => LeaveFor(ScreenType.Mypage_Pressent_List);
    }

    /// <summary>The card that the player got from the latest event that gave one; 0 for none.</summary>
    public static int RewardCardId() =>
        SysUser.Instance.u_event_training_card?.Where(static row => row.get_flag == 1)
            .MaxBy(static row => row.event_id)?.card_id ?? 0;

    void informationDialog() => MypageDialogManager.Instance!.CreateInformationDialog(() =>
    {
        if (AppGlobalManager.GetInt(SysString.MYPAGE_NOTIFICATION_KEY, 0) == (int)Step.News) ShowNextNotice();
        m_messageDisp.Active = false;
    }, SetBeginDelegate, ApiCommManager.Instance!.DataStoreReader.InfoConfig?.body?.url_news_all ?? "");

    void informationFinish()
    {
        AppAndroidBackManager.SetDelegate(static () =>
        {
            if (AppAndroidBackManager.CanOpenDialog()) AppAndroidBackManager.InAppKillDialog();
        });
        m_mypageBalloon.In(Screen.selectCharaNumber);
        Run(autoLooping());
        FirstShow.Begin();
    }

    void ShowPassingNotice(Step notice, string text)
    {
        s_lastPassingNotice = (ApiCommManager.Instance!.DataStoreReader.MypageMypage?.body, notice);
        // On the layer of the dialogs, their lists would hide the passing notice.
        m_belt ??= UIDialogManager.CreateBelt(App.UI.Fore, AppSceneMypage.TagName);
        m_belt.Object.Position = new(0, PassingNoticeY, 0);
        m_belt.In(text, _ => ShowNextNotice());
    }
}
