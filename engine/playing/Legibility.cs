using System.Text.RegularExpressions;
using Quorel.Engine.Text;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>
/// Finds texts that can't be read well: cut off, hidden, small, pale, on a frame or on each other. Looks at the places
/// of widgets and the art of sprites, and so needs no window. What lies on a picture isn't judged.
/// </summary>
public sealed partial class Legibility
{
    const float MinContrast = 3;

    /// <summary>
    /// Letters must be at least this large, in pixels, in a window whose longer side has at least this length. In
    /// smaller windows they may be smaller.
    /// </summary>
    const float MinLetterSize = 11.5f, MinWindowLength = 1280;

    /// <summary>The fewest pixels of a letter at the window's edge that a player notices.</summary>
    const float MinCutPixels = 3;

    /// <summary>The least gap between two texts on a line, as a part of the letters' size.</summary>
    const float MinGapShare = 0.2f;

    /// <summary>The alpha from which nothing behind changes a colour.</summary>
    const byte OpaqueAlpha = 250;

    /// <param name="Letters">The letters that are wholly seen.</param>
    sealed record Text(
        DrawnWidget Drawn, Label Label, bool HasCutLetters, (Letter Letter, Area Place, Colour Tint)[] Letters)
    {
        public Area[] Lines { get; } =
            [.. Letters.GroupBy(static letter => letter.Letter.Line, static letter => letter.Place)
                .Select(DrawnWidget.Enclose)];

        public Area Place => DrawnWidget.Enclose(Lines);

        /// <summary>Whether the text lies in a list, which has a camera for its part of the window.</summary>
        public bool IsInList => Drawn.Camera.Viewport != Area.UnitSquare;

        /// <summary>The size of the letters in pixels.</summary>
        public float Size =>
            Label.DrawnSize * Label.Object.SceneScale.Y * Drawn.Camera.PixelsPerSceneUnit(Label.Object.ScenePosition);

        public override string ToString() =>
            $"\"{PlayingHand.PlainText(Label)}\" {ScreenFinder.DescribePath(Label.Object)}";
    }

    readonly List<DrawnWidget> m_graphics = [];
    readonly List<Text> m_texts = [];

    Legibility()
    {
        foreach (var widget in Scene.Current.Root.FindAll<Widget>(includesInactive: false))
        {
            if (DrawnWidget.Find(widget) is not { } drawn) continue;
            if (widget is Label label) { if (ReadText(label, drawn) is { } text) m_texts.Add(text); }
            else m_graphics.Add(drawn);
        }
        m_graphics.Sort(static (a, b) => b.Order.CompareTo(a.Order));
        // What lies behind a shade, as behind a dialog, or around a light, isn't meant to be read now.
        var screenShades = m_graphics.FindAll(static graphic => graphic.Place.Width >= Canvas.Current.Size.X
            && graphic.ColourAt(graphic.Place.Centre) is { A: > DrawnWidget.MinVisibleAlpha });
        m_texts.RemoveAll(text => screenShades.Exists(shade => shade.LiesOver(text.Drawn)));
    }

    /// <summary>
    /// Returns what is wrong with the texts that can be seen now, and where they are. Texts that are only moving past
    /// may be among them.
    /// </summary>
    public static IEnumerable<(string Fault, Area Place)> Faults()
    {
        var legibility = new Legibility();
        foreach (var text in legibility.m_texts)
            if (legibility.FaultOf(text) is { } fault) yield return ($"{fault}: {text}", text.Place);
    }

    /// <summary>Returns every text that can be seen now, and where its lines stand.</summary>
    public static IEnumerable<(Label Label, Area[] Lines)> Texts() =>
        new Legibility().m_texts.Select(static text => (text.Label, text.Lines));

