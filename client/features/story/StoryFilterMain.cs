namespace Quorel.Features.Story;

/// <summary>Covers the screen in one colour.</summary>
public sealed class StoryFilterMain : Component
{
    [Authored] public Widget filterUIWidget = null!;
    [Authored] public Sprite filterUISprite = null!;

    /// <summary>Catches all touches while the screen is covered.</summary>
    [Authored] public TouchArea filterBoxCollider = null!;
}
