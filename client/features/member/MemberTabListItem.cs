/*
 * Fills a row with a coach's icon, name and number owned, and opens the profile on a tap or a long
 * tap. InsideCallBack can run repeatedly on one row, so the icon is created once and m_cardId
 * tells the handlers which coach is shown now.
 */
namespace Quorel.Features.Member;

/// <summary>A kind of coach in the list, and how many the player has. A tap opens the details.</summary>
public sealed class MemberTabListItem : CommonCamScrollViewItem
{
    [Authored] SceneObject m_linkIcon = null!;
    [Authored] Label m_labelName = null!, m_cardNum = null!;
    [Authored] TouchArea m_row = null!;
    UICardIcon? m_icon;
    int m_cardId;

    protected override void Made()
    {
        TouchEvents.Of(m_row).Click = _ => OpenDetails();
        LongTapHelper.Get(m_row.Object).OnLongTap = OpenDetails;

        void OpenDetails() => MemberDialogManager.Instance!.ProfileDialogOpen(m_cardId);
    }

    public override void InsideCallBack(int cardId)
    {
        var coaches = MemberCardDataManager.Instance!.materialCardDataList;
        // If the player has no such coach, the row keeps its earlier content and card id.
        if (coaches.Find(coach => coach.CardId == cardId) is not { } material) return;
        m_icon ??= AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_linkIcon, MemberManager.TagName);
        m_icon.col.Enabled = false; // the whole row is touched
        // Compared before m_cardId is overwritten, so an unchanged coach doesn't load its icon
        // again.
        if (m_cardId != cardId) m_icon.Show(cardId, MemberManager.TagName);
        m_cardId = cardId;
        m_labelName.Text = SysString.GetCardNameFull_oneLine(cardId);
        m_cardNum.Text = $"{material.Num}/{CardTraining.MaxOfAKind}";
    }
}