    string? FaultOf(Text text)
    {
        if (UnfilledTextPattern().IsMatch(text.Label.Text)) return "has an empty place";
        if (WrongFormatPattern().IsMatch(PlayingHand.PlainText(text.Label)))
            return "has a number or a date in a form of its own";
        if (IsCutAndFixed(text)) return "is cut off";
        if (DescribeUnresponsiveCover(text) is { } cover) return $"answers no tap, but for {cover}";
        bool isWindowLarge = Math.Max(Canvas.Current.Size.X, Canvas.Current.Size.Y) >= MinWindowLength;
        if (isWindowLarge && text.Size < MinLetterSize) return $"is {text.Size:f0} pixels high";
        if (HasLastWordAlone(text)) return "leaves a word alone";
        var touchedText = m_texts.Find(lowerText => text.Drawn.LiesOver(lowerText.Drawn)
            && AreTooClose(lowerText, text) && WouldShowWithoutPlateOf(lowerText, text));
        if (touchedText != null) return $"touches {touchedText}";
        int hiddenCount = CountHiddenLetters(text);
        // A text that is wholly hidden is no fault: the player doesn't notice that it is there.
        if (hiddenCount == text.Letters.Length) return null;
        if (hiddenCount > 0) return "is partly hidden";
        if (FindCoverOfLetterSides(text) is { } sideCover) return $"is grazed by {sideCover}";
        if (HasLinesThatTouch(text)) return "has lines that touch";
        if (RunsOverPlateFrame(text)) return "runs over a frame";
        var contrasts = text.Letters.Select(letter => ComputeContrast(text, letter.Place.Centre, letter.Tint))
            .Where(static contrast => contrast > 0).Order().ToList();
        float medianContrast = contrasts.Count == 0 ? float.MaxValue : contrasts[contrasts.Count / 2];
        return medianContrast < MinContrast ? $"has a contrast of {medianContrast:f1}" : null;
    }

    static Text? ReadText(Label label, DrawnWidget drawn)
    {
        // A label that is alone in its panel is a line that runs through the panel, and always partly cut off.
        bool isRunningLine = label.Panel is { Clips: true } ownPanel
            && ownPanel.Object.FindAll<Widget>(includesInactive: false).Count == 1;
        if (isRunningLine) return null;
        const float maxOverhang = 1, sideMargin = 2;
        var visiblePart = DrawnWidget.FindVisiblePart(label, drawn.Camera);
        var letters = label.DrawnLetters()
            .Select(letter => (letter.Letter,
                Place: ShrinkByPixel(DrawnWidget.GetPixelArea(drawn.Camera, letter.Low.Place, letter.High.Place)),
                letter.High.Tint)).ToList();
        bool isCut = letters.Exists(letter =>
            letter.Place.X < visiblePart.X - maxOverhang || letter.Place.Right > visiblePart.Right + maxOverhang
            || letter.Place.Y < visiblePart.Y - maxOverhang || letter.Place.Top > visiblePart.Top + maxOverhang);
        letters.RemoveAll(letter => letter.Tint.A < DrawnWidget.MinVisibleAlpha
            || letter.Place.X < visiblePart.X + sideMargin || letter.Place.Right > visiblePart.Right - sideMargin);
        // A line that is cut by the edge of a list can be moved into view; a line at the window's own edge can't.
        bool canMoveIntoView = drawn.Camera.Viewport != Area.UnitSquare || visiblePart != drawn.Camera.PixelArea;
        bool isPartlyVisible = letters.Exists(letter =>
            letter.Place.Intersect(visiblePart) is { Width: > 0, Height: > MinCutPixels });
        if (canMoveIntoView || !isPartlyVisible || letters.Exists(IsWhole))
            letters.RemoveAll(letter => !IsWhole(letter));
        return letters.Count == 0 ? null : new(drawn, label, isCut, [.. letters]);

        bool IsWhole((Letter Letter, Area Place, Colour Tint) letter) =>
            letter.Place.Y >= visiblePart.Y && letter.Place.Top <= visiblePart.Top;

        // A letter's picture has a pixel of air on each side.
        static Area ShrinkByPixel(Area place) => new(place.X + 1, place.Y + 1, place.Width - 2, place.Height - 2);
    }

    /// <summary>Whether the sides of a text aren't seen, and no finger can drag them into view.</summary>
    static bool IsCutAndFixed(Text text)
    {
        if (!text.HasCutLetters) return false;
        var touched = TouchSystem.Instance.FindTouched(text.Place.Centre, out _);
        bool canBeDragged = touched?.Get<DragForwarder>() != null || touched?.Get<TouchEvents>()?.Drag != null;
        return !canBeDragged;
    }

    /// <summary>
    /// For a text that asks for a tap, returns the object that gets the tap but doesn't react to it; null when all is
    /// well.
    /// </summary>
    static string? DescribeUnresponsiveCover(Text text)
    {
        if (!AsksForTapPattern().IsMatch(PlayingHand.PlainText(text.Label))) return null;
        var touched = TouchSystem.Instance.FindTouched(text.Place.Centre, out _);
        bool reactsToTap = touched?.Get<TouchEvents>()?.Click != null || touched?.Get<ITouchReceiver>() != null;
        if (reactsToTap) return null;
        return touched == null ? "nothing" : ScreenFinder.DescribePath(touched);
    }

