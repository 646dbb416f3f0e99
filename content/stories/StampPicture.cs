/*
 * Draws a person's cut-out on a rounded paper card, clipped to its corners, and letters a word
 * across the foot. The base record turns it into a job whose settings hold the id, face and word.
 */
using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A stamp that a person sends as a message: their own face, and a word.</summary>
public sealed record StampPicture(int Id, string Face, string Word) : StoryPicture
{
    const int Size = 150;

    protected override string[] CodeFiles => ["Lettering", "people/*"];
    /// <summary>
    /// Through this the person's looks go into the job's settings, so new looks change them.
    /// </summary>
    protected override IEnumerable<int> ShownPeople => [Id];

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path) =>
        Write(path, Size, Size, scale: 2, canvas =>
        {
            using var paperPaint = new SKPaint { Color = SKColor.Parse("#FFFBF2"), IsAntialias = true };
            const float cornerRadius = 18, neckY = 116, personSize = 0.36f;
            canvas.DrawRoundRect(0, 0, Size, Size, cornerRadius, cornerRadius, paperPaint);
            canvas.Save();
            canvas.ClipRoundRect(new(SKRect.Create(Size, Size), cornerRadius), antialias: true);
            canvas.Translate(Size / 2, neckY);
            canvas.Scale(personSize);
            CutOut.Draw(canvas, singleColour => IPerson.Create(peopleParts, Id, Face, lookChanges: null, singleColour));
            canvas.Restore();
            // After Restore neither the clip nor the person's scale applies, and the word lies
            // over the figure.
            Lettering.Draw(canvas, Word, new SKRect(8, 108, Size - 8, Size - 6));
        });
}
