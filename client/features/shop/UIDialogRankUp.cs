using Quorel.Features.Event;

namespace Quorel.Features.Shop;

/// <summary>
/// The dialog for a new rank, which covers the whole screen: first the seal, then what has grown, then a window for
/// each thing that the rank has opened or brought. A tap closes it at the end.
/// </summary>
public sealed class UIDialogRankUp : Component
{
    /// <summary>The ranks that are reported to the services which follow how players get on.</summary>
    static readonly int[] s_milestones = [10, 50, 100, 200];

    [Authored, Plays("In", "Out", "Off")] Animator m_filter = null!;
    [Authored, Plays("InOut", "Out", "On", "Off")] Animator m_rankUp = null!;
    [Authored, Plays("In", "Out", "On", "Off")] Animator m_upList = null!;
    [Authored, Plays("InOut", "Out", "On", "Off")] Animator m_friends = null!;
    Animator Darkening => m_filter;

    /// <summary>The four actors, of whom two stand on each side of the seal.</summary>
    Animator ActorsAtSides => m_friends;

    /// <summary>The board with the rank and the stamina, before and now.</summary>
    Animator RisenValues => m_upList;
    [Authored] SceneObject[] m_friend = [];
    [Authored] TouchArea m_col = null!;

    /// <summary>The new rank, on the wax seal.</summary>
    [Authored] Label m_rankOnWaxSeal = null!;
    [Authored] Label m_labelRank = null!, m_labelLPMax = null!;
    [Authored]
    SceneObject m_root_rankup = null!, m_root_ranklimit = null!, m_root_Lp = null!, m_ribbon = null!, m_hint = null!;

    const float MaxFriendsWait = 1;
    const int TroupeCount = 4;

    Tag m_tagName;
    bool m_hasTapped, m_areFriendsReady;

    public void Init(Tag tagName)
    {
        m_tagName = tagName;
        AppCueSheetManager.Instance?.addCueSheetList(AppSound.RankUpSeCueSheetName,
            androidUseLowLatencyVoicePool: false, AppSound.RankUpSeCueSheetPath);
        TouchEvents.Of(m_col).Click = _ => Tap();
        AppAndroidBackManager.HandleKeysWhileActive(Object, onBack: Tap, onEnter: Tap);
        Object.Active = false;
    }

    void Tap() => m_hasTapped = true;

    /// <param name="finishDel">Called when the player has seen everything.</param>
    /// <param name="body">The server's answer when the rank came from reading, which may also have counted in the
    /// event "Small Talk"; otherwise null.</param>
    public void In(Action? finishDel, int beforeRank, int afterRank, bool opensStory, bool opensProgram, bool opensSpot,
        bool opensFriend, ItemEventInfoObject[]? rewards, Api.Shop.Exp.Response.Main? body = null,
        long event_point_before = 0, long event_point_after = 0)
    {
        foreach (int rank in s_milestones.Where(rank => beforeRank < rank && rank <= afterRank))
        {
            LtvManager.Instance?.LtvTrackEvent((LtvManager.ltvPointId)rank, productId: 0); // for statistics
            var rankEvent = (AttributionManager.EventType)rank; // these events are numbered by their ranks
            AttributionManager.Instance?.TrackEvent(rankEvent, productId: 0);
        }
        m_rankOnWaxSeal.Text = afterRank.ToString();
        m_labelRank.Text = FormatChange(beforeRank, afterRank);
        m_labelLPMax.Text = FormatChange(LpOf(beforeRank), LpOf(afterRank));
        var notices = ChapterNotices(body);
        if (opensStory && notices.Count == 0)
            notices.Add((StoryIcon, Notice.Di_Dialog_RankUp_Title01, Notice.Di_Dialog_RankUp_Text01.Text()));
        if (opensProgram)
            notices.Add(("Ic_Acting", Notice.Di_Dialog_RankUp_Title02, Notice.Di_Dialog_RankUp_Text02.Text()));
        if (opensSpot)
            notices.Add(("Ic_Arbeit", Notice.Di_Dialog_RankUp_Title03, Notice.Di_Dialog_RankUp_Text03.Text()));
        if (opensFriend)
            notices.Add(("Ic_Friend", Notice.Di_Dialog_RankUp_Title04, Notice.Di_Dialog_RankUp_Text04.Text()));
        Show(beforeRank == AppUser.RankMax, notices, rewards ?? [],
            (event_point_before, event_point_after, body?.event_point_achievement), finishDel);
        if (afterRank > beforeRank + 1)
            m_ribbon.FindFirst<Label>()!.Text = Notice.Di_RankUp_Several.Text(afterRank - beforeRank);
    }