    static bool HasLastWordAlone(Text text)
    {
        string plainText = PlayingHand.PlainText(text.Label);
        if (text.Label.Align != TextAlign.Centre || text.Lines is not [var firstLine, var lastLine]
            || plainText.Split(' ') is not [.., var previousWord, var lastWord])
            return false;
        int lettersInLastLine = text.Letters.Count(static letter => letter.Letter.Line == 1);
        bool isLastWordAlone = lettersInLastLine == lastWord.Length && lastLine.Width < firstLine.Width / 2;
        // The last word is left alone on purpose when it and the word before it would make the longer line.
        int firstLineLength = plainText.Length - lastWord.Length - 1;
        int lastTwoWordsLength = previousWord.Length + 1 + lastWord.Length;
        return isLastWordAlone && lastTwoWordsLength < firstLineLength;
    }

    /// <summary>Whether two texts touch. "Lv" and its number belong to one object, and may stand close.</summary>
    static bool AreTooClose(Text text, Text otherText)
    {
        const float minOverlap = 2;
        bool areOneObject = text.Label.Object.Parent == otherText.Label.Object.Parent;
        float minGap = areOneObject ? 0 : Math.Min(text.Size, otherText.Size) * MinGapShare;
        return text.Lines.Select(line => new Area(line.X - minGap, line.Y, line.Width + 2 * minGap, line.Height))
            .Any(line => otherText.Lines.Any(other => line.Intersect(other) is { Width: > minOverlap, Height: > 0 }));
    }

    /// <summary>Returns what covers a side of a letter, though no letter's middle; null for nothing.</summary>
    string? FindCoverOfLetterSides(Text text) =>
        text.Letters.SelectMany(static letter => SidesOf(letter.Place)).Select(pixel => CoverAt(text, pixel))
            .FirstOrDefault(static cover => cover != null) is { } cover
            ? ScreenFinder.DescribePath(cover.Widget.Object)
            : null;

    /// <summary>Returns points a little inside a letter's sides, where most letters have ink.</summary>
    static Vector2[] SidesOf(Area letter)
    {
        const float insetPixels = 1.5f;
        var centre = letter.Centre;
        return [centre with { X = letter.X + insetPixels }, centre with { X = letter.Right - insetPixels },
            centre with { Y = letter.Y + insetPixels }, centre with { Y = letter.Top - insetPixels }];
    }

    /// <summary>Whether letters of one line stand in those of the next.</summary>
    static bool HasLinesThatTouch(Text text) =>
        text.Letters.Any(upper => text.Letters.Any(lower => lower.Letter.Line == upper.Letter.Line + 1
            // Letters cover whole pixels; less than half of one is only rounding.
            && upper.Place.Intersect(lower.Place) is { Width: > 0.5f, Height: > 0.5f }));

    /// <summary>
    /// Whether letters could be seen where an upper text lies over them, if the upper text had no plate. The rows of a
    /// list go on behind a bar.
    /// </summary>
    bool WouldShowWithoutPlateOf(Text text, Text upperText)
    {
        int plateIndex = FindPlateIndex(upperText);
        // The player can scroll the row of a list out from behind a plate that doesn't move with the list.
        bool isBehindPlate = plateIndex >= 0 && m_graphics[plateIndex].LiesOver(text.Drawn);
        bool isBehindFixedPlate =
            text.IsInList && isBehindPlate && m_graphics[plateIndex].Camera != text.Drawn.Camera;
        if (isBehindFixedPlate) return false;
        var (place, margin) = (upperText.Place, upperText.Size);
        var nearArea = new Area(place.X - margin, place.Y, place.Width + 2 * margin, place.Height);
        return text.Letters.Any(letter => letter.Place.Intersect(nearArea) is { Width: > 0, Height: > 0 } overlap
            && !IsCoveredByMoreThanPlate(overlap.Centre));

        bool IsCoveredByMoreThanPlate(Vector2 pixel) => m_graphics.Where((graphic, i) => i != plateIndex
            && graphic.LiesOver(text.Drawn) && graphic.Hides(pixel)).Any();
    }

    /// <summary>
    /// Returns the index of the graphic on which a text stands, its plate; -1 for none. A graphic whose colour isn't
    /// known may also be a plate.
    /// </summary>
    int FindPlateIndex(Text text) =>
        m_graphics.FindIndex(graphic => text.Drawn.LiesOver(graphic)
            && graphic.ColourAt(text.Place.Centre) is null or { A: > DrawnWidget.MinHidingAlpha });

    int CountHiddenLetters(Text text) => text.Letters.Count(letter => IsHidden(text, letter.Place.Centre));

    bool IsHidden(Text text, Vector2 pixel) => CoverAt(text, pixel) != null;

    DrawnWidget? CoverAt(Text text, Vector2 pixel)
    {
        foreach (var graphic in m_graphics)
            if (graphic.LiesOver(text.Drawn) && (!text.IsInList || graphic.Camera == text.Drawn.Camera)
                && graphic.Hides(pixel))
                return graphic;
        return null;
    }

