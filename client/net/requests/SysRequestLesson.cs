namespace Quorel.Net.Requests;

public static class SysRequestLesson
{
    public static void Advend(int programId, int lessonId, int lessonEpisodeId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonAdvend, callback,
            new Api.Lesson.Advend.Request.Main
            {
                program_id = programId, lesson_id = lessonId, lesson_episode_id = lessonEpisodeId
            });

    public static void Destruction(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonDestruction, callback);

    public static void End(int programId, int lessonId, string hash, int lessonCount, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonEnd, callback,
            new Api.Lesson.End.Request.Main
            {
                program_id = programId, lesson_id = lessonId, hash = hash, lesson_count = lessonCount
            });

    public static void Get(Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonGet, callback);

    public static void Resume(int programId, int lessonId, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonResume, callback,
            new Api.Lesson.Resume.Request.Main { program_id = programId, lesson_id = lessonId });

    public static void Start(int programId, int lessonId, int useDeckNo, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonStart, callback,
            new Api.Lesson.Start.Request.Main
            {
                program_id = programId, lesson_id = lessonId, use_deck_no = useDeckNo
            });

    public static void Sweep(int programId, int lessonId, int useDeckNo, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonSweep, callback,
            new Api.Lesson.Sweep.Request.Main
            {
                program_id = programId, lesson_id = lessonId, use_deck_no = useDeckNo
            });

    public static void Step(int programId, int lessonId, string hash, int lessonCount, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.LessonStep, callback,
            new Api.Lesson.Step.Request.Main
            {
                program_id = programId, lesson_id = lessonId, hash = hash, lesson_count = lessonCount
            });
}
