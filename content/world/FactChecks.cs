using System.Globalization;
using Quorel.Core;
using Quorel.Rules;

namespace Quorel.Content.World;

/// <summary>
/// What texts promise in numbers, and where it follows from. Whoever changes a price hears from here who speaks of it.
/// </summary>
static class FactChecks
{
    public static IEnumerable<string> All(WorldSource world, WorldTexts texts, string content) =>
        from fact in Numbers(world, texts, content).Concat(Titles(world, texts))
        where !fact.Text.Contains(fact.Says, StringComparison.OrdinalIgnoreCase)
        select $"\"{fact.Text}\" should say \"{fact.Says}\"";

    static IEnumerable<(string Text, string Says)> Numbers(WorldSource world, WorldTexts texts, string content)
    {
        var (master, stories) = (world.Master, LessonRules.StoryAt);
        var ferry = master.m_scout!.First(static boat => boat.scout_type == (int)Sys.ScoutType.Premium
            && boat.scout_id != ScoutRules.TutorialPremiumId);
        int week = master.m_program!.First(static act => act.program_type == (int)Sys.ProgramType.Week)
            .program_open_rank, later = master.m_story_act!.First(static act => act.section_id > 1).act_id;
        double claps = double.Parse(world.Data.s_rule!.First(static rule => rule.name == "event_points").value!,
            CultureInfo.InvariantCulture);
        return
        [
            (File.ReadLines(Path.Combine(content, "pages", "help.html"))
                .First(static line => line.Contains("Arrivals")),
                $"One draw costs {ferry.consume_once} pearls, ten cost {ferry.consume_continuously}"),
            (texts.Named("Ac_BlankText01"), $"at rank {week}."),
            (texts.Named("St_Title01_FlowText02"), $"From act {later} on"),
            (texts.Named("St_Dialog_Text14"), $"from rank {Sys.MaxRankFor1stStory} on"),
            (texts.Named("St_Title04_FlowText02"), $"closeness {stories[0]}, {stories[1]} and {stories[2]}"),
            (texts.Named("Di_Dialog_Ls_Text03"), $"At {stories[0]}, {stories[1]} and {stories[2]}"),
            (texts.Named("Mb_Title04_FlowText01"), $"up to {CardTraining.MostMaterials} cards"),
            (texts.Named("Dg_Title01_FlowText02"), $"5 SP make it count {ShowEstimate.Boosts[5]} times"),
            // for two, three and four alike
            (texts.Named("Etm_Chance03"), $"{claps} claps"), (texts.Named("Etm_Chance04"), $"{2 * claps} claps"),
            (texts.Named("Etm_Chance05"), $"{3 * claps} claps"),
            .. master.m_item!.Where(static item => item.effect_type == 3)
                .Select(item => (texts.Find("D_ItemText", item.detail_name_id)!, $"{item.effect_value:N0} experience")),
        ];
    }

    static IEnumerable<(string Text, string Says)> Titles(WorldSource world, WorldTexts texts)
    {
        foreach (var title in world.Master.m_title!)
        {
            var how = world.Data.s_title!.First(row => row.title_id == title.title_id);
            int? needed = how.when == "event"
                ? (int?)world.Master.m_event_point_reward!.First(row => row.reward!.item_event_info!.Any(one =>
                    (one.type, one.option_id) == ((int)Sys.ItemType.Title, title.title_id))).min_event_point
                : int.TryParse(how.value, out int value) ? value : null;
            if (needed > 1) yield return (texts.Find("D_TitleText", title.get_explanation_id)!, $"{needed:N0}");
        }
    }
}
