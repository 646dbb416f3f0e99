using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A person's head in a round white rim.</summary>
public sealed record IconPicture(int Id) : StoryPicture
{
    const int Size = 72;

    protected override IEnumerable<int> ShownPeople => [Id];

    protected override void Draw(string content, PartBox box, string path) => Write(path, Size, Size, 2, canvas =>
    {
        using var rim = new SKPaint { Color = SKColor.Parse("#FFFBF2"), IsAntialias = true };
        using var ground = new SKPaint { Color = SKColor.Parse("#C9B7E8"), IsAntialias = true };
        canvas.DrawCircle(Size / 2f, Size / 2f, Size / 2f - 1, rim);
        canvas.DrawCircle(Size / 2f, Size / 2f, Size / 2f - 5, ground);
        canvas.ClipRoundRect(new(SKRect.Create(5, 5, Size - 10, Size - 10), Size), antialias: true);
        bool hasForm = box.People[Id]["look"].TryGetProperty("form", out _);
        canvas.Translate(Size / 2f, Size * (hasForm ? .62f : .8f));
        canvas.Scale(Size / (hasForm ? 640f : 400f));
        CutOut.DrawBody(canvas, IPerson.Create(box, Id));
    });
}
