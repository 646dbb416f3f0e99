using Quorel.Engine.Widgets;

namespace Quorel.Engine.Pages;

/// <summary>The colours of a page, and what its buttons look like.</summary>
public sealed record PageStyle(Colour Title, Colour Text, Colour Note, Colour Link, Colour Button, Colour ButtonText,
    Colour Rule)
{
    /// <summary>Without one, buttons are plain.</summary>
    public Atlas? Atlas { get; init; }
    public string ButtonSprite { get; init; } = "";

    /// <summary>Behind the page; null shows what lies under it.</summary>
    public Colour? Ground { get; init; }
}
