namespace Quorel.Ui.Widgets;

/// <summary>All that hangs below it is seen only within a circle, as through a hole in whatever lies behind.</summary>
public sealed class CircleShow : Component
{
    readonly Material m_material = new("CircleShow");

    /// <summary>Its middle.</summary>
    [Authored] SceneObject m_centre = null!;

    /// <summary>How far it reaches, and how wide the line of light at its edge is, in units.</summary>
    [Authored] public float Reach { get; set; }
    [Authored] public float Edge { get; set; } = 5;

    /// <summary>Once everything is there: what comes later is seen whole.</summary>
    public void Cover()
    {
        foreach (var widget in Object.All<Widget>()) widget.Material = m_material;
    }

    protected override void AfterTick(float step)
    {
        var camera = AppUIManager.GetCamera(Object);
        Vector3 middle = camera.SceneToScreen(m_centre.ScenePlace),
            side = camera.SceneToScreen(m_centre.ToScenePoint(Vector3.UnitX));
        float pixels = side.X - middle.X;
        m_material.Set("_Circle", new Vector4(middle.X, middle.Y, Reach * pixels, Edge * pixels));
    }
}
