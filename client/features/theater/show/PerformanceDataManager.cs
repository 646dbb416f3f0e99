namespace Quorel.Features.Theater.Show;

/// <summary>
/// One play from the side of its files: what belongs to it, what fetches that, and what puts it on the stage.
/// </summary>
public sealed class PerformanceDataManager(PerformanceData data, Tag tagName)
{
    /// <param name="cardIds">The cast in the order of the roles; empty while only the music is wanted.</param>
    public PerformanceDataManager(int theaterId, IReadOnlyList<int> cardIds, Tag tagName)
        : this(new(theaterId, cardIds, tagName), tagName) { }

    public PerformanceDownloadManager Download { get; } = new(data, tagName);

    /// <param name="parent">Holds the sequences.</param>
    public PerformanceLoadManager Load(SceneObject parent) => new(data, parent, tagName);
}
