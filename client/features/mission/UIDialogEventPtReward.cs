namespace Quorel.Features.Mission;

/// <summary>
/// The dialog with one reward for event points and a sentence. For the card of a camp the caller must name the event.
/// </summary>
public sealed class UIDialogEventPtReward : UIDialog
{
    UIDialogEventPtRewardMain? m_main;

    /// <summary>Whether the player hasn't got the reward yet.</summary>
    public bool IsUpcoming { set => Main.m_isUpcoming = value; }

    UIDialogEventPtRewardMain Main => m_main ??= ui!.FindFirst<UIDialogEventPtRewardMain>()!;

    /// <summary>
    /// Whether a reward for event points waits among the presents. The event's story doesn't, and neither does the
    /// camp's ticket, which counts only until the end.
    /// </summary>
    public static bool GoesToPresents(ItemEventInfoObject reward) =>
        (Sys.ItemType)reward.type is not (Sys.ItemType.EventStory or Sys.ItemType.TrainingCardTicket);

    public void In(string uiText, ItemEventInfoObject info, ObjectDelegate? finishDel = null) =>
        In(event_id: null, uiText, info, finishDel);

    public void In(int? event_id, string uiText, ItemEventInfoObject info, ObjectDelegate? finishDel = null)
    {
        Main.Setup(event_id, uiText, info, TagName);
        In(finishDel);
    }

    /// <summary>Opens the dialog about a reward at a spot of an outing.</summary>
    public void In(string uiText, int event_id, int spot, ItemEventInfoObject info, ObjectDelegate? finishDel = null)
    {
        Main.SetupOuting(uiText, event_id, spot, info, TagName);
        In(finishDel);
    }
}

public sealed class UIDialogEventPtRewardMain : Component
{
    public const string Path = "Prefab/UI/Event/DialogContS_NextReward";

    [Authored] Picture m_icon = null!;
    [Authored] EventCardPlace m_card = null!;
    [Authored] Label m_getReward = null!, m_item = null!, m_num = null!, m_text = null!, m_caution = null!;
    [Authored] SpotMark m_spot = null!;

    public bool m_isUpcoming;

    public void Setup(string uiText, ItemEventInfoObject info, Tag tagName) =>
        Setup(event_id: null, uiText, info, tagName);

    public void Setup(int? event_id, string uiText, ItemEventInfoObject info, Tag tagName)
    {
        var card = (Sys.ItemType)info.type is Sys.ItemType.TrainingCardTicket or Sys.ItemType.TrainingCard
            ? m_card.Show(event_id ?? info.option_id ?? 0, tagName) : null;
        if (!m_isUpcoming && UIDialogEventPtReward.GoesToPresents(info))
            uiText += $"\n{Notice.Di_InPresents_One.Text()}";
        else if (!m_isUpcoming && card == null) uiText += $"\n{Notice.Di_ToRead.Text()}";
        Show(uiText, card == null ? info.type : (int)Sys.ItemType.Card, info.num, card?.card_id ?? info.option_id,
            card == null, tagName);
        m_caution.Text = card == null
            ? ""
            : SysString.GetDialog(card.get_flag == 1 ? Notice.Di_JoinedText01 : Notice.Di_JoinedText02) ?? "";
    }

    public void SetupOuting(string uiText, int event_id, int spot, ItemEventInfoObject info, Tag tagName)
    {
        Setup(event_id, uiText, info, tagName);
        m_spot.Show(event_id, spot);
    }

    /// <summary>Shows only an item and a text, which also use the room above them.</summary>
    public void SetupItem(int itemType, int? optionId, string uiText, Tag tagName)
    {
        Object.Position = new(0, 28, 0);
        Show("", itemType, itemCount: 0, optionId, showsPicture: true, tagName);
        m_item.Text = "";
        m_num.Text = "";
        m_caution.Text = "";
        m_text.Text = uiText;
    }

    void Show(string text, int itemType, int itemCount, int? id, bool showsPicture, Tag tagName)
    {
        m_icon.Object.Active = showsPicture;
        m_card.Object.Active = !showsPicture;
        m_spot.Object.Active = false;
        if (showsPicture) m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(itemType, id), tagName);
        m_getReward.Text = text;
        m_text.Text = "";
        m_item.Text = SysString.GetRewardItem(itemType, id,
            SysString.CardNameType.CardName_CharaName_twoLine, SysString.TitleNameType.TwoLine);
        m_num.Text = SysString.GetRewardCount(itemType, itemCount, id);
    }
}
