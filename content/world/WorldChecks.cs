using System.Text.RegularExpressions;
using Comm.Core.Api.GenericObjects.Master;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Content.Tool;
using Quorel.Engine.Text;
using Quorel.Rules;
using Quorel.Rules.World;
using ItemType = Quorel.Core.Sys.ItemType;

namespace Quorel.Content.World;

/// <summary>
/// Looks the written world over: its tables, texts, rewards, cards, lessons, events, stories and draws.
/// </summary>
public static class WorldChecks
{
    public static IEnumerable<Check> All(string content)
    {
        var world = new Lazy<WorldSource>(() => new(content));
        var texts = new Lazy<WorldTexts>(() => new(content));
        TableChecks Tables() => new(world.Value, texts.Value, content);
        return
        [
            new("world: tables can be read", () => world.Value.Faults),
            new("world: rows stand in order, and once", () => Tables().CheckOrder()),
            new("world: ids and texts exist", () => Tables().CheckLinks()),
            new("world: every feature finds what it needs",
                () => Tables().CheckNeeded().Concat(Tables().CheckMissions())),
            new("world: banners, missions and things open screens", () => Tables().CheckScreens()),
            new("world: texts fit their room", () => texts.Value.Faults.Concat(CheckTextLengths(texts.Value, content))),
            new("world: what texts promise in numbers is so", () => FactChecks.All(world.Value, texts.Value, content)),
            new("world: what texts call by its name is called so", () => NameChecks.All(texts.Value, content)),
            new("world: what people say at home fits its balloon", () => CheckBalloons(world.Value)),
            new("world: banned words are no part of others", () => CheckBannedWords(world.Value, texts.Value)),
            new("world: rewards", () => RewardChecks.All(world.Value, Tables())),
            new("world: whatever costs something can be had, and whatever is given is of use",
                () => GoodsChecks.All(world.Value)),
            new("world: people, cards and skills", () => CardChecks.All(world.Value, texts.Value, content)),
            new("world: lessons, shows and plays",
                () => ActChecks.All(world.Value).Concat(ShowJobs.Faults(world.Value, content))),
            new("world: events", () => EventChecks.All(world.Value, content)),
            new("world: stories and draws", () => StoryChecks.All(world.Value)),
        ];
    }

    /// <summary>
    /// Finds texts in which a banned word is part of a longer one, such as "Rehearse", which would lose its end.
    /// </summary>
    static IEnumerable<string> CheckBannedWords(WorldSource world, WorldTexts texts)
    {
        var banned = world.Data.s_word!.Where(static row => row.is_harmless == 0)
            .Select(static row => Regex.Escape(row.word!));
        var part = new Regex($@"\p{{L}}+({string.Join('|', banned)})\p{{L}}*", RegexOptions.IgnoreCase);
        return from category in texts.Categories
               from text in texts[category]
               from Match match in part.Matches(text.Value.Replace("\\n", "\n"))
               select $"{category} {text.Key}: \"{match}\" holds the banned word \"{match.Groups[1]}\"";
    }

    static IEnumerable<string> CheckBalloons(WorldSource world)
    {
        const float width = 220, fontSize = 20;
        const int maxRows = 3;
        var layout = new TextLayout();
        foreach (var voice in world.Master.m_voice!)
        {
            layout.LayOut(voice.serif, Font.Of(FontWeight.SemiBold), fontSize, width);
            if (layout.LineWidths.Length > maxRows)
                yield return $"m_voice {voice.voice_id}: {layout.LineWidths.Length} rows, not {maxRows}";
        }
    }

    static IEnumerable<string> CheckTextLengths(WorldTexts texts, string content)
    {
        var rooms = new TableReader(Path.Combine(content, "world", "check")).Cells("room")
            .ToDictionary(row => row["texts"]);
        foreach (var file in Directory.GetFiles(Path.Combine(content, "world", "texts"), "*.tsv"))
        {
            var category = Path.GetFileNameWithoutExtension(file);
            if (!rooms.TryGetValue(category, out var room))
            {
                yield return $"{category}: room.tsv doesn't say how much room it has";
                continue;
            }
            foreach (var (number, text) in texts[category])
            {
                var lines = text.Split("\\n");
                if (lines.Length < int.Parse(room["fewest_lines"]) || lines.Length > int.Parse(room["most_lines"]))
                    yield return $"{category} {number}: {lines.Length} lines, "
                        + $"not {room["fewest_lines"]} to {room["most_lines"]}";
                if (lines.Max(line => line.Length) > int.Parse(room["letters"]))
                    yield return $"{category} {number}: a line has more than {room["letters"]} letters";
                if (text == "" && category != "D_LastName") yield return $"{category} {number}: empty";
                if (Regex.IsMatch(text, @"\{(?!\d\})")) yield return $"{category} {number}: a brace without its number";
            }
        }
    }
}

