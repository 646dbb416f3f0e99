/*
 * Collects a player number and a code, checks them here and then on the server, and opens the
 * confirmation for the account found. Each field is a button that opens its own text editor; both
 * editors report to OnTextEntered, and Edit decides beforehand which field receives the text. On
 * success the input is kept in AppSceneTitle, where TitleHandoverConfirmMain reads it for the
 * registration. The errors shown through ShowError leave this dialog open with its texts in place.
 */
using Words = Quorel.Text.FixedStringAppStringTitle.ID;

namespace Quorel.Features.Title;

/// <summary>Asks for the player number and the code that the player's other device shows.</summary>
public sealed class TitleHandoverInputMain : TitleDialog
{
    /// <summary>
    /// Nine digits fit a uint: 999999999 is below its maximum of 4294967295.
    /// </summary>
    const int CodeLength = 8, UserIdLength = 9;

    [Authored] public InputButton m_code = null!, m_userID = null!;

    Action<string>? m_inputDel;
    UIDialogUIInput? m_dialogInputAlphanumeric, m_dialogInputInteger;
    UIDialogSimple? m_dialogError;
    TitleHandoverConfirmMain? m_dialogConfirm;

    public static void CreateIn(Action<TitleHandoverInputMain> onCreated) =>
        CreateAndOpen(static () => CreateDialog(UIDialog.Window.Large, UIDialog.Icon.Info, UIDialog.Button.S_Ne_Po,
            Ti_Btn_InputCode.Text(), "Prefab/UI/Title/DialogContL_Handover_Input", App.UI.Fore),
            static (input, dialog) => input.SetDialogOkCancel(dialog, finishDel: null), onCreated);

    protected override void Begin()
    {
        m_code.m_label.Text = m_userID.m_label.Text = "";
        AppClickSoundEventClick.Get(m_code.m_btn.Object).Click += _ =>
            Edit(m_dialogInputAlphanumeric ??= UIDialogManager.CreateInput_oneLine_Alphanumeric(
                CodeLength, OnTextEntered, App.UI.Overlay, AppSceneTitle.TagName), m_code);
        AppClickSoundEventClick.Get(m_userID.m_btn.Object).Click += _ =>
            Edit(m_dialogInputInteger ??= UIDialogManager.CreateInput_oneLine_Integer(
                UserIdLength, OnTextEntered, App.UI.Overlay, AppSceneTitle.TagName), m_userID);
    }

    void OnTextEntered(string text) => m_inputDel?.Invoke(text);

    void Edit(UIDialogUIInput editor, InputButton field)
    {
        // Replaces the target before the editor opens, or the text would go to the field edited
        // before.
        m_inputDel = text => field.m_label.Text = text;
        editor.Title = SysString.GetTitle(field == m_code ? Ti_Heading02 : Ti_Head_Id) ?? "";
        editor.In(field.m_label.Text);
    }

    protected override bool onCancel()
    {
        FinishDel = null;
        return true;
    }

    protected override bool onOk()
    {
        FinishDel = null;
        string userId = m_userID.m_label.Text, code = m_code.m_label.Text;
        // NumberStyles.None takes digits alone, so an empty text, "-5" or " 12" is refused. The
        // next check refuses this device's own account and ignores case in the code, so "ab1"
        // matches "AB1".
        if (!uint.TryParse(userId, NumberStyles.None, CultureInfo.InvariantCulture, out uint publicId) || code == "")
            ShowError(Ti_Dialog_Text01);
        else if (publicId == SysUser.Instance.public_id
            && code.Equals(SysUser.Instance.transfer_code, StringComparison.OrdinalIgnoreCase))
            ShowError(Ti_Dialog_Text05);
        else SysRequestHandover.Check(publicId, code, status =>
        {
            switch (status)
            {
                case enStatusCode.BadRequest or enStatusCode.Conflict: ShowError(Ti_Dialog_Text01); break;
                case enStatusCode.TimeOver: ShowError(Ti_Dialog_Text07); break;
                default:
                    // A success and all other failures arrive here, and OnSuccess calls the
                    // handler only for the success.
                    var handleAnswer = SysRequest.OnSuccess(Calls.TransferCheck, answer =>
                    {
                        AppSceneTitle.Instance!.Public_id = userId;
                        AppSceneTitle.Instance.Transfer_code = code;
                        // The confirmation waits until this dialog has closed, which OnFinish
                        // brings about because onOk returns false.
                        FinishDel = () => ShowConfirmation(answer);
                        OnFinish();
                    });
                    handleAnswer(status);
                    break;
            }
        });
        return false;
    }

    void ShowConfirmation(Api.Transfer.Check.Response.Main account)
    {
        if (m_dialogConfirm != null)
        {
            // The kept dialog still shows the account checked before, so it is filled first.
            m_dialogConfirm.Setup(account);
            m_dialogConfirm.Dialog!.In();
        }
        else
        {
            TitleHandoverConfirmMain.CreateIn(dialog =>
            {
                m_dialogConfirm = dialog;
                dialog.Setup(account);
            });
        }
    }

    void ShowError(Words text)
    {
        // One dialog serves for all errors here, so its text is set at each use.
        m_dialogError ??= UIDialogManager.CreateError("", animeFinishDel: null, App.UI.Overlay, AppSceneTitle.TagName);
        m_dialogError.Text = SysString.GetTitle(text);
        m_dialogError.In();
    }
}
