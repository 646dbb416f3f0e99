namespace Quorel.Core;

/// <summary>Plays one state of an animator at a time and calls back when it has ended.</summary>
public sealed class AnimatorHelper : Component
{
    readonly Procedure m_proc = new();
    ObjectDelegate? m_finishDelegate, m_updateDelegate;
    string m_animeName = "";

    /// <summary>The object's animator. Looked up late, since lists copy objects that have a helper already.</summary>
    public Animator Animator => field ??= Object.Get<Animator>()!;

    /// <summary>Whether a state plays. None does while the object is inactive.</summary>
    public bool IsPlay => m_proc.Func != null && Object.ActiveInScene;

    /// <summary>Returns the object's helper, or null when the object has no animator.</summary>
    public static AnimatorHelper? Get(SceneObject thing) =>
        thing.Get<AnimatorHelper>() ?? (thing.Get<Animator>() is { } animator ? Get(animator) : null);

    public static AnimatorHelper Get(Animator animator)
    {
        if (animator.Object.Get<AnimatorHelper>() is { } existingHelper) return existingHelper;
        var helper = new AnimatorHelper();
        animator.Object.Add(helper);
        return helper;
    }

    public void Play(string state, ObjectDelegate? finish = null, ObjectDelegate? update = null) =>
        Play(state, normalizedTime: 0, finish, update);

    /// <summary>
    /// Plays a state. Refused while another state with a finish callback plays, which has to be stopped first.
    /// </summary>
    /// <param name="normalizedTime">Where to begin, as a share of the state's length.</param>
    public void Play(string state, float normalizedTime, ObjectDelegate? finish = null, ObjectDelegate? update = null)
    {
        if (m_proc.Func != null && m_finishDelegate != null)
        {
            App.Assert($"{m_animeName}が再生中でfinishDelが登録されている, Stop()を呼んで停止するか再生終了を待つべき. animeName:{state}");
            return;
        }
        m_animeName = state;
        m_finishDelegate = finish ?? m_finishDelegate;
        m_updateDelegate = update ?? m_updateDelegate;
        // A missing state ends in the next frame, so that its finish callback isn't waited for in vain.
        if (!Animator.Play(state, normalizedTime)) App.Assert($"{Object} has no state {state}");
        m_proc.Func = CheckProgress;
    }

    /// <summary>Ends the state, leaves the pose as it is and forgets the callbacks.</summary>
    public void Stop()
    {
        Animator.Weight = 0;
        m_proc.Func = null;
        m_finishDelegate = m_updateDelegate = null;
    }

    /// <summary>Plays a state on several animators and calls back once, when the last one has ended.</summary>
    public static void PlayAll(string state, Action? finish, IReadOnlyList<AnimatorHelper> helpers)
    {
        int playingCount = helpers.Count;
        if (playingCount == 0) finish?.Invoke();
        foreach (var helper in helpers)
            helper.Play(state, _ =>
            {
                if (--playingCount == 0) finish?.Invoke();
            });
    }

    /// <summary>Does nothing. Clips that must name a method at their end call this one.</summary>
    [ForPatches] public void OnEndEvent() { }

    protected override void AfterTick(float step) => m_proc.Update();
    protected override void Gone() => m_finishDelegate = null;

    void CheckProgress()
    {
        if (Animator.State != m_animeName && Animator.Has(m_animeName)) Animator.Play(m_animeName, startProgress: 0);
        if (Animator.State == m_animeName && (Animator.Loops || Animator.Progress < 1))
        {
            m_updateDelegate?.Invoke(Object);
            return;
        }
        var finish = m_finishDelegate;
        Stop();
        finish?.Invoke(Object);
    }
}
