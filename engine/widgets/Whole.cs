namespace Quorel.Engine.Widgets;

/// <summary>
/// Keeps everything on its object and below together where widgets are drawn from far to near: of two figures that are
/// equally far, one stands before the other, and no nose shows through a hat.
/// </summary>
public sealed class Whole : Component
{
    static int s_serial;

    internal readonly int Serial = ++s_serial;

    protected override void Made() => Canvas.Rejoin(Object);
    protected override void Gone() => Canvas.Rejoin(Object);
}
