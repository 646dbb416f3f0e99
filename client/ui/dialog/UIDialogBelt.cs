using System.Diagnostics.CodeAnalysis;

namespace Quorel.Ui.Dialog;

/// <summary>
/// A strip with a line of text that slides in, stays until it can have been read and leaves; a tap sends it away at
/// once.
/// </summary>
public sealed class UIDialogBelt : Component
{
    /// <summary>
    /// How many letters can be read while the state "On" plays, and how many more in each further second.
    /// </summary>
    const int InitialLetters = 24, LettersPerSecond = 17;

    [Authored] Label m_label = null!;
    [Authored, Plays("In", "On", "Out", "Off")] Animator m_animeMain = null!;
    [Authored] TouchArea m_col = null!;
    ObjectDelegate? m_finishDel, m_updateDel;
    AnimatorHelper m_anime = null!;
    Routine? m_leaveRoutine;

    /// <summary>The text of the strip. Setting null changes nothing.</summary>
    [AllowNull]
    public string Text
    {
        get => m_label.Text;
        set { if (value != null) m_label.Text = value; }
    }

    public void Init()
    {
        m_anime = AnimatorHelper.Get(m_animeMain);
        AppClickSoundEventClick.Get(m_col.Object).Click += _ => Play("Off", OnHidden);
        Object.Active = false;
    }

    public void In(string? beltText, ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        Object.Active = true;
        Panel.BringToFront(Object);
        Text = beltText;
        (m_finishDel, m_updateDel) = (finishDel, updateDel);
        Play("In", _ => Play("On", _ => m_leaveRoutine = Run(LeaveWhenRead())));
    }

    IEnumerator LeaveWhenRead()
    {
        int unreadLetters = Math.Max(0, Text.Length - InitialLetters);
        yield return Wait.Seconds((float)unreadLetters / LettersPerSecond);
        Play("Out", OnHidden);
    }

    void Play(string state, ObjectDelegate onFinished)
    {
        m_leaveRoutine?.Stop();
        m_anime.Stop();
        m_anime.Play(state, onFinished, m_updateDel);
    }

    void OnHidden(SceneObject finishedObject)
    {
        Object.Active = false;
        m_finishDel?.Invoke(finishedObject);
    }
}
