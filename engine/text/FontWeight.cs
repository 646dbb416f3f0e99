namespace Quorel.Engine.Text;

/// <summary>The weights of the font: SemiBold for text, ExtraBold for buttons and names.</summary>
public enum FontWeight { SemiBold, ExtraBold }
