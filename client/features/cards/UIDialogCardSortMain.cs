using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Features.Cards;

/// <summary>One button for each key by which cards can be sorted.</summary>
public sealed class UIDialogCardSortMain : AutoHierarchy
{
    /// <summary>The sort keys, in the order of the buttons.</summary>
    static readonly SortType[] s_keys =
    [
        SortType.Rarity, SortType.CardLevel, SortType.GetDate, SortType.CharaId, SortType.Total, SortType.Comedy,
        SortType.Action, SortType.Serious,
        SortType.CardIntimacy, SortType.BloomCount, SortType.SpecialTrainingLevel, SortType.StarSkillLevel,
    ];

    [Authored] CommonSortButton[] m_button = [];

    public SortType SortType { get; private set; }

    public void Setup()
    {
        for (int i = 0; i < m_button.Length; i++)
        {
            var key = s_keys[i];
            m_button[i].SetLabel(NameOf(key));
            m_button[i].SetDelegate(_ => selectButton(key));
        }
    }

    /// <param name="greyedOutTypes">The keys whose buttons can't be pressed. A selected one stays selected.</param>
    public void Reset(SortType selectedType, IReadOnlyList<SortType> greyedOutTypes)
    {
        App.Assert(Array.IndexOf(s_keys, selectedType) >= 0, "[UIDialogCardSortMain]予期しない分岐."); // no such sort key
        // A key that couldn't be chosen the last time may be the selected one now, so no button stays grey.
        foreach (var button in m_button) button.SetGreyedOut(false);
        selectButton(selectedType);
        for (int i = 0; i < m_button.Length; i++)
        {
            bool isGreyedOut = greyedOutTypes.Contains(s_keys[i]);
            m_button[i].SetGreyedOut(isGreyedOut);
            m_button[i].EnableCollider(!isGreyedOut);
        }
    }

    void selectButton(SortType key)
    {
        SortType = key;
        for (int i = 0; i < m_button.Length; i++)
            if (m_button[i].CurrentState != CommonSortButton.State.GreyedOut)
                m_button[i].EnableButtonColor(s_keys[i] == key);
    }

    protected override void Reset() => setHierarchyArray(out m_button);
}
