namespace Quorel.Rules;

/// <summary>Steps of a new player that client and server both move on, as <c>main_tutorial_id</c> counts them.</summary>
public static class TutorialStep
{
    public const int Start = 2, AfterFilm = 3, FirstDraw = 6, Lesson = 12, InLesson = 13, AfterLesson = 14, Shift = 17;

    /// <summary>From here on the player is alone.</summary>
    public const int End = 20;
}
