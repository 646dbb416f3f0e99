using Quorel.Engine.Widgets;

namespace Quorel.Engine.Pages;

/// <summary>The colours of a page, and what its buttons look like.</summary>
public sealed record PageStyle(Colour Title, Colour Text, Colour Note,
    Colour Link, Colour Button, Colour ButtonText, Colour Line)
{
    /// <summary>The atlas with the sprite of the buttons; null for plain buttons.</summary>
    public Atlas? Atlas { get; init; }
    public string ButtonSprite { get; init; } = "";

    /// <summary>The colour behind the page; null shows what lies under it.</summary>
    public Colour? Ground { get; init; }
}
