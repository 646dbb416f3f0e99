using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A stamp that a person sends as a message: their own face, and a word.</summary>
public sealed record StampPicture(int Id, string Face, string Word) : StoryPicture
{
    const int Width = 190, Height = 150;

    protected override string[] CodeFiles => ["Lettering", "people/*"];
    protected override IEnumerable<int> ShownPeople => [Id];

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path) =>
        Write(path, Width, Height, scale: 2, canvas =>
        {
            using var paperPaint = new SKPaint { Color = SKColor.Parse("#FFFBF2"), IsAntialias = true };
            const float cornerRadius = 18, neckY = 116, personSize = 0.36f;
            canvas.DrawRoundRect(0, 0, Width, Height, cornerRadius, cornerRadius, paperPaint);
            canvas.Save();
            canvas.ClipRoundRect(new(SKRect.Create(0, 0, Width, Height), cornerRadius), antialias: true);
            canvas.Translate(Width / 2f, neckY);
            canvas.Scale(personSize);
            CutOut.Draw(canvas, singleColour => IPerson.Create(peopleParts, Id, Face, lookChanges: null, singleColour));
            canvas.Restore();
            Lettering.Draw(canvas, Word, new SKRect(12, 108, Width - 12, Height - 6));
        });
}
