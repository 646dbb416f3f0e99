using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;

namespace Quorel.Server;

/// <summary>The tables of the game's world, read once for all servers of a process and never changed.</summary>
public sealed partial class WorldTables
{
    /// <summary>The smallest revision. Clients without any data name revision 1.</summary>
    const int MinRevision = 2;

    static readonly ConcurrentDictionary<string, Lazy<WorldTables>> s_tablesByKey = new();

    readonly byte[] m_packedData;
    readonly string m_cacheKey;
    readonly WorldData m_data;
    readonly Dictionary<string, double> m_rules;
    readonly WordFilter m_words;
    readonly Dictionary<int, MCardObject> m_cards;
    readonly Dictionary<int, MItemObject> m_items;
    readonly Dictionary<int, MCharaObject> m_charas;

    public MasterObject Master => m_data.master!;
    public WorldData Data => m_data;
    public Api.Info.Low.Response.Main GameRules => m_data.low!;

    /// <summary>A number that differs for other data, so that a client knows when to fetch the data again.</summary>
    public int Revision { get; }

    WorldTables(byte[] packed, string key, DateTime firstDay, int calendarRound)
    {
        (m_packedData, m_cacheKey, FirstDay, CalendarRound) = (packed, key, firstDay, calendarRound);
        m_data = Wire.Unpack<WorldData>(packed);
        MoveDates();
        m_rules = m_data.s_rule!.Where(rule => !rule.value!.Contains(':')) // numbers only, no times of day
            .ToDictionary(rule => rule.name!, rule => double.Parse(rule.value!, CultureInfo.InvariantCulture));
        m_words = new([.. m_data.s_word!.Where(row => row.is_harmless == 0).Select(row => row.word!)],
            [.. m_data.s_word!.Where(row => row.is_harmless == 1).Select(row => row.word!)]);
        m_cards = Master.m_card!.ToDictionary(card => card.card_id);
        m_items = Master.m_item!.ToDictionary(item => item.item_id);
        m_charas = Master.m_chara!.ToDictionary(chara => chara.chara_id);
        DayStart = TimeSpan.Parse(m_data.s_rule!.First(rule => rule.name == "day_starts").value!,
            CultureInfo.InvariantCulture);
        Revision = MinRevision + BitConverter.ToUInt16(SHA256.HashData(packed));
    }

    /// <summary>Gives the tables for a folder of packed content as it is now.</summary>
    /// <param name="firstDay">The first day of the calendar; null leaves all dates as they are written.</param>
    public static WorldTables Of(string contentFolder, DateTime? firstDay = null)
    {
        var calendarStart = firstDay ?? WorldData.CalendarStart;
        var path = Path.GetFullPath(Path.Combine(contentFolder, "server", "world.bin"));
        if (!File.Exists(path))
            throw new FileNotFoundException(
                $"{path} is missing: pack the content first (dotnet run --project content -- pack).");
        var key = $"{path} {File.GetLastWriteTimeUtc(path).Ticks} {calendarStart.Ticks}";
        return s_tablesByKey.GetOrAdd(key,
            _ => new(() => new(File.ReadAllBytes(path), key, calendarStart, calendarRound: 0))).Value;
    }

    public double Rule(string name) => m_rules[name];
    public MCardObject? Card(int id) => m_cards.GetValueOrDefault(id);
    public MItemObject? Item(int id) => m_items.GetValueOrDefault(id);
    public MCharaObject Chara(MCardObject card) => m_charas[card.chara_id];
    public MPlayerRankObject Rank(int rank) => Master.m_player_rank![rank - 1];

    /// <summary>The time at which a new day of the game begins, early in the morning.</summary>
    public TimeSpan DayStart { get; }

    public bool IsBanned(string text) => m_words.ContainsRudeWord(text);

    public ItemEventInfoRootObject? Reward(Occasion occasion, int? detail = null)
    {
        string nameInTables = RewardRow.ToNameInTables(occasion);
        return m_data.s_reward!.FirstOrDefault(row => row.when == nameInTables && row.OnlyFor == detail)?.reward;
    }
}
