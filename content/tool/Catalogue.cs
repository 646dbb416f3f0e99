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
    public static IEnumerable<Job> Jobs(string content) => All(content).Select(static job =>
        s_later.Any(job.Output.StartsWith) && !s_first.Any(job.Output.StartsWith) ? job with { CanWait = true } : job);

    /// <summary>Most of the work, and nothing of it is seen or heard on the title.</summary>
    static readonly string[] s_later =
    [
        "resource/movie/", "resource/sound/sound004", "resource/sound/sound007", "resource/sound/sound008", "resource/sound/sound01",
        "Img/Live/", "Img/StoryBg0", "Img/StoryChr/", "Img/StoryIllust", "Img/StoryPhoto/", "Img/StoryPanel", "Img/StoryStamp/", "Img/Stage/", "Img/Chr20/",
        "Img/SdChr/", "Img/VoteBg/", "Img/EventBg", "Img/Card01/", "Img/SdIcon/", "Img/Flyer01/",
    ];

    /// <summary>But these places are fetched before the title.</summary>
    static readonly string[] s_first = ["Img/StoryBg01/StoryBg01_home-", "Img/StoryBg01/StoryBg01_stage-", "Img/StoryBg01/StoryBg01_last-ferry"];

    static IEnumerable<Job> All(string content) =>
    [
        // The film and the songs take longest, so they begin first in a new folder.
        .. MovieJobs.All(content),
        .. SoundJobs.All(content),
        .. PictureJobs.All(content),
        .. TemplateJobs.All(content),
        .. PageJobs.All(content),
        .. ScriptJobs.All(content),
        .. WorldJobs.All(content),
        .. TextJobs.All(content),
        .. DataJobs.All(content),
        .. TutorialJobs.All(content),
        .. VoteJobs.All(content),
        .. StagingJobs.All(content),
        .. ShiftJobs.All(content),
        .. OutingJobs.All(content),
        .. SkillJobs.All(content),
        .. LessonJobs.All(content),
        .. StoryJobs.All(content),
        .. ShowJobs.All(content),
    ];

    /// <summary>
    /// The same files for tests, which don't look at pictures: each is a dot, and films are short. Packing and downloading them takes no time.
    /// </summary>
    public static IEnumerable<Job> JobsWithDots(string content) => Jobs(content).Select(job => Path.GetExtension(job.Output) switch
    {
        ".png" => PictureJobs.Dot(job),
        ".mp4" => MovieJobs.Dot(job),
        _ => job,
    });

    public static IEnumerable<Check> Checks(string content) =>
    [
        .. PictureChecks.All(content),
        .. TemplateChecks.All(content),
        .. StagingChecks.All(content),
        .. SoundChecks.All(content),
        .. WorldChecks.All(content),
        .. EpisodeChecks.All(content),
    ];
}
