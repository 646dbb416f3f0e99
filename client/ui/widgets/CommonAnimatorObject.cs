namespace Quorel.Ui.Widgets;

/// <summary>A panel that comes in, goes out, is there or is away, each by a state of its animator.</summary>
public class CommonAnimatorObject : AutoHierarchy
{
    [Authored, Plays] protected Animator? m_anime;
    [Authored] public string anim_in = "In", anim_out = "Out", anim_on = "On", anim_off = "Off";

    AnimatorHelper? m_animeHelper;
    Action? m_finishDel;
    bool m_colliderOff;
    Vector3 m_defaultLocalScale;

    public AnimatorHelper? Anime => m_animeHelper ??= m_anime is { } animator ? AnimatorHelper.Get(animator) : null;

    // Every animation blocks touches: with thenAllowsTouches until it ends, else until the next screen opens.

    public void In(Action? finishDel, bool thenAllowsTouches) => play(finishDel, anim_in, thenAllowsTouches);
    public void Out(Action? finishDel, bool thenAllowsTouches) => play(finishDel, anim_out, thenAllowsTouches);
    public void On(Action? finishDel, bool thenAllowsTouches) => play(finishDel, anim_on, thenAllowsTouches);
    public void Off(Action? finishDel, bool thenAllowsTouches) => play(finishDel, anim_off, thenAllowsTouches);
    [ForPatches] public void Play(Action? finishDel, string animeName, bool thenAllowsTouches) =>
        play(finishDel, animeName, thenAllowsTouches);

    /// <summary>
    /// Hides the panel by giving it no size, or shows it again. Its animations go on while it is hidden.
    /// </summary>
    [ForPatches] public void SetActiveScale(bool enable)
    {
        if (enable)
        {
            if (m_defaultLocalScale != Vector3.Zero) Object.Scale = m_defaultLocalScale;
            return;
        }
        if (Object.Scale != Vector3.Zero) m_defaultLocalScale = Object.Scale;
        Object.Scale = Vector3.Zero;
    }

    protected override void Reset()
    {
        m_anime = Object.Get<Animator>();
        if (m_anime == null) setHierarchy(out m_anime, "Ctrl", matchesWholeName: false);
    }

    void play(Action? finishDel, string animeName, bool thenAllowsTouches)
    {
        if ((animeName == anim_in || animeName == anim_on) && !Object.ActiveInScene) Object.Active = true;
        m_colliderOff = thenAllowsTouches;
        if (Anime is { IsPlay: true })
        {
            Anime.Stop();
            if (thenAllowsTouches) AppUICollider.UnblockTouches();
        }
        AppUICollider.BlockTouches();
        m_finishDel = finishDel;
        // The animation of an object that is off would never end, and would block touches for ever.
        if (Anime is not { Object.ActiveInScene: true }) onFinish(Object);
        else Anime.Play(animeName, onFinish);
    }

    void onFinish(SceneObject finishedObject)
    {
        if (m_colliderOff) AppUICollider.UnblockTouches();
        m_finishDel?.Invoke();
    }
}
