using Type = Quorel.Ui.Dialog.UIDialogUIInput.Type;

namespace Quorel.Ui.Dialog;

// Plates on which the player types, shown with UIDialogUIInput.In. The callback gets the entered text.
public partial class UIDialogManager
{
    public static UIDialogUIInput CreateInput_5words_Anything(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInputOneLine(5, Type.All, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_10words_Anything(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInputOneLine(10, Type.All, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_60words_Anything(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInput("InputPlate_60", 60, Type.All, finishDel, ui, tagName);

    [ForPatches]
    public static UIDialogUIInput CreateInput_10words_Number(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInputOneLine(10, Type.Integer, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_oneLine_Alphanumeric(int length, Action<string>? finishDel, App.UI ui,
        Tag? tagName) => createInputOneLine(length, Type.Alphanumeric, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_oneLine_Integer(int length, Action<string>? finishDel, App.UI ui,
        Tag? tagName) => createInputOneLine(length, Type.Integer, finishDel, ui, tagName);

    /// <summary>Creates an area over the whole screen that waits for a tap.</summary>
    public static TouchScreen CreateTouchScreen(App.UI ui, Tag? tagName) =>
        AppUIManager.CreateInstance<TouchScreen>(UI_DIALOG_PREFAB_PATH + "TouchScreen", ui, tagName);

    /// <summary>Waits for a tap anywhere on the screen, as a step of a routine.</summary>
    /// <param name="hintOffset">How far the arrow that asks for the tap is raised from its corner, so as not to hide a
    /// face.</param>
    public static IEnumerator WaitForTap(App.UI ui, Tag? tagName, float hintOffset = 0)
    {
        var screen = CreateTouchScreen(ui, tagName);
        screen.Object.FindByPath("Hint")!.Parent!.Position += new Vector3(0, hintOffset, 0);
        screen.In();
        yield return Wait.For(screen.SetDelegate);
        AppBasicCueSheet.ClickPlay();
        screen.Object.Discard();
    }

    static UIDialogUIInput createInputOneLine(int letterCount, Type type, Action<string>? finishDel, App.UI ui,
        Tag? tagName) => createInput("InputPlate_10", letterCount, type, finishDel, ui, tagName);

    static UIDialogUIInput createInput(string template, int letterCount, Type type, Action<string>? finishDel,
        App.UI ui, Tag? tagName)
    {
        var plate = createOverlay<UIDialogUIInput>(template, ui, tagName);
        plate.Additional(letterCount, type, finishDel);
        return plate;
    }
}
