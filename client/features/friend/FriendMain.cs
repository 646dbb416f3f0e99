using Quorel.Ui.List;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Errors = Quorel.Text.FixedStringAppStringD_Error.ID;
using ItemType = Quorel.Features.Friend.FriendDataManager.ItemType;
using RequestType = Quorel.Features.Friend.FriendDialogConfirm.RequestType;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

/// <summary>The page of the friends, with its four lists, and all that is done to a friendship.</summary>
public sealed class FriendMain : ScreenPage
{
    public const string Path = "Prefab/UI/Friend/Friend";

    /// <summary>Requests that are counted in one direction, and seconds before strangers change again.</summary>
    const int MostRequests = 99;
    const float RenewAfter = 2;

    [Authored] CommonTab m_tab = null!;
    [Authored] CommonSortButtonSet m_sort = null!;
    [Authored] CommonCamScrollView m_list = null!;
    [Authored] Label m_count = null!, m_hint = null!, m_blank = null!;
    [Authored] CommonButton m_btn1 = null!, m_btn2 = null!;

    readonly FriendDataManager m_data = new();
    List<FriendData> m_shown = [];
    bool m_rests;

    public static FriendMain Instance { get; private set; } = null!;
    public ItemType Open { get; private set; }

    public FriendData At(int place) => m_shown[place];

