/*
 * Opens a dialog of the pairs' talks and, from it, a second one to pick an actor. In hands Choose
 * to the first dialog's content as a callback, and Choose reports the pick back through chosen.
 * Both dialogs are kept in fields and reused, so their contents are set again at each opening.
 */
using Words = Quorel.Text.FixedStringAppStringArbeitUnitSel.ID;

namespace Quorel.Features.Work;

/// <summary>The dialogs that tell which pairs have talked where, made when they are first asked for.</summary>
public sealed class ArbeitTalksHeard(ArbeitUnitSelData data)
{
    const string Folder = "Prefab/UI/ArbeitUnitSel/";
    public const string ScrollPath = Folder + "DialogContW_TalkComp_Scroll", FilterPath = Folder + "DialogContW_FilterBtn_ChrName", Tag = AppSceneArbeitUnitSel.TagName;

    UIDialog? m_dialog, m_filter;

    public static IEnumerable<string> Paths =>
    [
        ScrollPath, FilterPath, ArbeitUnitSelTalkCompItemMain.Path,
        .. ArbeitUnitSelData.GetUserTypeMain().Select(static chara => ArbeitUnitSelData.GetTalkCompIconPath(chara.chara_id)),
    ];

    /// <param name="charaId">Whose talks; 0 for whoever was shown last.</param>
    public void In(int charaId)
    {
        var talks = (m_dialog ??= Create(Words.Ar_Dialog_Title02, ScrollPath, App.UI.Front)).ui!.First<UIDialogArbeitUnitSelTalkCompScrollMain>()!;
        talks.Change(data, charaId, Choose);
        m_dialog.In();
    }

    void Choose(int current, Action<int> chosen)
    {
        m_filter ??= Create(Words.Ar_Dialog_Title03, FilterPath, App.UI.Fore);
        // Set at each call, since the reused dialog would otherwise still report to an earlier
        // chosen.
        m_filter.ui!.First<UIDialogArbeitUnitSelFilterBtnChrName>()!.Set(current, chara =>
        {
            chosen(chara);
            m_filter.Out();
        });
        m_filter.In();
    }

    static UIDialog Create(Words title, string content, App.UI layer)
    {
        // Declared first so that the button's lambda can capture it; the lambda reads it only when
        // run.
        UIDialog dialog = null!;
        return dialog = UIDialogManager.Create(UIDialog.Window.Wide, UIDialog.Icon.Info, WorkText.Of(title), content, UIDialog.Button.S_Mi, SysString.Close, _ => dialog.Out(), layer, Tag);
    }
}
