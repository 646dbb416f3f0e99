using Quorel.Engine.Drawing;
using Quorel.Engine.Text;
using Quorel.Engine.Widgets;

namespace Quorel.Content.Templates;

/// <summary>How a text looks. The members are the looks of the game, in six sizes.</summary>
public sealed record Letters(float Size, FontWeight Weight, Colour Colour, float LineHeight = 0,
    TextEffect Effect = TextEffect.None, float EffectWidth = 0, Colour EffectColour = default)
{
    /// <summary>The look of the titles of screens and dialogs, on the red of the curtain.</summary>
    public static readonly Letters Title = new(26, FontWeight.ExtraBold,
        Paint.PaperWhite, 0, TextEffect.Shadow, 2, Paint.CurtainDeep);
    public static readonly Letters Story = new(26, FontWeight.SemiBold, Paint.Ink, 40);

    /// <summary>The look of the words on large buttons, of the names of items, and of results.</summary>
    public static readonly Letters Name = new(24, FontWeight.ExtraBold, Paint.Ink);

    /// <summary>The look of the one question that a dialog asks.</summary>
    public static readonly Letters Question = new(22, FontWeight.SemiBold, Paint.Ink, 32);
    public static readonly Letters Body = new(20, FontWeight.SemiBold, Paint.Ink, 28);

    /// <summary>The look of the words on small buttons and tabs, and of names in lists.</summary>
    public static readonly Letters BodyBold = new(20, FontWeight.ExtraBold, Paint.Ink);

    /// <summary>The look of second lines below titles, and of words under icons.</summary>
    public static readonly Letters Secondary = new(18, FontWeight.SemiBold, Paint.InkSoft);
    public static readonly Letters Note = new(16, FontWeight.SemiBold, Paint.InkSoft);

    /// <summary>The look of small numbers, and of the words on small signs.</summary>
    public static readonly Letters NoteBold = new(16, FontWeight.ExtraBold, Paint.Ink);

    public Letters WithColour(Colour colour) => this with { Colour = colour };

    /// <summary>Returns the look with an outline, for text on pictures.</summary>
    public Letters Outlined(Colour colour, float width = 4) =>
        this with { Effect = TextEffect.Outline, EffectColour = colour, EffectWidth = width };

    public void Apply(Label label)
    {
        label.FontSize = Size;
        label.Weight = Weight;
        label.Tint = Colour;
        label.LineHeight = LineHeight;
        label.Effect = Effect;
        label.EffectWidth = EffectWidth;
        label.EffectColour = EffectColour;
    }
}
