namespace Quorel.Engine.Scenes;

/// <summary>
/// One thing in the scene: a name, a place under a parent, and components that make it do something. It belongs to the
/// main thread. A discarded object counts as absent at once (<see cref="Alive.LiveOrNull"/>); its components hear of
/// their end when the frame ends.
/// </summary>
public sealed partial class SceneObject : IMortal
{
    readonly List<SceneObject> m_children = [];
    readonly List<Component> m_components = [];
    SceneObject? m_parent;
    bool m_isActive = true;
    int m_layer;

    /// <summary>
    /// A new object that is on, at its parent's origin and on its parent's layer; loose in the scene without a parent.
    /// </summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        parent ??= Scene.Current.Root;
        m_layer = parent.m_layer;
        m_parent = parent;
        parent.m_children.Add(this);
        ActiveInScene = parent.ActiveInScene;
    }

    SceneObject(string name, bool isInScene) => (Name, ActiveInScene) = (name, isInScene);

    /// <summary>The top of a tree of its own: a scene's root, or a template that is never seen.</summary>
    internal static SceneObject CreateRoot(string name, bool isInScene) => new(name, isInScene);

    public string Name { get; set; }
    public bool IsDiscarded { get; private set; }

    /// <summary>The children in order, including those that were discarded in this frame.</summary>
    public ReadOnlyItems<SceneObject> Children => new(m_children);
    public ReadOnlyItems<Component> Components => new(m_components);

    /// <summary>The number of the layer, by which cameras draw and touch objects. Children keep their own.</summary>
    public int Layer
    {
        get => m_layer;
        set
        {
            if (m_layer == value) return;
            m_layer = value;
            foreach (var component in m_components) component.OnLayerChanged();
        }
    }

    public void SetLayerOfAll(int layer)
    {
        Layer = layer;
        foreach (var child in m_children) child.SetLayerOfAll(layer);
    }

    /// <summary>The object's own switch. It is on in the scene when all above it are on as well.</summary>
    public bool Active
    {
        get => m_isActive;
        set
        {
            if (m_isActive == value) return;
            m_isActive = value;
            UpdateActiveInScene();
        }
    }

    public bool ActiveInScene { get; private set; }

    public SceneObject? Parent => m_parent;

    /// <summary>The index among the parent's children.</summary>
    public int SiblingIndex
    {
        get => m_parent?.m_children.IndexOf(this) ?? 0;
        set
        {
            if (m_parent == null) return;
            m_parent.m_children.Remove(this);
            m_parent.m_children.Insert(Math.Clamp(value, 0, m_parent.m_children.Count), this);
        }
    }

    /// <summary>Moves the object under another parent, or loose into the scene.</summary>
    public void PutUnder(SceneObject? parent, NewPlace newPlace = NewPlace.SameInScene)
    {
        parent ??= Scene.Current.Root;
        if (parent == m_parent) { if (newPlace == NewPlace.OfParent) ResetTransform(); return; }
        for (var ancestor = parent; ancestor != null; ancestor = ancestor.m_parent)
            if (ancestor == this) throw new InvalidOperationException($"{Name} can't lie under itself");
        var (position, rotation, scale) = (ScenePosition, SceneRotation, SceneScale);
        m_parent?.m_children.Remove(this);
        m_parent = parent;
        parent.m_children.Add(this);
        MarkMoved();
        if (newPlace == NewPlace.SameInScene)
        {
            var parentScale = parent.SceneScale;
            Scale = new(Divide(scale.X, parentScale.X), Divide(scale.Y, parentScale.Y), Divide(scale.Z, parentScale.Z));
            SceneRotation = rotation;
            ScenePosition = position;
        }
        else if (newPlace == NewPlace.OfParent)
        {
            ResetTransform();
            SetLayerOfAll(parent.Layer);
        }
        UpdateActiveInScene();
        TellParentChanged();

        static float Divide(float size, float divisor) => divisor == 0 ? size : size / divisor;
    }

    void TellParentChanged()
    {
        for (int i = 0; i < m_components.Count; i++) m_components[i].OnParentChanged();
        for (int i = 0; i < m_children.Count; i++) m_children[i].TellParentChanged();
    }

    void ResetTransform() => (Position, Rotation, Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>Adds a component, which is made before this returns when the object is on in the scene.</summary>
    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Attach(this);
        m_components.Add(component);
        m_hearsMoves |= CallbacksOf.Type(component.GetType()).HasFlag(Callbacks.OnMoved);
        if (ActiveInScene)
        {
            component.Make();
            component.UpdateActive();
        }
        return component;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component that is a T.</summary>
    public T? Get<T>() where T : class?
    {
        foreach (var component in m_components)
            if (component is T match && !component.IsDiscarded) return match;
        return null;
    }

    /// <summary>
    /// Discards the object and those below. They count as absent at once; their components hear
    /// <see cref="Component.Gone"/> when the frame ends. A second call does nothing.
    /// </summary>
    public void Discard()
    {
        if (IsDiscarded) return;
        MarkDiscarded();
        Scene.Current.EndLater(this);
    }

    /// <summary>As <see cref="Discard"/>, but its components hear their end before this call returns.</summary>
    public void DiscardNow()
    {
        if (!IsDiscarded) MarkDiscarded();
        End();
    }

    void MarkDiscarded()
    {
        IsDiscarded = true;
        foreach (var child in m_children) if (!child.IsDiscarded) child.MarkDiscarded();
    }

    internal void End()
    {
        if (m_isActive)
        {
            m_isActive = false;
            UpdateActiveInScene();
        }
        EndTree();
        m_parent?.m_children.Remove(this);
        m_parent = null;
    }

    void EndTree()
    {
        for (int i = 0; i < m_components.Count; i++) m_components[i].End();
        for (int i = 0; i < m_children.Count; i++)
        {
            m_children[i].EndTree();
            m_children[i].m_parent = null;
        }
        m_children.Clear();
        m_components.Clear();
    }

    internal void RemoveComponent(Component component) => m_components.Remove(component);

    /// <summary>
    /// Brings <see cref="ActiveInScene"/> of this tree up to date. Components that are on for the first time are made,
    /// parents first, before any component of the tree hears that it is shown.
    /// </summary>
    void UpdateActiveInScene()
    {
        bool isActive = m_isActive && (m_parent?.ActiveInScene ?? this == Scene.Current.Root);
        if (isActive == ActiveInScene) return;
        SetActiveInScene(isActive);
        if (isActive) MakeComponents();
        UpdateComponents();
    }

    void SetActiveInScene(bool isActive)
    {
        ActiveInScene = isActive;
        foreach (var child in m_children) if (child.m_isActive) child.SetActiveInScene(isActive);
    }

    void MakeComponents()
    {
        for (int i = 0; i < m_components.Count && ActiveInScene; i++) m_components[i].Make();
        for (int i = 0; i < m_children.Count && ActiveInScene; i++)
            if (m_children[i].ActiveInScene) m_children[i].MakeComponents();
    }

    void UpdateComponents()
    {
        for (int i = 0; i < m_components.Count; i++) m_components[i].UpdateActive();
        for (int i = 0; i < m_children.Count; i++) if (m_children[i].m_isActive) m_children[i].UpdateComponents();
    }

    public override string ToString() => m_parent == null || m_parent.m_parent == null ? Name : $"{m_parent}/{Name}";
}
