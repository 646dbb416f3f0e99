using Quorel.Engine.Drawing;

namespace Quorel.Content.Templates;

/// <summary>The colours of the interface. The colour Lamp marks what is lit, and nothing else.</summary>
public static class Paint
{
    public static readonly Colour Lamp = Colour.Parse("FFC94D"), LampEdge = Colour.Parse("DE9228"),
        LampPale = Colour.Parse("FFE7A3");
    public static readonly Colour Curtain = Colour.Parse("B52B3D"), CurtainDeep = Colour.Parse("8E1F32"),
        CurtainBright = Colour.Parse("CB3D4B");
    public static readonly Colour Night = Colour.Parse("272150"), NightSoft = Colour.Parse("463C85"),
        NightPale = Colour.Parse("9B8FD0"), Shadow = Colour.Parse("1C1838");
    public static readonly Colour Paper = Colour.Parse("FFF3DC"), PaperWhite = Colour.Parse("FFFBF2"),
        PaperShade = Colour.Parse("F6E3BF");
    public static readonly Colour Ink = Colour.Parse("2D2145"), InkSoft = Colour.Parse("6F5B78"),
        InkDisabled = Colour.Parse("6C5F72");

    /// <summary>The tint of a button that is disabled.</summary>
    public static readonly Colour Disabled = Colour.Parse("D9CCBA");
    public static readonly Colour Good = Colour.Parse("1D7353");

    /// <summary>The shade over the screen behind a dialog.</summary>
    public static readonly Colour Dim = Shadow.WithAlpha(0.64f);
}
