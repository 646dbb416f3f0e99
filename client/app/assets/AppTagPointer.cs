namespace Quorel.Assets;

/// <summary>Tags that hold on to something, each as often as it took hold. The action runs when none is left.</summary>
public sealed class AppTagPointer(Action? finishDel)
{
    readonly List<string> m_tags = [];

    public bool IsUse => m_tags.Count > 0;

    public void Add(string tagName) => m_tags.Add(tagName);

    /// <summary>Takes back one hold of the tag.</summary>
    public void Sub(string? tagName)
    {
        if (tagName == null && !IsUse) return;
        m_tags.Remove(tagName!);
        Check();
    }

    /// <summary>Takes back all holds of the tag. On an empty set the action runs as well, which lets any release look at everything again.</summary>
    public void Clear(string? tagName)
    {
        if (tagName == null && !IsUse) return;
        m_tags.RemoveAll(tag => tag == tagName);
        Check();
    }

    public void Clear()
    {
        m_tags.Clear();
        Check();
    }

    void Check()
    {
        if (!IsUse) finishDel?.Invoke();
    }
}
