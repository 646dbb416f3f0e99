namespace Quorel.Assets;

/// <summary>Knows every tagged object. Destroys the objects of a tag together and releases the tag's assets.</summary>
public sealed class AppTagManager : SingletonComponent<AppTagManager>
{
    /// <summary>
    /// A scope in which objects that are made without a tag get the scope's tag. Nested scopes end in reverse order.
    /// </summary>
    public sealed class TagLocal : IDisposable
    {
        readonly Tag tagName;

        public TagLocal(Tag tagName)
        {
            this.tagName = tagName;
            Manager.m_stackTagName.Push(tagName);
        }

        public void Dispose() => Instance?.PopTag(tagName);
    }

    readonly Stack<Tag> m_stackTagName = [];
    List<AppTag> m_tags = [];

    static AppTagManager Manager =>
        Instance ?? throw new InvalidOperationException("Tags work once the application template is on");

    /// <summary>The tag of the innermost open <see cref="TagLocal"/>, or null.</summary>
    public static Tag? Tag => Manager.m_stackTagName.TryPeek(out var topTag) ? topTag : null;
    public static IReadOnlyList<AppTag> Tags => Manager.m_tags;

    [ForPatches] public static TagLocal CreateLocal(Tag tagName) => new(tagName);
    [ForPatches] public static bool IsExist(Tag tag) => Tags.Any(knownTag => knownTag.IsEqual(tag));
    [ForPatches] public static bool IsExist(AppTag tag) => Tags.Contains(tag);

    /// <summary>Gives the object this tag in place of an earlier one.</summary>
    public static AppTag? Attach(SceneObject obj, Tag tagName) => Instance?.attach(obj, tagName);
    public static void ReleaseTags(Tag tagName) => Instance?.releaseTags(tagName);
    public static void Release(AppTag tag) => Instance?.release(tag);

    /// <summary>Destroys the tagged objects, except those of tags that outlive screens. Loaded assets stay.</summary>
    [ForPatches] public static void ReleaseAll() => Instance?.releaseAll();

    void PopTag(Tag tagName)
    {
        var poppedTag = m_stackTagName.Pop();
        if (poppedTag == tagName) return;
        // A scope within the one that ends is still open, so its tag stays the current one.
        m_stackTagName.Push(poppedTag);
        App.LogFatal($"AppTagManager PopTag Error:{tagName} :pop: {poppedTag}");
    }

    AppTag attach(SceneObject obj, Tag tagName)
    {
        var tag = obj.GetOrAdd<AppTag>();
        tag.Tag = tagName;
        if (!m_tags.Contains(tag)) m_tags.Add(tag);
        return tag;
    }

    void releaseTags(Tag tagName)
    {
        if (tagName == AppTag.Static)
        {
            App.LogError("releaseTags: " + tagName);
            return;
        }
        End(tag => tag.IsEqual(tagName));
        AppResourceManager.ReleaseTags(tagName);
        AppAndroidBackManager.ReleaseTags(tagName);
    }

    void release(AppTag tag)
    {
        if (tag.Tag == AppTag.Static) App.LogError("releaseTag: " + tag.Tag);
        else if (m_tags.Remove(tag))
        {
            tag.Object.Discard();
            AppAndroidBackManager.Release(tag.Object);
        }
    }

    void releaseAll()
    {
        End(tag => tag.Tag != AppTag.Static && tag.Tag != AppTag.Singleton);
        AppAndroidBackManager.ReleaseAll();
    }

    void End(Predicate<AppTag> mustEnd)
    {
        var survivors = new List<AppTag>(m_tags.Count);
        foreach (var tag in m_tags)
        {
            if (mustEnd(tag)) tag.Object.Discard();
            else if (tag.IsLive()) survivors.Add(tag);
        }
        m_tags = survivors;
    }
}
