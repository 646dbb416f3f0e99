/*
 * Compares what the tables and people's looks ask for with what the drawing code provides, and
 * reports each gap as a line of text. The checks are wrapped in lambdas, so the folder is read
 * only when a check runs. Two of them build the names that ought to exist, then keep those missing
 * from the picture jobs' outputs or from the people's parts. Nothing is drawn here: a picture
 * counts as drawn once a job names it as its output.
 */
using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;

namespace Quorel.Content.Pictures;

public static class PictureChecks
{
    /// <summary>
    /// Sprite names must be unique across the atlases, because UiSprites keys a dictionary by them
    /// and throws on a duplicate.
    /// </summary>
    public static IEnumerable<Check> All(string contentFolder) =>
    [
        new("every sprite has a name of its own",
            () => AtlasJobs.Sprites(contentFolder).GroupBy(entry => entry.Sprite.Name).Where(group => group.Count() > 1)
                .Select(group => $"{group.Key} is in {string.Join(", ", group.Select(entry => entry.Atlas))}")),
        new("what people wear is drawn", () => FindUndrawnParts(new PeopleParts(contentFolder))),
        new("what the tables show is drawn", () => FindUndrawnPictures(contentFolder)),
    ];

    /// <summary>
    /// Finds pictures that the tables name but nobody has drawn. The game leaves them out without a word.
    /// </summary>
    static IEnumerable<string> FindUndrawnPictures(string contentFolder)
    {
        var master = new WorldSource(contentFolder).Master;
        // Only a job's Output counts, not its FurtherOutputs, so a picture named in a table must
        // be some job's main file.
        var drawnPictures = PictureJobs.All(contentFolder).Select(static job => job.Output).ToHashSet();
        var resourcesByRevival = master.m_event!.ToLookup(static row => Sys.IsRevivalEvent(row.event_type),
            static row => row.event_resource_no);
        // A lookup gives an empty sequence for a missing key, so tables without revivals need no
        // special case.
        var (usualEvents, revivals) = (resourcesByRevival[false], resourcesByRevival[true]);
        (string Family, IEnumerable<int> Numbers)[] numberedPictures =
        [
            ("Item01", master.m_item!.Select(static row => row.item_id)),
            ("Jacket01", master.m_music!.Select(static row => row.music_id)),
            ("Title01", master.m_title!.Select(static row => row.title_id)),
            ("Flyer01", master.m_program!.Select(static row => row.program_id)),
            ("StoryPanel03", master.m_story_event!.Select(static row => row.event_story_id)),
            ("EventBg01", usualEvents), ("EventBg02", revivals),
        ];
        // Numbers are padded to at least three digits: item 7 becomes Img/Item01/Item01_007.png,
        // while 1234 keeps its four. Banner paths come whole from the tables, and empty ones are
        // skipped.
        return numberedPictures.SelectMany(static pictures => pictures.Numbers, static (pictures, number) =>
                $"Img/{pictures.Family}/{pictures.Family}_{number:000}.png")
            .Concat(master.m_mypage_banner!.Select(static row => row.banner_url))
            .Concat(master.m_event_banner!.Select(static row => row.banner_url))
            .Concat(master.m_scout!.SelectMany(static row => new[] { row.banner_url, row.banner_url_detail }))
            .Where(picture => !string.IsNullOrEmpty(picture) && !drawnPictures.Contains(picture))
            .Select(static picture => $"nobody has drawn {picture}");
    }

    /// <summary>
    /// Finds hair, clothes and details that people should have but nobody has drawn. Pictures of people leave them out
    /// without a word.
    /// </summary>
    static IEnumerable<string> FindUndrawnParts(PeopleParts peopleParts)
    {
        // One layer is enough: outer.coat passes even if only outer.coat.back exists. The empty
        // suffix stands for the part without a layer.
        string[] layerSuffixes = ["", ".front", ".back", ".under", ".over", ".strap"];
        return
            from person in peopleParts.People.Values
            let look = Traits.Of(person["look"])
            let isHuman = !look.Has("form")
            where isHuman
            from part in new[] { $"hair.{look.Text("hair")}" }
                .Concat(from name in (string[])["outer", "under", "item"]
                        where look.Find(name) != null
                        select $"{name}.{Traits.Of(look[name]).Text("kind")}")
                .Concat(look.List("details").Select(static detail => $"detail.{detail}"))
            let isDrawn = layerSuffixes.Any(suffix => peopleParts.Find(part + suffix) != null)
            where !isDrawn
            select $"{person.Text("first")}: nobody has drawn {part}";
    }
}
