using System.Collections;

namespace Quorel.Engine.Scenes;

/// <summary>
/// One ability of a scene object. The callbacks come in this order: Made once, Shown and Hidden whenever the component
/// becomes active or inactive, Begin once before the first Tick and the first drawing, then Tick and AfterTick in every
/// frame, Gone once at the end. A component that was never made gets no callbacks. Only callbacks that a class
/// overrides cost time.
/// </summary>
public abstract class Component : IMortal
{
    bool m_isEnabled = true, m_isDiscarded, m_hasEnded;

    public SceneObject Object { get; private set; } = null!;
    public bool IsDiscarded => m_isDiscarded || Object is { IsDiscarded: true };
    internal bool IsMade { get; private set; }

    /// <summary>Whether the component is enabled, made, and on an object that is on in the scene.</summary>
    public bool IsActive { get; private set; }
    public bool HasBegun { get; private set; }

    /// <summary>The component's own switch. When off, there is no Begin and no tick; code can still call it.</summary>
    public bool Enabled
    {
        get => m_isEnabled;
        set
        {
            if (m_isEnabled == value) return;
            m_isEnabled = value;
            UpdateActive();
        }
    }

    /// <summary>
    /// Runs when a template is built, over its finished tree: finds the children that the component works on.
    /// </summary>
    protected internal virtual void Bind() { }
    protected virtual void Made() { }
    protected virtual void Shown() { }
    protected virtual void Begin() { }
    protected virtual void Tick(float step) { }

    /// <summary>Moves values that change by themselves. Called between all ticks and all after-ticks.</summary>
    protected virtual void Animate(float step) { }
    protected virtual void AfterTick(float step) { }
    protected virtual void FixedTick(float step) { }
    protected virtual void Hidden() { }

    /// <summary>Called when the whole application went away or came back.</summary>
    protected virtual void Paused(bool isInBackground) { }
    protected virtual void Gone() { }
    protected internal virtual void OnLayerChanged() { }

    /// <summary>Called when this object or one above it moved under another parent.</summary>
    protected internal virtual void OnParentChanged() { }

    /// <summary>
    /// Called when the object moved, by itself or with a parent. Should only note this down: more moves may follow, and
    /// aren't told before somebody has asked for <see cref="SceneObject.SceneMatrix"/>.
    /// </summary>
    protected internal virtual void OnMoved() { }

    /// <summary>
    /// Runs the steps frame by frame, the first at once, and drops them when this component ends or its object is
    /// switched off.
    /// </summary>
    /// <remarks>What may be yielded: null for the next frame, <see cref="Wait"/>, another iterator, an
    /// <see cref="IPending"/>.</remarks>
    public Routine Run(IEnumerator steps) => Scene.Current.Start(this, steps);

    /// <summary>Removes this component from its object, which stays.</summary>
    public void Discard()
    {
        if (m_isDiscarded) return;
        m_isDiscarded = true;
        Scene.Current.EndLater(this);
    }

    internal void Attach(SceneObject owner)
    {
        if (Object != null)
            throw new InvalidOperationException($"{GetType().Name} already belongs to {Object.Name}; add a new one");
        Object = owner;
    }

    internal void Make()
    {
        if (IsMade || m_hasEnded) return;
        IsMade = true;
        Scene.Current.AddCallbacks(this);
        Made();
    }

    internal void UpdateActive()
    {
        if (m_hasEnded || Object == null) return;
        if (Object.ActiveInScene && !IsMade) Make();
        bool isActive = m_isEnabled && IsMade && Object.ActiveInScene;
        if (isActive == IsActive) return;
        IsActive = isActive;
        if (isActive)
        {
            if (!HasBegun) Scene.Current.BeginLater(this);
            Shown();
        }
        else Hidden();
    }

    internal void CallBegin()
    {
        if (HasBegun || !IsActive) return;
        HasBegun = true;
        Begin();
    }

    internal void CallTick(float step) => Tick(step);
    internal void CallAnimate(float step) => Animate(step);
    internal void CallAfterTick(float step) => AfterTick(step);
    internal void CallFixedTick(float step) => FixedTick(step);
    internal void CallPaused(bool isInBackground) => Paused(isInBackground);

    internal void End()
    {
        if (m_hasEnded) return;
        m_isDiscarded = true;
        if (IsActive)
        {
            IsActive = false;
            Hidden();
        }
        m_hasEnded = true;
        if (!IsMade) return;
        Scene.Current.RemoveCallbacks(this);
        Gone();
    }
}
