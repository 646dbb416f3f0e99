using Comm.Core.Api.GenericObjects.Master;
using Quorel.Rules.World;

namespace Quorel.Content.World;

/// <summary>The written world: its tables as records, and what was wrong with them.</summary>
public sealed class WorldSource
{
    public WorldData Data { get; } = new() { master = new(), low = new() };
    public MasterObject Master => Data.master!;
    public List<string> Faults { get; } = [];
    public TableReader Tables { get; }

    public WorldSource(string contentFolder)
    {
        Tables = new(Path.Combine(contentFolder, "world", "tables"));
        Tables.Fill(Data);
        Tables.Fill(Master);
        Master.m_event_sd_talk = [.. (Master.m_event_sd_talk ?? []).SelectMany(ExpandToAllCards)];
        // The server refuses the words that the client hides in names and texts.
        var harmlessWords = File.ReadLines(WordListPath(contentFolder, "wordfilterout")).ToList();
        Data.s_word = [.. Data.s_word ?? [],
            .. File.ReadLines(WordListPath(contentFolder, "wordfilter")).Except(harmlessWords)
                .Select(static word => new WordRow { word = word }),
            .. harmlessWords.Select(static word => new WordRow { word = word, is_harmless = 1 })];
        CardRules.Fill(Data.low!, Tables.ReadCells("info_low").Select(row => (row["member"], row["value"])),
            fault => Faults.Add($"info_low: {fault}"));
        Faults.InsertRange(0, Tables.Faults);
    }

    public static IReadOnlyList<string> FindFiles(string contentFolder) =>
        [.. Directory.GetFiles(Path.Combine(contentFolder, "world", "tables"), "*.tsv").Order(),
            WordListPath(contentFolder, "wordfilter"),
            WordListPath(contentFolder, "wordfilterout"), .. SourceFiles(contentFolder)];

    /// <summary>
    /// Returns the source files that read the world. They count as inputs of all that is made from it.
    /// </summary>
    public static IEnumerable<string> SourceFiles(string contentFolder) =>
        Directory.GetFiles(Path.Combine(contentFolder, "world"), "*.cs").Order(StringComparer.Ordinal);

    /// <summary>
    /// Returns a talk for every pair of its two actors' cards. The table names one card of each, but the actors talk
    /// whichever of their cards are there.
    /// </summary>
    IEnumerable<MEventSdTalkObject> ExpandToAllCards(MEventSdTalkObject row) =>
        from leftGroup in CardGroupsOfSameActor(row.bloom_group_id1)
        from rightGroup in CardGroupsOfSameActor(row.bloom_group_id2)
        select new MEventSdTalkObject
        {
            event_id = row.event_id, talk_id = row.talk_id,
            bloom_group_id1 = leftGroup, bloom_group_id2 = rightGroup,
            talk_rate = row.talk_rate
        };

    IEnumerable<int> CardGroupsOfSameActor(int group) =>
        Master.m_card!.FirstOrDefault(card => card.bloom_group_id == group) is { chara_id: var actor }
            ? Master.m_card!.Where(card => card.chara_id == actor).Select(static card => card.bloom_group_id).Distinct()
            : [group];

    static string WordListPath(string contentFolder, string list) =>
        Path.Combine(contentFolder, "texts", list + ".txt");
}
