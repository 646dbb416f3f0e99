using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;

namespace Quorel.Features.Member;

// The dialogs that rename a unit: one with the present name, one with a field for another name, and one that tells the
// player when a name is forbidden.
public sealed partial class MemberDialogManager
{
    UIDialogUIInput? m_unitNameChangeDialog;
    UIDialogSimple? m_inputError;
    int m_deck_no;
    string m_inputUnitNameStr = "";
    Action<string>? m_unitNameOkDel;
    Action? m_inputErrorDel;
    Action<string> m_inputDel = static _ => { };

    public UIDialog? m_unitNameDialog { get; private set; }

    /// <summary>
    /// Asks for another name for one of the casts of <see cref="MemberManager.selectUnit"/>, and sends it.
    /// </summary>
    /// <param name="okDel">Called with the name that the unit has now.</param>
    public void UnitEditNameDialogOpen(int deck_no, string unitName, Action<string>? okDel)
    {
        m_deck_no = deck_no;
        m_unitNameOkDel = okDel;
        if (m_unitNameDialog == null)
        {
            m_unitNameDialog = UIDialogManager.Create(UIDialog.Window.Small, UIDialog.Icon.Edit,
                Mb_Dialog_Title01.Text(), MemberInputUnit.Path, UIDialog.Button.S_Ne_Po,
                [new(SysString.Cancel), new(SysString.OK, _ => SendName())], App.UI.Front, MemberManager.TagName);
            m_unitNameDialog.ui!.Get<MemberInputUnit>()!
                .OnStart((name, typedText) => InputDialogOpen(name, ShowName, typedText));
        }
        ShowName(unitName);
        m_unitNameDialog.In();
    }

    /// <summary>Asks for a line of up to ten letters.</summary>
    /// <param name="del">Called with what the player has written.</param>
    /// <param name="typedText">The letters that the player typed to open the dialog.</param>
    public void InputDialogOpen(string str, Action<string> del, string typedText = "")
    {
        m_inputDel = del;
        m_unitNameChangeDialog ??= UIDialogManager.CreateInput_10words_Anything(text => m_inputDel(text),
            App.UI.Fore, MemberManager.TagName);
        m_unitNameChangeDialog.Title = Mb_Dialog_Title01.Text();
        m_unitNameChangeDialog.In(str, typedText: typedText);
    }

    /// <summary>Says that a name can't be used.</summary>
    public void InputErrorDialogOpen(Action? finishDel)
    {
        m_inputErrorDel = finishDel;
        m_inputError ??= UIDialogManager.CreateError(Error_010.Text(),
            () => m_inputErrorDel?.Invoke(), App.UI.Fore, MemberManager.TagName);
        m_inputError.In();
    }

    /// <summary>Shows a name. The button to send it only works for another name than the present one.</summary>
    void ShowName(string name)
    {
        m_inputUnitNameStr = name;
        m_unitNameDialog!.ui!.Get<MemberInputUnit>()!.OnSet(name);
        m_unitNameDialog.button.Enable(Position.Right,
            !string.IsNullOrWhiteSpace(name) && name != MemberManager.Instance!.UnitName(m_deck_no));
    }

    void SendName()
    {
        string name = m_inputUnitNameStr;
        MemberAPIManager.Instance!.DeckNameChange(MemberManager.Instance!.selectUnit, m_deck_no, name,
            () => m_unitNameDialog!.Out(_ => m_unitNameOkDel?.Invoke(name)), m_unitNameOkDel);
    }
}