public static class RewardChecks
{
    internal static IEnumerable<string> All(WorldSource world, TableChecks tables)
    {
        var (master, data) = (world.Master, world.Data);
        var given = new HashSet<ItemType>();
        var categories = master.m_item!.ToDictionary(item => item.item_id, item => item.item_category);
        foreach (var (where, reward) in Rewards(master).Concat(Rewards(data)))
        {
            var type = (ItemType)reward.type;
            given.Add(type);
            if (reward.option_id is not { } id) continue;
            var table = type switch
            {
                ItemType.Card => "m_card",
                ItemType.Music => "m_music",
                ItemType.Title => "m_title",
                ItemType.VoiceSet => "m_voice_package",
                ItemType.TrainingCardTicket or ItemType.TrainingCard => "m_event",
                _ => "m_item",
            };
            if (!tables.HasRow(table, null, id)) yield return $"{where}: no {id} in {table}";
            else
                if (type >= ItemType.ConsumeItem && categories[id] != (int)type - 99)
                    yield return $"{where}: thing {id} is of category {categories[id]}";
        }
        foreach (var missing in RewardWords.All.Values.Except(given)) yield return $"nobody gives a {missing}";

        var occasions = Enum.GetValues<Occasion>().ToDictionary(RewardRow.ToTableWord);
        foreach (var row in data.s_reward!)
            if (!occasions.TryGetValue(row.when!, out var occasion))
                yield return $"s_reward: no occasion is called {row.when}";
            else if (!IsAsked(master, occasion, row.a))
                yield return $"s_reward: {row.when} never asks for {(object?)row.a ?? "nothing"}";
        foreach (var (when, occasion) in occasions)
            foreach (int? number in NeededNumbers(master, occasion))
                if (!data.s_reward!.Any(row => (row.when, row.a) == (when, number)))
                    yield return $"s_reward: nothing for {$"{when} {number}".TrimEnd()}";

        foreach (var drop in data.s_drop!.Where(static drop => drop.from is not ("lesson" or "show" or "tipping")))
            yield return $"s_drop: nobody finds anything in \"{drop.from}\"";
        string?[] deeds = [.. Enum.GetValues<Deed>().Select(RewardRow.ToTableWord), "register",
            "read", "hour", "event"];
        foreach (var title in data.s_title!.Where(title => !deeds.Contains(title.when)))
            yield return $"s_title: title {title.title_id} comes with no \"{title.when}\"";

        foreach (var row in master.m_event_point_reward!)
            if (RewardCount(row.reward) != 1)
                yield return $"m_event_point_reward {row.event_id} {row.event_point_reward_id}: one reward is shown";
        foreach (var row in master.m_event_point_loop_reward!)
            if (RewardCount(row.reward) != 1)
                yield return $"m_event_point_loop_reward {row.event_id}: one reward is shown";
        foreach (var row in master.m_event_ranking_reward!)
            if (RewardCount(row.reward) is 0 or > 6)
                yield return $"m_event_ranking_reward {row.event_id} {row.event_ranking_reward_id}: "
                    + "one to six rewards are shown";
        foreach (var row in master.m_title!)
            if (RewardCount(row.reward) > 1) yield return $"m_title {row.title_id}: one reward is shown";
        foreach (var row in master.m_event_pebbpon_sheet!)
            if (row.reward?.item_event_info is not [{ type: not (21 or 22), option2_id: >= 1 and <= 4 }])
                yield return $"m_event_pebbpon_sheet {row.event_id} {row.pebbpon_type} {row.pebbpon_id}: "
                    + "a capsule holds one thing with its rarity, no song or story";
    }

    /// <summary>
    /// Whether the game ever looks up the rewards of an occasion. Single ranks and products may have rewards, but
    /// needn't.
    /// </summary>
    static bool IsAsked(MasterObject master, Occasion occasion, int? number) => occasion switch
    {
        Occasion.Rank when number != null => master.m_player_rank!.Any(row => row.player_rank == number),
        Occasion.Product => master.m_product!.Any(row => row.product_id == number),
        _ => NeededNumbers(master, occasion).Contains(number),
    };

    /// <summary>
    /// Returns the numbers for which an occasion must have a reward: each closeness, each camp, or null where there is
    /// no number.
    /// </summary>
    static IEnumerable<int?> NeededNumbers(MasterObject master, Occasion occasion) => occasion switch
    {
        Occasion.Learning => LessonRules.StoryCloseness.Select(static mark => (int?)mark),
        Occasion.CampEnd => master.m_event!.Where(static row => row.training_card_id != null)
            .Select(static row => (int?)row.event_id),
        Occasion.Product => [],
        _ => [null],
    };

    static int RewardCount(ItemEventInfoRootObject? reward) => reward?.item_event_info?.Length ?? 0;

    /// <summary>
    /// Returns all rewards in the tables of an object, and with them the prices, which are written alike.
    /// </summary>
    public static IEnumerable<(string Where, ItemEventInfoObject Reward)> Rewards(object owner) =>
        from table in owner.GetType().GetFields()
        where table.FieldType.IsArray
        from row in ((Array?)table.GetValue(owner) ?? Array.Empty<object>()).Cast<object>()
        from field in row.GetType().GetFields()
        where field.FieldType == typeof(ItemEventInfoRootObject)
        from reward in ((ItemEventInfoRootObject?)field.GetValue(row))?.item_event_info ?? []
        select ($"{table.Name} {row.GetType().GetFields()[0].GetValue(row)} {field.Name}", reward);
}
