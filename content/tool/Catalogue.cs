using Quorel.Content.Data;
using Quorel.Content.Movies;
using Quorel.Content.Pages;
using Quorel.Content.Pictures;
using Quorel.Content.Scripts;
using Quorel.Content.Sound;
using Quorel.Content.Staging;
using Quorel.Content.Stories;
using Quorel.Content.Templates;
using Quorel.Content.Text;
using Quorel.Content.World;

namespace Quorel.Content.Tool;

/// <summary>All that is packed and checked. New kinds of content add their list here.</summary>
public static class Catalogue
{
    public static IEnumerable<Job> Jobs(string contentFolder) =>
        All(contentFolder)
            .Select(static job => IsIn(s_downloadedFiles, job) && !IsIn(s_titleFiles, job)
                ? job with { CanWait = true } : job)
            .OrderBy(GetPackingOrder);

    /// <summary>Returns 0 for a job that runs with the first ones, and more for jobs that run later.</summary>
    static int GetPackingOrder(Job job)
    {
        if (IsIn(s_openingFiles, job)) return 1;
        return IsIn(s_slowFiles, job) ? 2 : 0;
    }

    static bool IsIn(string[] prefixes, Job job) => prefixes.Any(job.Output.StartsWith);

    /// <summary>
    /// The places of files without which the game can begin. Those that the game asks for are made first.
    /// </summary>
    static readonly string[] s_downloadedFiles = ["resource/", "banner/", "scout/", "Img/"];

    /// <summary>
    /// The places of downloaded files that must be there at the start, because the game fetches them before the title.
    /// </summary>
    static readonly string[] s_titleFiles =
    [
        "resource/lua/", "resource/patch/", "resource/string/", "resource/sound/sound001", "resource/sound/sound003",
        "Img/Title/", "Img/MypageBg/",
        "Img/StoryBg01/StoryBg01_home-", "Img/StoryBg01/StoryBg01_stage-", "Img/StoryBg01/StoryBg01_last-ferry",
    ];

    /// <summary>
    /// The places of the files for a new player's first minutes: the film, and what the story around it is made of.
    /// </summary>
    static readonly string[] s_openingFiles = ["resource/movie/", "resource/sound/sound010", "Img/StoryChr/"];

    /// <summary>
    /// The places of the files that take most of the work, and that are neither seen nor heard in the first minutes.
    /// </summary>
    static readonly string[] s_slowFiles =
    [
        "resource/sound/sound004", "resource/sound/sound007", "resource/sound/sound008",
        "resource/sound/sound01",
        "Img/Live/", "Img/StoryBg0", "Img/StoryIllust", "Img/StoryPhoto/", "Img/StoryPanel",
        "Img/StoryStamp/", "Img/Stage/", "Img/Chr20/",
        "Img/SdChr/", "Img/VoteBg/", "Img/EventBg", "Img/Card01/", "Img/SdIcon/", "Img/Flyer01/",
    ];

    static IEnumerable<Job> All(string contentFolder) =>
    [
        // In a new folder jobs run in the order of this list, so those that take longest come first.
        .. MovieJobs.All(contentFolder),
        .. SoundJobs.All(contentFolder),
        .. ScriptJobs.All(contentFolder),
        .. PictureJobs.All(contentFolder),
        .. TemplateJobs.All(contentFolder),
        .. PageJobs.All(contentFolder),
        .. WorldJobs.All(contentFolder),
        .. TextJobs.All(contentFolder),
        .. DataJobs.All(contentFolder),
        .. TutorialJobs.All(contentFolder),
        .. VoteJobs.All(contentFolder),
        .. StagingJobs.All(contentFolder),
        .. ShiftJobs.All(contentFolder),
        .. OutingJobs.All(contentFolder),
        .. SkillJobs.All(contentFolder),
        .. LessonJobs.All(contentFolder),
        .. StoryJobs.All(contentFolder),
        .. ShowJobs.All(contentFolder),
    ];

    /// <summary>
    /// Returns the jobs for tests, which don't look at pictures: each picture is a dot, and films are short, so that
    /// packing and downloading take no time.
    /// </summary>
    public static IEnumerable<Job> JobsWithEmptyPictures(string contentFolder) =>
        Jobs(contentFolder).Select(job => Path.GetExtension(job.Output) switch
        {
            ".png" => PictureJobs.CreatePlaceholder(job),
            ".mp4" => MovieJobs.CreateEmptyFilm(job),
            _ => job,
        });

    public static IEnumerable<Check> Checks(string contentFolder) =>
    [
        .. PictureChecks.All(contentFolder),
        .. TemplateChecks.All(contentFolder),
        .. StagingChecks.All(contentFolder),
        .. SoundChecks.All(contentFolder),
        .. WorldChecks.All(contentFolder),
        .. EpisodeChecks.All(contentFolder),
        .. TutorialChecks.All(contentFolder),
        .. LetterChecks.All(contentFolder),
    ];
}
