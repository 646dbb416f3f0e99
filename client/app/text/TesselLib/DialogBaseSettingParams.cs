namespace TesselLib;

/// <summary>What a caller wants of a dialog.</summary>
public class DialogBaseSettingParams
{
    public enFilterColor FilterColor;
}
