using Quorel.Features.Member;

namespace Quorel.Features.Growth;

/// <summary>
/// The content of a dialog that asks which cards the game may choose for a level-up. The answer is kept while the
/// program runs.
/// </summary>
public sealed class MemberLevelUpRecommended : Component
{
    public enum RarityButtonType { None, N, R, SR, All }
    public enum MemberButtonType { None, Member, ExpOthers, SkillOthers }

    const string RarityButtonTypeKey = "Member_LevelUp_Recommended_Rarity",
        MemberButtonTypeKey = "Member_LevelUp_Recommended_Member";

    /// <summary>The buttons for N, R, SR and all rarities.</summary>
    [Authored] CommonSortButton[] m_rarity = [];
    [Authored] ChoiceRow m_member = null!;
    List<RarityButtonType> m_chosenRarities = [];
    bool m_isGrayedOut;

    public IReadOnlyList<RarityButtonType> SelectRarityButtonTypeList => m_chosenRarities;
    public MemberButtonType SelectMemberButtonType => (MemberButtonType)(m_member.ChosenIndex + 1);

    protected override void Made()
    {
        for (int i = 0; i < m_rarity.Length; i++)
        {
            var buttonType = (RarityButtonType)(i + 1);
            m_rarity[i].SetDelegate(state =>
            {
                if (state != CommonSortButton.State.GreyedOut) ToggleRarity(buttonType);
            });
        }
    }

    /// <param name="isGrayedOut">Whether the card is at its top level, where cards of rarity N are of no use.</param>
    public void Init(bool isGrayedOut)
    {
        m_isGrayedOut = isGrayedOut;
        object? savedRarities = AppGlobalManager.GetObject(RarityButtonTypeKey, defaultValue: null);
        m_chosenRarities = [.. savedRarities as List<RarityButtonType> ?? [RarityButtonType.All]];
        if (isGrayedOut && m_chosenRarities is [RarityButtonType.N]) m_chosenRarities = [RarityButtonType.R];
        m_member.ChosenIndex = AppGlobalManager.GetInt(MemberButtonTypeKey, (int)MemberButtonType.Member) - 1;
        Show();
    }

    public void SelectButtonCommit()
    {
        AppGlobalManager.SetObject(RarityButtonTypeKey, m_chosenRarities);
        AppGlobalManager.SetInt(MemberButtonTypeKey, (int)SelectMemberButtonType);
    }

    /// <summary>
    /// Switches a rarity on or off. All three together, or none, mean the same as <see cref="RarityButtonType.All"/>.
    /// </summary>
    void ToggleRarity(RarityButtonType type)
    {
        if (type == RarityButtonType.All) m_chosenRarities = [];
        else if (!m_chosenRarities.Remove(type)) m_chosenRarities.Add(type);
        m_chosenRarities.Remove(RarityButtonType.All);
        const int rarityCount = 3;
        if (m_chosenRarities.Count is 0 or rarityCount) m_chosenRarities = [RarityButtonType.All];
        Show();
    }

    void Show()
    {
        for (int i = 0; i < m_rarity.Length; i++)
            m_rarity[i].EnableButtonColor(m_chosenRarities.Contains((RarityButtonType)(i + 1)));
        m_rarity[(int)RarityButtonType.N - 1].SetGreyedOut(m_isGrayedOut);
    }
}