    /// <summary>Whether a text runs over its plate's frame, so that not all letters have the same ground.</summary>
    bool RunsOverPlateFrame(Text text)
    {
        // Texts with an outline are made to lie across something.
        if (text.Label.Effect == TextEffect.Outline) return false;
        int plateIndex = FindPlateIndex(text);
        if (plateIndex < 0) return false;
        var plate = m_graphics[plateIndex];
        bool hasFrame = plate.Widget is Sprite { Kind: SpriteKind.Bordered, Record.HasSlice: true };
        bool isWholePage = plate.Place.Height >= Canvas.Current.Size.Y;
        if (!hasFrame || isWholePage || plate.ColourAt(text.Place.Centre) is not { } centreColour) return false;
        return text.Letters.SelectMany(static letter => SamplePointsOf(letter.Place))
            .Any(point => plate.ColourAt(point) is { } colour && !IsLike(colour, centreColour));
    }

    /// <summary>
    /// Returns points of a letter, close enough to find a dotted line, and none at the corners, which may come near a
    /// round frame.
    /// </summary>
    static IEnumerable<Vector2> SamplePointsOf(Area letter)
    {
        const int rows = 5;
        for (float x = letter.X - 1; x <= letter.Right + 1; x++)
            for (int row = 1; row <= rows; row++)
            {
                float heightShare = 0.2f + 0.1f * row;
                yield return new(x, letter.Y + letter.Height * heightShare);
            }
        yield return letter.Centre with { Y = letter.Y };
        yield return letter.Centre with { Y = letter.Top };
    }

    static bool IsLike(Colour a, Colour b)
    {
        const int maxDifference = 40;
        return Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B) + Math.Abs(a.A - b.A) < maxDifference;
    }

    /// <summary>
    /// Returns the contrast as the guidelines for accessible pages compute it; 0 where it isn't known what lies behind.
    /// </summary>
    float ComputeContrast(Text text, Vector2 pixel, Colour tint)
    {
        if (text.Label.Effect == TextEffect.Outline) return 0;
        var background = Colour.Clear;
        foreach (var graphic in m_graphics)
        {
            if (graphic.LiesOver(text.Drawn)) continue; // it isn't behind the text
            if (graphic.ColourAt(pixel) is not { } colour) return 0;
            background = BlendOver(background, colour);
            if (background.A < OpaqueAlpha) continue;
            float a = Luminance(background), b = Luminance(BlendOver(tint, background));
            const float reflectedLight = 0.05f;
            return (Math.Max(a, b) + reflectedLight) / (Math.Min(a, b) + reflectedLight);
        }
        return 0;
    }

    static Colour BlendOver(Colour front, Colour back)
    {
        float frontAlpha = front.A / 255f;
        float backAlpha = (1 - frontAlpha) * back.A / 255f;
        float totalAlpha = frontAlpha + backAlpha;
        return totalAlpha == 0 ? default : Colour.Lerp(back, front, frontAlpha / totalAlpha).WithAlpha(totalAlpha);
    }

    static float Luminance(Colour colour)
    {
        return 0.2126f * Linear(colour.R) + 0.7152f * Linear(colour.G) + 0.0722f * Linear(colour.B);
        static float Linear(byte value) =>
            value <= 10 ? value / 255f / 12.92f : MathF.Pow((value / 255f + 0.055f) / 1.055f, 2.4f);
    }

    /// <summary>
    /// Finds "Tap to begin" and "There's news. Tap.", but no texts that ask for a tap on something beside them.
    /// </summary>
    [GeneratedRegex(@"^Tap (to|for|anywhere)\b|\bTap\.$")]
    private static partial Regex AsksForTapPattern();

    [GeneratedRegex(@"\{\d+\}|\S {2,}\S|[+x×]0(?![\d.,]*\d)")]
    private static partial Regex UnfilledTextPattern();

    /// <summary>
    /// Finds thousands without a comma, "x3", "5 %", "1 / 2", "…" for three dots, months as numbers or in full, a year
    /// in front. Years themselves and long codes may stand.
    /// </summary>
    [GeneratedRegex(@"(?<![\dA-Z,.])(?!(19|20)\d\d\b)\d{4,8}(?![\dA-Z])|\bx\d|\d/\d+ \d+:|\d/\d+/\d"
        + @"|\d %|× \d|\d / \d+(?![\d:])|…"
        + @"|\d (January|February|March|April|June|July|August|September|October|November|December)\b")]
    private static partial Regex WrongFormatPattern();
}