    /// <summary>Shows what experience brings at the top rank, which is only rewards.</summary>
    public void InLimit(Action? finishDel, Api.Shop.Exp.Response.Main? body = null, long event_point_before = 0,
        long event_point_after = 0, ItemEventInfoObject[]? rewards = null)
    {
        m_rankOnWaxSeal.Text = m_labelRank.Text = AppUser.RankMax.ToString();
        Show(isTopRank: true, ChapterNotices(body), rewards ?? [],
            (event_point_before, event_point_after, body?.event_point_achievement), finishDel);
    }

    /// <summary>The notice of a new chapter. From a high rank on, experience also opens the later chapters.</summary>
    static List<(string Sign, Notice Title, string? Text)> ChapterNotices(Api.Shop.Exp.Response.Main? body) =>
        body is { rank_exp_story_open_flag: 1 }
            ? [(StoryIcon, Notice.Di_Dialog_RankUp_Title01, SysString.GetNeedEXPForAct2())]
            : [];

    const string StoryIcon = "Ic_Story";

    void Show(bool isTopRank, List<(string Sign, Notice Title, string? Text)> notices, ItemEventInfoObject[] rewards,
        (long Before, long After, ItemEventInfoRootObject? Rewards) points, Action? finishDel)
    {
        StaticMenu.Instance?.FooterBadgeCheckStory(forceBadge: false);
        StaticMenu.Instance?.FooterBadgeCheckActing();
        StaticMenu.Instance?.FooterBadgeCheckArbeit();
        m_root_rankup.Active = m_root_Lp.Active = !isTopRank;
        m_root_ranklimit.Active = isTopRank;
        m_ribbon.Active = !isTopRank;
        m_hint.Active = false; // until the player may tap to close the dialog
        foreach (var reward in rewards) SysDownload.Download(reward, m_tagName);
        Object.Active = true;
        Panel.BringToFront(Object);
        int newRank = int.Parse(m_rankOnWaxSeal.Text);
        ShowFriends(newRank);
        Run(Play(notices, rewards, points, finishDel));
    }

    IEnumerator Play(List<(string Sign, Notice Title, string? Text)> notices, ItemEventInfoObject[] rewards,
        (long Before, long After, ItemEventInfoRootObject? Rewards) points, Action? finishDel)
    {
        Animator[] parts = [Darkening, RisenValues, m_rankUp, ActorsAtSides];
        foreach (var part in parts) part.Play("Off");
        for (float waitTime = 0; !m_areFriendsReady && waitTime < MaxFriendsWait; waitTime += Time.Step)
            yield return null;
        // The first frame with the four actors takes long, and would swallow the beginning of the seal's animation.
        yield return null;
        yield return null;
        Darkening.Play("In", startProgress: 0);
        yield return Wait.Seconds(Darkening.Length);
        m_hasTapped = false;
        ActorsAtSides.Play("InOut", startProgress: 0);
        m_rankUp.Play("InOut", startProgress: 0);
        while (!m_hasTapped && m_rankUp.Progress < 1) yield return null;
        if (!m_hasTapped) RisenValues.Play("In", startProgress: 0);
        while (!m_hasTapped && RisenValues.Progress < 1) yield return null;
        if (m_hasTapped)
        {
            AppBasicCueSheet.ClickPlay();
            ActorsAtSides.Play("On");
            m_rankUp.Play("On");
            RisenValues.Play("On");
        }

        foreach (var (icon, title, text) in notices)
            yield return ShowWindow(UIDialog.Icon.None, title, text, window => window.ShowPage(icon));
        while (AppResourceManager.IsDownload) yield return null;
        foreach (var reward in rewards)
            yield return ShowWindow(UIDialog.Icon.Reward, Notice.Di_Dialog_RankUp_Title05, TextOf(reward),
                window => window.textureItem.Texture =
                    AppResourceManager.Load<Texture>(SysPath.GetIcon(reward.type, reward.option_id), m_tagName));

        if (points.After > points.Before)
            yield return Wait.For(onDone => UIDialogManagerEvent.CreateDialogResult_Petit(App.UI.Front, m_tagName)
                .In(points.Before, points.After, cardBonus: null, points.Rewards, onDone));

        yield return WaitForTap();
        // At the end the seal with the new rank shrinks into a corner of the screen, and everything else fades away.
        RisenValues.Play("Out");
        ActorsAtSides.Play("Out", startProgress: 0);
        Darkening.Play("Out");
        m_rankUp.Play("Out", startProgress: 0);
        yield return Wait.Seconds(m_rankUp.Length);
        Object.Discard();
        finishDel?.Invoke();
    }

