/*
 * Shows two dialogs, one with the list of talks and one with the filter for choosing an actor.
 * Each is created at its first use and kept for later ones. In passes ShowFilter to the list,
 * which calls it with the current actor and a callback, so a choice in the filter goes straight
 * back to the list.
 */
using Words = Quorel.Text.FixedStringAppStringArbeitUnitSel.ID;

namespace Quorel.Features.Work;

/// <summary>Tells which pairs have talked where. The player chooses the actor whose talks are shown.</summary>
public sealed class ArbeitUnitSelDialogTalkComp(Tag tagName)
{
    /// <summary>Stands for the actor who was shown last.</summary>
    public const int NonChangeCharaId = -1;

    UIDialog? m_dialog, m_filter;

    public void In(int areaId, int charaId)
    {
        m_dialog ??= Create(Ar_Dialog_Title02, ArbeitUnitSelData.PathTalkCompScroll, App.UI.Front);
        m_dialog.ui!.FindFirst<UIDialogArbeitUnitSelTalkCompScrollMain>()!.Change(areaId, charaId, ShowFilter);
        m_dialog.In();
    }

    void ShowFilter(int currentCharaId, Action<int> onChosen)
    {
        m_filter ??= Create(Ar_Dialog_Title03, ArbeitUnitSelData.PathTalkCompFilterBtn, App.UI.Fore);
        // Set again at each opening, because the lit button and the callback can differ although
        // the dialog is kept.
        m_filter.ui!.FindFirst<UIDialogArbeitUnitSelFilterBtnChrName>()!.Set(currentCharaId, charaId =>
        {
            onChosen(charaId);
            m_filter.Out();
        });
        m_filter.In();
    }

    UIDialog Create(Words title, string content, App.UI layer) =>
        UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.Info, title.Text(), content, UIDialog.Button.S_Mi,
            [new(SysString.Close)], layer, tagName);
}
