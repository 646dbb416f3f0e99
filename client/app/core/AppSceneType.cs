using System.Reflection;

namespace Quorel.Core;

/// <summary>
/// The kinds of screen objects. Each is shown by the class that names it in a <see cref="ScreenOfAttribute"/>.
/// </summary>
public static class AppSceneType
{
    public enum SceneType
    {
        None, Debug, DownloadShortTop, DownloadShortWait, DownloadLong, Title, DownloadMovie, Movie, Story, StoryMain,
        StoryMainLoad, StaffRoll, Performance, PerformanceUnitSel, Digest, DigestMain, Friend, Scout, ScoutMain,
        ScoutResult, Mypage, Present, Lesson, LessonUnitSel, Arbeit, ArbeitUnitSel, Acting, Member, Shop, LoginBonus,
        Menu, MenuIllustAlbum, MenuAlbum, MenuProfile, MenuItemList, MenuTitleList, MenuJukebox, MemberConnectCard,
        MemberStaging, MenuHandover, ChallengeRookie, Challenge, EventTop, EventTopCamp, EventRanking, EventGacha,
        EtudeMain, MenuExchange, EventVoteChrSelect, EventVoteChrMain, MenuVoice, OutingMap, OutingMain,
        RevivalEventSelect,
    }

    static readonly SceneType[] s_eventScenes =
    [
        SceneType.EventTop, SceneType.EventTopCamp, SceneType.EventRanking, SceneType.EventGacha,
        SceneType.EventVoteChrMain, SceneType.EventVoteChrSelect,
    ];

    static readonly Dictionary<SceneType, Type> s_classes = typeof(AppSceneType).Assembly.GetTypes()
        .SelectMany(type => type.GetCustomAttributes<ScreenOfAttribute>(), (type, attribute) => (attribute.Scene, type))
        .ToDictionary(pair => pair.Scene, pair => pair.type);

    public static IReadOnlyList<SceneType> EventScene => s_eventScenes;

    /// <summary>Groups of screens that count as one place on the way back.</summary>
    public static IReadOnlyList<IReadOnlyList<SceneType>> SameHierarchySceneList { get; } =
        [[SceneType.LessonUnitSel, SceneType.Digest, SceneType.PerformanceUnitSel],
            [SceneType.MenuExchange, SceneType.MenuVoice]];

    public static bool IsEventScene(SceneType type) => s_eventScenes.Contains(type);

    /// <summary>Names the object after the type and adds its screen. A type without a screen is fatal.</summary>
    public static IAppScene? AddCompomentScene(SceneObject obj, SceneType type)
    {
        obj.Name = type.ToString();
        if (s_classes.TryGetValue(type, out var screen))
            return (IAppScene)obj.Add((Component)Activator.CreateInstance(screen)!);
        App.LogFatal($"AddCompomentScene Type: {type} / "
            + $"AppSceneManager.CurrentScreen = {AppSceneManager.CurrentScreen}");
        return null;
    }
}
