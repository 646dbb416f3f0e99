using Quorel.Content.Sound;
using Quorel.Engine.Text;
using SkiaSharp;

namespace Quorel.Content.Movies;

/// <summary>Draws the words in a film, in the units of a window.</summary>
static class FilmWords
{
    const float TurnSeconds = 0.22f;
    static readonly SKTypeface s_letters = Font.Of(FontWeight.ExtraBold).Face;
    static readonly SKColor s_night = SKColor.Parse("#272150"), s_cream = SKColor.Parse("#FFF3DC"),
        s_white = SKColor.Parse("#FFFBF2"), s_lamp = SKColor.Parse("#FFC94D");

    /// <summary>
    /// Draws the first line of the departure board: the time, and then what leaves. Each flap turns through a few other
    /// letters first.
    /// </summary>
    public static void DrawBoard(SKCanvas canvas, string text, float seconds)
    {
        int blank = text.IndexOf(' ');
        using var font = new SKFont(s_letters, 40);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < text.Length; i++)
        {
            float since = seconds - 0.35f - i * 0.055f;
            if (i == blank || since < 0) continue;
            bool turns = since < TurnSeconds;
            var letter = turns ? $"{(char)('A' + (int)(26 * Signal.Chance(i, (int)(since * 22))))}" : text[i..(i + 1)];
            paint.Color = SKColor.Parse("#FFE7A3").WithAlpha((byte)(turns ? 150 : 255));
            float x = i < blank ? 292 + i * 40 : 520 + (i - blank - 1) * 40;
            canvas.DrawText(letter, x + 18.5f - 232, 184 + 41.5f - 40, SKTextAlign.Center, font, paint);
        }
    }

    /// <param name="named">The second at which the game's name has come down. The title's line comes after it.</param>
    public static void Draw(SKCanvas canvas, FilmShot shot, float seconds, float named)
    {
        canvas.Save();
        canvas.Scale(FilmStage.Scale);
        if (shot.Says != "") DrawCaption(canvas, shot.Says, Math.Clamp((seconds - 0.15f) / 0.25f, 0, 1));
        if (shot.Sign != "") DrawSign(canvas, shot.Sign, Math.Clamp((seconds - 0.1f) / 0.2f, 0, 1));
        if (shot.Title != "") DrawTitle(canvas, shot.Title, Math.Clamp((seconds - named - 0.3f) / 0.5f, 0, 1));
        canvas.Restore();
    }

    static void DrawCaption(SKCanvas canvas, string text, float come)
    {
        using var font = new SKFont(s_letters, 27);
        float width = font.MeasureText(text) + 64;
        using var plate = new SKPaint { Color = s_night.WithAlpha((byte)(come * 225)), IsAntialias = true };
        canvas.DrawRoundRect(568 - width / 2, 552, width, 52, 14, 14, plate);
        using var ink = new SKPaint { Color = s_cream.WithAlpha((byte)(come * 255)), IsAntialias = true };
        canvas.DrawText(text, 568, 588, SKTextAlign.Center, font, ink);
    }

    /// <summary>Draws a name on a ticket, which comes in large and shrinks into its place.</summary>
    static void DrawSign(SKCanvas canvas, string text, float come)
    {
        if (come <= 0) return;
        using var font = new SKFont(s_letters, 54);
        float width = font.MeasureText(text) + 88;
        canvas.Save();
        canvas.Translate(568, 556);
        canvas.RotateDegrees(-2.5f);
        canvas.Scale(1 + 0.5f * (1 - come) * (1 - come));
        using var paint = new SKPaint { IsAntialias = true, Color = s_night.WithAlpha((byte)(come * 90)) };
        canvas.DrawRoundRect(-width / 2 + 5, -36, width, 88, 16, 16, paint);
        paint.Color = s_lamp.WithAlpha((byte)(come * 255));
        canvas.DrawRoundRect(-width / 2, -44, width, 88, 16, 16, paint);
        paint.Color = s_night.WithAlpha((byte)(come * 255));
        // The holes are where a ticket is torn off.
        canvas.DrawCircle(-width / 2 + 22, 0, 7, paint);
        canvas.DrawCircle(width / 2 - 22, 0, 7, paint);
        canvas.DrawText(text, 0, 19, SKTextAlign.Center, font, paint);
        canvas.Restore();
    }

    static void DrawTitle(SKCanvas canvas, string text, float come)
    {
        if (come <= 0) return;
        const float y = 288;
        using var font = new SKFont(s_letters, 36);
        float up = (1 - come) * (1 - come) * 40;
        using var line = new SKPaint
        {
            Color = s_night.WithAlpha((byte)(come * 255)), IsAntialias = true, Style = SKPaintStyle.Stroke,
            StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 12
        };
        using var paper = new SKPaint { Color = s_white.WithAlpha((byte)(come * 255)), IsAntialias = true };
        canvas.DrawText(text, 568, y + up, SKTextAlign.Center, font, line);
        canvas.DrawText(text, 568, y + up, SKTextAlign.Center, font, paper);
    }
}
