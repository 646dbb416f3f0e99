/*
 * Builds the HTML body of a draw's page from the world's tables and texts; PageJobs wraps it in
 * the page template. Of appends the sections in reading order, and leaves out those that have no
 * data. The chances come from ScoutRules, and the local functions share one StringBuilder and the
 * lookups by card and character.
 */
using System.Globalization;
using System.Net;
using System.Text;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Rules;
using Consume = Quorel.Core.Sys.ScoutConsumeType;

namespace Quorel.Content.Pages;

/// <summary>
/// Writes the page about a draw: which cards may come, and with which chances. The server draws by the same chances.
/// </summary>
static class OddsPage
{
    public static string Of(WorldSource world, WorldTexts texts, int id)
    {
        // An id without a row throws here, before anything is written.
        var scout = world.Master.m_scout!.First(row => row.scout_id == id);
        var cards = world.Master.m_card!.ToDictionary(static card => card.card_id);
        var charas = world.Master.m_chara!.ToDictionary(static chara => chara.chara_id);
        var scoutType = (Sys.ScoutType)scout.scout_type;
        var page = new StringBuilder();
        AppendLine($"<h1>{Text("D_Scout", scout.scout_name_id)}</h1>");
        AppendLine($"<p>{Text("D_ScoutText", scout.scout_explanation_id)}</p>");

        if (id == ScoutRules.TutorialPremiumId)
            AppendLine(
                "<p>The ten are ten people. Whoever would come twice makes room for somebody as rare, or rarer.</p>");

        var odds = ScoutRules.ComputeOdds(world.Data, id);
        if (odds.Count > 0) AppendTable(texts.GetByName("Sc_Dialog_SubTitle02"), odds);
        // The sure card has chances of its own, so they are computed anew and get a second table.
        if (odds.Count > 0 && HasSureCard(scout, scoutType))
            AppendTable("One of every ten", ScoutRules.ComputeOdds(world.Data, id, isSureCard: true));
        var promisedCards = world.Master.m_scout_decision!.Where(row => row.scout_id == id)
            .OrderBy(static row => row.decision_count).ToList();
        if (promisedCards.Count > 0) AppendLine("<h2>Promised</h2><ul>" + string.Concat(promisedCards.Select(row =>
            $"<li>With Draw Ten number {row.decision_count}: {GetCardName(row.card_id)}</li>")) + "</ul>");
        if (world.Data.s_scout!.FirstOrDefault(row => row.scout_id == id && row.what == "choose") is { } choice)
            AppendLine("<h2>To choose from</h2><ul>"
                + string.Concat(choice.cards!.Select(card => $"<li>{GetCardName(card)}</li>"))
                + "</ul>");
        return page.ToString();

        void AppendTable(string title, List<ScoutRules.Chance> chances)
        {
            AppendLine($"<h2>{WebUtility.HtmlEncode(title)}</h2>");
            // The highest rarity comes first; within a rarity, cards keep the order in which
            // ComputeOdds gave them.
            foreach (var rarity in chances.GroupBy(static chance => chance.Rarity)
                .OrderByDescending(static group => group.Key))
            {
                // The sum is taken before rounding, so it can differ from the sum of the figures
                // below: two chances of 0.0004 each show as 0%, but their heading as 0.001%.
                AppendLine($"<p><b>{(Sys.Rarity)rarity.Key}: "
                    + $"{Percent(rarity.Sum(static chance => chance.Percent))}</b></p><ul>");
                foreach (var chance in rarity)
                    AppendLine($"<li>{GetCardName(chance.Card)} <b>{Percent(chance.Percent)}</b></li>");
                AppendLine("</ul>");
            }
        }

        void AppendLine(string text) => page.Append(text).Append('\n');
        // A missing text becomes an empty string, so the page is still made.
        string Text(string category, int? number) => WebUtility.HtmlEncode(texts.Find(category, number) ?? "");
        // Throws if the card or its character is not in the tables. TrimEnd drops the space that
        // an empty last name would leave.
        string GetCardName(int card)
        {
            var chara = charas[cards[card].chara_id];
            string actor = $"{Text("D_FirstName", chara.chara_first_name_id)} "
                + Text("D_LastName", chara.chara_last_name_id);
            return $"“{Text("D_CardName", (int)cards[card].card_name_id)}” {actor.TrimEnd()}, "
                + $"{(Sys.Rarity)cards[card].rarity}";
        }
        // The value is already in percent, so the sign is only appended: 2.5 becomes "2.5%". The
        // invariant culture keeps the decimal point the same on every computer.
        static string Percent(double value) => value.ToString("0.###", CultureInfo.InvariantCulture) + "%";
    }

    /// <summary>
    /// A draw counts if it can be paid for in at least one of two ways, that is, its column is not
    /// null, and the rules grant a sure card for that very way.
    /// </summary>
    static bool HasSureCard(Comm.Core.Api.GenericObjects.Master.MScoutObject scout, Sys.ScoutType type) =>
        (scout.consume_continuously != null && ScoutRules.HasSureCard(type, Consume.DiamondContinuous))
        || (scout.purchase_consume != null && ScoutRules.HasSureCard(type, Consume.DiamondPurchase));
}
