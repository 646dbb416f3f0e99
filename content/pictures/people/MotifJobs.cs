/*
 * Turns each row of the motif list into one job for every picture that the row asks for. All reads
 * the rows, splits each "family:name" entry, finds the family in the table of picture kinds and
 * puts the name into that kind's path. The drawing waits in the job's callback, where Draw makes a
 * bitmap and lets the motif paint itself in the kind's units. All is an iterator, so the list is
 * read, and a bad row fails, only while its result is enumerated.
 */
using Quorel.Content.Tool;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>Makes posters, banners and panels from the list of motifs.</summary>
public static class MotifJobs
{
    /// <summary>
    /// A kind of picture: its path with room for the name, its size in units, and where people stand and words lie, in
    /// parts of that size. A picture without words has no area for them.
    /// </summary>
    /// <param name="ShownBodyHeight">How much of people is seen below their necks, in their own units.</param>
    sealed record PictureKind(string Path, int Width, int Height,
        (float From, float To) PeopleArea, SKRect WordsArea = default, float ShownBodyHeight = 150);

    /// <summary>
    /// Must stay above the table, since static fields are set in the order of the text. Below it,
    /// the table would copy (0, 0), and people would be scaled to nothing.
    /// </summary>
    static readonly (float From, float To) s_fullWidth = (0, 1);
    /// <summary>
    /// The keys are the families that the motif list may name. The three banner families share one
    /// path, so a name used in two of them gives two jobs for the same file. A zero before the
    /// braces is part of the path: "petit:3" gives PetitBg_03.
    /// </summary>
    static readonly Dictionary<string, PictureKind> s_pictureKinds = new()
    {
        ["flyer"] = new("Img/Flyer01/Flyer01_{0}.png", 284, 280, s_fullWidth),
        ["panel1"] = new("Img/StoryPanel01/StoryPanel01_{0}.png", 336, 240, s_fullWidth),
        ["panel3"] = new("Img/StoryPanel03/StoryPanel03_{0}.png", 336, 240, s_fullWidth),
        ["event"] = new("Img/EventBg01/EventBg01_{0}.png", 1136, 640, (.02f, .58f), new(.06f, .6f, .54f, .84f), 270),
        ["event2"] = new("Img/EventBg02/EventBg02_{0}.png", 1136, 640, (.02f, .58f), new(.06f, .6f, .54f, .84f), 270),
        ["petit"] = new("Img/PetitBg/PetitBg_0{0}.png", 1136, 640, s_fullWidth),
        ["banner"] = new("banner/{0}.png", 316, 148, (.5f, 1), new(.02f, .06f, .56f, .62f)),
        ["banner-small"] = new("banner/{0}.png", 316, 72, (.66f, 1), new(.02f, .08f, .7f, .92f)),
        ["event-banner"] = new("banner/{0}.png", 316, 148, (.5f, 1), new(.02f, .06f, .56f, .62f)),
        ["scout"] = new("scout/{0}.png", 480, 270, (.45f, 1), new(.03f, .06f, .55f, .62f)),
        ["title"] = new("Img/TitleScreen/TitleScreen_{0}.png", 300, 168, s_fullWidth),
        ["login1"] = new("Img/LoginBns01/LoginBns01_{0}.png", 480, 270, (.4f, 1), new(.04f, .1f, .6f, .6f)),
        ["login2"] = new("Img/LoginBns02/LoginBns02_{0}.png", 1136, 640, (0, .4f)),
        ["blog"] = new("Img/BlogImg/BlogImg_{0}.png", 560, 340, s_fullWidth),
        ["nine"] = new("Img/ChallengeImg/ChallengeImg_{0}.png", 708, 420, s_fullWidth),
        ["outing"] = new("Img/OutingSpot/OutingSpot_{0}.png", 194, 140, s_fullWidth),
        ["home"] = new("Img/MypageBg/MypageBg_0{0}.png", 1136, 640, s_fullWidth),
        ["prep"] = new("Img/3D/Mypage/{0}.png", 1136, 640, s_fullWidth),
        ["empty-banner"] = new("Img/{0}_00_000.png", 316, 148, s_fullWidth),
        ["encore"] = new("Img/Banner03/Banner03_{0}.png", 316, 148, (.5f, 1), new(.02f, .06f, .56f, .62f)),
        ["chorus"] = new("Img/StoryPanel02/StoryPanel02_Class_{0}.png", 336, 240, s_fullWidth),
        ["vote"] = new("Img/VoteBg/VoteBg_{0}.png", 560, 400, s_fullWidth),
        ["curtain"] = new("Img/3D/Event/Ev0{0}_Curtain01.png", 1136, 640, s_fullWidth),
        ["story"] = new("Img/StoryBg01/StoryBg01_{0}.png", 1136, 640, s_fullWidth),
    };

    /// <summary>Pixels for each unit: large pictures are drawn less finely than small ones.</summary>
    static float GetScale(PictureKind pictureKind) => pictureKind.Width > 600 ? 1.25f : 2;

    public static IEnumerable<Job> All(string contentFolder, PeopleParts peopleParts)
    {
        string file = Path.Combine(contentFolder, "art", "motifs.tsv"),
            scenes = Path.Combine(contentFolder, "art", "scenes");
        // Every job depends on these, because a changed part, rule or piece of drawing code can
        // alter people in any picture.
        string[] inputs = [.. PeopleParts.FindFiles(contentFolder),
            .. PictureJobs.FindCodeFiles(contentFolder, "people/*")];
        foreach (var motif in Motif.Read(file))
            foreach (var picture in motif.Pictures.Select(picture => picture.Split(':')))
            {
                // An unknown family or an entry without a colon throws here.
                var (pictureKind, name) = (s_pictureKinds[picture[0]], picture[1]);
                string path = string.Format(pictureKind.Path, name), scene = Path.Combine(scenes, motif.Scene + ".svg");
                // The motif list isn't among the inputs. What a row says goes into this text
                // instead, along with the looks of its people, so an edited row changes the
                // settings of its own jobs and not those of others.
                yield return new(path, [scene, .. inputs],
                    $"{motif.Words} {string.Join(' ', motif.People)}"
                        + peopleParts.GetLooks(motif.People.Select(person => person.Id)),
                    target =>
                    {
                        using var bitmap = Draw(motif, pictureKind, peopleParts, scenes, GetScale(pictureKind));
                        Drawing.WriteJpeg(bitmap, target);
                    });
            }
    }

    /// <summary>
    /// The caller owns the bitmap and has to dispose it.
    /// </summary>
    static SKBitmap Draw(Motif motif, PictureKind pictureKind, PeopleParts peopleParts, string scenes, float scale)
    {
        // A flyer of 284 by 280 units becomes 568 by 560 pixels, and an event picture of 1136 by
        // 640 becomes 1420 by 800.
        var bitmap = Drawing.CreateBitmap((int)(pictureKind.Width * scale), (int)(pictureKind.Height * scale));
        using var canvas = new SKCanvas(bitmap);
        // From here on the motif can measure in units, whatever the number of pixels.
        canvas.Scale(scale);
        motif.Draw(canvas, peopleParts, scenes, pictureKind.Width, pictureKind.Height,
            pictureKind.PeopleArea, pictureKind.WordsArea, pictureKind.ShownBodyHeight);
        return bitmap;
    }
}
