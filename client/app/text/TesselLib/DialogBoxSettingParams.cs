namespace TesselLib;

public sealed class DialogBoxSettingParams : DialogBaseSettingParams
{
    /// <summary>Which of the box's kinds.</summary>
    public int DialogBoxTypeIndex;

    /// <summary>The buttons that are seen; without names none is.</summary>
    public string[]? ShowBtnsName;

    /// <summary>What the buttons do, by their names. The box empties it at its end.</summary>
    public Dictionary<string, Action>? BtnsNameAndAction;
    public Action? ClosedEvent;

    /// <summary>Which of the kind's windows the body is seen through.</summary>
    public int ScrollViewIndex;
}
