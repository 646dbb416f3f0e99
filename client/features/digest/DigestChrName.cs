namespace Quorel.Features.Digest;

/// <summary>The words beside somebody: their name, whom they play, and a line.</summary>
public sealed class DigestChrName : Component
{
    [Authored] Label m_name = null!, m_cast = null!, m_line = null!;

    public void OnAwake(string? chrName, string cast, string? line)
    {
        (m_name.Text, m_cast.Text, m_line.Text) = (chrName ?? "", cast, line ?? "");
        // It lands larger than it stays. There is room for that behind it in upright windows, and in others before it.
        if (WindowFit.IsUpright) return;
        float half = m_name.Width / 2;
        m_name.Pivot = Pivot.Centre;
        m_name.Object.Place += new Vector3(m_name.Align == TextAlign.Right ? -half : half, 0, 0);
    }
}
