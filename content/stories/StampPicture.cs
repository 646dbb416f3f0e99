using Quorel.Content.Pictures;
using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A stamp that a person sends as a message: their own face, and a word.</summary>
public sealed record StampPicture(int Id, string Face, string Word) : StoryPicture
{
    const int Width = 190, Height = 150;

    protected override string[] Code => ["Lettering", "people/*"];
    protected override IEnumerable<int> ShownPeople => [Id];

    protected override void Draw(string content, PartBox box, string path) => Write(path, Width, Height, 2, canvas =>
    {
        using var paper = new SKPaint { Color = SKColor.Parse("#FFFBF2"), IsAntialias = true };
        canvas.DrawRoundRect(0, 0, Width, Height, 18, 18, paper);
        canvas.Save();
        canvas.ClipRoundRect(new(SKRect.Create(0, 0, Width, Height), 18), antialias: true);
        canvas.Translate(Width / 2f, 116);
        canvas.Scale(0.36f);
        CutOut.Draw(canvas, only => IPerson.Create(box, Id, Face, null, only));
        canvas.Restore();
        Lettering.Draw(canvas, Word, new(12, 108, Width - 12, Height - 6));
    });
}
