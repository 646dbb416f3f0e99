using Quorel.Features.Event;

namespace Quorel.Features.Shop;

/// <summary>
/// Asks before the player uses an item or pearls, uses them, and shows the result. Belongs to the current screen.
/// </summary>
public sealed class UIDialogRecoverManager : SingletonComponent<UIDialogRecoverManager>
{
    UIDialog m_question = null!;
    UseItemInfo m_item = null!;
    long m_event_point_before;

    /// <summary>The owner of all dialogs that are created here.</summary>
    public Tag TagName { get; set; } = AppTag.Dynamic;

    /// <summary>The open list from which the player chose; null when there is none.</summary>
    public UIDialogRecoverBase? BaseDialog { get; set; }

    /// <summary>The SP that the player had before the last refill of SP.</summary>
    public int TempSpValue { get; set; }

    /// <summary>The pearls that the player had before the last refill of SP.</summary>
    public int TempDiamondValue { get; set; }

    /// <summary>The rank that the player had before the last item that brought experience.</summary>
    public int LastRank { get; private set; }

    /// <summary>Called when the player has used something, or was told why that is impossible.</summary>
    public Action? OnRefreshCallBack { get; set; }

    /// <summary>The manager of the present screen, made when there is none.</summary>
    public static UIDialogRecoverManager GetOrCreate(Tag tagName)
    {
        var recoverManager = Instance ?? AppSceneManager.CurrentObject!.Add<UIDialogRecoverManager>();
        recoverManager.TagName = tagName;
        return recoverManager;
    }

    public void PressUseItem(int itemID, int usedCount)
    {
        m_item = UseItemInfo.Item(itemID, usedCount);
        if (IsFull)
        {
            inFull(); // the question would promise what can't come
            return;
        }
        if (m_item.effectType != Sys.ItemEffectType.EXP)
        {
            Ask(Notice.Di_Dialog_Recov_Title02_01, QuestionText(), lastCheck);
            return;
        }
        int rankCount = SysUser.GetRankUpNum(m_item.value);
        Ask(Notice.Di_Dialog_Exp_Title01,
            Notice.Di_Dialog_Exp_Text01.Text(m_item.itemName, m_item.unitString, Common.GetExp.Text(), m_item.value,
                rankCount == 0 ? "" : Notice.Di_Rankup_Text.Text(rankCount)), lastCheck);
    }

    public void PressUseJewel(int useNum, Sys.ItemEffectType effectType)
    {
        m_item = UseItemInfo.Jewels(useNum, effectType);
        bool fillsGauge = effectType == Sys.ItemEffectType.SP && AppUser.Sp + useNum == AppUser.SpMax;
        Ask(Notice.Di_Dialog_Recov_Title02_02,
            fillsGauge
                ? Notice.Di_Dialog_Recov_Text02_02.Text(m_item.itemName, useNum, m_item.unitString, m_item.typeString)
                : QuestionText(), lastCheck);
    }

    string QuestionText() =>
        Notice.Di_Dialog_Recov_Text02_01.Text(m_item.itemName, m_item.count,
            m_item.unitString, m_item.typeString, m_item.Gain);

    bool IsFull => m_item.effectType switch
    {
        Sys.ItemEffectType.LP => AppUser.Lp >= AppUser.LpMax,
        Sys.ItemEffectType.SP => AppUser.Sp >= AppUser.SpMax,
        _ => false,
    };

    /// <summary>
    /// Uses the item or the pearls after a last check, because LP and SP may have come back by themselves while the
    /// question was open.
    /// </summary>
    void lastCheck()
    {
        if (IsFull) CloseQuestion(inFull); // tells that nothing more fits in
        else if (m_item.recoverType == Sys.RecoverType.Diamond && SysUser.DiamondCount < m_item.count)
            CloseQuestion(inLackJewel); // offers to buy pearls
        else if (m_item.effectType == Sys.ItemEffectType.LP)
            SysRequestRecover.Lp(m_item, HandleStatus(Calls.ShopLp, _ => inResult()));
        else if (m_item.effectType == Sys.ItemEffectType.SP)
            SysRequestRecover.Sp(m_item, HandleStatus(Calls.ShopSp, _ => inResult()));
        else
        {
            m_event_point_before = SysUser.GetPetitEventPoint();
            LastRank = AppUser.Rank;
            SysRequestRecover.Exp(m_item, HandleStatus(Calls.ShopExp, inResultEXP));
        }
    }

