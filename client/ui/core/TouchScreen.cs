/*
 * Plays the four named states of one animator and hands taps on one touch area to a caller's
 * action. In, Out, On and Off go through Play, while SetDelegate works on the touch area alone.
 * Reset fills both references through setHierarchy.
 */
namespace Quorel.Ui.Core;

/// <summary>Waits over the whole screen for a tap.</summary>
public sealed class TouchScreen : AutoHierarchy
{
    [Authored] TouchArea? m_collider;
    [Authored, Plays("In", "Out", "On", "Off")] Animator? m_anime;

    public TouchArea? Collider => m_collider;
    public Animator? Anime => m_anime;

    public void In(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        Play("In", finishDel, updateDel);
    public void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        Play("Out", finishDel, updateDel);
    [ForPatches] public void On(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        Play("On", finishDel, updateDel);
    public void Off(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        Play("Off", finishDel, updateDel);

    /// <summary>Replaces what a tap does.</summary>
    public void SetDelegate(Action? onClick)
    {
        // A null action still installs a handler, one that does nothing, so passing null clears
        // the earlier action.
        if (m_collider != null) TouchEvents.Of(m_collider).Click = _ => onClick?.Invoke();
    }

    protected override void Reset()
    {
        base.Reset();
        setHierarchy(out m_collider);
        setHierarchy(out m_anime);
    }

    void Play(string state, ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        // Without an animator neither delegate is handed on, so a caller that waits for finishDel
        // gets no call.
        if (m_anime == null) return;
        var anime = AnimatorHelper.Get(m_anime);
        anime.Stop();
        anime.Play(state, finishDel, updateDel);
    }
}
