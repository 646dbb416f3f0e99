namespace Quorel.Engine.Widgets;

/// <summary>
/// Keeps the widgets of its tree together where widgets are drawn from far to near. Without it, two figures that are
/// equally far would be drawn into each other, piece by piece.
/// </summary>
public sealed class DrawGroup : Component
{
    static int s_serial;

    internal readonly int Serial = ++s_serial;

    protected override void Made() => Canvas.Current.ChangeNesting(Object);
    protected override void Gone() => Canvas.Current.ChangeNesting(Object);
}
