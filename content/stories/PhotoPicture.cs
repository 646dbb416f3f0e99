/*
 * Draws a small round photo: the clip comes first, then the place, then the subjects from left to
 * right, each over the one before. People are cut-out figures, in a costume if they have one;
 * things are fitted into a box.
 */
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A photo in a round window: a place, with people and things before it from left to right.</summary>
public sealed record PhotoPicture(PlacePicture Place, PhotoPicture.Subject[] Subjects) : StoryPicture
{
    /// <param name="Id">The person, or 0 for a thing.</param>
    /// <param name="FaceOrThing">The face of a person, or the name of a thing.</param>
    public sealed record Subject(int Id, string FaceOrThing, StoryWorld.Costume? Costume);

    const int Size = 260;

    protected override string[] CodeFiles => ["SceneJobs", "people/*"];
    /// <summary>
    /// Things have the number 0 and are left out.
    /// </summary>
    protected override IEnumerable<int> ShownPeople =>
        Subjects.Where(static one => one.Id > 0).Select(static one => one.Id);
    public override string ToString() =>
        $"{Place} {string.Join(' ', Subjects.Select(static one =>
            $"{one.Id}{one.FaceOrThing}{one.Costume?.Picture}"))}";

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path) =>
        Write(path, Size, Size, scale: 2, canvas =>
    {
        // Set before Save, so the round clip outlives the Restore below and cuts the subjects as
        // well.
        canvas.ClipRoundRect(new(SKRect.Create(0, 0, Size, Size), Size / 2f), antialias: true);
        canvas.Save();
        // The photo shows only the part of the place around this point.
        const float placeScale = 0.46f, placeMiddleX = 860, placeMiddleY = 580;
        // Puts the point (860, 580) of the place in the middle of the photo, which then shows
        // about 565 of its units across.
        canvas.Translate(Size / 2f, Size / 2f);
        canvas.Scale(placeScale);
        canvas.Translate(-placeMiddleX, -placeMiddleY);
        Place.Draw(canvas, contentFolder);
        canvas.Restore();
        // From three subjects on, they stand closer together and are smaller, to fit the window.
        float spacing = Subjects.Length > 2 ? 74 : 96;
        float personSize = Subjects.Length switch { > 2 => 0.36f, 2 => 0.42f, _ => 0.54f };
        foreach (var (i, subject) in Subjects.Index())
        {
            // Centres the row: two subjects stand at 82 and 178, three at 56, 130 and 204, and a
            // single one at 130.
            float x = Size / 2f + (i - (Subjects.Length - 1) / 2f) * spacing;
            if (subject.Id == 0)
            {
                // The box reaches from 110 down to 240, whatever the number of subjects.
                const float thingWidth = 120, thingHeight = 130, thingTop = Size - 150;
                var thingArea = SKRect.Create(x - thingWidth / 2, thingTop, thingWidth, thingHeight);
                new ThingPicture(subject.FaceOrThing).Draw(canvas, peopleParts, thingArea);
                continue;
            }
            canvas.Save();
            canvas.Translate(x, Size * 0.68f);
            canvas.Scale(personSize);
            CutOut.Draw(canvas,
                singleColour => subject.Costume is { } costume
                    ? new CardPicture(peopleParts, costume.Card, costume.IsBloomed)
                        .CreateFigure(singleColour, subject.FaceOrThing)
                    : IPerson.Create(peopleParts, subject.Id, subject.FaceOrThing, lookChanges: null, singleColour));
            canvas.Restore();
        }
    });
}
