namespace Quorel.Features.Digest;

/// <summary>The words beside somebody: their name, whom they play, and a line.</summary>
public sealed class DigestChrName : Component
{
    [Authored] Label m_name = null!, m_cast = null!, m_line = null!;

    public void OnAwake(string? chrName, string cast, string? line) =>
        (m_name.Text, m_cast.Text, m_line.Text) = (chrName ?? "", cast, line ?? "");
}
