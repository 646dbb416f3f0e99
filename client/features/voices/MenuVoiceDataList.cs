using Type = Quorel.Core.Sys.MypageVoiceType;

namespace Quorel.Features.Voices;

/// <summary>All voice lines that the exchange offers, by character, and how each list was last sorted.</summary>
public sealed class MenuVoiceDataList
{
    /// <summary>The category in which the exchange offers voices.</summary>
    const int VoiceCategory = 3;

    /// <summary>A voice line with its package.</summary>
    public sealed record ItemData(MVoiceObject mVoice, MVoicePackageObject mPackage)
    {
        public int voiceId => mVoice.voice_id;
        public Type Type => (Type)mPackage.voice_type;
        public DateTime opDate { get; } =
            DateTime.TryParse(mVoice.op_date, CultureInfo.InvariantCulture, out var date) ? date : DateTime.MinValue;

        /// <summary>The year of the game from which the line is, from 1.</summary>
        public int year => opDate == DateTime.MinValue ? 1 : Sys.GetYearCount(opDate);

        public bool getFlg => SysUser.GetVoiceObject(voiceId) != null;
        public SysSound.CueSheetInfo sound => SysSound.GetMyPageVoice(year, mVoice.chara_id, Type);
    }

    /// <summary>
    /// The lines by character. Each is listed once, whatever its prices; everyday lines are left out.
    /// </summary>
    readonly ILookup<int, ItemData> m_list = (SysMaster.Instance.m_exchange ?? [])
        .Where(static row => row.exchange_category == VoiceCategory)
        .SelectMany(static row => row.to?.item_event_info ?? [])
        .Where(static gift => gift is { type: (int)Sys.ItemType.VoiceSet, option_id: not null })
        .Select(static gift => gift!.option_id!.Value).Distinct()
        .SelectMany(static package => SysMaster.GetVoiceObjectList(package) ?? [])
        .Select(static row => new ItemData(row, SysMaster.GetVoicePackageObject(row.voice_package_id)!))
        .Where(static voice => voice.Type != Type.General).OrderBy(static voice => voice.year)
        .ThenBy(static voice => voice.Type).ThenBy(static voice => voice.opDate).ThenBy(static voice => voice.voiceId)
        .ToLookup(static voice => voice.mVoice.chara_id);

    readonly Dictionary<int, MenuVoiceDataListSort> m_sort = [];
    readonly HashSet<int> m_playedList = [];

    /// <summary>The new lines that the player has heard and of which the server hasn't been told.</summary>
    public IReadOnlyCollection<int> PlayedList => m_playedList;

    public IEnumerable<ItemData> this[int charaId] => m_list[charaId];
    public MenuVoiceDataListSort Sort(int charaId) =>
        m_sort.TryGetValue(charaId, out var sort) ? sort : m_sort[charaId] = new();

    public bool IsNew(ItemData voice) =>
        SysUser.GetVoiceObject(voice.voiceId) is { new_flag: > 0 } && !m_playedList.Contains(voice.voiceId);
    public int CountNewLines(int charaId) => m_list[charaId].Count(IsNew);

    public void MarkPlayed(ItemData voice)
    {
        if (IsNew(voice)) m_playedList.Add(voice.voiceId);
    }

    /// <summary>Forgets which lines were heard, as the server knows of them now.</summary>
    public void ClearPlayed() => m_playedList.Clear();
}

/// <summary>How the lines of one character are filtered and sorted, for as long as the page is open.</summary>
public sealed class MenuVoiceDataListSort
{
    public enum Kind { All, Season, Birthday, Other }

    /// <summary>The year whose lines are listed, or 0 for all years.</summary>
    public int OpYear { get; set; }
    public Kind Type { get; set; }
    public bool IsOnly { get; set; }
    public bool ListsOnlyOwned => IsOnly;
    public bool IsAscend { get; set; } = true;

    public bool IsFilter => (OpYear, Type) != default;

    public int[] GetSortList(IEnumerable<MenuVoiceDataList.ItemData> voices)
    {
        int[] list = [.. voices.Where(voice => (!ListsOnlyOwned || voice.getFlg)
            && (OpYear == 0 || voice.year == OpYear) && (Type == Kind.All || Type == KindOf(voice.Type)))
            .Select(static voice => voice.voiceId)];
        if (!IsAscend) Array.Reverse(list);
        return list;
    }

    static Kind KindOf(Type type) => type switch
    {
        Sys.MypageVoiceType.Season => Kind.Season,
        Sys.MypageVoiceType.CharacterBirthday or Sys.MypageVoiceType.UserBirthday => Kind.Birthday,
        _ => Kind.Other,
    };
}
