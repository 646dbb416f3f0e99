namespace Quorel.Features.Tutorial;

public static class TutorialMainDef
{
    /// <summary>
    /// The steps of the tutorial for new players, named after the screens on which they take place. From 101 on they
    /// are separate tours.
    /// </summary>
    public enum ID
    {
        Title = 1, Title_Prologue_1, Story_Episode_1, Story_Episode_2, Story_Episode_3, Scout_Navi, Scout_Navi_Before,
        Story_Episode_4, Story_Episode_5, Story_Episode_6, Acting_Navi_Before, LessonUnitSel_Navi, LessonMain,
        Acting_Navi_After, Acting_Navi_Growth, ArbeitUnitSel_Navi, ArbeitMain_Navi, Mypage_Navi_1, Mypage_Navi_Help,
        Mypage_Navi_2,
        Review_Mypage_1 = 101, Review_Acting_1, Review_Acting_2, Review_Acting_3, Review_Acting_4, Review_Arbeit_1,
        Outing_Lesson_1 = 201, Event_Revival_1 = 301,
    }

    /// <summary>The targets that the tutorial can point at.</summary>
    public enum CursorType
    {
        StoryList, Scout, ScoutResult, ActingActList, ActingLessonList, LessonStart, FooterArbeit, ArbeitStart, Arbeit,
        FooterActing, ActingLessonPrep, ActingShowPrep, ActingDigestPrep, ArbeitMember, OutingLesson, FirstShow,
        FirstGuest, FirstStart,
    }
}

/// <summary>
/// What the guide says at each step, where to point, and on which screen a step goes on after a restart.
/// </summary>
public sealed class TutorialMainInfoAsset
{
    public const string AssetPath = "DataAsset/Tutorial/TutorialMainInfo.asset";
    public const int VoiceNone = -1;

    /// <summary>
    /// How to point at a target. The list has a row for each <see cref="TutorialMainDef.CursorType"/>. Without a
    /// cursor's state the target is only lit, and no hand points at it.
    /// </summary>
    /// <param name="target">The name of the target's object, wherever the object is in the scene, such as
    /// "Member/Start".</param>
    /// <param name="ribbon">The name of a part that sticks out of the target and is lit, too.</param>
    public sealed record CursorData(int anchorId, string animeNameSpot,
        string animeNameCursor, string target, string ribbon = "");

    /// <param name="text">The sentence, in which "{key}" stands for a value.</param>
    public sealed record Navi(int faceId, int cueId, string text);

    /// <param name="indexId">1 for what is said first at the step, then 2, and so on.</param>
    public sealed record NaviData(int restoringNumber, int indexId, List<Navi> navis);
    public sealed record SceneData(int restoringNumber, ulong screenId);

    public List<CursorData> cursors = [];
    public List<NaviData> navis = [];
    public List<SceneData> scenes = [];
}
