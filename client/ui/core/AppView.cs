namespace Quorel.Ui.Core;

/// <summary>The screen's size and shape, compared with the 1136 x 640 units for which the interface is drawn.</summary>
public sealed class AppView : SingletonComponent<AppView>
{
    /// <summary>Margins, width and height.</summary>
    public readonly record struct Area(float l, float r, float t, float b, float w, float h);

    public const float DefaultScreenX = UiRoot.DesignWidth, DefaultScreenY = UiRoot.DesignHeight;

    public static int widthFull => (int)Scene.Current.Painter.Size.X;
    public static int heightFull => (int)Scene.Current.Painter.Size.Y;

    /// <summary>The part of the screen that no notch covers, in pixels: always the whole screen.</summary>
    public static Area SafeArea => new(0, 0, 0, 0, widthFull, heightFull);

    /// <summary><see cref="SafeArea"/> in the units of the interface.</summary>
    public static Area LocalSafeArea => new(0, 0, 0, 0, DefaultScreenX, DefaultScreenY);
    public static int width => (int)SafeArea.w;
    public static int height => (int)SafeArea.h;

    public static float DefaultAspect => aspect(DefaultScreenX, DefaultScreenY);
    public static float Aspect => aspect(width, height);
    public static float AspectFull => aspect(widthFull, heightFull);

    /// <summary>Whether the screen is wider than the interface is drawn for.</summary>
    public static bool IsAspectOver => AspectFull > DefaultAspect;

    /// <summary>How much larger a picture must be to fill a wide screen.</summary>
    public static float FullScale =>
        IsAspectOver ? FullHeight / DefaultScreenY * (AspectFull / DefaultAspect) : 1;

    /// <summary>The height of the whole screen, with the parts that a notch covers.</summary>
    static float FullHeight => LocalSafeArea.t + DefaultScreenY + LocalSafeArea.b;

    public static float SafeZoneScale => IsAspectOver ? Aspect / DefaultAspect : 1;

    /// <summary>
    /// The ratio of width to height, rounded to two places, so that 16:9 counts as the design's shape.
    /// </summary>
    static float aspect(float width, float height) => MathF.Round(width / height * 100) / 100;

    /// <summary>The part of the whole screen to which an anchor of a type keeps, in pixels.</summary>
    internal static Engine.Drawing.Area FindAnchorArea(Engine.Drawing.Area pixels, UIAnchor.Type type)
    {
        bool keepsToDesignShape = type == UIAnchor.Type.Kelmo; // the other types keep to the whole screen
        bool isWiderThanDesign = IsAspectOver;
        if (!keepsToDesignShape || !isWiderThanDesign) return pixels;
        float sideMargin = (pixels.Width - DefaultAspect * pixels.Height) / 2;
        return pixels with { X = pixels.X + sideMargin, Width = pixels.Width - 2 * sideMargin };
    }
}
