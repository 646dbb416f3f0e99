using RequestType = Quorel.Features.Friend.AppSceneFriend.RequestType;

namespace Quorel.Features.Friend;

/// <summary>The content of a dialog that shows another player and asks something about them.</summary>
public sealed class FriendDialogConfirm : Component
{
    public const string Path = "Prefab/UI/Friend/DialogContM_ConfirmFriend";

    [Authored] AppSceneFriend.CardInfo m_card = null!;
    [Authored] Label m_text = null!;

    /// <param name="onAnswer">Called when the dialog has closed; true for yes.</param>
    /// <param name="buttons">The buttons. Without a golden one the Enter key answers nothing.</param>
    public static void CreateIn(string? title, string? text, FriendData friend, Tag tagName, Action<bool> onAnswer,
        UIDialog.Button buttons = UIDialog.Button.L_Ne_Po)
    {
        var content = UIDialogManager.CreateContent<FriendDialogConfirm>(Path, tagName);
        content.m_text.Text = text ?? "";
        content.m_card.Setup(friend, tagName);
        UIDialogManager.Open(UIDialog.Icon.Caution, title, content, buttons,
            [new(SysString.No, () => onAnswer(false)), new(SysString.Yes, () => onAnswer(true))]);
    }

    /// <summary>Asks before a friendship is changed.</summary>
    public static void CreateIn(RequestType requestType, FriendData friend, Tag tagName, Action<bool> onAnswer)
    {
        var (title, text) = requestType switch
        {
            RequestType.Delete => (Fr_Dialog_Title01, Fr_Dialog_Text01),
            RequestType.Cancel => (Fr_Dialog_Title05, Fr_Dialog_Text05),
            RequestType.Deny => (Fr_Dialog_Title09, Fr_Dialog_Text09),
            RequestType.Agree => (Fr_Dialog_Title07, Fr_Dialog_Text07),
            _ => (Fr_Dialog_Title13, Fr_Dialog_Text14),
        };
        CreateIn(SysString.GetFriend(title), SysString.GetFriend(text), friend, tagName, onAnswer);
    }
}
