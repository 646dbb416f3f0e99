namespace TesselLib;

// The steps of a dialog, from its opening to its end.
public abstract partial class AdvancedDialogBase
{
    /// <summary>Closes the dialog, unless it is closing already.</summary>
    public virtual void Close()
    {
        if (Step <= enStep.Display) Step = enStep.StartCloseDialogAnim;
    }

    void ChooseFirstStep()
    {
        bool isDark = s_dialogList.SkipLast(1).Any(static below => below.FilterObj.Active);
        if (IsUseFilter && isDark) ShowFilter();
        Step = IsUseFilter && !isDark ? enStep.StartOpenFilterAnim : enStep.StartOpenDialogAnim;
    }

    void ShowFilter()
    {
        FilterObj.Active = true;
        FilterAnimator.Play(FILTER_ANIM_ON, startShare: 0);
    }

    /// <summary>Whether the filter's animation has ended. A filter that another dialog has hidden has none.</summary>
    bool IsFilterDone => !FilterObj.Active || FilterAnimator.Progress >= 1;

    protected override void Tick(float step)
    {
        if (Step is not (enStep.None or enStep.Display) && Advance()) Step++;
        OnUpdate();
    }

    /// <summary>Does this frame's part of the step. Returns true when the next step is due.</summary>
    bool Advance()
    {
        switch (Step)
        {
            case enStep.StartOpenFilterAnim:
                FilterObj.Active = true;
                FilterAnimator.Play(FILTER_ANIM_IN, startShare: 0);
                return true;
            case enStep.PlayingOpenFilterAnim: return IsFilterDone;
            case enStep.StartOpenDialogAnim:
                DialogAnimator.Play(WINDOW_ANIM_IN, startShare: 0);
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
                DialogAnimator.Play(WINDOW_ANIM_OUT, startShare: 0);
                OnExecOnCloseAnimStart();
                return true;
            case enStep.PlayingCloseDialogAnimFirst:
                OnExecOnCloseAnimStartNextFrame();
                return true;
            case enStep.PlayingCloseDialogAnim: return DialogAnimator.Progress >= 1 && HandOverFilter();
            case enStep.StartCloseFilterAnim:
                FilterAnimator.Play(FILTER_ANIM_OUT, startShare: 0);
                return true;
            case enStep.PlayingCloseFilterAnim:
                if (!IsFilterDone) return false;
                FinishClosing();
                return true;
            default: // Fin
                DiscardDialog();
                return false;
        }
    }

    void HideFilterBelow()
    {
        if (!IsUseFilter) return;
        foreach (var lowerDialog in s_dialogList.TakeWhile(other => other != this))
            lowerDialog.FilterObj.Active = false;
    }

    /// <summary>
    /// Hands the filter over to the dialog below when the window is gone. Returns true when there is no such dialog,
    /// and the filter has to fade out as the next step.
    /// </summary>
    bool HandOverFilter()
    {
        if (!IsUseFilter)
        {
            FinishClosing();
            Step = enStep.Fin;
            return false;
        }
        if (s_dialogList.FindLast(other => other != this && other.IsUseFilter) is not { } lowerDialog) return true;
        lowerDialog.ShowFilter();
        FinishClosing();
        DiscardDialog();
        return false;
    }

    void FinishClosing()
    {
        RemoveFromDialogList();
        OnExecOnCloseAnimFinish();
    }

    void DiscardDialog()
    {
        Object.Discard();
        Step = enStep.None;
    }
}
