namespace Quorel.Engine.Text;

/// <summary>SemiBold for what is read, ExtraBold for what is pressed or has a name.</summary>
public enum FontWeight { SemiBold, ExtraBold }
