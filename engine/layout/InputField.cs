using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Layout;

/// <summary>Which letters an input field takes.</summary>
public enum InputCheck { None, Integer, LettersAndDigits }

/// <summary>A text that the player types, of one line or several.</summary>
public sealed class InputField : Component, ITouchReceiver
{
    const float BlinkDuration = 0.5f;
    string m_value = "";
    int m_caret;
    bool m_isSelected;
    float m_blinkTime;

    /// <summary>The last frame whose typed letters are in the value.</summary>
    int m_lastTypedFrame = -1;
    string m_shownText = "";

    [Authored] public Label? Label { get; set; }

    /// <summary>The most letters that the field takes; 0 for any number.</summary>
    [Authored]
    public int Limit { get; set; }
    [Authored] public InputCheck Check { get; set; }
    [Authored] public bool ManyLines { get; set; }

    /// <summary>The text that is shown while nothing is typed.</summary>
    [Authored]
    public string Hint { get; set; } = "";

    public event Action? Changed;
    public event Action? Submitted;

    public string Value
    {
        get => m_value;
        set
        {
            value = FilterText(value, MaxLength);
            if (value == m_value) return;
            m_value = value;
            m_caret = Math.Min(m_caret, value.Length);
            UpdateLabel();
            Changed?.Invoke();
        }
    }

    public bool IsSelected
    {
        get => m_isSelected;
        set => TouchSystem.Instance.Select(value ? Object : null);
    }

    protected override void Begin() => UpdateLabel();

    public void OnSelect(bool isSelected)
    {
        m_isSelected = isSelected;
        m_caret = m_value.Length;
        m_blinkTime = 0;
        UpdateLabel();
    }

    public void OnKey(Key key)
    {
        switch (key)
        {
            case Key.Left: m_caret = Math.Max(0, m_caret - 1); break;
            case Key.Right: m_caret = Math.Min(m_value.Length, m_caret + 1); break;
            case Key.Home: m_caret = 0; break;
            case Key.End: m_caret = m_value.Length; break;
            case Key.Backspace when m_caret > 0: Replace(m_caret - 1, length: 1, ""); break;
            case Key.Delete when m_caret < m_value.Length: Replace(m_caret, length: 1, ""); break;
            case Key.Paste: Replace(m_caret, length: 0, Scene.Current.Device.Clipboard); break;
            case Key.Enter when ManyLines: Replace(m_caret, length: 0, "\n"); break;
            case Key.Enter:
                // On a slow machine the last letters come in the same frame as the enter key, and belong before it.
                TakeTypedLetters();
                Submitted?.Invoke();
                break;
            default: return;
        }
        m_blinkTime = 0;
        UpdateLabel();
    }

    protected override void Tick(float step)
    {
        if (!m_isSelected) return;
        bool hasNewLetters = TakeTypedLetters();
        bool wasCaretShown = IsCaretShown;
        m_blinkTime = (m_blinkTime + Time.RealStep) % (BlinkDuration * 2);
        if (hasNewLetters || wasCaretShown != IsCaretShown) UpdateLabel();
    }

    /// <returns>False when nothing was typed, or when this frame's letters are in the value already.</returns>
    bool TakeTypedLetters()
    {
        var letters = Scene.Current.Touches.TypedLetters;
        if (letters.Length == 0 || m_lastTypedFrame == Time.Frame) return false;
        m_lastTypedFrame = Time.Frame;
        Replace(m_caret, length: 0, letters.ToString());
        return true;
    }

    void Replace(int start, int length, string replacement)
    {
        string remainingText = m_value.Remove(start, length);
        // New letters that find no room are dropped, and not the letters behind them.
        string insertedText = FilterText(replacement, MaxLength - remainingText.Length);
        string newText = FilterText(remainingText.Insert(start, insertedText), MaxLength);
        if (newText == m_value) return;
        m_caret = Math.Clamp(start + newText.Length - remainingText.Length, 0, newText.Length);
        m_value = newText;
        Changed?.Invoke();
    }

    int MaxLength => Limit > 0 ? Limit : int.MaxValue;

    /// <summary>
    /// Returns the text without letters that the check refuses, cut between whole characters when there is too little
    /// room.
    /// </summary>
    string FilterText(string text, int maxLength)
    {
        var acceptedText = new System.Text.StringBuilder(text.Length);
        foreach (var rune in text.EnumerateRunes())
        {
            bool fits = Check switch
            {
                InputCheck.Integer => rune.Value is >= '0' and <= '9' || rune.Value == '-' && acceptedText.Length == 0,
                InputCheck.LettersAndDigits => rune.IsAscii && System.Text.Rune.IsLetterOrDigit(rune),
                _ => rune.Value >= ' ' || (ManyLines && rune.Value == '\n'),
            };
            if (!fits) continue;
            if (acceptedText.Length + rune.Utf16SequenceLength > maxLength) break;
            acceptedText.Append(rune);
        }
        return acceptedText.ToString();
    }

    void UpdateLabel()
    {
        if (Label == null) return;
        string text = ComposeText();
        if (text == m_shownText) return;
        m_shownText = text;
        Label.Text = text;
    }

    /// <summary>Returns what the label shows: the value with a caret, the value alone, or the hint.</summary>
    string ComposeText()
    {
        if (!m_isSelected) return m_value.Length == 0 ? Hint : Label.EscapeColourCodes(m_value);
        // An unseen caret keeps its place, so that the letters behind it stand still.
        const string visibleCaret = "|", transparentCaret = "[00000000]|[-]";
        string caret = IsCaretShown ? visibleCaret : transparentCaret;
        return Label.EscapeColourCodes(m_value[..m_caret]) + caret + Label.EscapeColourCodes(m_value[m_caret..]);
    }

    bool IsCaretShown => m_blinkTime < BlinkDuration;
}
