namespace Quorel.Features.Digest;

/// <summary>The show's programme: its title, its song, and who made the song's words, music and arrangement.</summary>
public sealed class DigestBInfo : Component
{
    /// <summary>The numbers of the lines in the song's description that name its makers.</summary>
    const int WordsLine = 8, MusicLine = 10, ArrangementLine = 12;

    [Authored] Label m_title = null!, m_song = null!, m_wordsBy = null!, m_musicBy = null!, m_arrangedBy = null!;

    public void OnAwake(string title, string? song, string? detail)
    {
        m_title.Text = title;
        m_song.Text = song ?? "";
        string[] lines = (detail ?? "").Split('\n');
        m_wordsBy.Text = GetLine(WordsLine);
        m_musicBy.Text = GetLine(MusicLine);
        m_arrangedBy.Text = GetLine(ArrangementLine);

        string GetLine(int lineNumber) => lines.ElementAtOrDefault(lineNumber) ?? "";
    }
}
