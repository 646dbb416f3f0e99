using Type = Quorel.Ui.Dialog.UIDialogUIInput.Type;

namespace Quorel.Ui.Dialog;

// Plates to type on, shown with UIDialogUIInput.In. The callback hears what was entered.
public partial class UIDialogManager
{
    public static UIDialogUIInput CreateInput_5words_Anything(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInputOneLine(5, Type.All, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_10words_Anything(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInputOneLine(10, Type.All, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_60words_Anything(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInput("InputPlate_60", 60, Type.All, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_10words_Number(Action<string>? finishDel, App.UI ui, Tag? tagName) =>
        createInputOneLine(10, Type.Integer, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_oneLine_Alphanumeric(int length, Action<string>? finishDel, App.UI ui,
        Tag? tagName) => createInputOneLine(length, Type.Alphanumeric, finishDel, ui, tagName);

    public static UIDialogUIInput CreateInput_oneLine_Integer(int length, Action<string>? finishDel, App.UI ui,
        Tag? tagName) => createInputOneLine(length, Type.Integer, finishDel, ui, tagName);

    /// <summary>Waits for a tap anywhere.</summary>
    public static TouchScreen CreateTouchScreen(App.UI ui, Tag? tagName) =>
        AppUIManager.CreateInstance<TouchScreen>(UI_DIALOG_PREFAB_PATH + "TouchScreen", ui, tagName);

    /// <summary>The same, as a step of a scene.</summary>
    /// <param name="higher">How far its arrow stands above the corner, where somebody's face is.</param>
    public static IEnumerator UntilTap(App.UI ui, Tag? tagName, float higher = 0)
    {
        var screen = CreateTouchScreen(ui, tagName);
        screen.Object.Named("Hint")!.Parent!.Place += new Vector3(0, higher, 0);
        bool tapped = false;
        screen.SetDelegate(() =>
        {
            AppBasicCueSheet.ClickPlay();
            tapped = true;
        });
        screen.In();
        while (!tapped) yield return null;
        screen.Object.Discard();
    }

    static UIDialogUIInput createInputOneLine(int wordCount, Type type, Action<string>? finishDel, App.UI ui,
        Tag? tagName) => createInput("InputPlate_10", wordCount, type, finishDel, ui, tagName);

    static UIDialogUIInput createInput(string template, int wordCount, Type type, Action<string>? finishDel, App.UI ui,
        Tag? tagName)
    {
        var plate = createOverlay<UIDialogUIInput>(template, ui, tagName);
        plate.Additional(wordCount, type, finishDel);
        return plate;
    }
}
