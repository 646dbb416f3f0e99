namespace Quorel.Ui.Widgets;

/// <summary>Sprites that several screens use, by what they show.</summary>
public static class SpriteNames
{
    public const string TickedBox = "Check_1", EmptyBox = "Check_0";
    public const string LitDot = "Dot_1", UnlitDot = "Dot_0";
    public const string PlainRow = "Row_0", LitRow = "Row_1", GreyRow = "Row_Grey";
    public const string PlayingButton = "Mn_BtnAudio_1", SilentButton = "Mn_BtnAudio_0";
}
