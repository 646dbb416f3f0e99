namespace Quorel.Features.Digest;

/// <summary>The words beside an actor's large picture: the name, the role, and a line.</summary>
public sealed class DigestChrName : Component
{
    [Authored] Label m_name = null!, m_cast = null!, m_line = null!;

    public void OnAwake(string? chrName, string roleName, string? line)
    {
        m_name.Text = chrName ?? "";
        m_cast.Text = roleName;
        m_line.Text = line ?? "";
        // The actor's name appears too large and then shrinks. In upright windows it shrinks towards one end, in wide
        // ones towards its middle, because there is no room for the large name beyond the other end.
        if (WindowFit.IsUpright) return;
        float halfWidth = m_name.Width / 2;
        m_name.Pivot = Pivot.Centre;
        m_name.Object.Position += new Vector3(m_name.Align == TextAlign.Right ? -halfWidth : halfWidth, 0, 0);
    }
}
