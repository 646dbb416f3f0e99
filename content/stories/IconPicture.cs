using Quorel.Content.Pictures.People;
using SkiaSharp;

namespace Quorel.Content.Stories;

/// <summary>A person's head in a round white rim.</summary>
public sealed record IconPicture(int Id) : StoryPicture
{
    const int Size = 72;

    protected override IEnumerable<int> ShownPeople => [Id];

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path) =>
        Write(path, Size, Size, scale: 2, canvas =>
    {
        using var rimPaint = new SKPaint { Color = SKColor.Parse("#FFFBF2"), IsAntialias = true };
        using var groundPaint = new SKPaint { Color = SKColor.Parse("#C9B7E8"), IsAntialias = true };
        canvas.DrawCircle(Size / 2f, Size / 2f, Size / 2f - 1, rimPaint);
        canvas.DrawCircle(Size / 2f, Size / 2f, Size / 2f - 5, groundPaint);
        canvas.ClipRoundRect(new(SKRect.Create(5, 5, Size - 10, Size - 10), Size), antialias: true);
        // Animals and the like are drawn larger than people, and have the neck lower.
        bool isHuman = !peopleParts.People[Id]["look"].TryGetProperty("form", out _);
        float neckY = Size * (isHuman ? .8f : .62f);
        float shownWidth = isHuman ? 400 : 640; // in units of the person's drawing
        canvas.Translate(Size / 2f, neckY);
        canvas.Scale(Size / shownWidth);
        CutOut.DrawBody(canvas, IPerson.Create(peopleParts, Id));
    });
}
