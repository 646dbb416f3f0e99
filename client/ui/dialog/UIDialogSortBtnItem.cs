namespace Quorel.Ui.Dialog;

/// <summary>A titled row of choices.</summary>
public class UIDialogSortBtnItem : Component
{
    [Authored] public Label Label = null!;

    /// <summary>Closes the gaps of hidden choices, unless it is told to keep them.</summary>
    [Authored] public Grid grid = null!;
    [Authored] public CommonSortButton[] buttons = null!;

    /// <summary>The place of the lit choice, from 0; the first one also when none is lit.</summary>
    public int Lit => Math.Max(0, Array.FindIndex(buttons, static button => button.IsLit));

    /// <summary>
    /// Names the choices and lights one of them; a press lights another. Whoever needs more binds them by himself.
    /// </summary>
    public void Init(string? title, int lit, params string?[] texts)
    {
        Label.Text = title ?? "";
        for (int i = 0; i < buttons.Length; i++)
        {
            int place = i;
            buttons[i].Object.Active = i < texts.Length;
            buttons[i].SetLabel(texts.ElementAtOrDefault(i) ?? "");
            buttons[i].SetDelegate(_ => btnOn(place));
        }
        grid.Arrange();
        btnOn(lit);
    }

    public void btnOn(int index)
    {
        for (int i = 0; i < buttons.Length; i++) buttons[i].EnableButtonColor(i == index);
    }

    public void AllBtnSpriteOff() => btnOn(-1);
}

/// <summary>With three choices.</summary>
public sealed class UIDialogSortBtn3Item : UIDialogSortBtnItem;

/// <summary>With six choices in two lines.</summary>
public sealed class UIDialogSortBtn6Item : UIDialogSortBtnItem;
