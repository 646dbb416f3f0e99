namespace Quorel.Features.Event;

public partial class UIDialogManagerEvent : UIDialogManagerBase
{
    /// <summary>Creates a dialog that tells how many event points the player has gained.</summary>
    [ForPatches] public static UIDialogSimple CreateGetEventPt(long gainedPoints, long? bonusPoints, long pointsBefore,
        long pointsAfter,
        Action? outFinishDel, App.UI ui, Tag? tagName)
    {
        string text = bonusPoints is null or 0
            ? Notice.Di_Dialog_EventText01.Text(gainedPoints, pointsBefore, pointsAfter)
            : Notice.Di_Dialog_EventText02.Text(gainedPoints, bonusPoints, pointsBefore, pointsAfter);
        UIDialogSimple dialog = null!;
        return dialog = UIDialogManager.CreateSimple_Ok(UIDialog.Icon.None, Notice.Di_Dialog_EventTitle01.Text(), text,
            _ => dialog.Out(_ => outFinishDel?.Invoke()), ui, tagName);
    }

    /// <summary>Creates the panel that counts the points gained in a small event. The panel discards itself.</summary>
    public static UIDialogResult_Petit CreateDialogResult_Petit(App.UI ui, Tag tagName)
    {
        var panel = createOverlay<UIDialogResult_Petit>("Result_Petit", ui, tagName);
        panel.Setup(tagName);
        return panel;
    }
}
