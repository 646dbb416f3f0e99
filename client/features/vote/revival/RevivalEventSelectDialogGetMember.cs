/*
 * Shows one place for each kind of reward card, under a text that tells whether the player has
 * none, some or all of the cards. Initialize groups the cards by id and gives each group to a
 * RevivalEventSelectCard, which shows the picture, the count and a colour.
 */
namespace Quorel.Features.Vote.Revival;

/// <summary>The best cards of an encore, and how many of each the player has.</summary>
public sealed class RevivalEventSelectDialogGetMember : Component
{
    public const string Path = "Prefab/UI/RevivalEventSel/DialogContL_ConfirmGetMember";

    [Authored] Grid m_grid = null!;
    [Authored] RevivalEventSelectCard[] m_ctrl = [];
    RevivalEventSelectCard[] CardPlaces => m_ctrl;
    [Authored] Label m_text = null!;

    public void Initialize(List<RevivalEventSelectDialogManager.RewardClass> cards)
    {
        // GroupBy keeps the order in which ids first appear, so ids 7, 7, 3 give a group of two
        // and then a group of one. Kinds beyond the number of places are dropped.
        var cardCopies = cards.GroupBy(static card => card.cardId).Take(CardPlaces.Length)
            .Select(static kind => kind.ToList())
            .ToList();
        for (int i = 0; i < CardPlaces.Length; i++)
        {
            CardPlaces[i].Object.Active = i < cardCopies.Count;
            if (i < cardCopies.Count) CardPlaces[i].Show(cardCopies[i]);
        }
        // Counts the whole list, including kinds for which there was no place.
        int gotCount = cards.Count(static card => card.getFlag);
        var text = gotCount == 0 ? Re_Di_Heading01 : Re_Di_Text01;
        // Comes after the choice above so that a full set replaces the text for some cards.
        if (gotCount == cards.Count) text = Re_Di_Text02;
        m_text.Text = text.Text();
        m_grid.Arrange();
    }
}

/// <summary>A card that can be had several times.</summary>
public sealed class RevivalEventSelectCard : Component
{
    [Authored] Picture m_imgChr = null!;
    [Authored] Label m_label = null!;
    [Authored] WidgetColorContainer m_base = null!;

    /// <summary>
    /// The list must hold at least one card, all with the same id, because the first one supplies
    /// the picture and the rarity. GroupBy in Initialize ensures both.
    /// </summary>
    public void Show(List<RevivalEventSelectDialogManager.RewardClass> copies)
    {
        int gotCount = copies.Count(static card => card.getFlag);
        m_imgChr.Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(copies[0].cardId),
            AppSceneRevivalEventSelect.TagName);
        bool hasAnyCopy = gotCount > 0;
        var textForSSR = hasAnyCopy ? Re_SSR_Get : Re_SSR_NotGet;
        var textForSR = hasAnyCopy ? Re_SR_Get : Re_SR_NotGet;
        m_label.Text = (copies[0].IsSSR ? textForSSR : textForSR).Text(gotCount, copies.Count);
        // With 2 of 3 copies the usual colour stays; only 3 of 3 changes it.
        const int usualColour = 0, completeColour = 1;
        m_base.ApplyColorIndex = gotCount == copies.Count ? completeColour : usualColour;
    }
}
