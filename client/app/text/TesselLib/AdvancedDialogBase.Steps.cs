namespace TesselLib;

// From the opening to the end, one step after the other.
public abstract partial class AdvancedDialogBase
{
    /// <summary>A dialog that is closing already goes on with it.</summary>
    public virtual void Close()
    {
        if (Step <= enStep.Display) Step = enStep.StartCloseDialogAnim;
    }

    void ChooseFirstStep()
    {
        m_isPrevFilterOff = IsUseFilter && s_dialogList.SkipLast(1).Any(static below => below.FilterObj.Active);
        if (m_isPrevFilterOff) ShowFilter();
        Step = IsUseFilter && !m_isPrevFilterOff ? enStep.StartOpenFilterAnim : enStep.StartOpenDialogAnim;
    }

    void ShowFilter()
    {
        FilterObj.Active = true;
        FilterAnimator.Play(FILTER_ANIM_ON, 0);
    }

    protected override void Tick(float step)
    {
        if (Step is not (enStep.None or enStep.Display) && Advance()) Step++;
        OnUpdate();
    }

    /// <summary>Does this frame's part; true when the next step is due.</summary>
    bool Advance()
    {
        switch (Step)
        {
            case enStep.StartOpenFilterAnim:
                FilterObj.Active = true;
                FilterAnimator.Play(FILTER_ANIM_IN, 0);
                return true;
            case enStep.PlayingOpenFilterAnim: return FilterAnimator.Progress >= 1;
            case enStep.StartOpenDialogAnim:
                DialogAnimator.Play(WINDOW_ANIM_IN, 0);
                OnExecOnOpenAnimStart();
                HideFilterBelow();
                return true;
            case enStep.PlayingOpenDialogAnimFirst:
                OnExecOnOpenAnimStartNextFrame();
                return true;
            case enStep.PlayingOpenDialogAnim:
                if (DialogAnimator.Progress < 1) return false;
                OnExecOnOpenAnimFinish();
                return true;
            case enStep.StartCloseDialogAnim:
                DialogAnimator.Play(WINDOW_ANIM_OUT, 0);
                OnExecOnCloseAnimStart();
                return true;
            case enStep.PlayingCloseDialogAnimFirst:
                OnExecOnCloseAnimStartNextFrame();
                return true;
            case enStep.PlayingCloseDialogAnim: return DialogAnimator.Progress >= 1 && LeaveFilter();
            case enStep.StartCloseFilterAnim:
                FilterAnimator.Play(FILTER_ANIM_OUT, 0);
                return true;
            case enStep.PlayingCloseFilterAnim:
                if (FilterAnimator.Progress < 1) return false;
                Leave();
                return true;
            default: // Fin
                End();
                return false;
        }
    }

    void HideFilterBelow()
    {
        if (!m_isPrevFilterOff) return;
        m_isPrevFilterOff = false;
        foreach (var below in s_dialogList.TakeWhile(other => other != this)) below.FilterObj.Active = false;
    }

    /// <summary>The window is gone. A dialog below takes the filter over at once; without one it fades out, which is the next step.</summary>
    bool LeaveFilter()
    {
        if (!IsUseFilter)
        {
            Leave();
            Step = enStep.Fin;
            return false;
        }
        if (s_dialogList.FindLast(other => other != this && other.IsUseFilter) is not { } below) return true;
        below.ShowFilter();
        Leave();
        End();
        return false;
    }

    void Leave()
    {
        s_dialogList.Remove(this);
        AdvancedDialogManager.GetInstance()?.RemoveDialogInDictionaryDialog(Handle);
        OnExecOnCloseAnimFinish();
    }

    void End()
    {
        Object.Discard();
        Step = enStep.None;
    }
}
