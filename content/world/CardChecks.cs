/*
 * Checks people, cards, pictures, skills and links against one another and returns one line of
 * text for each fault. All runs the five checks in turn over the same world; they only read it.
 * People are compared with actors.json, pictures with the numbered drawings from CardJobs, and
 * names with the texts that the master rows point to. CheckSkills compares the asset tables with
 * the master tables and also tries out a training with CardTraining.
 */
using System.Text.Json;
using Quorel.Content.Pictures.People;
using Quorel.Core;
using Quorel.Rules;

namespace Quorel.Content.World;

static class CardChecks
{
    const int SkillCoach = (int)Sys.CharaType.SkillOthers;

    /// <summary>
    /// The spreads run every check before All returns, so the caller gets a finished list, and an
    /// exception in one check ends them all without a result.
    /// </summary>
    public static IEnumerable<string> All(WorldSource world, WorldTexts texts, string contentFolder) =>
        [.. CheckPeople(world, texts, contentFolder), .. CheckGroups(world),
            .. CheckPictures(world, texts, contentFolder), .. CheckSkills(world), .. CheckLinks(world, texts)];

    static IEnumerable<string> CheckPeople(WorldSource world, WorldTexts texts, string contentFolder)
    {
        using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(contentFolder, "world", "actors.json")));
        // Serves as a list to tick off: each person found in actors.json is taken out below, and
        // what is left is unknown there. ToDictionary throws if two rows have the same id.
        var rows = world.Master.m_chara!.ToDictionary(row => row.chara_id);
        foreach (var person in new[] { "actors", "house" }.SelectMany(list => file.RootElement.GetProperty(list)
            .EnumerateArray()))
        {
            int id = person.GetProperty("id").GetInt32();
            string? firstName = person.GetProperty("first").GetString();
            string? lastName = person.GetProperty("last").GetString();
            if (!rows.TryGetValue(id, out var row)) yield return $"m_chara: {firstName} {lastName}, {id}, is missing";
            else if (texts.Find("D_FirstName", row.chara_first_name_id) != firstName
                || texts.Find("D_LastName", row.chara_last_name_id) != lastName)
                yield return $"m_chara: {id} is not {firstName} {lastName}";
            // Since the row is gone now, a second person with the same id in the file is reported
            // as missing.
            rows.Remove(id);
        }
        foreach (int id in rows.Keys) yield return $"actors.json: nobody is {id}";
        // Only main characters need a voice at home, a profile and a card; others may lack them.
        foreach (int actor in world.Master.m_chara!.Where(row => row.chara_type == (int)Sys.CharaType.Main)
            .Select(row => row.chara_id))
        {
            if (!world.Master.m_voice!.Any(row => row.chara_id == actor))
                yield return $"m_voice: {actor} says nothing at home";
            if (!world.Master.m_chara_profile!.Any(row => row.chara_id == actor))
                yield return $"m_chara_profile: {actor} is missing";
            if (!world.Master.m_card!.Any(row => row.chara_id == actor)) yield return $"m_card: {actor} has no card";
        }
        // The highest id that passes is 63, the last bit of a 64-bit number.
        if (world.Master.m_chara!.Any(row => row.chara_id > 63))
            yield return "m_chara: ids stay below 64, for they are bits of a number";
    }

    /// <summary>Checks that a card and its blooms follow one another and differ in picture and name alone.</summary>
    static IEnumerable<string> CheckGroups(WorldSource world)
    {
        var types = world.Master.m_chara!.ToDictionary(row => row.chara_id, row => row.chara_type);
        foreach (var group in world.Master.m_card!.GroupBy(card => card.bloom_group_id))
        {
            var cards = group.ToList();
            // The first card decides for the group. That the others belong to the same character
            // is checked below.
            bool canBloom = (Sys.CharaType)types[cards[0].chara_id] is Sys.CharaType.Main or Sys.CharaType.Sub;
            // Stage 0 is the card before any bloom, hence one stage more than there are blooms.
            // Characters that can't bloom have stage 0 alone.
            int stages = canBloom ? Sys.BloomCountMax + 1 : 1;
            // The order of rows counts too: stages 0 2 1 are a fault although none is missing.
            if (!cards.Select(card => card.bloom).SequenceEqual(Enumerable.Range(0, stages)))
                yield return $"m_card: group {group.Key} has the stages "
                    + $"{string.Join(' ', cards.Select(card => card.bloom))}";
            bool areAlike = cards.Select(card => (card.chara_id, card.rarity, card.attr_type, card.section_id))
                .Distinct().Count() == 1;
            // Ids must run on without a gap from the first card: 500, 501, 502 pass, 500, 502, 503
            // don't.
            bool haveIdsInOrder = cards.Select(card => card.card_id)
                .SequenceEqual(Enumerable.Range(cards[0].card_id, cards.Count));
            if (!areAlike || !haveIdsInOrder)
                yield return $"m_card: group {group.Key} isn't one card and its blooms, one after another";
        }
        const int lastActorId = 20, wantedPairCount = 12;
        // Counts different pairs, not cards: two cards with the same rarity and attribute add one.
        // Characters with ids above lastActorId don't help to reach the number.
        int pairCount = world.Master.m_card!.Where(card => card.chara_id <= lastActorId)
            .Select(card => (card.rarity, card.attr_type)).Distinct().Count();
        if (pairCount < wantedPairCount)
            yield return $"m_card: only {pairCount} of {wantedPairCount} pairs of rarity and attribute "
                + "among the actors";
    }

    /// <summary>Checks that every card has a drawing, which shows what the card's name says.</summary>
    static IEnumerable<string> CheckPictures(WorldSource world, WorldTexts texts, string contentFolder)
    {
        // The key is the actor with the number of the picture, which must equal chara_id and
        // variation_no of the card. A picture in bloom has its title in a nested part of the
        // drawing's data.
        var titles = CardJobs.NumberCards(new(contentFolder))
            .ToDictionary(picture => (picture.Card["actor"].GetInt32(), picture.Number),
                picture => picture.IsInBloom
                    ? picture.Card["bloom"].GetProperty("title").GetString()
                    : picture.Card.Text("title"));
        foreach (var card in world.Master.m_card!)
        {
            // Both may be null: without a title the picture is missing, while a missing name
            // beside a title is reported as a difference.
            string? name = texts.Find("D_CardName", card.card_name_id),
                title = titles.GetValueOrDefault((card.chara_id, card.variation_no));
            if (title == null) yield return $"art/people/cards.json: card {card.card_id} \"{name}\" has no picture";
            else if (name != title) yield return $"m_card: {card.card_id} \"{name}\" has the picture \"{title}\"";
        }
    }

    /// <summary>
    /// Checks that a skill's name stands in a master table, and its strength at every level beside it.
    /// </summary>
    static IEnumerable<string> CheckSkills(WorldSource world)
    {
        // Triples of set, type and level that have a value. The effect of a skill is looked up as
        // the type, so one row of values serves all skills with that effect.
        var skillValues = world.Tables.ReadCells("asset_skill_value")
            .Select(row => (row["set"], row["type"], int.Parse(row["level"]))).ToHashSet();
        var skills = world.Tables.ReadCells("asset_skill").ToLookup(row => row["set"]);
        // Players pay to train an actor's ad-lib, so a higher level must be better.
        var rates = world.Tables.ReadCells("asset_skill_value").Where(static row => row["set"] == "rate");
        // A rate of 0 is accepted at level 1 only.
        foreach (var row in rates.Where(static row => row["level"] != "1" && row["value"] == "0"))
            yield return $"asset_skill_value: at level {row["level"]} rate {row["type"]} is 0: the ad-lib never comes";
        // The text of every lead skill says that it raises the values of the whole cast.
        const string wholeCast = "1";
        foreach (string effectKind in world.Tables.ReadCells("asset_skill_value")
            .Where(static row => row["set"] == "star" && row["target"] != wholeCast).Select(static row => row["type"])
            .Distinct())
            yield return $"asset_skill_value: star {effectKind} lifts nobody in a show";
        // The set's name does double duty: it selects rows of the asset tables and completes the
        // name of the master table in the message, as in m_skill_star.
        foreach (var (skillKind, maxLevel, ids) in ((string Set, int MaxLevel, IEnumerable<int> Ids)[])
            [("star", MaxLevel: 10, world.Master.m_skill_star!.Select(row => row.skill_star_id)),
                ("adlib", MaxLevel: 4, world.Master.m_skill_adlib!.Select(row => row.skill_adlib_id))])
        {
            // Compares in both directions, so a skill that was added to or deleted from one table
            // alone shows up.
            foreach (int id in FindUnmatched(ids, skills[skillKind].Select(row => int.Parse(row["id"]))))
                yield return $"{skillKind} {id} is only in one of the tables asset_skill and m_skill_{skillKind}";
            // Effects are looked up at each level from 1 to maxLevel, 10 for star and 4 for adlib.
            // An ad-lib also needs its rate, which is looked up at maxLevel. One missing value is
            // enough for the one line about the skill.
            foreach (var skill in skills[skillKind])
                if (Enumerable.Range(1, maxLevel)
                        .Any(level => !skillValues.Contains((skillKind, skill["effect"], level)))
                    || skillKind == "adlib" && !skillValues.Contains(("rate", skill["rate"], maxLevel)))
                    yield return $"asset_skill_value: {skillKind} {skill["id"]} has no value at some level";
        }
        // The game warns players that a second coach for a lead skill would be wasted, so the best one must be enough.
        var coach = world.Master.m_card!.First(card => card.rarity == (int)Sys.Rarity.SSR
            && world.Master.m_chara!.First(one => one.chara_id == card.chara_id).chara_type == SkillCoach);
        // Tries it out with the real rules: from card level 1 and star level 1, with a single
        // coach card in the list and a factor of 1, the result must be at the highest star level.
        if (!CardTraining.ComputeLevelUp(world.Data.low!.card!, coach, new() { card_level = 1, star_level = 1 },
            [new(coach, SkillCoach, Exp: null)], CardTraining.StarLevelMax, starExpFactor: 1).IsStarLevelMax)
            yield return $"info_low: one card {coach.card_id} isn't enough for a lead skill";
        // In the order of attr_type, which starts at 1: a card with attr_type 2 needs a 1 in the
        // column "action" of its lead skill. Changing the order here would compare cards with the
        // wrong column.
        string[] attributes = ["comedy", "action", "serious"];
        // A card whose lead skill has no row is passed over here, as the comparison of ids above
        // reports that skill if it is in the master table.
        foreach (var card in world.Master.m_card!)
            if (skills["star"].FirstOrDefault(row => row["id"] == $"{card.skill_star_id}") is { } leadSkill
                && leadSkill[attributes[card.attr_type - 1]] != "1")
                yield return $"m_card {card.card_id}: its lead skill lifts something else than its attribute";
        // One asset table holds both kinds of links, told apart by the set, while the master data
        // has a table for each.
        var links = world.Tables.ReadCells("asset_skill_link").ToLookup(row => row["set"], row => int.Parse(row["id"]));
        foreach (int id in FindUnmatched(world.Master.m_skill_link!.Select(row => row.skill_link_id),
            links["link"])) yield return $"link {id} is only in one of the tables asset_skill_link and m_skill_link";
        foreach (int id in FindUnmatched(world.Master.m_skill_link_special!.Select(row => row.skill_link_special_id),
            links["event"]))
            yield return $"event {id} is only in one of the tables asset_skill_link and m_skill_link_special";
    }

    /// <summary>
    /// Checks that the text of a link names the two or three actors who link. For a whole troupe no names are needed.
    /// </summary>
    static IEnumerable<string> CheckLinks(WorldSource world, WorldTexts texts)
    {
        var master = world.Master;
        const int maxNamedActors = 3;
        foreach (var link in world.Data.asset_skill_link!.Where(static link => link.targets!.Length <= maxNamedActors))
        {
            // The ids of the two kinds are looked up in different tables, so the set must be
            // tested first. First throws if the master table lacks the row.
            var (table, textId) = link.set == "event"
                ? ("m_skill_link_special", master.m_skill_link_special!
                    .First(row => row.skill_link_special_id == link.id).skill_link_special_explanation_id)
                : ("m_skill_link", master.m_skill_link!
                    .First(row => row.skill_link_id == link.id).skill_link_explanation_id);
            // Only the part before the colon is the number: "7:2" and a plain "7" both give 7.
            foreach (int target in link.targets!.Select(static target => int.Parse(target.Split(':')[0])))
            {
                // Targets of event links are bloom groups, which lead to the actor through a card
                // of the group; any card will do, as a group has one actor. Targets of other links
                // are actors already.
                int actor = link.set == "event"
                    ? master.m_card!.First(card => card.bloom_group_id == target).chara_id
                    : target;
                string name = texts.Find("D_FirstName",
                    master.m_chara!.First(row => row.chara_id == actor).chara_first_name_id)!;
                // Comparing with true makes a missing text a fault as well, since the call then
                // gives null.
                if (texts.Find("D_LinkSkill_Text", textId)?.Contains(name, StringComparison.Ordinal) != true)
                    yield return $"{table} {link.id}: it doesn't name {name}";
            }
        }
    }

    /// <summary>Returns what only one of two lists has.</summary>
    public static IEnumerable<T> FindUnmatched<T>(IEnumerable<T> firstItems, IEnumerable<T> secondItems)
    {
        // Lists 1 2 3 and 2 3 4 give 1 and 4. As sets, they lose duplicates and order, so an id
        // that stands twice in one list isn't noticed.
        var set = firstItems.ToHashSet();
        set.SymmetricExceptWith(secondItems);
        return set;
    }
}
