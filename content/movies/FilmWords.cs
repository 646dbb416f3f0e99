using Quorel.Content.Pictures;
using Quorel.Content.Sound;
using Quorel.Engine.Text;
using SkiaSharp;

namespace Quorel.Content.Movies;

/// <summary>Draws the words in a film, in the units of a window.</summary>
static class FilmWords
{
    /// <summary>Seconds in which a flap of the departure board turns to its letter.</summary>
    const float FlapTurnSeconds = 0.22f;

    /// <summary>Where time and text begin on the departure board, and how far apart its letters stand.</summary>
    const float BoardTimeX = 292, BoardTextX = 520, BoardLetterWidth = 40;

    /// <summary>Where a letter stands on its flap: its middle, and the line on which it is written.</summary>
    const float LetterMiddleX = 18.5f, BoardLineY = 225.5f;
    static readonly SKTypeface s_typeface = Font.Of(FontWeight.ExtraBold).Face;
    static readonly SKColor s_nightColour = SKColor.Parse("#272150"), s_creamColour = SKColor.Parse("#FFF3DC"),
        s_whiteColour = SKColor.Parse("#FFFBF2"), s_lampColour = SKColor.Parse("#FFC94D");

    /// <summary>
    /// Draws the first line of the departure board: the time, and then what leaves. Each flap turns through a few other
    /// letters first.
    /// </summary>
    public static void DrawBoard(SKCanvas canvas, string text, float seconds)
    {
        const float firstFlapTime = 0.35f, flapInterval = 0.055f, passingLettersPerSecond = 22;
        int blankIndex = text.IndexOf(' ');
        using var font = new SKFont(s_typeface, 40);
        using var paint = new SKPaint { IsAntialias = true };
        for (int i = 0; i < text.Length; i++)
        {
            float flapTime = seconds - firstFlapTime - i * flapInterval;
            if (i == blankIndex || flapTime < 0) continue;
            bool isTurning = flapTime < FlapTurnSeconds;
            int passingIndex = (int)(26 * Signal.RandomFromSeeds(i, (int)(flapTime * passingLettersPerSecond)));
            string letter = isTurning ? $"{(char)('A' + passingIndex)}" : text[i..(i + 1)];
            paint.Color = SKColor.Parse("#FFE7A3").WithAlpha((byte)(isTurning ? 150 : 255));
            float x = i < blankIndex
                ? BoardTimeX + i * BoardLetterWidth
                : BoardTextX + (i - blankIndex - 1) * BoardLetterWidth;
            canvas.DrawText(letter, x + LetterMiddleX - SvgFile.WindowX, BoardLineY - SvgFile.WindowY,
                SKTextAlign.Center, font, paint);
        }
    }

    /// <param name="titleTime">The second at which the game's name has come down. The title's line comes after
    /// it.</param>
    public static void Draw(SKCanvas canvas, FilmShot shot, float seconds, float titleTime)
    {
        canvas.Save();
        canvas.Scale(FilmStage.Scale);
        if (shot.Caption != "") DrawCaption(canvas, shot.Caption, GetProgress(delay: 0.15f, duration: 0.25f));
        if (shot.SignText != "") DrawSign(canvas, shot.SignText, GetProgress(delay: 0.1f, duration: 0.2f));
        if (shot.Title != "") DrawTitle(canvas, shot.Title, GetProgress(delay: titleTime + 0.3f, duration: 0.5f));
        canvas.Restore();

        float GetProgress(float delay, float duration) => Math.Clamp((seconds - delay) / duration, 0, 1);
    }

    static void DrawCaption(SKCanvas canvas, string text, float progress)
    {
        const float plateY = 552, plateHeight = 52, cornerRadius = 14, lineY = 588;
        using var font = new SKFont(s_typeface, 27);
        float width = font.MeasureText(text) + 64;
        using var platePaint = new SKPaint
        {
            Color = s_nightColour.WithAlpha((byte)(progress * 225)), IsAntialias = true
        };
        canvas.DrawRoundRect(FilmStage.WindowCentreX - width / 2, plateY, width, plateHeight,
            cornerRadius, cornerRadius, platePaint);
        using var inkPaint = new SKPaint
        {
            Color = s_creamColour.WithAlpha((byte)(progress * 255)), IsAntialias = true
        };
        canvas.DrawText(text, FilmStage.WindowCentreX, lineY, SKTextAlign.Center, font, inkPaint);
    }

    /// <summary>Draws a name on a ticket, which comes in large and shrinks into its place.</summary>
    static void DrawSign(SKCanvas canvas, string text, float progress)
    {
        if (progress <= 0) return;
        const float signY = 556, height = 88, cornerRadius = 16, shadowX = 5, shadowY = 8;
        using var font = new SKFont(s_typeface, 54);
        float width = font.MeasureText(text) + 88;
        canvas.Save();
        canvas.Translate(FilmStage.WindowCentreX, signY);
        canvas.RotateDegrees(-2.5f);
        canvas.Scale(1 + 0.5f * (1 - progress) * (1 - progress));
        using var paint = new SKPaint { IsAntialias = true, Color = s_nightColour.WithAlpha((byte)(progress * 90)) };
        canvas.DrawRoundRect(-width / 2 + shadowX, -height / 2 + shadowY, width, height,
            cornerRadius, cornerRadius, paint);
        paint.Color = s_lampColour.WithAlpha((byte)(progress * 255));
        canvas.DrawRoundRect(-width / 2, -height / 2, width, height, cornerRadius, cornerRadius, paint);
        paint.Color = s_nightColour.WithAlpha((byte)(progress * 255));
        // Like a ticket, the sign has a hole at each end.
        const float holeDistance = 22, holeRadius = 7, baselineY = 19;
        canvas.DrawCircle(-width / 2 + holeDistance, 0, holeRadius, paint);
        canvas.DrawCircle(width / 2 - holeDistance, 0, holeRadius, paint);
        canvas.DrawText(text, 0, baselineY, SKTextAlign.Center, font, paint);
        canvas.Restore();
    }

    static void DrawTitle(SKCanvas canvas, string text, float progress)
    {
        if (progress <= 0) return;
        const float y = 288;
        using var font = new SKFont(s_typeface, 36);
        float yOffset = (1 - progress) * (1 - progress) * 40;
        using var outlinePaint = new SKPaint
        {
            Color = s_nightColour.WithAlpha((byte)(progress * 255)), IsAntialias = true, Style = SKPaintStyle.Stroke,
            StrokeJoin = SKStrokeJoin.Round, StrokeWidth = 12
        };
        using var fillPaint = new SKPaint
        {
            Color = s_whiteColour.WithAlpha((byte)(progress * 255)), IsAntialias = true
        };
        canvas.DrawText(text, FilmStage.WindowCentreX, y + yOffset, SKTextAlign.Center, font, outlinePaint);
        canvas.DrawText(text, FilmStage.WindowCentreX, y + yOffset, SKTextAlign.Center, font, fillPaint);
    }
}
