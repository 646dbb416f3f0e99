namespace Quorel.Features.Title;

/// <summary>Asks whether a new player wants to read how it all began.</summary>
public sealed class TitleDialogPrologueSkip : TitleDialog
{
    bool m_isSkip;

    public static void CreateIn(Action<TitleDialogPrologueSkip> created) => Build(
        static () => CreateDialogSimple(UIDialog.Window.Middle, UIDialog.Icon.None, UIDialog.Button.S_Ne_Po,
            Tu_Dialog_Title01.Text(), App.UI.Fore),
        static (question, dialog) =>
        {
            ((UIDialogSimple)dialog).Text = Tu_Dialog_Text01.Text();
            question.SetDialogReadSkip(dialog, question.finish);
        }, created);

    protected override bool onCancel() => m_isSkip = true;

    protected override bool onOk()
    {
        m_isSkip = false;
        return true;
    }

    void finish()
    {
        if (!m_isSkip) AppSceneTitle.Instance!.NextScene?.Invoke();
        else
            SysRequestTutorial.SetMainTutorialID(TutorialStep.FirstDraw,
                SysRequest.Then(static () => AppSceneTitle.Instance?.NextScene?.Invoke()));
    }
}
