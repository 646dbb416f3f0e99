namespace Quorel.Features.Friend;

/// <summary>The content of a dialog that finds a player by the number that they tell their friends.</summary>
public sealed class FriendDialogInput : Component
{
    public const string Path = "Prefab/UI/Friend/DialogContS_InputId";
    const int MaxDigits = 12;

    [Authored] Label m_labelId = null!;
    [Authored] TouchArea m_buttonId = null!;
    UIDialogUIInput? m_input;
    Action<FriendData> m_onFound = null!;
    Tag m_tagName;

    /// <summary>Makes the dialog. It can be opened again and again, and keeps the number that was typed last.</summary>
    /// <param name="onFound">Called with the player, when the dialog has closed and the pictures of the profile are
    /// there.</param>
    public static UIDialog Create(Tag tagName, Action<FriendData> onFound)
    {
        var dialog = UIDialogManager.Create(UIDialog.Window.Small, UIDialog.Icon.Edit, Fr_Dialog_Title15.Text(), Path,
            UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel),
                new(SysString.OK, static dialog => dialog.ui!.FindFirst<FriendDialogInput>()!.Search())],
            App.UI.Fore, tagName);
        var content = dialog.ui!.FindFirst<FriendDialogInput>()!;
        content.m_onFound = onFound;
        content.m_tagName = tagName;
        content.m_labelId.Text = "";
        AppClickSoundEventClick.Get(content.m_buttonId.Object).Click += _ => content.Edit("");
        return dialog;
    }

    protected override void AfterTick(float step)
    {
        if (UIDialogUIInput.GetTypedText(m_buttonId) is not "" and var typedText) Edit(typedText);
    }

    void Edit(string typedText)
    {
        m_input ??= UIDialogManager.CreateInput_oneLine_Integer(MaxDigits, text => m_labelId.Text = text,
            App.UI.Overlay, m_tagName);
        m_input.Title = Fr_Dialog_Title15.Text();
        m_input.In(m_labelId.Text, typedText: typedText);
    }

    void Search()
    {
        if (uint.TryParse(m_labelId.Text, out uint publicId)) SysRequestFriend.Search(publicId, OnSearchAnswer);
        else TellNotFound();
    }

    void OnSearchAnswer(enStatusCode status)
    {
        if (status == enStatusCode.PlayerNotFound) TellNotFound();
        else SysRequest.OnSuccess(Calls.FriendSearch, answer =>
        {
            if (FriendData.CreateSearchs(answer.guest_list).FirstOrDefault() is { } friend)
                Run(CloseWhenDownloaded(friend));
            else TellNotFound();
        })(status);
    }

    System.Collections.IEnumerator CloseWhenDownloaded(FriendData friend)
    {
        friend.Download();
        while (AppResourceManager.IsDownload) yield return null;
        UIDialog.Of(this).Out(_ => m_onFound(friend));
    }

    void TellNotFound() =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, Fr_Dialog_Title16.Text(), Fr_Dialog_Text16.Text(),
            m_tagName, ui: App.UI.Overlay);
}
