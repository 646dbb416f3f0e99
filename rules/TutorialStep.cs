namespace Quorel.Rules;

/// <summary>
/// Steps of the tutorial, as <c>main_tutorial_id</c> counts them. Some are ended by the client, others by the server.
/// </summary>
public static class TutorialStep
{
    public const int Start = 2, AfterFilm = 3, FirstDraw = 6, Lesson = 12, InLesson = 13, AfterLesson = 14, Pair = 16,
        Shift = 17, Home = 18;

    /// <summary>The step from which on the tutorial is over.</summary>
    public const int End = 20;

    /// <summary>
    /// The steps on which an episode of the first act is read, from the first one on. The film and the draw lie between
    /// them.
    /// </summary>
    static readonly int[] s_readingSteps = [Start, 3, 4, 5, 8, 9, 10];

    /// <summary>The episode of the first act that is read on this step, or 0.</summary>
    public static int Episode(int step) => Array.IndexOf(s_readingSteps, step) + 1;

    /// <summary>
    /// The step on which a player is after reading an episode. Only the episode that belongs to the player's present
    /// step leads on to the next one.
    /// </summary>
    public static int AfterEpisode(int episode, int step) => episode > 0 && Episode(step) == episode ? step + 1 : step;
}
