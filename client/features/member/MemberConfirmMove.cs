namespace Quorel.Features.Member;

/// <summary>
/// The content of a dialog that asks whether cards shall move between company and waiting room, and tells how full both
/// will be.
/// </summary>
public sealed class MemberConfirmMove : MemberConfirmCards
{
    /// <summary>Where the cards come from.</summary>
    public enum DialogType { MemberList, StorageList }

    [Authored] Label m_labelText = null!, m_labelMemberNum = null!, m_labelStorageNum = null!;

    public void OnStart(IReadOnlyList<UCardObject> cards, DialogType dialogType)
    {
        var memberManager = MemberManager.Instance!;
        bool joinsCompany = dialogType == DialogType.StorageList;
        int change = joinsCompany ? cards.Count : -cards.Count;
        m_labelText.Text = SysString.GetMember(joinsCompany ? Mb_Text11 : Mb_Text10) ?? "";
        m_labelMemberNum.Text = FormatCount(
            memberManager.MemberCardCount + change, memberManager.MaxPossessionMember, change);
        m_labelStorageNum.Text = FormatCount(
            memberManager.StorageCardCount - change, memberManager.MaxPossessionStorage, -change);
        Show([.. cards.Select(static card => new LevelUpSelectData.SelectCardData(card, card.card_id))]);
    }

    static string FormatCount(int count, int max, int change)
    {
        string colour = change > 0 ? MemberColour.Changed : MemberColour.Cost;
        string sign = change > 0 ? "+" : "−";
        return $"{colour}{count}{MemberColour.Plain}/{max} ({colour}{sign}{Math.Abs(change)}{MemberColour.Plain})";
    }
}
