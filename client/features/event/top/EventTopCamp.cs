namespace Quorel.Features.Event.Top;

/// <summary>
/// The column of a camp's page. Also shows the progress of the camp's card, and after the end whether the player has
/// kept the card.
/// </summary>
public sealed class EventTopCampCtrlMain : EventTopNormalCtrlMain
{
    [Authored] EventTopCampCtrlCardIcon m_linkIcon = null!;
    [Authored] Label m_labelCardName = null!;
    [Authored] EventTopCampCtrlCardInfoOnOpen m_ctrlCardInfoOnOpen = null!;
    [Authored] EventTopCampLabelCardInfoOnClose m_labelCardInfoOnClose = null!;
    [Authored] EventTopCampButtonConfirmRewardCard m_btnCard = null!;

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_btnCard.Init(row.event_id);
    }

    public override void Show(bool isOpen)
    {
        base.Show(isOpen);
        // This button tells how the card can still grow during the camp, so after the camp it does nothing.
        m_btnCard.EnableCollider(isOpen);
        int eventId = m_mEvent.event_id;
        if (SysUser.GetEventTrainingCardObject(eventId) is not { } trainedCard) return;
        m_linkIcon.Init(eventId, isOpen);
        m_labelCardName.Text = SysString.GetCharaFirstName(SysMaster.GetCardObject(trainedCard.card_id)?.chara_id ?? 0);
        if (isOpen) m_ctrlCardInfoOnOpen.Init(eventId, trainedCard);
        else m_labelCardInfoOnClose.Init(hasCard: trainedCard.get_flag == 1);
    }
}

/// <summary>
/// The page of a camp, an event with a card that grows as the player plays. A player who trains the card well keeps it.
/// </summary>
public sealed class EventTopCampMain : EventTopMainBase
{
    protected override string?[] GetTitle(bool isOpen) =>
        isOpen
            ? [Ev_Title08.Text(), Ev_Title01_FlowText05.Text(),
                Ev_Title04_FlowText03.Text(), Ev_Title04_FlowText04.Text()]
            : [Ev_Title08.Text(), Ev_Title03_FlowText02.Text(), Ev_Title03_FlowText03.Text()];
}

/// <summary>The icon of a camp's card. It turns grey after the camp when the player hasn't kept the card.</summary>
public sealed class EventTopCampCtrlCardIcon : EventCardPlace
{
    public void Init(int event_id, bool isOpen)
    {
        if (Show(event_id, AppSceneEventTop.TagName, !isOpen) is not { } trainedCard) return;
        var icon = GetIcon(AppSceneEventTop.TagName);
        bool hasJoinedCompany = trainedCard.get_flag == 1;
        icon.EnableFilter(!isOpen && !hasJoinedCompany);
        // The icon lies on a button, which gets the taps.
        icon.col.Enabled = false;
    }
}

/// <summary>Levels, special training and stars of a camp's card.</summary>
public sealed class EventTopCampCtrlCardInfoOnOpen : AutoHierarchy
{
    [Authored] EventTopLabelCurrentAndMax m_labelLevelNum = null!, m_labelTrainingNum = null!;
    [Authored] Label m_labelSkillNum = null!, m_labelCaution = null!;
    [Authored] Sprite m_level = null!, m_training = null!;

    public void Init(int event_id, UEventTrainingCardObject trainedCard)
    {
        int maxLevel = SysMaster.GetEventCardMaxLevel(event_id);
        int maxTraining = SysMaster.GetEventCardMaxSpecialtraining(event_id);
        m_labelLevelNum.Init(trainedCard.card_level, maxLevel);
        m_level.Filled = trainedCard.card_level >= maxLevel
            ? 1
            : SysUser.CampCardLevelProgress(trainedCard.card_level, maxLevel, event_id, trainedCard);
        m_labelTrainingNum.Init(trainedCard.specialtraining, maxTraining);
        m_training.Filled = Math.Min(1,
            (trainedCard.specialtraining + SysUser.CampCardTrainingProgress(trainedCard)) / maxTraining);
        m_labelSkillNum.Text = $"{SysString.Level} {Math.Max(1, trainedCard.star_level)}";
        bool hasJoinedCompany = trainedCard.get_flag == 1;
        m_labelCaution.Text = SysString.GetEvent(hasJoinedCompany ? Ev_JoinedText02 : Ev_JoinedText01) ?? "";
    }
}

/// <summary>A button that shows the progress of the camp's card.</summary>
public sealed class EventTopCampButtonConfirmRewardCard : CommonButton
{
    public void Init(int event_id) => SetDelegate(_ => EventTopDialogManager.Instance.InCampRewardCardDialog(event_id));
}

/// <summary>A button about the next reward of a camp, which may be for the card that is trained there.</summary>
public sealed class EventTopCampButtonNextReward : EventTopButtonNextReward
{
    protected override void showNextReward(MEventObject row, long points, ItemEventInfoObject item) =>
        Dialogs.InNextRewardDialogCamp(row.event_id, points, item);
}

/// <summary>Tells whether the player has kept the camp's card.</summary>
public sealed class EventTopCampLabelCardInfoOnClose : CommonLabelObject
{
    public void Init(bool hasCard) =>
        SetLabel(SysString.GetEvent(hasCard ? Ev_JoinedText03 : Ev_JoinedText04) ?? "");
}