    public void Init(ItemType first)
    {
        Instance = this;
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Fr_Title01), Text(Words.Fr_Title01_FlowText01), Text(Words.Fr_Title01_FlowText02), Text(Words.Fr_Title01_FlowText03));
        m_data.Renew();
        foreach (var list in Enum.GetValues<ItemType>()) m_tab.SetDelegate((int)list, _ => Show(list));
        m_sort.SetDelegateMain(AskOrder);
        m_sort.SetDelegateSub(arrow =>
        {
            FriendOrder.IsAscending = arrow == CommonSortButtonSet.ArrowType.Up;
            Fill(true);
        });
        m_tab.SelectOneButton((int)first);
        Show(first);
    }

    void Show(ItemType list)
    {
        // Whoever was new has been seen now.
        if (list != Open && Open is ItemType.Friend or ItemType.Wait) foreach (var one in m_data[Open]) one.isNew = false;
        Open = list;
        if (list != ItemType.Friend && FriendOrder.Key == FriendOrder.SortType.FriendTerm) FriendOrder.Key = FriendOrder.SortType.LastLogin;
        if (list == ItemType.Friend) SysRequestFriend.Listread(SysRequest.Then(() => Announce(static news => news.friend_flag = 0)));
        if (list == ItemType.Wait) SysRequestFriend.Acceptlistread(SysRequest.Then(() => Announce(static news => news.friend_accept_flag = 0)));
        Fill(true);

        static void Announce(Action<Comm.Core.Api.GenericObjects.User.UMypageAnnounceObject> seen)
        {
            if (SysUser.Instance.u_mypage_announce is { } news) seen(news);
        }
    }

    void Fill(bool fromTop)
    {
        m_shown = FriendOrder.Sorted(m_data[Open]);
        int[] places = [.. Enumerable.Range(0, m_shown.Count)];
        // Titles and faces of people who were met just now come a moment later.
        var pictures = m_shown.SelectMany(static one => new[] { SysPath.GetTitle(one.titleId), one.titleId2 is { } second ? SysPath.GetTitle(second) : "", SysPath.GetCardIcon(one.CardLeader?.id ?? 0) })
            .Where(static path => path != "").Distinct();
        SysDownload.Then(this, FriendData.TagName, pictures, Ready, Ready);
        m_sort.SetLabel(FriendOrder.NameOf(FriendOrder.Key));
        m_sort.SetArrow(FriendOrder.IsAscending ? CommonSortButtonSet.ArrowType.Up : CommonSortButtonSet.ArrowType.Down);
        m_blank.Text = m_shown.Count > 0 ? "" : Text(Open switch { ItemType.Friend => Words.Fr_BlankText01, ItemType.Ask => Words.Fr_BlankText02, ItemType.Wait => Words.Fr_BlankText03, _ => Words.Fr_BlankText04 });
        m_count.Text = Open switch
        {
            ItemType.Friend => $"{Text(Words.Fr_Number)} {m_shown.Count} / {SysUser.FrinedCountMax}",
            ItemType.Search => "",
            _ => $"{m_shown.Count} / {MostRequests}",
        };
        m_hint.Text = Text(Open switch { ItemType.Friend => Words.Fr_Text01, ItemType.Ask => Words.Fr_Text02, ItemType.Wait => Words.Fr_Text03, _ => Words.Fr_Text04 });
        for (int i = 0; i < m_tab.Button.Length; i++)
        {
            int news = (ItemType)i is ItemType.Friend or ItemType.Wait ? m_data[(ItemType)i].Count(static one => one.isNew) : 0;
            m_tab.PopSetActive(i, news > 0);
            m_tab.PopSetNum(i, news);
        }
        ShowButtons();

        void Ready()
        {
            if (places.Length != m_shown.Count) return;
            if (fromTop) m_list.OnStart(FriendScrollItem.Path, places, FriendData.TagName);
            else m_list.OnChange(places);
        }
    }

    void ShowButtons()
    {
        bool any = m_shown.Count > 0;
        m_btn1.Object.Active = Open is ItemType.Wait or ItemType.Search;
        switch (Open)
        {
            case ItemType.Friend:
                Set(m_btn2, Words.GiveFlowerAll, m_shown.Exists(static one => !one.hadFlowers), () => Flowers([.. m_shown.Where(static one => !one.hadFlowers)]));
                break;
            case ItemType.Ask:
                Set(m_btn2, Words.Fr_AllCancel, any, () => AskAll(Words.Fr_Dialog_Title20, Text(Words.Fr_Dialog_Text21), () => SysRequestFriend.CancelAll(Answer(Reload))));
                break;
            case ItemType.Wait:
                Set(m_btn1, Words.Fr_AllDenial, any, () => AskAll(Words.Fr_Dialog_Title21, Text(Words.Fr_Dialog_Text23), () => SysRequestFriend.DenyAll(Answer(() => Tell(Words.Fr_Dialog_Title22, Text(Words.Fr_Dialog_Text24), Renew)))));
                Set(m_btn2, Words.Fr_AllApproval, any, AgreeAll);
                break;
            default:
                Set(m_btn1, Words.SearchId, true, () => FriendDialogInput.Open(FriendData.TagName, friend => FriendDialogInfo.Open(friend, ItemType.Search)));
                Set(m_btn2, Words.UpdateList, !m_rests, () =>
                {
                    Run(Rest());
                    SysRequestInfo.Friend(0, SysRequest.Then(() =>
                    {
                        m_data.Renew(ItemType.Search);
                        Fill(true);
                    }));
                });
                break;
        }

        static void Set(CommonButton button, Words caption, bool awake, Action press)
        {
            button.SetLabel(Text(caption));
            if (awake) button.Enable();
            else button.Disable();
            button.SetDelegate(_ => press());
        }
    }

    /// <summary>Strangers don't change faster than one can read their names.</summary>
    System.Collections.IEnumerator Rest()
    {
        m_rests = true;
        ShowButtons();
        for (float left = RenewAfter; left > 0; left -= AppTime.deltaTime) yield return null;
        m_rests = false;
        ShowButtons();
    }

    void AskOrder()
    {
        var keys = new UIDialogFilterScroll.State.Item(SysString.GetCommon(Common.DispPriority) ?? "", 2, false, false,
            [.. Enum.GetValues<FriendOrder.SortType>().Where(key => Open == ItemType.Friend || key != FriendOrder.SortType.FriendTerm)
                .Select(static key => new UIDialogFilterScroll.State.Item.Button(key, FriendOrder.NameOf(key)))]);
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Text(Words.Fr_Dialog_Sort_Title01), new(keys), chosen =>
        {
            FriendOrder.Key = chosen.OfType<FriendOrder.SortType>().FirstOrDefault();
            Fill(true);
        }, App.UI.Front, FriendData.TagName);
        dialog.SetEnumList([FriendOrder.Key]);
        dialog.InOnce();
    }

    /// <summary>Flowers for one or for all. Posies come back.</summary>
    public void Flowers(IReadOnlyList<FriendData> friends) => SysRequestFriend.Good([.. friends.Select(static one => one.playerId)], (status, points, removed) =>
    {
        if (status == enStatusCode.UpperLimit) Tell(Words.Fr_Dialog_Title18, Text(Words.Fr_Dialog_Text19), null);
        else SysRequest.Then(() =>
        {
            Renew();
            StaticMenu.Instance?.Refresh();
            if (points is > 0 and { } gained) Tell(Words.Fr_Dialog_Title03, string.Format(Text(Words.Fr_Dialog_Text03), SysUser.FriendPt, gained), null);
            else Tell(Words.Fr_Dialog_Title04, Text(Words.Fr_Dialog_Text04), null);
        })(status);
    });

    void AgreeAll()
    {
        if (m_data[ItemType.Friend].Count >= SysUser.FrinedCountMax) Tell(Words.Fr_Dialog_Title11, Text(Words.Fr_Dialog_Text11), null);
        else AskAll(Words.Fr_Dialog_Title23, $"{Text(Words.Fr_Dialog_Text25)}\n{Text(Words.Fr_Dialog_Text26)}", () => SysRequestFriend.AgreeAll(Answer(() =>
        {
            m_data.Renew();
            string text = Text(Words.Fr_Dialog_Text27);
            Tell(Words.Fr_Dialog_Title24, m_data[ItemType.Wait].Count > 0 ? $"{text}\n{Text(Words.Fr_Dialog_Text28)}" : text, Renew);
        })));
    }

    /// <summary>Asks first, then does it and says what came of it.</summary>
    public void Act(RequestType type, FriendData friend) => FriendDialogConfirm.Ask(type, friend, FriendData.TagName, yes =>
    {
        if (yes) Send(type, friend.playerId);
    });

    void Send(RequestType type, uint id)
    {
        switch (type)
        {
            case RequestType.Delete: SysRequestFriend.Delete(id, Answer(() => Tell(Words.Fr_Dialog_Title02, Text(Words.Fr_Dialog_Text02), Renew))); break;
            case RequestType.Cancel: SysRequestFriend.Cancel(id, Answer(Renew)); break;
            case RequestType.Deny: SysRequestFriend.Deny(id, Answer(() => Tell(Words.Fr_Dialog_Title10, Text(Words.Fr_Dialog_Text10), Renew))); break;
            case RequestType.Agree: SysRequestFriend.Agree(id, Answer(() => Tell(Words.Fr_Dialog_Title08, Text(Words.Fr_Dialog_Text08), Renew))); break;
            case RequestType.Request: SysRequestFriend.Request(id, Answer(() => Requested(id))); break;
        }
    }

    /// <summary>When the other one had asked, too, the two are friends at once; then the answer brings no list of requests.</summary>
    void Requested(uint id)
    {
        bool sent = ApiCommManager.Instance!.DataStoreReader.FriendRequest?.body?.friend_request_list != null;
        m_data.ResponseRequest(id);
        Fill(false);
        if (sent) Tell(Words.Fr_Dialog_Title14, Text(Words.Fr_Dialog_Text15), null);
        else Tell(Words.Fr_Dialog_Title19, Text(Words.Fr_Dialog_Text20), null);
    }

    /// <summary>Things may have changed since the lists came. Then the player is told, and they are fetched again.</summary>
    Action<enStatusCode> Answer(Action done) => status =>
    {
        (string? Title, string? Text)? refused = status switch
        {
            enStatusCode.FullMyFriendList => (Text(Words.Fr_Dialog_Title11), Text(Words.Fr_Dialog_Text11)),
            enStatusCode.FullTargetFriendList => (Text(Words.Fr_Dialog_Title11), Text(Words.Fr_Dialog_Text12)),
            enStatusCode.PlayerNotFound => (SysString.Error, SysString.GetD_Error(Errors.Error_016)),
            enStatusCode.AlreadyFriend => (SysString.Error, SysString.GetD_Error(Errors.Error_017)),
            enStatusCode.AlreadyFriendRequest => (SysString.Error, SysString.GetD_Error(Errors.Error_018)),
            enStatusCode.AlreadyNotFriend => (Text(Words.Fr_Dialog_Title02), Text(Words.Fr_Dialog_Text02)),
            enStatusCode.Conflict => (Text(Words.Fr_Dialog_Title12), SysString.GetD_Error(Errors.Error_025)),
            _ => null,
        };
        if (refused is { } why) Tell(why.Title, why.Text, Reload);
        else SysRequest.Then(done)(status);
    };

    void Renew()
    {
        m_data.Renew();
        Fill(false);
    }

    void Reload() => SysRequestInfo.Friend(1, SysRequest.Then(Renew));

    static void AskAll(Words title, string text, Action yes)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_NoYes(UIDialog.Icon.Caution, Text(title), text, _ => dialog.Out(), _ => dialog.Out(_ => yes()), App.UI.Front, FriendData.TagName);
        dialog.InOnce();
    }

    static void Tell(Words title, string text, Action? then) => Tell(Text(title), text, then);

    static void Tell(string? title, string? text, Action? then)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, title, text, _ => dialog.Out(_ => then?.Invoke()), App.UI.Fore, FriendData.TagName);
        dialog.InOnce();
    }

    public static string Text(Words id) => SysString.GetFriend(id) ?? "";
}
