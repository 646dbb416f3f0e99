namespace Quorel.Ui.Chrome;

/// <summary>A piece of the interface's frame that slides in and out.</summary>
public abstract class ChromePart : Component
{
    [Authored, Plays("In", "Out", "On", "Off")] protected Animator m_animeMain = null!;
    AnimatorHelper? m_anime;

    /// <summary>Plays an animation state. A state that still runs is stopped, and its callbacks are dropped.</summary>
    protected void play(string state, Action? onFinished, ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        m_anime ??= AnimatorHelper.Get(m_animeMain);
        m_anime.Stop();
        m_anime.Play(state, finishedObject =>
        {
            onFinished?.Invoke();
            finishDel?.Invoke(Object);
        }, updateDel);
    }

    protected void showAndPlay(string state, ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        Object.Active = true;
        play(state, onFinished: null, finishDel, updateDel);
    }

    protected void playAndHide(string state, ObjectDelegate? finishDel,
        ObjectDelegate? updateDel, Action? onHidden = null) => play(state, () =>
        {
            Object.Active = false;
            onHidden?.Invoke();
        }, finishDel, updateDel);
}
