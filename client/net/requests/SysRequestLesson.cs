/*
 * Sends the calls that take a lesson from its start through its steps to its end, and those that
 * resume, sweep or drop it. Most name the lesson by its program and lesson id. The methods keep no
 * state, so the caller has to pass the ids, hash and count each time.
 */
namespace Quorel.Net.Requests;

public static class SysRequestLesson
{
    public static void EndStory(int programId, int lessonId, int lessonEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.LessonAdvend, callback,
            new() { program_id = programId, lesson_id = lessonId, lesson_episode_id = lessonEpisodeId });

    /// <summary>
    /// Forwards to EndStory, so a change there applies here too.
    /// </summary>
    [ForPatches]
    public static void Advend(int programId, int lessonId, int lessonEpisodeId, Action<enStatusCode> callback) =>
        EndStory(programId, lessonId, lessonEpisodeId, callback);
    /// <summary>
    /// Takes no ids, so the server itself has to know which lesson is meant.
    /// </summary>
    public static void Destruction(Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.LessonDestruction, callback);

    /// <summary>
    /// Takes the same values as Step; only the call tells the server that the lesson is over.
    /// </summary>
    public static void End(int programId, int lessonId, string hash, int lessonCount, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.LessonEnd, callback,
            new() { program_id = programId, lesson_id = lessonId, hash = hash, lesson_count = lessonCount });

    [ForPatches] public static void Get(Action<enStatusCode> callback) => SysRequest.Request(Calls.LessonGet, callback);

    public static void Resume(int programId, int lessonId, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.LessonResume, callback, new() { program_id = programId, lesson_id = lessonId });

    public static void Start(int programId, int lessonId, int useDeckNo, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.LessonStart, callback,
            new() { program_id = programId, lesson_id = lessonId, use_deck_no = useDeckNo });

    /// <summary>
    /// Needs the same values as Start, including the deck, but goes through LessonSweep.
    /// </summary>
    public static void Sweep(int programId, int lessonId, int useDeckNo, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.LessonSweep, callback,
            new() { program_id = programId, lesson_id = lessonId, use_deck_no = useDeckNo });

    public static void Step(int programId, int lessonId, string hash, int lessonCount, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.LessonStep, callback,
            new() { program_id = programId, lesson_id = lessonId, hash = hash, lesson_count = lessonCount });
}
