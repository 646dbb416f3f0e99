namespace Quorel.Ui.Widgets;

/// <summary>Shows the widgets below its object only within a circle.</summary>
public sealed class CircleShow : Component
{
    readonly Material m_material = new("CircleShow");

    [Authored] SceneObject m_centre = null!;

    /// <summary>The circle's radius in units. <see cref="Edge"/> is the width of the line of light around it.</summary>
    [Authored] public float Reach { get; set; }
    [Authored] public float Edge { get; set; } = 5;

    /// <summary>Puts all widgets that exist now into the circle. Widgets that come later are seen whole.</summary>
    public void HideAllOutside()
    {
        foreach (var widget in Object.FindAll<Widget>()) widget.Material = m_material;
    }

    protected override void AfterTick(float step)
    {
        var camera = AppUIManager.GetCamera(Object);
        Vector3 middle = camera.SceneToScreen(m_centre.ScenePosition);
        Vector3 pointOneUnitBeside = camera.SceneToScreen(m_centre.ToScenePoint(Vector3.UnitX));
        float pixelsPerUnit = pointOneUnitBeside.X - middle.X;
        float radius = Reach * pixelsPerUnit, edgeWidth = Edge * pixelsPerUnit;
        m_material.Set("_Circle", new Vector4(middle.X, middle.Y, radius, edgeWidth));
    }
}
