namespace Quorel.Engine.Reels;

/// <summary>The events of a sequence that drive one object, which is found by its path.</summary>
public sealed class ReelTimeline : Component
{
    ReelEvent[]? m_events;
    SceneObject? m_owner;

    /// <summary>
    /// The name of the driven object, or the end of its path: "Link_SdChr03/SdChr03" is found wherever it stands.
    /// </summary>
    [Authored]
    public string OwnerPath { get; set; } = "";

    /// <summary>The driven object, looked for until it exists; null before.</summary>
    public SceneObject? Owner
    {
        get => m_owner.LiveOrNull() ?? (m_owner = OwnerPath.Length == 0 ? null : Scene.Current.Find(OwnerPath));
        set => m_owner = value;
    }

    internal ReelEvent[] Events => m_events ??= [.. Object.FindAll<ReelEvent>()];

    internal void TrySetOwnerPath(string path)
    {
        if (Scene.Current.Find(path) is { } newOwner) (OwnerPath, m_owner) = (path, newOwner);
    }
}
