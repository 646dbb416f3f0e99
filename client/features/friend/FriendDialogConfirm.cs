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
        var content = UIDialogManager.Content<FriendDialogConfirm>(Path, tagName);
        content.m_text.Text = text ?? "";
        content.m_card.Setup(friend, tagName);
        UIDialogManager.Open(UIDialog.Icon.Caution, title, content, UIDialog.Button.L_Ne_Po,
            [new(SysString.No, () => answered(false)), new(SysString.Yes, () => answered(true))]);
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
