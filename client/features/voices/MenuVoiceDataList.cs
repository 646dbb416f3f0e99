using Type = Quorel.Core.Sys.MypageVoiceType;

namespace Quorel.Features.Voices;

/// <summary>Every line that the exchange has to give, by who says it, and how each person's were last listed.</summary>
public sealed class MenuVoiceDataList
{
    /// <summary>The exchange keeps voices on its third shelf.</summary>
    const int VoiceShelf = 3;

    /// <summary>A line, and what it is to the player.</summary>
    public sealed record ItemData(MVoiceObject mVoice, MVoicePackageObject mPackage)
    {
        public int voiceId => mVoice.voice_id;
        public Type Type => (Type)mPackage.voice_type;
        public DateTime opDate { get; } =
            DateTime.TryParse(mVoice.op_date, CultureInfo.InvariantCulture, out var date) ? date : DateTime.MinValue;

        /// <summary>Of the game, from 1.</summary>
        public int year => opDate == DateTime.MinValue ? 1 : Sys.GetYearCount(opDate);

        public bool getFlg => SysUser.GetVoiceObject(voiceId) != null;
        public SysSound.CueSheetInfo sound => SysSound.GetMyPageVoice(year, mVoice.chara_id, Type);
    }

    /// <summary>Each line once, whatever the exchange asks for it. What people say on any day isn't listed.</summary>
    readonly ILookup<int, ItemData> m_list = (SysMaster.Instance.m_exchange ?? [])
        .Where(static row => row.exchange_category == VoiceShelf)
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

    /// <summary>New lines that were heard, of which the server hasn't been told.</summary>
    public IReadOnlyCollection<int> PlayedList => m_playedList;

    public IEnumerable<ItemData> this[int charaId] => m_list[charaId];
    public MenuVoiceDataListSort Sort(int charaId) =>
        m_sort.TryGetValue(charaId, out var sort) ? sort : m_sort[charaId] = new();

    public bool IsNew(ItemData voice) =>
        SysUser.GetVoiceObject(voice.voiceId) is { new_flag: > 0 } && !m_playedList.Contains(voice.voiceId);
    public int NewNum(int charaId) => m_list[charaId].Count(IsNew);

    public void Played(ItemData voice)
    {
        if (IsNew(voice)) m_playedList.Add(voice.voiceId);
    }

    /// <summary>The server knows what was heard.</summary>
    public void Reported() => m_playedList.Clear();
}

/// <summary>How somebody's lines are listed, while the page stands.</summary>
public sealed class MenuVoiceDataListSort
{
    public enum Kind { All, Season, Birthday, Other }

    /// <summary>0 for every year.</summary>
    public int OpYear { get; set; }
    public Kind Type { get; set; }
    public bool IsOnly { get; set; }
    public bool IsAscend { get; set; } = true;

    public bool IsFilter => (OpYear, Type) != default;

    public int[] GetSortList(IEnumerable<MenuVoiceDataList.ItemData> voices)
    {
        int[] list = [.. voices.Where(voice => (!IsOnly || voice.getFlg) && (OpYear == 0 || voice.year == OpYear)
            && (Type == Kind.All || Type == KindOf(voice.Type))).Select(static voice => voice.voiceId)];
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
