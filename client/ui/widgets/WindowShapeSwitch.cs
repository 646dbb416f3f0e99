namespace Quorel.Ui.Widgets;

/// <summary>Shows its object's children in upright windows only, or in all others only.</summary>
public sealed class WindowShapeSwitch : WindowFit
{
    [Authored] public bool m_upright = true;

    protected override void Fit(float width, float height)
    {
        bool isUpright = height > MinUprightHeight;
        bool isForThisShape = isUpright == m_upright;
        foreach (var child in Object.Children) child.Active = isForThisShape;
    }
}
