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
    float m_size = 20, m_mostWidth, m_lineHeight, m_effectWidth = 2, m_least;
    (float Size, float LineHeight) m_usual;
    FontWeight m_weight;
    TextAlign m_align;
    TextFit m_fit;
    TextEffect m_effect;
    Colour m_effectColour = Colour.Black, m_top = Colour.White, m_bottom = Colour.White;
    int m_shown = int.MaxValue;
    Action? m_rebuilt;

    /// <summary>
    /// Prepares what a player wrote for a label: brackets that would be colours stay brackets, and no letter bears more
    /// than two accents.
    /// </summary>
    public static string AsWritten(string text)
    {
        const int mostAccents = 2;
        if (!text.Contains('[') && !text.AsSpan().ContainsAnyInRange('\u0300', '\uFFFF')) return text;
        var written = new StringBuilder(text.Length);
        int accents = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            accents = Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
                ? accents + 1
                : 0;
            if (accents > mostAccents) continue;
            written.Append(rune);
            if (rune.Value == '[') written.Append(NoMark);
        }
        return written.ToString();
    }

    /// <summary>Stands behind a bracket that is no colour. Labels don't show it.</summary>
    internal const char NoMark = '\u0001';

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
        get => m_size;
        set { if (m_size != value) { m_size = value; Relayout(); } }
    }

    /// <summary>
    /// The width above which letters get smaller; 0 for any. Only for labels whose size follows their text.
    /// </summary>
    [Authored]
    public float MostWidth
    {
        get => m_mostWidth;
        set { if (m_mostWidth != value) { m_mostWidth = value; Relayout(); } }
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
        set { if (m_effect != value) { m_effect = value; Reletter(); } }
    }

    /// <summary>The outline's width around the letters, or how far the shadow falls.</summary>
    [Authored]
    public float EffectWidth
    {
        get => m_effectWidth;
        set { if (m_effectWidth != value) { m_effectWidth = value; Reletter(); } }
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
        get => m_top;
        set { if (m_top != value) { m_top = value; Redraw(); } }
    }

    /// <summary>The colour that the tint is multiplied with at the foot of every line.</summary>
    [Authored]
    public Colour GradientBottom
    {
        get => m_bottom;
        set { if (m_bottom != value) { m_bottom = value; Redraw(); } }
    }

    /// <summary>The number of letters that are shown, counted from the start.</summary>
    [Authored]
    public int ShownLetters
    {
        get => m_shown;
        set { if (m_shown != value) { m_shown = value; Redraw(); } }
    }

    /// <summary>Called once, when the text is ready to be drawn as it is, and then forgotten.</summary>
    public Action? Rebuilt
    {
        get => m_rebuilt;
        set
        {
            m_rebuilt = value;
            if (value != null) Redraw();
        }
    }

    /// <summary>
    /// Makes the letters smaller than authored until the text fits the label's height, but no smaller than
    /// <paramref name="least"/>.
    /// </summary>
    public void Shrink(float least = 13)
    {
        if (m_usual.Size == 0) m_usual = (m_size, m_lineHeight);
        m_least = least;
        for (float size = m_usual.Size; ; size--)
        {
            (FontSize, LineHeight) = (size, m_usual.LineHeight * size / m_usual.Size);
            if (size <= least || TextHeight <= base.Height + 0.5f) return;
        }
    }

    /// <summary>Repeats <see cref="Shrink"/>, if there was one, after the label has got another size.</summary>
    public void ShrinkAgain()
    {
        if (m_least > 0) Shrink(m_least);
    }

    /// <summary>Cuts off the end of a text that is too high for the label, and puts the mark there.</summary>
    public void Shorten(string mark = "...")
    {
        string whole = m_text;
        for (int length = whole.Length - 1; length > 0 && TextHeight > base.Height + 0.5f; length--)
            if (!char.IsHighSurrogate(whole[length - 1])) Text = whole[..length].TrimEnd() + mark;
    }

    public override float Width
    {
        get { if (m_fit == TextFit.FollowText) Layout(); return base.Width; }
        set => base.Width = value;
    }

    public override float Height
    {
        get { if (m_fit != TextFit.Fixed) Layout(); return base.Height; }
        set => base.Height = value;
    }
}
