namespace Quorel.Ui.Dialog;

/// <summary>A titled row of buttons, of which the lit one is the choice.</summary>
public class UIDialogSortBtnItem : Component
{
    [Authored] public Label Label = null!;

    /// <summary>Arranges the buttons, and closes the gaps of hidden ones unless the template says otherwise.</summary>
    [Authored] public Grid grid = null!;
    [Authored] public CommonSortButton[] buttons = null!;

    /// <summary>The index of the lit choice; 0 also when none is lit.</summary>
    public int LitIndex => Math.Max(0, Array.FindIndex(buttons, static button => button.IsLit));

    /// <summary>
    /// Names the choices and lights one of them; a press lights another. Callers that need more set the buttons'
    /// handlers themselves.
    /// </summary>
    public void Init(string? title, int litIndex, params string?[] texts)
    {
        Label.Text = title ?? "";
        for (int i = 0; i < buttons.Length; i++)
        {
            int buttonIndex = i;
            buttons[i].Object.Active = i < texts.Length;
            buttons[i].SetLabel(texts.ElementAtOrDefault(i) ?? "");
            buttons[i].SetDelegate(_ => btnOn(buttonIndex));
        }
        grid.Arrange();
        btnOn(litIndex);
    }

    public void btnOn(int index)
    {
        for (int i = 0; i < buttons.Length; i++) buttons[i].EnableButtonColor(i == index);
    }

    [ForPatches] public void AllBtnSpriteOff() => btnOn(index: -1);
}

/// <summary>A titled row of three choices.</summary>
public sealed class UIDialogSortBtn3Item : UIDialogSortBtnItem;

/// <summary>A titled row of six choices in two lines.</summary>
public sealed class UIDialogSortBtn6Item : UIDialogSortBtnItem;
