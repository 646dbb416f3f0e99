using System.Text.RegularExpressions;

namespace Quorel.Ui.Dialog;

/// <summary>
/// A plate on which the player types. OK or a tap beside the plate reports the text and closes the plate; the back key
/// closes it without a report.
/// </summary>
public sealed partial class UIDialogUIInput : Component, IDialogButtonBar
{
    public enum Type { Alphanumeric, Integer, All }

    [Authored] public InputField UiInput = null!;
    [Authored, Plays("In", "Out")] public Animator Anime = null!;

    /// <summary>The touch area of the plate itself, which is on only while the plate is fully open.</summary>
    [Authored] public TouchArea FrontCollider = null!;

    /// <summary>The touch area around the plate, which keeps touches from what lies behind.</summary>
    [Authored] public TouchArea BackCollider = null!;
    [Authored] public CommonButton Ok = null!;

    /// <summary>The labels for what the text is, and for how many of the allowed letters are used.</summary>
    [Authored] Label m_for = null!, m_count = null!;

    Action<string>? m_valueChange;
    string m_initialText = "";
    int m_wordCount;
    Type m_type;
    bool m_stateOut;
    ref bool IsLeaving => ref m_stateOut;

    /// <param name="valueChange">Called with the text that was entered.</param>
    public void Additional(int letterCount, Type inputType, Action<string>? valueChange)
    {
        m_valueChange = valueChange;
        Reset(letterCount, inputType);
        UiInput.Hint = Common.TapToEnter.Text();
        UiInput.Submitted += Submit;
        UiInput.Changed += change;
        Ok.SetDelegate(_ => Submit());
        Ok.SetLabel(SysString.OK ?? "");
        TouchEvents.Of(FrontCollider).Click = _ => UiInput.IsSelected = true;
        TouchEvents.Of(BackCollider).Click = _ =>
        {
            // While the plate still opens, a finger on the plate touches the area around it instead.
            if (!FrontCollider.Enabled) return;
            if (UiInput.Value == m_initialText) Out();
            else Submit();
        };
        Object.Active = false;
    }

    /// <summary>The text above the input line, such as "Your name".</summary>
    public string Title { set => m_for.Text = value; }

    /// <summary>Sets how many and which letters may be typed, from the next opening on.</summary>
    public void Reset(int letterCount, Type type) => (m_wordCount, m_type) = (letterCount, type);

    /// <summary>Stands for the backspace key in the result of <see cref="GetTypedText"/>.</summary>
    const char BackspaceMark = '\b';

    /// <summary>
    /// The letters that the player types before clicking on a field; empty when something lies over the field.
    /// </summary>
    public static string GetTypedText(TouchArea field)
    {
        var touches = Scene.Current.Touches;
        int backspaceCount = touches.CountPresses(Key.Backspace);
        var typedText = backspaceCount > 0 ? new string(BackspaceMark, backspaceCount) : touches.TypedLetters;
        bool hasTyped = backspaceCount > 0 || !typedText.IsWhiteSpace();
        if (!hasTyped || AppUIManager.GetCamera(field.Object) is not { } camera) return "";
        var fieldPosition = camera.SceneToScreen(field.Object.ScenePosition).AsVector2();
        bool isFieldOnTop = TouchSystem.Instance.FindTouched(fieldPosition, out _) == field.Object;
        return isFieldOnTop ? typedText.ToString() : "";
    }

    /// <param name="defaultStr">The text that already stands there, in full even when it is too long to be
    /// typed.</param>
    /// <param name="typedText">What the player typed to open the plate, see <see cref="GetTypedText"/>.</param>
    public void In(string defaultStr = "", ObjectDelegate? finishDel = null,
        ObjectDelegate? updateDel = null, string typedText = "")
    {
        Object.Active = true;
        Panel.BringToFront(Object);
        // The text that already stands there may break the rules for what is typed.
        UiInput.Limit = 0;
        UiInput.Check = InputCheck.None;
        UiInput.Value = m_initialText = defaultStr;
        UiInput.Limit = m_wordCount;
        UiInput.Check = m_type switch
        {
            Type.Integer => InputCheck.Integer,
            Type.Alphanumeric => InputCheck.LettersAndDigits,
            _ => InputCheck.None,
        };
        if (typedText.StartsWith(BackspaceMark))
        {
            int erasedLetterCount = Math.Min(typedText.Length, UiInput.Value.Length);
            UiInput.Value = UiInput.Value[..^erasedLetterCount];
        }
        else if (typedText != "") UiInput.Value += typedText;
        UiInput.IsSelected = true;
        ShowLetterCount();
        BackCollider.Enabled = true;
        FrontCollider.Enabled = false;
        Play("In", finishedObject =>
        {
            FrontCollider.Enabled = true;
            finishDel?.Invoke(finishedObject);
        }, updateDel);
    }

    public void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null)
    {
        IsLeaving = true;
        UiInput.IsSelected = false;
        FrontCollider.Enabled = false;
        Play("Out", finishedObject =>
        {
            IsLeaving = false;
            BackCollider.Enabled = false;
            Object.Active = false;
            finishDel?.Invoke(finishedObject);
        }, updateDel);
    }

    public bool IsPress => FrontCollider.Enabled && !AppAndroidBackManager.IsCovered(Ok.Collider!);

    public void ForcePress()
    {
        if (!IsLeaving) Out();
    }

    public bool HasButton(string? caption) => false;

    /// <summary>Reports the entered text, without blanks around it, and closes the plate.</summary>
    public void Submit()
    {
        if (IsLeaving) return;
        m_valueChange?.Invoke(UiInput.Value.Trim());
        Out();
    }

    // Fonts and server know no characters beyond Unicode's basic plane: both halves of such a character become boxes.
    void change()
    {
        UiInput.Value = UnwantedCharacters().Replace(UiInput.Value.Replace("\n", ""), "■");
        ShowLetterCount();
    }

    void ShowLetterCount() => m_count.Text = $"{UiInput.Value.Length}/{m_wordCount}";

    void Play(string state, ObjectDelegate finish, ObjectDelegate? update)
    {
        var anime = AnimatorHelper.Get(Anime);
        anime.Stop();
        anime.Play(state, finish, update);
    }

    [GeneratedRegex(@"[\u005C]|[\uD800-\uDBFF]|[\uDC00-\uDFFF]")]
    private static partial Regex UnwantedCharacters();
}
