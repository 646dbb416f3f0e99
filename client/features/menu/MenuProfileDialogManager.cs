namespace Quorel.Features.Menu;

/// <summary>
/// The dialogs in which the player changes the texts of his profile. A filter looks for forbidden words in each text.
/// </summary>
public sealed class MenuProfileDialogManager
{
    public enum InputDialogType { UserName, HeroineName, Comment }

    public const string Path = "Prefab/UI/Menu/DialogContM_InputText";

    readonly UIDialogUIInput?[] m_plates = new UIDialogUIInput?[3];
    Action<string>? m_typed;

    static string Current(InputDialogType kind) => kind switch
    {
        InputDialogType.UserName => SysUser.Instance.player_name,
        InputDialogType.HeroineName => SysUser.Instance.heroine_name,
        _ => SysUser.Instance.self_introduction,
    } ?? "";

    /// <param name="changed">Called with the new text when the server has it.</param>
    public void Open(InputDialogType kind, Action<string> changed)
    {
        string text = "";
        var title = kind switch
        {
            InputDialogType.UserName => Pf_Dialog_Title02,
            InputDialogType.HeroineName => Pf_Dialog_Title03,
            _ => Pf_Dialog_Title04,
        };
        var input = UIDialogManager.Content<MenuProfileInput>(Path, AppSceneMenuProfile.TagName,
            window: kind == InputDialogType.Comment ? UIDialog.Window.Large : null);
        input.Edit = typed =>
        {
            m_typed = Show;
            var plate = m_plates[(int)kind] ??= Plate(kind);
            plate.Title = title.Text();
            plate.In(text, typed: typed);
        };
        UIDialogManager.Open(UIDialog.Icon.Edit, SysString.GetProfile(title), input, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, dialog => Send(kind, text, status => Answered(dialog, status)))]);
        Show(Current(kind));

        void Show(string typed)
        {
            text = typed;
            bool banned = GreatWallFilter.Instance?.CheckHasFilterWord(typed) == true;
            input.Text = banned ? GreatWallFilter.Instance!.ReplaceFilterWord(typed) ?? "" : typed;
            UIDialog.Of(input).button
                .EnableRight(!banned && !string.IsNullOrWhiteSpace(typed) && typed != Current(kind));
        }

        void Answered(UIDialog dialog, enStatusCode status)
        {
            if (status == enStatusCode.ContainedNgword) dialog.Out(_ => Refused(() => Open(kind, changed)));
            else SysRequest.Then(() =>
            {
                if (kind == InputDialogType.UserName) CommunityManager.Instance?.UpdateUserName();
                dialog.Out(_ => changed(Current(kind)));
            })(status);
        }
    }

    UIDialogUIInput Plate(InputDialogType kind) => kind switch
    {
        InputDialogType.UserName =>
            UIDialogManager.CreateInput_10words_Anything(Typed, App.UI.Fore, AppSceneMenuProfile.TagName),
        InputDialogType.HeroineName =>
            UIDialogManager.CreateInput_5words_Anything(Typed, App.UI.Fore, AppSceneMenuProfile.TagName),
        _ => UIDialogManager.CreateInput_60words_Anything(Typed, App.UI.Fore, AppSceneMenuProfile.TagName),
    };

    void Typed(string text) => m_typed?.Invoke(text);

    static void Send(InputDialogType kind, string text, Action<enStatusCode> answered)
    {
        switch (kind)
        {
            case InputDialogType.UserName: SysRequestMenuProfile.ProfileUserName(text, answered); break;
            case InputDialogType.HeroineName: SysRequestMenuProfile.ProfileHeroineName(text, answered); break;
            default: SysRequestMenuProfile.ProfileCommentName(text, answered); break;
        }
    }

    /// <summary>
    /// Tells that the server has found a forbidden word. It knows more of them than the filter on this device.
    /// </summary>
    static void Refused(Action again) =>
        UIDialogManager.CreateError(Error_010.Text(), again, App.UI.Fore, AppSceneMenuProfile.TagName).InOnce();

    /// <summary>
    /// Asks for the player's birthday, and then whether it is right, since it can't be changed later.
    /// </summary>
    /// <param name="refused">Called when the player would rather not tell.</param>
    public static void AskBirthday(Tag tagName, Action known, Action? refused = null,
        TutorialBirthdayMain.Birthday? chosen = null) =>
        UIDialogManager.CreateBirthDay(date => UIDialogManager.Ask(UIDialog.Icon.None, Notice.Tu_Dialog_Title04.Text(),
            Notice.Tu_Dialog_Text04.Text($"{date.year}", date.month, date.day),
            new(SysString.Cancel, () => AskBirthday(tagName, known, refused, date)),
            new(SysString.OK,
                dialog => SysRequestMenuProfile.UpdateBirthday($"{date.year}-{date.month}-{date.day}",
                    SysRequest.Then(() => dialog.Out(_ => known())))), tagName, App.UI.Fore), App.UI.Fore, tagName,
            refused, chosen).InOnce();
}

/// <summary>A text that a tap lets the player change.</summary>
public sealed class MenuProfileInput : Component
{
    [Authored] Label m_label = null!;
    [Authored] TouchArea m_field = null!;

    /// <summary>
    /// Called when the player wants to change the text, with the letters that were typed before the field was clicked.
    /// </summary>
    public Action<string>? Edit { get; set; }
    public string Text { set => m_label.Text = Label.AsWritten(value); }

    protected override void Made() => TouchEvents.Of(m_field).Click += _ => Edit?.Invoke("");

    protected override void AfterTick(float step)
    {
        if (UIDialogUIInput.TypedFor(m_field) is not "" and var typed) Edit?.Invoke(typed);
    }
}
