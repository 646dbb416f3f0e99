namespace Quorel.Features.Theater.Show;

/// <summary>Knows the files of one play: how to download them and how to put them on the stage.</summary>
public sealed class PerformanceDataManager(PerformanceData performance, Tag tagName)
{
    /// <param name="cardIds">The cast in the order of the roles; empty while only the music is wanted.</param>
    public PerformanceDataManager(int theaterId, IReadOnlyList<int> cardIds, Tag tagName)
        : this(new(theaterId, cardIds, tagName), tagName) { }

    public PerformanceDownloadManager Download { get; } = new(performance, tagName);

    /// <param name="parent">The parent of the play's sequences.</param>
    public PerformanceLoadManager Load(SceneObject parent) => new(performance, parent, tagName);
}
