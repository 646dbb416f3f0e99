namespace TesselLib;

public sealed class DialogBoxSettingParams : DialogBaseSettingParams
{
    /// <summary>The box's kind, as a position in <see cref="AdvancedDialogBox.DialogBoxKindAry"/>.</summary>
    public int DialogBoxTypeIndex;

    /// <summary>The names of the buttons that are seen. Null shows none.</summary>
    public string[]? ShowBtnsName;

    /// <summary>The buttons' actions, by the buttons' names. The box empties this list at its end.</summary>
    public Dictionary<string, Action>? BtnsNameAndAction;
    public Action? ClosedEvent;

    /// <summary>The window around the body, as a position in <see cref="DialogBoxType.ScrollViewParams"/>.</summary>
    public int ScrollViewIndex;
}
