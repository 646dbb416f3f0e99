namespace Quorel.Features.Menu;

/// <summary>
/// The dialogs in which the player changes the texts of his profile. A filter looks for forbidden words in each text.
/// </summary>
public sealed class MenuProfileDialogManager
{
    public enum InputDialogType { UserName, HeroineName, Comment }

    public const string Path = "Prefab/UI/Menu/DialogContM_InputText";

    readonly UIDialogUIInput?[] m_inputDialogs = new UIDialogUIInput?[3];
    Action<string>? m_onTyped;

    static string CurrentText(InputDialogType kind) => kind switch
    {
        InputDialogType.UserName => SysUser.Instance.player_name,
        InputDialogType.HeroineName => SysUser.Instance.heroine_name,
        _ => SysUser.Instance.self_introduction,
    } ?? "";

    /// <param name="onChanged">Called with the new text when the server has it.</param>
    public void Open(InputDialogType inputType, Action<string> onChanged)
    {
        string text = "";
        var title = inputType switch
        {
            InputDialogType.UserName => Pf_Dialog_Title02,
            InputDialogType.HeroineName => Pf_Dialog_Title03,
            _ => Pf_Dialog_Title04,
        };
        var input = UIDialogManager.CreateContent<MenuProfileInput>(Path, AppSceneMenuProfile.TagName,
            window: inputType == InputDialogType.Comment ? UIDialog.Window.Large : null);
        input.OnEdit = typedText =>
        {
            m_onTyped = Show;
            var inputDialog = m_inputDialogs[(int)inputType] ??= CreateInputDialog(inputType);
            inputDialog.Title = title.Text();
            inputDialog.In(text, typedText: typedText);
        };
        UIDialogManager.Open(UIDialog.Icon.Edit, SysString.GetProfile(title), input, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel),
                new(SysString.OK, dialog => Send(inputType, text, status => OnAnswer(dialog, status)))]);
        Show(CurrentText(inputType));

        void Show(string typedText)
        {
            text = typedText;
            bool isForbidden = GreatWallFilter.Instance?.CheckHasFilterWord(typedText) == true;
            input.Text = isForbidden ? GreatWallFilter.Instance!.ReplaceFilterWord(typedText) ?? "" : typedText;
            UIDialog.Of(input).button
                .EnableRight(!isForbidden && !string.IsNullOrWhiteSpace(typedText)
                    && typedText != CurrentText(inputType));
        }

        void OnAnswer(UIDialog dialog, enStatusCode status)
        {
            var handleOtherStatus = SysRequest.OnSuccess(() =>
            {
                if (inputType == InputDialogType.UserName) CommunityManager.Instance?.UpdateUserName();
                dialog.Out(_ => onChanged(CurrentText(inputType)));
            });
            if (status == enStatusCode.ContainedNgword)
                dialog.Out(_ => TellForbiddenWord(() => Open(inputType, onChanged)));
            else handleOtherStatus(status);
        }
    }

    UIDialogUIInput CreateInputDialog(InputDialogType kind) => kind switch
    {
        InputDialogType.UserName =>
            UIDialogManager.CreateInput_10words_Anything(OnTyped, App.UI.Fore, AppSceneMenuProfile.TagName),
        InputDialogType.HeroineName =>
            UIDialogManager.CreateInput_5words_Anything(OnTyped, App.UI.Fore, AppSceneMenuProfile.TagName),
        _ => UIDialogManager.CreateInput_60words_Anything(OnTyped, App.UI.Fore, AppSceneMenuProfile.TagName),
    };

    void OnTyped(string text) => m_onTyped?.Invoke(text);

    static void Send(InputDialogType kind, string text, Action<enStatusCode> onAnswer)
    {
        switch (kind)
        {
            case InputDialogType.UserName: SysRequestMenuProfile.ProfileUserName(text, onAnswer); break;
            case InputDialogType.HeroineName: SysRequestMenuProfile.ProfileHeroineName(text, onAnswer); break;
            default: SysRequestMenuProfile.ProfileCommentName(text, onAnswer); break;
        }
    }

    /// <summary>
    /// Tells that the server has found a forbidden word. The server knows more such words than the filter on this
    /// device.
    /// </summary>
    static void TellForbiddenWord(Action onClosed) =>
        UIDialogManager.CreateError(Error_010.Text(), onClosed, App.UI.Fore, AppSceneMenuProfile.TagName).InOnce();

    /// <summary>
    /// Asks for the player's birthday and has the player confirm it, because a birthday can't be changed later.
    /// </summary>
    /// <param name="onRefused">Called when the player would rather not tell.</param>
    public static void AskBirthday(Tag tagName, Action onKnown, Action? onRefused = null,
        TutorialBirthdayMain.Birthday? chosenDate = null) =>
        UIDialogManager.CreateBirthDay(date => UIDialogManager.Ask(UIDialog.Icon.None, Notice.Tu_Dialog_Title04.Text(),
            Notice.Tu_Dialog_Text04.Text($"{date.year}", date.month, date.day),
            new(SysString.Cancel, () => AskBirthday(tagName, onKnown, onRefused, date)),
            new(SysString.OK,
                dialog => SysRequestMenuProfile.UpdateBirthday($"{date.year}-{date.month}-{date.day}",
                    SysRequest.OnSuccess(() => dialog.Out(_ => onKnown())))), tagName, App.UI.Fore),
            App.UI.Fore, tagName, onRefused, chosenDate).InOnce();
}

/// <summary>A text that a tap lets the player change.</summary>
public sealed class MenuProfileInput : Component
{
    [Authored] Label m_label = null!;
    [Authored] TouchArea m_field = null!;

    /// <summary>
    /// Called when the player wants to change the text, with the letters that were typed before the field was clicked.
    /// </summary>
    public Action<string>? OnEdit { get; set; }
    public string Text { set => m_label.Text = Label.EscapeColourCodes(value); }

    protected override void Made() => TouchEvents.Of(m_field).Click += _ => OnEdit?.Invoke("");

    protected override void AfterTick(float step)
    {
        if (UIDialogUIInput.GetTypedText(m_field) is not "" and var typedText) OnEdit?.Invoke(typedText);
    }
}
