using RequestType = Quorel.Features.Friend.AppSceneFriend.RequestType;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

/// <summary>Asks about another player, whom it shows.</summary>
public sealed class FriendDialogConfirm : Component
{
    public const string Path = "Prefab/UI/Friend/DialogContM_ConfirmFriend";

    [Authored] AppSceneFriend.CardInfo m_card = null!;
    [Authored] Label m_text = null!;

    /// <param name="answered">When it has closed; true for yes.</param>
    public static void CreateIn(string? title, string? text, FriendData friend, string tagName, Action<bool> answered)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Middle, UIDialog.Icon.Caution, title, Path, UIDialog.Button.L_Ne_Po, SysString.No, _ =>
            Close(false), SysString.Yes, _ => Close(true),
            App.UI.Front, tagName);
        var content = dialog.ui!.First<FriendDialogConfirm>()!;
        content.m_text.Text = text ?? "";
        content.m_card.Setup(friend, tagName);
        dialog.In();

        void Close(bool yes) => dialog.Out(_ =>
        {
            dialog.Object.Discard();
            answered(yes);
        });
    }

    /// <summary>Before something is done to a friendship.</summary>
    public static void CreateIn(RequestType type, FriendData friend, string tagName, Action<bool> answered)
    {
        var (title, text) = type switch
        {
            RequestType.Delete => (Words.Fr_Dialog_Title01, Words.Fr_Dialog_Text01),
            RequestType.Cancel => (Words.Fr_Dialog_Title05, Words.Fr_Dialog_Text05),
            RequestType.Deny => (Words.Fr_Dialog_Title09, Words.Fr_Dialog_Text09),
            RequestType.Agree => (Words.Fr_Dialog_Title07, Words.Fr_Dialog_Text07),
            _ => (Words.Fr_Dialog_Title13, Words.Fr_Dialog_Text14),
        };
        CreateIn(SysString.GetFriend(title), SysString.GetFriend(text), friend, tagName, answered);
    }
}
