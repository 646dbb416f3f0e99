/*
 * Fills one list row from the material entry whose CardId it is given. InsideCallBack finds the
 * entry, draws it and stores it, and the button handlers from Made read the stored entry, so they
 * act on the card shown last. The chosen amounts live in the shared LevelUpSelectData, not in the
 * row.
 */
using Quorel.Features.Member;
using MaterialCardData = Quorel.Features.Member.MemberCardDataManager.MaterialCardData;

namespace Quorel.Features.Growth;

/// <summary>A kind of coach in the list: how many the player has, and how many of them are chosen.</summary>
public sealed class MemberLevelUpItem : CommonCamScrollViewItem
{
    [Authored] SceneObject m_linkIcon = null!;
    [Authored] Label m_labelName = null!, m_haveNum = null!, m_selectNum = null!;
    [Authored] CommonButton m_minusButton = null!, m_plusButton = null!;
    UICardIcon? m_icon;
    MaterialCardData m_materialCardData = null!;

    static LevelUpSelectData Selection => MemberManager.Instance!.levelUpSelectData!;

    protected override void Made()
    {
        m_minusButton.SetDelegate(_ => Selection.RemoveSelectCardData(m_materialCardData.CardId));
        m_plusButton.SetDelegate(_ => Selection.AddSelectCardData(m_materialCardData.CardId));
        HeldButton.RepeatWhileHeld(m_minusButton, m_plusButton);
    }

    public override void InsideCallBack(int cardId)
    {
        var coaches = MemberCardDataManager.Instance!.materialCardDataList;
        // An id that isn't in the list leaves the row, and the entry its buttons act on, as they
        // were.
        if (coaches.Find(coach => coach.CardId == cardId) is not { } material) return;
        if (m_icon == null)
        {
            m_icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon,
                m_linkIcon, MemberManager.TagName);
            // The handler reads the field at the time of the tap, so registering it once serves
            // whatever card the row shows later.
            LongTapHelper.Get(m_icon.Object).OnLongTap = () => MemberDialogManager.Instance!.ProfileDialogOpen(
                m_materialCardData.CardId);
        }
        // This comparison needs the previous entry, so it must stay above the assignment.
        if (m_materialCardData != material) m_icon.Show(cardId, MemberManager.TagName);
        m_materialCardData = material;
        m_labelName.Text = SysString.GetCardNameFull_oneLine(cardId);
        m_haveNum.Text = $"{material.Num}/{CardTraining.MaxOfAKind}";
        m_selectNum.Text = $"{MemberColour.ForChange(material.SelectNum > 0)}{material.SelectNum}";
        m_minusButton.Enable(material.SelectNum > 0);
        // The status is at its maximum when neither the level nor the star skill can rise.
        bool canTakeMore = Selection is { IsMaxSelect: false, IsStatusMax: false };
        // With 2 of 3 copies chosen another can be added; with 3 of 3 it can't.
        m_plusButton.Enable(canTakeMore && !material.LevelMaxFlag && material.SelectNum < material.Num);
    }
}
