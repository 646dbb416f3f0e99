namespace Quorel.Features.Casting;

/// <summary>A row of the guest list: the lent card, its skill, and the posies that it brings.</summary>
public sealed class UIDialogGuestItem : UIScrollViewItem
{
    [Authored] SceneObject linkIcon = null!;
    [Authored]
    Label m_name = null!, m_value = null!, m_total = null!, m_skill = null!, m_posies = null!, m_campInfo = null!;
    [Authored] Picture m_title1 = null!, m_title2 = null!;
    [Authored] Sprite m_attr = null!, m_kind = null!;
    [Authored] SceneObject m_posy = null!, m_camp = null!;
    [Authored] TouchArea m_ticket = null!;

    /// <summary>
    /// The colours of plain numbers, of numbers that an event or a friend raises, and of posies already received today.
    /// </summary>
    [Authored] public Colour m_plainNumberColour, m_raisedNumberColour, m_receivedPosiesColour;
    UICardIcon? m_uicardIcon;

    public void Init(GuestInfo guest, Action<GuestInfo> onClickItem)
    {
        var sceneData = AppSceneDigest.Instance!.data;
        bool isCamp = guest.guestType == Sys.DigestGuestType.CampMember;
        ShowCard(guest,
            sceneData.PlayInfo.IsChoosing(guest.playerId) && sceneData.PlayInfo.GuestType == guest.guestType);
        m_name.Text = Label.EscapeColourCodes(guest.playerName);
        m_name.ShrinkToFit(minFontSize: 12);
        m_value.Text = SysString.CreateSeparatedString(
            DeckEstimate.GetAttributeValue(sceneData.BasicInfo.attrType, guest.param));
        m_total.Text = $"{Common.Total.Text()} {guest.param.Total:#,0}";
        bool isRaisedByEvent = guest.parameterCoefficient > 1;
        m_value.Tint = isRaisedByEvent ? m_raisedNumberColour : m_plainNumberColour;
        m_attr.Name = $"Icon_Type0{(int)sceneData.BasicInfo.attrType}";
        m_skill.Text = GetSkillText(guest, sceneData.BasicInfo.IsEventEtude);
        m_kind.Object.Active = guest.guestType == Sys.DigestGuestType.Friend;
        ShowTitlePlate(m_title1, guest.titleId);
        ShowTitlePlate(m_title2, guest.titleIdSub ?? 0);
        m_skill.ShrinkToFit(minFontSize: 12);
        m_posy.Active = !isCamp;
        // In an extra show the card of the camp learns nothing, so the chance to learn isn't shown.
        m_camp.Active = isCamp && !DigestUnitSelUtil.EmergencyFlag;
        m_posies.Text = guest.addFriendPoint is { } posies ? $"+{posies}" : Dg_PosyDone.Text();
        m_posies.Tint = guest.addFriendPoint == null ? m_receivedPosiesColour : m_raisedNumberColour;
        if (isCamp)
            m_campInfo.Text =
                $"{ApiCommManager.Instance!.DataStoreReader.lowData?.performance?.add_training_card_appear ?? 0}%";
        // The card's icon covers a part of the row and takes its touches for the long tap, so it gets the row's click,
        // too.
        var ticket = TouchEvents.Of(m_ticket);
        ticket.Click = AppClickSoundHelper.Get(m_ticket.Object, AppSound.BasicSeCue.Ok).OnClickSound;
        ticket.Click += _ => onClickItem(guest);
        TouchEvents.Of(m_uicardIcon!.col).Click = ticket.Click;
    }

    static void ShowTitlePlate(Picture plate, int titleId)
    {
        plate.Object.Active = titleId > 0;
        if (titleId > 0)
            plate.Texture = AppResourceManager.Load<Texture>(SysPath.GetTitle(titleId), AppSceneDigest.TagName);
    }

    void ShowCard(GuestInfo guest, bool isChosen)
    {
        var icon = m_uicardIcon ??= AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon,
            linkIcon, AppSceneDigest.TagName);
        icon.Show(guest.cardId, AppSceneDigest.TagName);
        icon.EnableFilter(isChosen);
        icon.ShowRibbon(isChosen ? UICardIcon.Ribbon.Set : UICardIcon.Ribbon.None);
        icon.ShowSeason(DigestUnitSelUtil.GetSeasonBadgeType(guest.cardId));
        LongTapHelper.Get(icon.col.Object).OnLongTap = () => OpenCard(guest);
    }

    /// <summary>Stops loading the card's picture when the row scrolls out of the list's window.</summary>
    public void AbortLoading() => m_uicardIcon?.Request?.Abort();

    /// <summary>Opens the details of the guest's card.</summary>
    public static void OpenCard(GuestInfo guest)
    {
        if (guest.guestType == Sys.DigestGuestType.CampMember) DigestUnitSelDialogManager.InAppDialogRewardStatus();
        else
            StaticDialog.CardDetail_InOtherCard(guest.cardId, guest.cardLevel, guest.intimacy, guest.specialtraining,
                guest.starSkillLevel, guest.adlibSkillLevel, OnIn: null, OnOut: null, guest.parameterCoefficient,
                [DigestUnitSelUtil.GetSeasonBadgeType(guest.cardId)]);
    }

    /// <summary>The skill that a guest brings: an ad-lib to a duel, a star skill to a show or an outing.</summary>
    public static string GetSkillText(GuestInfo guest, bool isDuel) =>
        GetSkillText(guest.cardId, isDuel ? guest.adlibSkillLevel : guest.starSkillLevel, isDuel);

    /// <summary>The name and level of the skill that a card uses as lead or guest; empty when it has none.</summary>
    public static string GetSkillText(int card_id, int level, bool isAdlib)
    {
        var card = SysMaster.GetCardObject(card_id);
        // Cards of the chorus, people without a name, have neither an ad-lib nor a star skill.
        if ((isAdlib ? card?.skill_adlib_id : card?.skill_star_id) is not { } skillId) return "";
        string? name = isAdlib
            ? SysString.GetD_AdlibSkill(SysMaster.GetSkillAdlibObject(skillId)?.skill_adlib_name_id ?? 0)
            : SysString.GetD_LeadSkill(SysMaster.GetSkillStarObject(skillId)?.skill_star_name_id ?? 0);
        return string.IsNullOrEmpty(name) ? "" : $"{name}, {SysString.Level} {level}";
    }
}
