using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>A dialog of the dressing room, where a show is cast. It is made once, when first shown.</summary>
public abstract class PerformanceUnitSelDialogBase
{
    protected static Tag Tag => AppScenePerformanceUnitSel.TagName;

    protected UIDialog? m_dialog;

    protected abstract UIDialog Create();

    /// <summary>Brings the dialog up to date, each time before it is shown.</summary>
    protected virtual void Set(UIDialog dialog) { }

    public void In()
    {
        Set(m_dialog ??= Create());
        m_dialog.In();
    }

    /// <param name="finish">Called when the dialog has left the screen.</param>
    public void Out(Action? finish = null) => m_dialog?.Out(_ => finish?.Invoke());

    /// <summary>Makes a small dialog with a text and a button that closes it.</summary>
    protected UIDialog CreateNotice(UIDialog.Icon icon, Words title, Words text) =>
        UIDialogManager.CreateSimple(UIDialog.Window.Small, icon, title.Text(), text.Text(),
            UIDialog.Button.L_Mi, btnLeftStr: null, pressLeftDelegete: null, SysString.Close,
            _ => Out(), btnRightStr: null, pressRightDelegete: null, App.UI.Front, Tag);
}

/// <summary>A dialog with one or more texts to read, one below the other. It always opens at the first one.</summary>
public abstract class PerformanceUnitSelDialogBaseScrollView(Words title, string rowPath, int rowCount)
    : PerformanceUnitSelDialogBase
{
    /// <summary>Writes the text with this index into its row.</summary>
    protected abstract void FillRow(int index, SceneObject row);

    protected override UIDialog Create()
    {
        var dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Info,
            title.Text(), SysPath.Dialog.Prefab.DialogContL_Scroll_V,
            UIDialog.Button.S_Po, SysString.OK, _ => Out(), App.UI.Front, Tag);
        var list = dialog.ui!.FindFirst<UIDialogScrollView>()!;
        list.SetBlankText("");
        list.scrollViewCamera!.OnStart(rowPath, rowCount, Tag, FillRow, outsideCallBack: null);
        return dialog;
    }

    protected override void Set(UIDialog dialog) =>
        dialog.ui!.FindFirst<UIDialogScrollView>()!.scrollViewCamera!.OnFilter(rowCount, returnsToTop: true);
}

/// <summary>Tells for whom each role was written, and what the role asks for.</summary>
public sealed class PerformanceUnitSelDialogCast(IReadOnlyList<PerformanceUnitSelManager.CastScrollViewItemData> notes)
    : PerformanceUnitSelDialogBaseScrollView(Sh_Dialog_Title02, AppScenePerformanceUnitSel.CastPath, notes.Count)
{
    protected override void FillRow(int index, SceneObject row) => row.Get<DialogCastItemMain>()!.Show(notes[index]);
}

public sealed class DialogCastItemMain : UIScrollViewItem
{
    [Authored] Label m_name = null!, m_text = null!;

    /// <summary>Shows the note on a role. The row joins a title of several lines into one.</summary>
    public void Show(PerformanceUnitSelManager.CastScrollViewItemData note) =>
        (m_name.Text, m_text.Text) = (note.title.ReplaceLineEndings(", "), note.body);
}

/// <summary>The dialog in which the player picks a card for a role.</summary>
public sealed class PerformanceUnitSelDialogMember(Action<int> clickEvent)
{
    UIDialogSelectActorPerformance? m_dialog;

    /// <param name="boosts">The cards that an event favours; the list marks them.</param>
    /// <param name="role">The name of the role, for the dialog's title.</param>
    public void In(List<MEventBoostCardObject> boosts, string role)
    {
        m_dialog ??= UIDialogManager.CreateSelectActorPerformance(clickEvent,
            animeFinishDel: null, App.UI.Front, AppScenePerformanceUnitSel.TagName);
        m_dialog.SetTitleText(Sh_WhoPlays.Text(role));
        m_dialog.In(boosts, FindRoleName);
    }

    /// <summary>The name of the role that a card already has in this cast, or null.</summary>
    static string? FindRoleName(int cardId) =>
        PerformanceUnitSelMainSelect.UserDeck.GetDeckToList().IndexOf(cardId) is >= 0 and var roleIndex
            ? PerformanceUnitSelManager.Instance!.RoleOf(roleIndex)
            : null;
}

/// <summary>Tells the player that the cards of the original cast have their old roles back.</summary>
public sealed class PerformanceUnitSelDialogOriCast : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create() => CreateNotice(UIDialog.Icon.Info, Sh_Dialog_Title05, Sh_Dialog_Text02);
}

/// <summary>Tells the player that the company has no card of the original cast.</summary>
public sealed class PerformanceUnitSelDialogOriCastNot : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create() =>
        CreateNotice(UIDialog.Icon.Caution, Sh_Dialog_Title06, Sh_Dialog_Text03);
}

/// <summary>Shows the rewards of a play's first performance, after a knock at the dressing room's door.</summary>
public sealed class PerformanceUnitSelDialogReward
{
    public IEnumerator In(ItemEventInfoObject[]? rewards)
    {
        if (rewards is not { Length: > 0 }) yield break;
        AppCueSheetManager.Instance?.getCueSheet(SysSound.TheaterSounds.cueSheetName)?.playSe("knock");
        yield return Wait.Seconds(0.7f);
        yield return UIDialogManager.ShowRewards(Sh_Dialog_Title04.Text(), rewards, App.UI.Front,
            AppScenePerformanceUnitSel.TagName, inPresents: true);
    }
}

/// <summary>Asks whether to spend the ticket and start the play. Stays open until the play can begin.</summary>
public sealed class PerformanceUnitSelDialogStart(string text, Action<Action<Action>> startDel)
    : PerformanceUnitSelDialogBase
{
    protected override UIDialog Create() =>
        UIDialogManager.CreateSimple_NoYes(UIDialog.Icon.Caution, Sh_Dialog_Title01.Text(), text, _ => Out(),
            _ => startDel(Out), App.UI.Front, Tag);
}

public sealed class PerformanceUnitSelDialogSynopsis(PerformanceUnitSelManager.SynopsisScrollViewItemData synopsis)
    : PerformanceUnitSelDialogBaseScrollView(Sh_Dialog_Title03, AppScenePerformanceUnitSel.SynopsisPath, rowCount: 1)
{
    protected override void FillRow(int index, SceneObject row) => row.Get<DialogSynopsisItemMain>()!.Show(synopsis);
}

public sealed class DialogSynopsisItemMain : UIScrollViewItem
{
    [Authored] Label m_title = null!, m_text = null!;

    public void Show(PerformanceUnitSelManager.SynopsisScrollViewItemData note) =>
        (m_title.Text, m_text.Text) = (note.title, note.body);
}
