namespace Quorel.Features.Lesson;

/// <summary>One of the player's units: five cards with their closeness.</summary>
public sealed class LessonUnitSelUnitItem : Component
{
    [Authored] public Label labelUnitName = null!, labelSText = null!;
    [Authored] public SceneObject ctrlMainPlate = null!;
    [Authored] public CommonButton btnMain = null!;
    [Authored] public SceneObject[] chr = [];
    [Authored] public Sprite[] heart = [];
    [Authored] public ClosenessGauge[] close = [];
    [Authored] public Label[] closeNum = [];
    public UICardIcon[] cardIconList { get; set; } = [];
}

// The player's units, whose cards can be changed on this page.
public sealed partial class LessonUnitSelMain
{
    /// <summary>The distance from one unit to the next.</summary>
    const int PageWidth = 720;

    [Authored] CarouselFrame m_units = null!;

    readonly List<LessonUnitSelUnitItem> _pages = [];
    CastChanges m_castChanges = null!;
    UIDialogSelectActor? _uiDialog_selectAct;

    /// <summary>The number of the unit that is shown, from 1.</summary>
    int _lessonUnitNumber = 1;
    int _lessonPositionNumber;

    static UDeckLessonObject[] Units => SysUser.Instance.u_deck_lesson ?? [];
    UDeckLessonObject Unit => Units[_lessonUnitNumber - 1];

    void MakeUnits()
    {
        m_castChanges = new(Sys.UnitType.Lesson);
        int mainIndex = Array.FindLastIndex(Units, static unit => unit.main_deck_flag == 1);
        _lessonUnitNumber = Math.Max(mainIndex, 0) + 1;
        for (int i = 0; i < Units.Length; i++) _pages.Add(MakePage());
        m_units.Fill([.. _pages.Select(static page => page.Object)], PageWidth, _lessonUnitNumber - 1);
        m_units.Ring.Turned += page =>
        {
            _lessonUnitNumber = page + 1;
            ShowMissions();
        };
        RefreshIntimacy();
    }

    LessonUnitSelUnitItem MakePage()
    {
        var page = AppUIManager.CreateInstance<LessonUnitSelUnitItem>(AppSceneLessonUnitSel.UnitPath,
            m_units.Ring.Object, AppSceneLessonUnitSel.TagName);
        page.cardIconList = CastRow.CreateIcons(page.chr, AppSceneLessonUnitSel.TagName);
        CastRow.HandleTaps([.. page.cardIconList.Select(static icon => icon.col)], m_units.Ring,
            CardAt, unitSelectActor,
            static card => StaticDialog.CardDetail_InUserCard(card, seasonBadges: [BadgeOf(card.card_id)]));
        page.btnMain.SetDelegate(_ => MakeMainUnit());
        return page;
    }

    UCardObject? CardAt(int position) => SysUser.CardShownAt(Unit, position);

    /// <summary>Draws names, cards and closeness of all units.</summary>
    void RefreshIntimacy()
    {
        for (int i = 0; i < _pages.Count; i++)
        {
            var page = _pages[i];
            var unit = Units[i];
            page.labelUnitName.Text = Label.EscapeColourCodes(unit.deck_name ?? "");
            page.ctrlMainPlate.Active = unit.main_deck_flag == 1;
            page.btnMain.Object.Active = unit.main_deck_flag != 1 && unit.IsFull;
            page.labelSText.Object.Active = !page.btnMain.Object.Active;
            for (int position = 0; position < page.cardIconList.Length; position++)
                ShowCard(page, position, SysUser.CardShownAt(unit, position));
        }
        ShowMissions();
    }

    static void ShowCard(LessonUnitSelUnitItem page, int position, UCardObject? card)
    {
        var icon = page.cardIconList[position];
        icon.Show(card, AppSceneLessonUnitSel.TagName, isLoadAsync: false);
        int maxCloseness = card == null ? 0 : SysMaster.GetIntimacyMax_01(card.card_id);
        int closeness = card == null ? 0 : SysUser.GetIntimacy(card.card_no);
        page.close[position].Show(closeness, maxCloseness);
        page.closeNum[position].Text = $"{closeness}/{maxCloseness}";
        page.heart[position].Object.Active = page.closeNum[position].Object.Active = card != null;
        if (card != null) icon.ShowSeason(BadgeOf(card.card_id));
    }

    /// <summary>
    /// Returns the badge of a card that learns faster during a small event, and None for all other cards.
    /// </summary>
    public static UICardIcon.SeasonBadge BadgeOf(int card) =>
        FindFavouredCards().FindLast(boost => boost.card_id == card) is { } cardBoost
            ? (UICardIcon.SeasonBadge)cardBoost.boost_type
            : UICardIcon.SeasonBadge.None;

    static List<Comm.Core.Api.GenericObjects.Master.MEventBoostCardObject> FindFavouredCards() =>
        SysMaster.GetPetitEventObject() == null
            ? []
            : SysMaster.GetUnitTypeBoostObjList(Sys.UnitType.Lesson, [.. SysMaster.Instance.m_event_boost_card ?? []]);

    /// <summary>Lets the player choose the card for a place in the unit.</summary>
    /// <param name="position">The place in the unit, from the left, from 0.</param>
    void unitSelectActor(int position)
    {
        _lessonPositionNumber = position;
        _uiDialog_selectAct ??= UIDialogManager.CreateSelectActor(userUnitLessonDataUpdate,
            animeFinishDel: null, App.UI.Front, AppSceneLessonUnitSel.TagName);
        _uiDialog_selectAct.In(CardAt(position)?.card_no ?? UIDialogMemberChange.SelectNone, Sys.UnitType.Lesson,
            _lessonUnitNumber, eventBoostCardObjectList: FindFavouredCards());
    }

    /// <summary>
    /// Puts the card where the player tapped. A card that stands elsewhere in the unit changes places with the one
    /// there.
    /// </summary>
    public void userUnitLessonDataUpdate(long card)
    {
        SysUser.PutIntoUnit(Sys.UnitType.Lesson, _lessonUnitNumber,
            SysUser.SlotsFromLeftToRight[_lessonPositionNumber] - 1, card);
        RefreshIntimacy();
    }

    void MakeMainUnit()
    {
        foreach (var unit in Units) unit.main_deck_flag = unit == Unit ? 1 : 0;
        RefreshIntimacy();
        UIDialogManager.Tell(UIDialog.Icon.Info, Ls_Dialog_Title02.Text(),
            Ls_Dialog_Text02.Text(Label.EscapeColourCodes(Unit.deck_name ?? "")),
            AppSceneLessonUnitSel.TagName, ui: App.UI.Overlay);
    }
}