    /// <summary>
    /// Shows four actors of a troupe who blow their horns; a fifth is left out. Each rank has another troupe.
    /// </summary>
    void ShowFriends(int rank)
    {
        m_areFriendsReady = false;
        var master = SysMaster.Instance;
        int troupeNumber = 1 + rank % TroupeCount;
        int[] troupeCharaIds = [.. (master.m_chara ?? []).Where(actor => actor.team_type == troupeNumber)
            .Select(static actor => actor.chara_id)];
        int troupeAppearances = rank / TroupeCount; // before this rank; another actor is absent each time
        int absentIndex = troupeAppearances % Math.Max(troupeCharaIds.Length, 1);
        string[] picturePaths = [.. troupeCharaIds.Where((_, i) => i != absentIndex).Take(m_friend.Length)
            .Select(charaId => SysPath.GetSdChr(FirstCardOf(charaId)))];
        SysDownload.DownloadThen(this, m_tagName, [SysPath.SdChr.Prefab.SdChr, .. picturePaths], () =>
        {
            for (int i = 0; i < picturePaths.Length; i++)
            {
                var place = m_friend[i].FindChild("Person")!;
                var person = place.FindFirst<CharactorSdScript>()
                    ?? AppUIManager.CreateInstance<CharactorSdScript>(SysPath.SdChr.Prefab.SdChr, place, m_tagName);
                person.SetTexture(AppResourceManager.Load<Texture>(picturePaths[i], m_tagName));
                person.ctrlFaceAnimator!.Play("Face_Close");
            }
            m_areFriendsReady = true;
        }, () => m_areFriendsReady = true);

        int FirstCardOf(int charaId) =>
            master.m_card?.FirstOrDefault(card => card.chara_id == charaId)?.card_id ?? 0;
    }

    IEnumerator ShowWindow(UIDialog.Icon icon, Notice title, string? text, Action<UIDialogRewardItem> fillWindow)
    {
        var window = UIDialogManager.CreateContent<UIDialogRewardItem>(UIDialogRewardItem.SmallPath,
            m_tagName, App.UI.Overlay);
        window.labelItem.Text = text ?? "";
        fillWindow(window);
        yield return UIDialogManager.Tell(icon, title.Text(), window);
    }

    static string TextOf(ItemEventInfoObject reward)
    {
        string count = SysString.GetRewardNum(reward.type, reward.num, reward.option_id);
        string timesCount = count == "" ? "" : $" ×{count}";
        return Notice.Di_Dialog_RankUp_Text05.Text(SysString.GetRewardItem(reward.type, reward.option_id,
            SysString.CardNameType.Default, SysString.TitleNameType.TwoLine), timesCount,
            SysString.GetRewardUnit(reward.type, reward.option_id));
    }

    IEnumerator WaitForTap()
    {
        m_hasTapped = false;
        m_hint.Active = true;
        while (!m_hasTapped) yield return null;
        m_hint.Active = m_hasTapped = false;
    }

    static int LpOf(int rank) => SysMaster.GetPlayerRankObject(rank)?.lp_max ?? 0;

    /// <summary>
    /// The number before and after, with the new one highlighted; a single number when nothing has grown.
    /// </summary>
    static string FormatChange(int oldValue, int newValue)
    {
        const string paleViolet = "[9C8CCB]", gold = "[FFC94D]";
        return newValue > oldValue ? $"{paleViolet}{oldValue} → {gold}{newValue}" : newValue.ToString();
    }
}
