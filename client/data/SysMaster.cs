using Comm.Core.Api.Mypage.Mypage.Response.MLoginbonusJust;
using HomePageAnswer = Comm.Core.Api.Mypage.Mypage.Response.Main;
using LowAnswer = Comm.Core.Api.Info.Low.Response.Main;

namespace Quorel.Data;

/// <summary>The game's rules and catalogues. Rows belong to the data store: they are read and never changed.</summary>
public static partial class SysMaster
{
    /// <summary>The kinds of characters that are only material for training other cards.</summary>
    public static readonly IReadOnlyList<Sys.CharaType> CharaType_Material =
        [Sys.CharaType.ExpOthers, Sys.CharaType.SkillOthers];

    public static MasterObject Instance => ApiCommManager.Instance!.DataStoreReader.masterData;
    public static MasterObject master => Instance;

    /// <summary>The rules by which cards grow.</summary>
    public static LowAnswer lowData => ApiCommManager.Instance!.DataStoreReader.lowData!;

    /// <summary>The last answer for the home page, which brings the tables of the login bonus.</summary>
    static HomePageAnswer? HomePage => ApiCommManager.Instance!.DataStoreReader.MypageMypage?.body;

    internal static T? Find<T>(T[]? rows, long key, Func<T, long> keyOf) where T : class =>
        rows == null ? null : Sys.GetBinarySearch(key, rows.Length, rows, static (rows, index) => rows[index], keyOf);

    internal static T? First<T>(T[]? rows, Func<T, bool> fits) where T : class => rows?.FirstOrDefault(fits);

    /// <summary>Returns the row with this key among the rows of one event. Other events use the same keys.</summary>
    internal static T? FindEventRow<T>(T[]? rows, int event_id, int key, Func<T, int> eventOf,
        Func<T, int> keyOf) where T : class => First(rows, row => eventOf(row) == event_id && keyOf(row) == key);
    [ForPatches] internal static T? GetSerchTargetObject<T>(T[]? rows, int event_id, int key, Func<T, int> eventOf,
        Func<T, int> keyOf) where T : class => FindEventRow(rows, event_id, key, eventOf, keyOf);

    static T? First<T>(T[]? rows, Func<T, bool> fits, string errorText) where T : class
    {
        var row = First(rows, fits);
        if (row == null && rows is { Length: > 0 }) App.Assert("[SysMaster] " + errorText);
        return row;
    }

    static List<T>? List<T>(T[]? rows, Func<T, bool> fits, Func<T, int>? order = null)
    {
        if (rows == null || rows.Length == 0) return null;
        var matchingRows = rows.Where(fits);
        return [.. order == null ? matchingRows : matchingRows.OrderBy(order)];
    }

    public static MCharaObject? GetCharaObject(MCardObject m_card) => GetCharaObject(m_card.chara_id);
    public static MCharaObject? GetCharaObjectFromCardID(int card_id) =>
        GetCardObject(card_id) is { } card ? GetCharaObject(card) : null;
    public static MEventObject? GetPetitEventObject() =>
        First(Instance.m_event, static row => row.event_type == (int)Sys.EventType.Petit);
    public static MEventCheerPlaceObject? GetEventVoteChara(int event_id, int chara_id) =>
        GetEventVoteCharaList(event_id).Find(row => row.chara_id == chara_id);

    /// <summary>Returns the lesson that new players begin with.</summary>
    [ForPatches] public static MProgramLessonObject? GeTTutorialtProgramLessonObjectList() =>
        GetProgramLessonObject(Sys.Tutorial_program_id, Sys.Tutorial_lesson_id);

    public static List<MProgramLessonObject> GetProgramLessonObjectList(int program_id) =>
        List(Instance.m_program_lesson,
            row => row.program_id == program_id
                && (program_id != Sys.Tutorial_program_id || row.lesson_id != Sys.Tutorial_lesson_id)) ?? [];

    /// <summary>Returns the voices of a package, or null while the table of packages hasn't come.</summary>
    public static List<MVoiceObject>? GetVoiceObjectList(int voice_package_id) =>
        Instance.m_voice_package is not { Length: > 0 } ? null
            : List(Instance.m_voice, row => row.voice_package_id == voice_package_id, static row => row.chara_id) ?? [];

    /// <summary>Returns the next episode, which may be the first of the next act.</summary>
    public static MStoryEpisodeObject? GetNextStoryEpisodeObject(int act_id, int episode_id)
    {
        var rows = Instance.m_story_episode ?? [];
        int index = Array.FindIndex(rows, row => row.act_id == act_id && row.episode_id == episode_id);
        return index < 0 ? null : rows.ElementAtOrDefault(index + 1);
    }

    /// <summary>Returns the next milestone in the number of login days.</summary>
    public static MLoginbonusJustObject? GetJustNearestMoreThan(int loginCount) =>
        First(HomePage?.m_loginbonus_just, row => row.just_num >= loginCount);
}
