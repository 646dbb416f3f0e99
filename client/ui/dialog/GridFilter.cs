namespace Quorel.Ui.Dialog;

/// <summary>A titled row of choices, of which a press lights one and darkens the others.</summary>
public sealed class GridFilter : UIDialogSortBtnItem
{
    /// <summary>Its place in the row; the first when none is lit.</summary>
    public int Lit => Math.Max(0, Array.FindIndex(buttons, static button => button.IsLit));

    /// <param name="texts">Those of the choices. Places without one stay empty.</param>
    public void Init(string? title, params string?[] texts)
    {
        Label.Text = title ?? "";
        for (int i = 0; i < buttons.Length; i++)
        {
            int place = i;
            buttons[i].Object.Active = i < texts.Length;
            buttons[i].SetLabel(texts.ElementAtOrDefault(i) ?? "");
            buttons[i].SetDelegate(_ => btnOn(place));
        }
    }

    public void btnOn(int index)
    {
        for (int i = 0; i < buttons.Length; i++) buttons[i].EnableButtonColor(i == index);
    }
}
