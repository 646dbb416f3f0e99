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
        bool isScreenDarkened = s_dialogList.SkipLast(1).Any(static below => below.FilterObj.Active);
        if (IsUseFilter && isScreenDarkened) ShowFilter();
        Step = IsUseFilter && !isScreenDarkened ? enStep.StartOpenFilterAnim : enStep.StartOpenDialogAnim;
    }

    void ShowFilter()
    {
        FilterObj.Active = true;
        FilterAnimator.Play(FILTER_ANIM_ON, startProgress: 0);
    }

    /// <summary>Whether the filter's animation has ended. A filter that another dialog has hidden has none.</summary>
    bool IsFilterDone => !FilterObj.Active || FilterAnimator.Progress >= 1;

    protected override void Tick(float step)
    {
        if (Step is not (enStep.None or enStep.Display) && TryFinishStep()) Step++;
        OnUpdate();
    }

    /// <summary>Does this frame's part of the present step. Returns whether that ends the step.</summary>
    bool TryFinishStep()
    {
        switch (Step)
        {
            case enStep.StartOpenFilterAnim:
                FilterObj.Active = true;
                FilterAnimator.Play(FILTER_ANIM_IN, startProgress: 0);
                return true;
            case enStep.PlayingOpenFilterAnim: return IsFilterDone;
            case enStep.StartOpenDialogAnim:
                DialogAnimator.Play(WINDOW_ANIM_IN, startProgress: 0);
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
                DialogAnimator.Play(WINDOW_ANIM_OUT, startProgress: 0);
                OnExecOnCloseAnimStart();
                return true;
            case enStep.PlayingCloseDialogAnimFirst:
                OnExecOnCloseAnimStartNextFrame();
                return true;
            case enStep.PlayingCloseDialogAnim: return DialogAnimator.Progress >= 1 && !TryCloseWithoutFade();
            case enStep.StartCloseFilterAnim:
                FilterAnimator.Play(FILTER_ANIM_OUT, startProgress: 0);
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
    /// Ends the dialog at once when it has no filter, or when the dialog below takes the filter over. Returns false
    /// when the filter has to fade out first.
    /// </summary>
    bool TryCloseWithoutFade()
    {
        if (!IsUseFilter)
        {
            FinishClosing();
            Step = enStep.Fin;
            return true;
        }
        if (s_dialogList.FindLast(other => other != this && other.IsUseFilter) is not { } lowerDialog) return false;
        lowerDialog.ShowFilter();
        FinishClosing();
        DiscardDialog();
        return true;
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
