namespace Quorel.Assets;

/// <summary>Counts how often each tag holds an object. The action runs when no hold is left.</summary>
public sealed class AppTagPointer(Action? finishDel)
{
    readonly List<(Tag Tag, int Holds)> m_tags = [];

    public bool IsUse => m_tags.Count > 0;

    public void Add(Tag tagName)
    {
        int index = IndexOf(tagName);
        if (index < 0) m_tags.Add((tagName, 1));
        else m_tags[index] = (tagName, m_tags[index].Holds + 1);
    }

    /// <summary>Takes back one hold of the tag.</summary>
    public void Sub(Tag? tagName)
    {
        if (tagName == null) return;
        if (IndexOf(tagName) is var index and >= 0)
        {
            if (m_tags[index].Holds > 1) m_tags[index] = (m_tags[index].Tag, m_tags[index].Holds - 1);
            else m_tags.RemoveAt(index);
        }
        FinishIfUnused();
    }

    /// <summary>
    /// Removes all holds of the tag. The action also runs when there were none, so that an asset which was opened but
    /// never taken is closed by the next release.
    /// </summary>
    public void Clear(Tag? tagName)
    {
        if (tagName == null) return;
        if (IndexOf(tagName) is var index and >= 0) m_tags.RemoveAt(index);
        FinishIfUnused();
    }

    public void Clear()
    {
        m_tags.Clear();
        FinishIfUnused();
    }

    int IndexOf(Tag? tagName)
    {
        for (int i = 0; i < m_tags.Count; i++) if (m_tags[i].Tag == tagName) return i;
        return -1;
    }

    void FinishIfUnused()
    {
        if (!IsUse) finishDel?.Invoke();
    }
}
