using TesselLib.DelegateMethodType;

namespace TesselLib;

/// <summary>Makes dialogs and knows the open ones by a number.</summary>
public sealed class AdvancedDialogManager : Component
{
    public enum enAnchor { LeftTop, Top, RightTop, Left, Center, Right, LeftBottom, Bottom, RightBottom, Max }

    static AdvancedDialogManager? m_instance;

    [Authored] public Template DialogBoxPrefab = null!, DialogBeltPrefab = null!;

    /// <summary>The object below which the nine anchors lie.</summary>
    [Authored] public SceneObject UIRootForDialog = null!;
    [Authored] public AdvancedDialogPartText PartText = null!;

    readonly OrderedDictionary<int, AdvancedDialogBase> m_dictionaryDialog = [];
    readonly SceneObject?[] m_anchorAry = new SceneObject?[(int)enAnchor.Max];
    DelegateCallback_NoReturnArg0? m_onReturnToTitle, m_onCloseTimeOutDialog;

    /// <summary>The dialog that tells of a broken connection, which <see cref="CloseComErrDialog"/> closes.</summary>
    public int ComErrDialogHandle { get; set; }

    public static AdvancedDialogManager? GetInstance() => m_instance.LiveOrNull();

    protected override void Made()
    {
        if (GetInstance() == null) m_instance = this;
        for (var anchor = enAnchor.LeftTop; anchor < enAnchor.Max; anchor++)
            if (Convenience.GetChildObjectAtNameRecursive($"Anchor{anchor}", UIRootForDialog, out var anchorObject))
                m_anchorAry[(int)anchor] = anchorObject;
    }

    protected override void Gone() => m_dictionaryDialog.Clear();

    /// <summary>
    /// Makes a dialog, which opens by itself from the next frame on. Returns the dialog's number, or 0 when there is no
    /// such kind.
    /// </summary>
    /// <param name="settingParams">The parameters, of the class that belongs to the kind of dialog.</param>
    [ForPatches] public int CreateDialog(enDialogType dialogType, DialogBaseSettingParams settingParams)
    {
        if (dialogType is not (enDialogType.Box or enDialogType.Belt)) return 0;
        // A dialog draws a new handle when it first becomes active. So it is made outside of its anchor, which may be
        // inactive.
        var copy = (dialogType == enDialogType.Belt ? DialogBeltPrefab : DialogBoxPrefab).Copy();
        copy.Active = true;
        var dialog = copy.Get<AdvancedDialogBase>()!;
        while (dialog.Handle == 0 || !m_dictionaryDialog.TryAdd(dialog.Handle, dialog)) dialog.MakeHandle();
        dialog.SetSettingParams(settingParams);
        copy.PutUnder(m_anchorAry[(int)enAnchor.Center], NewPlace.OfParent);
        return dialog.Handle;
    }

    /// <summary>Writes a text into the dialog, in one of the styles of <see cref="PartText"/>.</summary>
    /// <param name="isTitle">Whether the text is the title, which only boxes have.</param>
    [ForPatches] public void AddTextPart(int dialogHandle, int textTypeIndex, string text, bool isTitle)
    {
        if (!GetDialogByHandle(dialogHandle, out var dialog) || isTitle && dialog is not AdvancedDialogBox) return;
        if (!PartText.MakeTextPart(textTypeIndex, text, out var part)) return;
        if (isTitle) ((AdvancedDialogBox)dialog!).SetTitle(part!);
        else dialog!.SetBody(part!);
    }

    public bool Close(int dialogHandle)
    {
        if (!GetDialogByHandle(dialogHandle, out var dialog)) return false;
        dialog!.Close();
        return true;
    }

    public bool GetDialogByHandle(int dialogHandle, out AdvancedDialogBase? dialog) =>
        (dialog = GetDialogByHandle(dialogHandle)) != null;
    public AdvancedDialogBase? GetDialogByHandle(int dialogHandle) =>
        m_dictionaryDialog.GetValueOrDefault(dialogHandle).LiveOrNull();
    public bool RemoveDialogInDictionaryDialog(int dialogHandle) => m_dictionaryDialog.Remove(dialogHandle);
    [ForPatches] public int GetDialogCount() => m_dictionaryDialog.Count;

    [ForPatches] public bool GetLatestDialogHandle(out int dialogHandle)
    {
        var latestDialog = m_dictionaryDialog.Count == 0
            ? null
            : m_dictionaryDialog.GetAt(m_dictionaryDialog.Count - 1).Value.LiveOrNull();
        dialogHandle = latestDialog?.Handle ?? 0;
        return latestDialog != null;
    }

    [ForPatches] public void SetPosAnchor(int dialogHandle, enAnchor targetAnchor)
    {
        if (GetDialogByHandle(dialogHandle) is { } dialog && m_anchorAry[(int)targetAnchor] is { } anchor)
            dialog.Object.Position = anchor.Position;
    }

    [ForPatches] public void SetPosRelative(int dialogHandle, int x, int y)
    {
        if (GetDialogByHandle(dialogHandle)?.Object is { } thing)
            thing.Position = new(thing.Position.X + x, thing.Position.Y + y, 0);
    }

    [ForPatches] public void SetOnReturnToTitle(DelegateCallback_NoReturnArg0? onReturnToTitle) =>
        m_onReturnToTitle = onReturnToTitle;
    [ForPatches]
    public void SetOnCloseTimeOutDialog(DelegateCallback_NoReturnArg0? dlgt) => m_onCloseTimeOutDialog = dlgt;

    [ForPatches] public void ReturnToTitle() => m_onReturnToTitle?.Invoke();
    [ForPatches] public void CloseTimeOutWindow() => m_onCloseTimeOutDialog?.Invoke();
    [ForPatches] public void CloseComErrDialog() => Close(ComErrDialogHandle);
}