    Action<enStatusCode> HandleStatus<TBody>(Api.Call<Api.Root<TBody>> call, Action<TBody> showResult)
        where TBody : class, IMessage, new() => status =>
        {
            var handleOtherStatus = m_question.CloseOnRefusal(SysRequest.OnSuccess(call, answer =>
            {
                StaticMenu.Instance?.Refresh();
                CloseQuestion(() =>
                {
                    if (BaseDialog is { } list) list.Out(_ => showResult(answer));
                    else showResult(answer);
                });
            }));
            switch (status)
            {
                case enStatusCode.ConsumeLimit: CloseQuestion(onClosed: inTimeOut); break; // the item has expired
                case enStatusCode.UpperLimit: CloseQuestion(onClosed: inFull); break; // tells that nothing more fits in
                default: handleOtherStatus(status); break;
            }
        };

    void inResult()
    {
        // The dialog with the result of a refill only opens for players who chose so in the options.
        bool wantsResult = SysOption.GetOptionLpSp() != 0;
        if (!wantsResult) OnRefreshCallBack?.Invoke();
        else UIDialogManager.CreateResultLpSp(() => OnRefreshCallBack?.Invoke(), App.UI.Front, TagName).In(m_item);
    }

    /// <summary>
    /// Shows what experience has brought: a new rank with all that it opened, otherwise the next chapter or the points
    /// of the event "Small Talk".
    /// </summary>
    void inResultEXP(Api.Shop.Exp.Response.Main answer)
    {
        long eventPoints = SysUser.GetPetitEventPoint();
        if (answer is { rank_up_flag: 1 })
        {
            var openFlags = answer.rank_up_event_info;
            UIDialogManager.CreateRankUp(TagName)
                .In(ShowExperience, LastRank, AppUser.Rank, openFlags is { story_open_flag: 1 },
                    openFlags is { program_open_flag: 1 }, openFlags is { spot_open_flag: 1 },
                    openFlags is { friend_open_flag: 1 }, answer.rank_up?.item_event_info,
                    answer, m_event_point_before, eventPoints);
        }
        else if (answer is { loop_rank_up_flag: 1 }) // the player is at the last rank, and gets only a reward
            UIDialogManager.CreateRankUp(TagName).InLimit(ShowExperience, answer,
                m_event_point_before, eventPoints, answer.rank_up?.item_event_info);
        else if (answer is { rank_exp_story_open_flag: 1 })
            UIDialogManager.Tell(UIDialog.Icon.None, Notice.Di_Dialog_RankUp_Title01.Text(),
                SysString.GetNeedEXPForAct2(), TagName, ShowEventPoints);
        else ShowEventPoints();

        void ShowEventPoints()
        {
            if (eventPoints > m_event_point_before)
                UIDialogManagerEvent.CreateDialogResult_Petit(App.UI.Front, TagName)
                    .In(m_event_point_before, eventPoints, cardBonus: null,
                        answer.event_point_achievement, ShowExperience);
            else ShowExperience();
        }

        void ShowExperience() =>
            UIDialogManager.CreateResultEXP(() => OnRefreshCallBack?.Invoke(), App.UI.Front, TagName).In(m_item);
    }

    void inLackJewel()
    {
        Ask(Notice.Di_Dialog_Recov_Title05, Notice.Di_Dialog_Recov_Text08.Text(), () => CloseQuestion(OpenShop));

        void OpenShop()
        {
            if (BaseDialog is { } list) list.Out(static _ => HeaderDialogs.OpenPearlShop());
            else HeaderDialogs.OpenPearlShop();
        }
    }

    void inTimeOut() => Tell(Notice.Di_Dialog_Recov_Text06.Text(m_item.itemName));
    void inFull() => Tell(Notice.Di_Dialog_Recov_Text07.Text(m_item.typeString));

    /// <summary>Asks a question, which stays open after "Yes" until the given action closes it.</summary>
    void Ask(Notice title, string text, Action onYes) =>
        m_question = UIDialogManager.Ask(UIDialog.Icon.Caution, title.Text(), text, new(SysString.No),
            new(SysString.Yes, _ => onYes()), TagName, App.UI.Fore);

    void CloseQuestion(Action onClosed) => m_question.Out(_ => onClosed());

    void Tell(string text) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Notice.Di_Dialog_Recov_Title04.Text(), text, TagName, () =>
        {
            // An item that has expired meanwhile isn't offered again.
            BaseDialog?.RefreshOptions();
            OnRefreshCallBack?.Invoke();
        }, App.UI.Fore);
}
