namespace Quorel.Engine.Widgets;

/// <summary>How a sprite fills a widget of another size.</summary>
public enum SpriteKind
{
    /// <summary>Borders that the atlas marks keep their size; the rest is stretched.</summary>
    Bordered,

    /// <summary>The whole sprite is stretched.</summary>
    Plain,

    /// <summary>The sprite is repeated from the lower left.</summary>
    Tiled,
}

/// <summary>Where a partly filled sprite grows to; round ones start at the top.</summary>
public enum FillWay { Right, Left, Up, Down, Clockwise, CounterClockwise }
