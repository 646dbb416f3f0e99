/*
 * Fetches the choosable card ids of a draw, keeps them, and opens a dialog that lists them. The
 * first opening asks the server; later ones go straight to choiceScoutDialogCommon, which filters
 * the ids, waits for downloads and then shows the list.
 */
namespace Quorel.Features.Scout;

/// <summary>The cards of a draw from which the player may choose one.</summary>
public sealed class ScoutChoice
{
    public const string ListPath = "Prefab/UI/Scout/DialogContW_Scout_Scroll",
        RowPath = "Prefab/UI/Scout/DialogContW_Scout_Item";

    /// <summary>
    /// Null until the first answer. The ids are kept without their draw, so one instance must serve
    /// one draw only.
    /// </summary>
    int[]? m_choosableCardIds;

    /// <param name="rarity">The rarity of the cards to show; null shows all, with a tab for each rarity.</param>
    public void choiceScoutDialogOpen(MScoutObject scout, Sys.Rarity? rarity = null)
    {
        if (m_choosableCardIds is { } cards) choiceScoutDialogCommon(scout, cards, rarity);
        else SysRequestScout.ChangeList(scout.scout_id, SysRequest.OnSuccess(Calls.ScoutChangelist, answer =>
        {
            // A missing list is kept as an empty one, which also counts as loaded and isn't
            // requested again.
            m_choosableCardIds = answer.scout_card_id_list ?? [];
            choiceScoutDialogCommon(scout, m_choosableCardIds, rarity);
        }));
    }

    static void choiceScoutDialogCommon(MScoutObject scout, int[] cards, Sys.Rarity? rarity)
    {
        // Drops repeated ids and those without master data, which the list needs for each card.
        int[] shownCards = [.. cards.Distinct()
            .Where(card => SysMaster.GetCardObject(card) is { } row && (rarity == null || row.rarity == (int)rarity))];
        // Only selects the title below; without a rarity the ticket is looked up with 0, and a
        // missing price counts as no ticket.
        bool hasTicket = ScoutPrice.Of(scout, Sys.ScoutConsumeType.Item, (int?)rarity ?? 0) is { Owned: > 0 };
        SysDownload.DialogCardDetail(shownCards, AppSceneScout.TagName);
        AppSceneScout.Instance!.Run(OpenWhenDownloaded());

        System.Collections.IEnumerator OpenWhenDownloaded()
        {
            AppLoading.On();
            try
            {
                while (AppResourceManager.IsDownload) yield return null;
            }
            finally { AppLoading.Off(); }
            // Built only after the wait, so the rows find their resources downloaded.
            var cardList = UIDialogManager.CreateContent<DialogContWScoutScroll>(ListPath, AppSceneScout.TagName);
            cardList.Show(scout, shownCards);
            UIDialogManager.Tell(UIDialog.Icon.Info,
                SysString.GetScout(hasTicket ? Sc_Dialog_Title03 : Sc_Dialog_Title04), cardList);
        }
    }
}
