using Jump = Quorel.Features.Member.AppSceneMember.Jump;
using Tab = Quorel.Features.Member.AppSceneMember.UnitTabCategory;

namespace Quorel.Features.Member;

/// <summary>
/// The page of the units, with a tab for each kind. Units that were changed are sent when the player leaves their tab.
/// </summary>
public sealed class MemberUnitMain : MemberCommonBase
{
    [Authored] Label m_labelName = null!, m_coNum = null!, m_acNum = null!, m_srNum = null!, m_totalNum = null!;
    [Authored] CommonButton m_btnEdit = null!;

    /// <summary>
    /// The Y position of the sums of the cards' values on tabs that don't show the lead's skill below them.
    /// </summary>
    const float SumsYWithoutSkill = -16;

    /// <summary>The sums of the cards' values.</summary>
    [Authored] SceneObject m_numbers = null!;

    /// <summary>The tabs, in the order of <see cref="Tab"/>.</summary>
    [Authored] CommonTab m_tab = null!;
    [Authored] MemberUnitLesson m_ctrlTabLesson = null!;
    [Authored] MemberUnitPerformance m_ctrlTabPerformance = null!;
    [Authored] MemberUnitFavorite m_ctrlTabFavorite = null!;
    MemberUnitPanel? m_currentPanel;

    protected override void Made()
    {
        m_tab.SetDelegate(tab =>
        {
            if (PanelOf((Tab)tab) != m_currentPanel) Save(() => ShowTab((Tab)tab));
        });
        m_btnEdit.SetDelegate(_ => Dialogs.UnitEditNameDialogOpen(m_currentPanel!.FrontUnitNumber,
            MemberManager.Instance!.UnitName(m_currentPanel.FrontUnitNumber), ShowName));
    }

    public override void Init()
    {
        Dialogs.OnCardDetailsClosed = static _ => { };
        SetTitleBar(Mb_Title02, Mb_Title02_FlowText01, Mb_Title02_FlowText02, Mb_Title02_FlowText03,
            backPage: Jump.Top);
        ShowTab(Screen.JumpUnitCategory);
        In();
    }

    MemberUnitPanel PanelOf(Tab tab) => tab switch
    {
        Tab.Performance => m_ctrlTabPerformance,
        Tab.Favorite => m_ctrlTabFavorite,
        _ => m_ctrlTabLesson
    };

    void ShowTab(Tab tab)
    {
        foreach (var panel in (MemberUnitPanel[])[m_ctrlTabLesson, m_ctrlTabPerformance, m_ctrlTabFavorite])
            panel.Relase(); // hides it
        m_tab.SelectOneButton((int)tab);
        m_currentPanel = PanelOf(tab);
        m_numbers.Position = new(0, tab == Tab.Performance ? 0 : SumsYWithoutSkill, 0);
        MemberManager.Instance!.selectUnit = m_currentPanel.UnitType;
        m_currentPanel.Init(onUnitChanged: labelSet); // shows the unit's name and values
    }

    /// <summary>Shows the unit's name, with the button to change it behind the last letter.</summary>
    void ShowName(string name)
    {
        const float gap = 30;
        m_labelName.Text = Label.EscapeColourCodes(name);
        var pencil = m_btnEdit.Object;
        pencil.Position = pencil.Position with { X = m_labelName.Object.Position.X + m_labelName.Width + gap };
    }

    void labelSet(MemberUnitPanel panel)
    {
        int comedy = 0, action = 0, serious = 0;
        foreach (long cardNo in panel.Cards.OfType<long>())
        {
            if (SysUser.GetCardObject(cardNo) is not { } card) continue;
            var cardValues = SysMaster.GetCardParamator(card.card_id, card.card_level, card.specialtraining);
            comedy += cardValues.comedy;
            action += cardValues.action;
            serious += cardValues.serious;
        }
        ShowName(MemberManager.Instance!.UnitName(panel.FrontUnitNumber));
        Rolling.Of(m_coNum).Follow(comedy);
        Rolling.Of(m_acNum).Follow(action);
        Rolling.Of(m_srNum).Follow(serious);
        Rolling.Of(m_totalNum).Follow(comedy + action + serious);
        if (panel.IsInLesson) m_btnEdit.Disable();
        else m_btnEdit.Enable();
    }

    /// <summary>Sends changes when the player goes away from the game, because he may not come back.</summary>
    protected override void Paused(bool isInBackground)
    {
        if (isInBackground && m_currentPanel != null) Save(static () => { });
    }

    protected override void Save(Action onSaved)
    {
        var api = MemberAPIManager.Instance!;
        if (m_currentPanel == m_ctrlTabPerformance) api.DeckPerformance(onSaved);
        else if (m_currentPanel == m_ctrlTabFavorite) api.DeckFavorite(onSaved);
        else api.DeckLesson(onSaved);
    }

    protected override void Release()
    {
        Dialogs.OnCardDetailsClosed = null;
        Screen.JumpUnitCategory = Tab.Lesson; // the next visit begins with the first tab again
        m_currentPanel = null;
    }
}
