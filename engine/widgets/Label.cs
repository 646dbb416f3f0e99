using System.Globalization;
using System.Text;
using Quorel.Engine.Text;

namespace Quorel.Engine.Widgets;

/// <summary>
/// Shows text, Latin and Japanese. <c>[RRGGBB]</c> or <c>[RRGGBBAA]</c> changes the colour of what follows, <c>[-]</c>
/// goes back.
/// </summary>
public sealed partial class Label : Widget
{
    string m_text = "";
    float m_fontSize = 20, m_maxWidth, m_lineHeight, m_effectWidth = 2, m_minFontSize;
    (float Size, float LineHeight) m_authoredSize;
    FontWeight m_weight;
    TextAlign m_align;
    TextFit m_fit;
    TextEffect m_effect;
    Colour m_effectColour = Colour.Black, m_gradientTop = Colour.White, m_gradientBottom = Colour.White;
    int m_shownLetterCount = int.MaxValue;
    Action? m_onReadyToDraw;

    /// <summary>
    /// Prepares what a player wrote for a label: brackets that would be colours stay brackets, and no letter bears more
    /// than two accents.
    /// </summary>
    public static string EscapeColourCodes(string text)
    {
        const int maxAccents = 2;
        bool mayHaveAccents = text.AsSpan().ContainsAnyInRange('\u0300', '\uFFFF');
        if (!text.Contains('[') && !mayHaveAccents) return text;
        var escapedText = new StringBuilder(text.Length);
        int accentCount = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            bool isAccent =
                Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;
            accentCount = isAccent ? accentCount + 1 : 0;
            if (accentCount > maxAccents) continue;
            escapedText.Append(rune);
            if (rune.Value == '[') escapedText.Append(BracketEscape);
        }
        return escapedText.ToString();
    }

    /// <summary>
    /// Put behind a "[" of the text itself, so that it isn't read as the beginning of a colour mark. Labels don't show
    /// this letter.
    /// </summary>
    internal const char BracketEscape = '\u0001';

    [Authored]
    public string Text
    {
        get => m_text;
        set { if (m_text != value) { m_text = value ?? ""; Relayout(); } }
    }

    /// <summary>The letters' size in the units of the interface.</summary>
    [Authored]
    public float FontSize
    {
        get => m_fontSize;
        set { if (m_fontSize != value) { m_fontSize = value; Relayout(); } }
    }

    /// <summary>
    /// The width above which letters get smaller; 0 for any. Only for labels whose size follows their text.
    /// </summary>
    [Authored]
    public float MostWidth
    {
        get => m_maxWidth;
        set { if (m_maxWidth != value) { m_maxWidth = value; Relayout(); } }
    }

    [Authored]
    public FontWeight Weight
    {
        get => m_weight;
        set { if (m_weight != value) { m_weight = value; Relayout(); } }
    }

    /// <summary>The distance from line to line; 0 takes 1.4 times the letters' size.</summary>
    [Authored]
    public float LineHeight
    {
        get => m_lineHeight;
        set { if (m_lineHeight != value) { m_lineHeight = value; Relayout(); } }
    }

    [Authored]
    public TextAlign Align
    {
        get => m_align;
        set { if (m_align != value) { m_align = value; Redraw(); } }
    }

    [Authored]
    public TextFit Fit
    {
        get => m_fit;
        set { if (m_fit != value) { m_fit = value; Relayout(); } }
    }

    [Authored]
    public TextEffect Effect
    {
        get => m_effect;
        set { if (m_effect != value) { m_effect = value; RedrawLetters(); } }
    }

    /// <summary>The outline's width around the letters, or how far the shadow falls.</summary>
    [Authored]
    public float EffectWidth
    {
        get => m_effectWidth;
        set { if (m_effectWidth != value) { m_effectWidth = value; RedrawLetters(); } }
    }

    [Authored]
    public Colour EffectColour
    {
        get => m_effectColour;
        set { if (m_effectColour != value) { m_effectColour = value; Redraw(); } }
    }

    /// <summary>The colour that the tint is multiplied with at the top of every line.</summary>
    [Authored]
    public Colour GradientTop
    {
        get => m_gradientTop;
        set { if (m_gradientTop != value) { m_gradientTop = value; Redraw(); } }
    }

    /// <summary>The colour that the tint is multiplied with at the foot of every line.</summary>
    [Authored]
    public Colour GradientBottom
    {
        get => m_gradientBottom;
        set { if (m_gradientBottom != value) { m_gradientBottom = value; Redraw(); } }
    }

    /// <summary>The number of letters that are shown, counted from the start.</summary>
    [Authored]
    public int ShownLetters
    {
        get => m_shownLetterCount;
        set { if (m_shownLetterCount != value) { m_shownLetterCount = value; Redraw(); } }
    }

    /// <summary>Called once, when the text is ready to be drawn as it is, and then forgotten.</summary>
    public Action? OnReadyToDraw
    {
        get => m_onReadyToDraw;
        set
        {
            m_onReadyToDraw = value;
            if (value != null) Redraw();
        }
    }

    /// <summary>
    /// Makes the letters smaller than authored until the text fits the label's height, but no smaller than
    /// <paramref name="minFontSize"/>.
    /// </summary>
    public void ShrinkToFit(float minFontSize = 13)
    {
        if (m_authoredSize.Size == 0) m_authoredSize = (m_fontSize, m_lineHeight);
        m_minFontSize = minFontSize;
        for (float size = m_authoredSize.Size; ; size--)
        {
            FontSize = size;
            LineHeight = m_authoredSize.LineHeight * size / m_authoredSize.Size;
            if (size <= minFontSize || TextHeight <= base.Height + 0.5f) return;
        }
    }

    /// <summary>Repeats <see cref="ShrinkToFit"/>, if there was one, after the label has got another size.</summary>
    public void ShrinkAgain()
    {
        if (m_minFontSize > 0) ShrinkToFit(m_minFontSize);
    }

    /// <summary>Cuts off the end of a text that is too high for the label, and puts the mark there.</summary>
    public void ShortenToFit(string mark = "...")
    {
        string wholeText = m_text;
        for (int length = wholeText.Length - 1; length > 0 && TextHeight > base.Height + 0.5f; length--)
            if (!char.IsHighSurrogate(wholeText[length - 1])) Text = wholeText[..length].TrimEnd() + mark;
    }

    public override float Width
    {
        get { if (m_fit == TextFit.FollowText) LayOutText(); return base.Width; }
        set => base.Width = value;
    }

    public override float Height
    {
        get { if (m_fit != TextFit.Fixed) LayOutText(); return base.Height; }
        set => base.Height = value;
    }
}
