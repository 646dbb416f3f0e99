/*
 * Pairs texts of the game with phrases built from the tables and rule constants, and reports each
 * text that lacks its phrase. `NumberFacts` and `TitleFacts` supply the pairs; `All` compares
 * them, then goes through `Sentences` for digits in texts that no pair covers. Texts are found by
 * key or by a few words on a page, and table rows mostly by `First`, so a missing row or line ends
 * the check with an exception instead of a complaint. `NameChecks` draws on the same `Sentences`
 * and `FindPages`.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Quorel.Content.Data;
using Quorel.Core;
using Quorel.Features.Event.Gacha;
using Quorel.Features.Member;
using Quorel.Features.Present;
using Quorel.Rules;

namespace Quorel.Content.World;

/// <summary>
/// Compares the numbers in texts with the tables from which they follow. This finds the texts that still name an old
/// price after a change, and numbers of which nobody has written down where they come from.
/// </summary>
static partial class FactChecks
{
    /// <summary>Texts with numbers that nothing in the tables can make wrong.</summary>
    static readonly string[] s_textsThatStayTrue = ["312 seats", "110 lamps", "Level 1 is", "at level 1?"];

    /// <summary>
    /// The index is the number itself: `s_numberWords[3]` is "three". Counts above 12 throw, so the
    /// list must grow with them. `NumberPattern` sees only digits, so a number written as a word is
    /// checked only if a fact covers its text.
    /// </summary>
    static readonly string[] s_numberWords = ["nought", "one", "two", "three", "four", "five", "six", "seven", "eight",
        "nine", "ten", "eleven", "twelve"];

    public static IEnumerable<string> All(WorldSource world, WorldTexts texts, string contentFolder)
    {
        // The list is gone through twice, and `ToList` keeps the pages from being read again each
        // time. It also makes a failed lookup throw at the call of `All`, while the complaints
        // themselves are worked out as the caller reads them.
        var facts = NumberFacts(world, texts, contentFolder).Concat(TitleFacts(world, texts)).ToList();
        // The match is on the whole text, so a fact must hold exactly the string that `Sentences`
        // returns. One fact exempts its text from the second check, whatever other numbers stand
        // in it.
        var knownTexts = facts.Select(static fact => fact.Text).ToHashSet();
        // Case is ignored because a phrase may open a sentence: "three spots" also accepts "Three
        // spots".
        return (from fact in facts
                where !fact.Text.Contains(fact.Says, StringComparison.OrdinalIgnoreCase)
                select $"\"{fact.Text}\" should say \"{fact.Says}\"")
            .Concat(from sentence in Sentences(texts, contentFolder)
                    where NumberPattern().IsMatch(sentence) && !knownTexts.Contains(sentence)
                        && !s_textsThatStayTrue.Any(sentence.Contains)
                    select $"\"{sentence}\": FactChecks doesn't know where the number comes from");
    }

    /// <summary>Returns all that screens, guides and pages say in whole sentences.</summary>
    public static IEnumerable<string> Sentences(WorldTexts texts, string contentFolder) =>
        texts.Categories.Where(static category => !category.StartsWith("D_", StringComparison.Ordinal))
            .SelectMany(category => texts[category].Values)
            .Concat(TutorialJobs.ReadRows(contentFolder, "guides").Select(static row => row["text"]))
            .Concat(TutorialJobs.ReadRows(contentFolder, "navis").Select(static row => row["text"]))
            .Concat(FindPages(contentFolder).SelectMany(LinesOf))
            .Where(static text => text.IndexOfAny(['.', '!', '?']) > 0);

    /// <summary>
    /// `GetFiles` promises no order, so sorting keeps the complaints in the same order from run to
    /// run.
    /// </summary>
    public static IEnumerable<string> FindPages(string contentFolder) =>
        Directory.GetFiles(Path.Combine(contentFolder, "pages"), "*.html").Order();

    /// <summary>Returns the text of a page, line by line.</summary>
    static IEnumerable<string> LinesOf(string page) =>
        File.ReadLines(page).Select(static line => TagPattern().Replace(line, "").Trim());

    /// <summary>Finds a number in digits that is neither a place for a value nor the number of a heading.</summary>
    [GeneratedRegex(@"^(?!\d\. ).*(?<![{:])\b\d", RegexOptions.Singleline)]
    private static partial Regex NumberPattern();

    /// <summary>
    /// `LinesOf` applies this to single lines, so a tag must open and close on the same line to be
    /// removed. "&lt;b&gt;3&lt;/b&gt; lamps" becomes "3 lamps".
    /// </summary>
    [GeneratedRegex("<[^>]*>")] private static partial Regex TagPattern();

    /// <summary>
    /// `Text` is what the player reads now, `Says` the phrase it must contain. After a change in a
    /// table the phrase changes and the text doesn't, which `All` then reports.
    /// </summary>
    static IEnumerable<(string Text, string Says)> NumberFacts(WorldSource world,
        WorldTexts texts, string contentFolder)
    {
        var master = world.Master;
        var storyPoints = LessonRules.StoryCloseness;
        // Table order decides which premium draw the help page is held to, since only the first
        // one besides the tutorial's is taken.
        var pearlDraw = master.m_scout!.First(static draw => draw.scout_type == (int)Sys.ScoutType.Premium
            && draw.scout_id != ScoutRules.TutorialPremiumId);
        int rankForWeeklyPlay = master.m_program!
            .First(static program => program.program_type == (int)Sys.ProgramType.Week)
            .program_open_rank;
        int laterAct = master.m_story_act!.First(static act => act.section_id > 1).act_id;
        // Rule values are stored as text. The invariant culture reads "1.5" alike on every
        // machine, and a double keeps such fractions when the value is doubled and tripled below.
        double clapsForTwoEqualCards = double.Parse(
            world.Data.s_rule!.First(static rule => rule.name == "event_points").value!,
            CultureInfo.InvariantCulture);
        // This stays a string, so the pages must write the time exactly as the rule does.
        string morning = world.Data.s_rule!.First(static rule => rule.name == "day_starts").value!;
        // Only main actors form pairs. Each pair counts once, whichever of the two comes first: 6
        // actors make 6 * 5 / 2 = 15 pairs.
        int actorCount = master.m_chara!.Count(static one => one.chara_type == (int)Sys.CharaType.Main);
        string turns = $"{s_numberWords[LessonRules.StrongTurnCount]} strong turns";
        // Several rows may share a spot, so distinct ids are counted, not rows.
        int spotCount = master.m_event_outing_spot!.Select(static spot => spot.spot_id).Distinct().Count();
        string spots = s_numberWords[spotCount];
        // The number of parts in the event news is checked against the episodes of this one story.
        // If that line tells of another story, the id must change too.
        const int iceCreamStory = 102;
        int iceCreamPartCount = master.m_story_event_episode!.Count(static row => row.event_story_id == iceCreamStory);
        // A null count fails the comparison, so the row found has a value, on which `Value` below
        // relies.
        var freeDraw = master.m_scout!.First(static draw => draw.free_continuously_times > 0);
        // Phrases hold enough words around the number to tie it to its meaning, and some end with
        // a full stop so that "at rank 5." doesn't accept "at rank 50.". The rookie tasks count
        // one less than their rows: 9 rows give "eight small things". The spread at the end adds a
        // fact for each item that gives experience.
        return
        [
            (LineOnPage("help", "Steam is full"), turns), (texts.GetByName("Lsm_Log_Message011"), turns),
            (texts.GetByName("Dg_Dialog_Text01"), $"Up to {s_numberWords[ShowEstimate.SupportingCardCount]} more"),
            (texts.GetByName("Rk_Title01_FlowText01"),
                $"{s_numberWords[master.m_task_rookie!.Length - 1]} small things"),
            (texts.GetByName("Ev_Title01_FlowText06"), $"{spots} spots"),
            (LineOnPage("news-event", "an afternoon each"), $"{spots} places"),
            (LineOnPage("news-event", "as you climb"), $"{s_numberWords[iceCreamPartCount]} parts"),
            (LineOnPage("news", "look out of it"), $"{s_numberWords[master.m_event_cheer_place!.Length]} of them"),
            (LineOnPage("news", "draws a day are free"),
                $"{s_numberWords[freeDraw.free_continuously_times!.Value]} times"),
            (LineOnPage("help", "Arrivals"),
                $"One draw costs {pearlDraw.consume_once} pearls, ten cost {pearlDraw.consume_continuously}"),
            (LineOnPage("news", "At 0"), $"At {morning} there are"),
            (LineOnPage("mainte", "open again"), $"again at {morning}"),
            (texts.GetByName("Ac_BlankText01"), $"at rank {rankForWeeklyPlay}."),
            (texts.GetByName("St_Title01_FlowText02"), $"From act {laterAct} on"),
            (texts.GetByName("St_Dialog_Text14"), $"from rank {Sys.MaxRankFor1stStory} on"),
            (texts.GetByName("St_Title04_FlowText02"),
                $"closeness {storyPoints[0]}, {storyPoints[1]} and {storyPoints[2]}"),
            (texts.GetByName("Di_Dialog_Ls_Text03"), $"At {storyPoints[0]}, {storyPoints[1]} and {storyPoints[2]}"),
            (texts.GetByName("Mb_Title04_FlowText01"), $"up to {CardTraining.MaxMaterials} cards"),
            (texts.GetByName("Mb_Title09_FlowText01"), $"up to {LevelUpSelectData.MaxSelect} cards"),
            (texts.GetByName("Mb_Title10_FlowText02"), $"up to {LevelUpSelectData.MaxSelect} who"),
            (texts.GetByName("Mb_Title11_FlowText01"), $"up to {LevelUpSelectData.MaxSelect} cards"),
            (texts.GetByName("Pr_Text01"), $"up to {PresentMain.MaxReceivedAtOnce}."),
            (texts.GetByName("Pr_Title01_FlowText03"), $"room for {AppSceneEventGacha.PRESENTBOX_LIMIT}."),
            (texts.GetByName("Pr_Dialog_Text9"), $"{AppSceneEventGacha.PRESENTBOX_LIMIT} presents"),
            (texts.GetByName("Ev_Dialog_Text05"), $"room for {AppSceneEventGacha.PRESENTBOX_LIMIT} presents"),
            (texts.GetByName("Pr_Dialog_Text10"), $"{CardTraining.MaxOfAKind} of each coach"),
            (texts.GetByName("Di_Buy_Text_05"), $"{Sys.DiamondCountMax:N0} pearls"),
            (texts.GetByName("Ar_Title01_FlowText02"), $"{actorCount * (actorCount - 1) / 2} pairs"),
            (texts.GetByName("Tl_Title01_FlowText03"),
                $"{world.Data.s_title!.First(static title => title.when == "capsules").value} forks"),
            (texts.GetByName("Dg_Title01_FlowText02"), $"5 SP make it count {ShowEstimate.PointFactorsBySp[5]} times"),
            // In a duel, two equal cards bring claps, three of them twice as many, and four of them three times.
            (texts.GetByName("Etm_Chance03"), $"{clapsForTwoEqualCards} claps"),
            (texts.GetByName("Etm_Chance04"), $"{2 * clapsForTwoEqualCards} claps"),
            (texts.GetByName("Etm_Chance05"), $"{3 * clapsForTwoEqualCards} claps"),
            .. master.m_item!.Where(static item => item.effect_type == (int)Sys.ItemEffectType.EXP)
                .Select(item => (texts.Find("D_ItemText", item.detail_name_id)!, $"{item.effect_value:N0} experience")),
        ];

        // Picks the first line with these words, after its tags are gone. The words are matched
        // with their case and should leave out the checked number, or a changed number would make
        // the lookup throw instead of yielding a complaint.
        string LineOnPage(string page, string words) =>
            LinesOf(Path.Combine(contentFolder, "pages", page + ".html")).First(line => line.Contains(words));
    }

    /// <summary>
    /// Holds the explanation of a title to the count that its condition asks for. Only the number
    /// is compared, not the words around it.
    /// </summary>
    static IEnumerable<(string Text, string Says)> TitleFacts(WorldSource world, WorldTexts texts)
    {
        foreach (var title in world.Master.m_title!)
        {
            // Each title of the master table needs a row here, or `First` throws.
            var condition = world.Data.s_title!.First(row => row.title_id == title.title_id);
            // Conditions whose value isn't a whole number get 0 and so yield no fact.
            int neededCount = int.TryParse(condition.value, out int value) ? value : 0;
            // For event titles the threshold stands in the point rewards, and replaces whatever
            // the condition's value gave.
            if (condition.when == "event") neededCount = PointsForTitle(title.title_id);
            // A count of 0 or 1 needs no number in the text. Larger ones are expected with group
            // separators, such as "1,500" for 1500 in an English culture.
            if (neededCount > 1)
                yield return (texts.Find("D_TitleText", title.get_explanation_id)!, $"{neededCount:N0}");
        }

        // Type and id are compared together, because a reward of another type may have the same
        // id. The first row that brings the title decides, and a title that no row brings throws.
        int PointsForTitle(int id) =>
            world.Master.m_event_point_reward!.First(row => row.reward!.item_event_info!
                .Any(reward => (reward.type, reward.option_id) == ((int)Sys.ItemType.Title, id))).min_event_point;
    }
}
