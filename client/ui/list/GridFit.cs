namespace Quorel.Ui.List;

/// <summary>Puts fewer items into a grid's lines in upright windows, where the items are larger.</summary>
public sealed class GridFit : WindowFit
{
    [Authored] Widget m_window = null!;
    [Authored] Grid m_items = null!;
    [Authored] SceneObject? m_bar;

    /// <summary>The number of items in a line, in upright windows.</summary>
    [Authored] public int m_perLine;

    /// <summary>The list's height in upright windows; 0 keeps the usual one.</summary>
    [Authored] public float m_height;

    int m_usualPerLine;
    float m_usualHeight;

    protected override void Fit(float width, float height)
    {
        if (m_usualPerLine == 0)
        {
            m_usualPerLine = m_items.PerLine;
            m_usualHeight = m_window.Height;
        }
        bool isUpright = height > MinUprightHeight;
        int perLine = isUpright ? m_perLine : m_usualPerLine;
        float uprightHeight = m_height;
        if (uprightHeight > 0) m_window.Height = isUpright ? uprightHeight : m_usualHeight;
        float addedWidth = (perLine - m_items.PerLine) * m_items.CellWidth;
        if (addedWidth == 0) return;
        m_items.PerLine = perLine;
        m_window.Width += addedWidth;
        m_items.Object.Position -= new Vector3(addedWidth / 2, 0, 0);
        if (m_bar != null) m_bar.Position += new Vector3(addedWidth / 2, 0, 0);
    }
}
