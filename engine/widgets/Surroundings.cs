namespace Quorel.Engine.Widgets;

/// <summary>The nearest panel, opacity and group on an object or above it, each null without one.</summary>
readonly record struct Surroundings(Panel? Panel, Opacity? Opacity, DrawGroup? Group)
{
    /// <summary>
    /// Finds all three in one loop, which ends at the first panel, because it runs for every widget of a page that
    /// opens.
    /// </summary>
    public static Surroundings Of(SceneObject? thing)
    {
        Panel? panel = null;
        Opacity? opacity = null;
        DrawGroup? group = null;
        for (var ancestor = thing; ancestor != null && panel == null; ancestor = ancestor.Parent)
            foreach (var component in ancestor.Components)
                switch (component)
                {
                    case Panel { IsDiscarded: false } ancestorPanel: panel ??= ancestorPanel; break;
                    case Opacity { IsDiscarded: false } ancestorOpacity: opacity ??= ancestorOpacity; break;
                    case DrawGroup { IsDiscarded: false } ancestorGroup: group ??= ancestorGroup; break;
                }
        return new(panel, opacity ?? panel?.Surroundings.Opacity, group ?? panel?.Surroundings.Group);
    }
}
