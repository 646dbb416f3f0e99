/*
 * Builds the filter rows and translates between their lit buttons and a filter. Setup creates the
 * rows and must run once before anything else; ResetButton then lights the buttons that match a
 * given filter, and GetFilterData reads the lit ones back. The troupe row and the actor rows
 * influence each other: choosing troupes shows or hides actor rows through setActive_childs, and
 * choosing an actor can narrow the troupes through NarrowToTeam. The field m_narrowedTeam
 * remembers such narrowing, so that it can be undone when the last actor is cleared.
 */
using static Quorel.Features.Cards.SortFilterCommon;
using TeamType = Quorel.Core.Sys.TeamType;

namespace Quorel.Features.Cards;

/// <summary>
/// Rows of buttons that choose which cards of a list are shown. In each row one button stands for all, and is lit while
/// no other is. Below the row of troupes stand the actors of the chosen troupes.
/// </summary>
public sealed class UIDialogCardFilterMain : AutoHierarchy
{
    /// <summary>
    /// Used to work out how many lines a row needs, and so which prefab it is made from.
    /// </summary>
    const int ButtonsPerLine = 5;

    [Authored] UIScrollViewCamera m_camera = null!;
    [Authored] Table m_table = null!;
    CommonFilterButtons m_boostMain = null!, m_partMain = null!, m_rarityMain = null!, m_closenessMain = null!,
        m_attrMain = null!, m_charaMain = null!;
    CommonFilterButtons ActRow { get => m_partMain; set => m_partMain = value; }
    CommonFilterButtons TroupeRow { get => m_charaMain; set => m_charaMain = value; }

    /// <summary>
    /// For each troupe its characters and the row of their buttons. The troupe with the number 1 comes first.
    /// </summary>
    readonly List<(TeamType Team, List<int> Characters, CommonFilterButtons Row)> m_childMain = [];
    List<(TeamType Team, List<int> Characters, CommonFilterButtons Row)> ActorRows => m_childMain;

    /// <summary>The troupe that is lit only because an actor in it was chosen, otherwise null.</summary>
    TeamType? m_narrowedTeam;

    protected override void Reset()
    {
        setHierarchy(out m_camera);
        setHierarchy(out m_table);
    }

    public void Setup(Tag tagName)
    {
        m_boostMain = CreateRow(Ci_Filter_Event.Text(),
            [((int)FilterTypeBoost.Boost, Ci_Filter_Favoured.Text()),
                ((int)FilterTypeBoost.NonBoost, Ci_Filter_Others.Text())]);
        ActRow = CreateRow(Ci_Filter_Act.Text(),
            [.. Sys.GetActList().Select(static act => (act, Ci_Act.Text(act)))]);
        m_rarityMain = CreateRow(NameOf(SortType.Rarity),
            [.. Enum.GetValues<Sys.Rarity>().Select(static rarity => ((int)rarity, rarity.ToString()))]);
        m_closenessMain = CreateRow(NameOf(SortType.CardIntimacy),
            [((int)FilterTypeIntimacy.Max, Ci_Filter_Closest.Text()),
                ((int)FilterTypeIntimacy.Unachieved, Ci_Filter_Growing.Text())]);
        m_attrMain = CreateRow(AlbumSortFilterManager.SortFilterLabel(SortType.AttrType),
            [((int)FilterTypeAttr.Co, NameOf(FilterType.Comedy)), ((int)FilterTypeAttr.Ac, NameOf(FilterType.Action)),
                ((int)FilterTypeAttr.Sr, NameOf(FilterType.Serious))]);
        // ActorRows is filled in this order and later indexed by troupe number minus 1, so the
        // values must run from 1 upwards without gaps.
        var teams = Enum.GetValues<TeamType>().Where(static team => team <= TeamType.Others).ToList();
        TroupeRow = CreateRow(AlbumSortFilterManager.SortFilterLabel(SortType.TeamType),
            [.. teams.Select(static team => ((int)team, NameOfTeam(team)))]);
        foreach (var button in TroupeRow.Button)
            button.AddDelegate(_ =>
            {
                // The button for all troupes also clears the choice of actors.
                if (button.IsAll)
                    foreach (var (_, _, row) in ActorRows) ClearChoice(row);
                // A troupe tapped by hand is the player's own choice, so clearing an actor later
                // must not undo it.
                m_narrowedTeam = null;
                setActive_childs(scrollsToTop: false);
            });
        foreach (var team in teams)
        {
            var characters = SysMaster.GetCharactorIdList_ExceptMaterial(team)!;
            var row = CreateRow(NameOfTeam(team),
                [.. characters.Select(static id => (id, SysString.GetCharaFirstName(id)))]);
            foreach (var button in row.Button)
                button.AddDelegate(previousState =>
                {
                    bool wasLit = previousState == CommonSortButton.State.SelectOn;
                    // The previous state tells whether the button was lit before the tap, while
                    // the row is read as it is now. If one actor was lit and is tapped off, the
                    // row falls back to all and this is true; if a second actor is still lit, it
                    // is false.
                    bool wasLastLitActor = wasLit && !button.IsAll && row.IsAllLit;
                    NarrowToTeam(team, row, isLastActorOff: wasLastLitActor);
                });
            ActorRows.Add((team, characters, row));
        }

        CommonFilterButtons CreateRow(string title, List<(int Value, string Name)> choices)
        {
            const int maxLineCount = 2;
            int buttonCount = choices.Count + 1; // with the button for all
            // Rounds up: 4 choices make 5 buttons and (5 + 4) / 5 = 1 line, 5 choices make 6
            // buttons and 2 lines. From 11 buttons on, the cap below keeps the two-line prefab.
            int lineCount = (buttonCount + ButtonsPerLine - 1) / ButtonsPerLine;
            string path = $"Prefab/UI/Dialog/DialogContW_Filter_Item0{Math.Min(lineCount, maxLineCount)}";
            var row = AppUIManager.CreateInstance<CommonFilterButtons>(path, m_table.Object, tagName);
            // Button 0 is the one for all, so the prefab needs at least one button more than there
            // are choices.
            App.Assert(choices.Count < row.Button.Count, "ボタンの個数が足りません."); // too few buttons
            var rowAreaInList = row.Object.FindFirst<Widget>("Room");
            row.Object.Add<UIScrollViewItem>().widget = rowAreaInList;
            row.SetTitle(title);
            row.SetMultiPress(true);
            for (int i = 0; i < row.Button.Count; i++)
            {
                row.SetActive(i, i <= choices.Count);
                if (i > choices.Count) continue;
                row.SetButtonLabel(i, i == 0 ? SysString.All ?? "" : choices[i - 1].Name);
                row.Button[i].Value = i == 0 ? 0 : choices[i - 1].Value;
            }
            row.SetAllFlag(index: 0);
            ClearChoice(row);
            return row;
        }
    }

    /// <summary>Lights only the troupe of a chosen actor, so that the other troupes are filtered out.</summary>
    /// <param name="isLastActorOff">Whether the player has just cleared the last actor of the troupe.</param>
    void NarrowToTeam(TeamType team, CommonFilterButtons row, bool isLastActorOff)
    {
        // With all troupes lit, picking an actor of troupe 2 begins narrowing and lights only
        // troupe 2. Picking a second actor there changes nothing, since the troupes are no longer
        // all lit. Clearing the last actor ends it, but only if this same troupe was narrowed
        // here, so a troupe the player lit stays lit.
        bool endsNarrowing = isLastActorOff && m_narrowedTeam == team;
        bool beginsNarrowing = !isLastActorOff && TroupeRow.IsAllLit && !row.IsAllLit;
        if (!endsNarrowing && !beginsNarrowing) return;
        m_narrowedTeam = isLastActorOff ? null : team;
        // When narrowing ends, the comparison with null matches no troupe, which brings back the
        // button for all.
        TroupeRow.LightButtonsWhere(value => value == (int?)m_narrowedTeam);
        setActive_childs(scrollsToTop: false); // leaves the actors of the lit troupes
    }

    /// <summary>
    /// Since no value matches, the row returns to its button for all.
    /// </summary>
    static void ClearChoice(CommonFilterButtons row) => row.LightButtonsWhere(static _ => false);

    static string NameOfTeam(TeamType team) => NameOf(FilterType.Spring + (team - TeamType.Spring));

    public void ResetButton(FilterDataBase filter)
    {
        m_boostMain.LightButtonsWhere(value => value == (int)filter.filterTypeBoost);
        ActRow.LightButtonsWhere(filter.filterTypePartList.Contains);
        m_rarityMain.LightButtonsWhere(value => filter.filterTypeRarityList.Contains((FilterTypeRarity)value));
        m_closenessMain.LightButtonsWhere(value => value == (int)filter.filterTypeIntimacy);
        m_attrMain.LightButtonsWhere(value => filter.filterTypeAttrList.Contains((FilterTypeAttr)value));
        // A filter stores characters but no troupes, so a troupe is lit when at least one of its
        // characters is in the list.
        TroupeRow.LightButtonsWhere(team => ActorRows[team - 1].Characters.Exists(filter.filterTypeCharaList.Contains));
        foreach (var (_, _, row) in ActorRows) row.LightButtonsWhere(filter.filterTypeCharaList.Contains);
        // The filter doesn't carry the narrowing either, so it is inferred: exactly one troupe is
        // lit and only some of its actors are chosen. This reads the actor rows, so they must be
        // lit first.
        m_narrowedTeam = TroupeRow.LitValues.ToList() is [var litTeam] && !ActorRows[litTeam - 1].Row.IsAllLit
            ? (TeamType)litTeam
            : null;
        setActive_childs(scrollsToTop: true);
    }

    /// <summary>Hides the actors of troupes that aren't chosen, and clears their choice.</summary>
    void setActive_childs(bool scrollsToTop)
    {
        var litTeams = TroupeRow.LitValues.ToList();
        foreach (var (team, _, row) in ActorRows)
        {
            // With no troupe chosen, the actors of all troupes are shown.
            bool isShown = TroupeRow.IsAllLit || litTeams.Contains((int)team);
            if (!isShown) ClearChoice(row);
            row.Object.Get<UIScrollViewItem>()!.Hide = !isShown;
            row.SetActive(isShown);
        }
        // Taps pass false, so only ResetButton asks for the list to go back to its start.
        m_camera.ResetPos = scrollsToTop;
        m_table.ArrangeSoon();
    }

    /// <summary>
    /// Characters are listed explicitly even without a choice: a shown row with its button for all
    /// lit adds all its characters, and hidden rows add none. For event and closeness, no lit value
    /// gives 0.
    /// </summary>
    public FilterData GetFilterData()
    {
        var filter = new FilterData
        {
            filterTypeBoost = (FilterTypeBoost)m_boostMain.LitValues.FirstOrDefault(),
            filterTypeIntimacy = (FilterTypeIntimacy)m_closenessMain.LitValues.FirstOrDefault(),
            filterTypeCharaList = [.. ActorRows.Where(static child => child.Row.Object.Active)
                .SelectMany(static child => child.Row.IsAllLit ? child.Characters : child.Row.LitValues)],
        };
        // A row with its button for all lit leaves the list as a new FilterData has it. The same
        // goes for rarity and attribute.
        if (!ActRow.IsAllLit) filter.filterTypePartList = [.. ActRow.LitValues];
        if (!m_rarityMain.IsAllLit)
            filter.filterTypeRarityList = [.. m_rarityMain.LitValues.Select(static value => (FilterTypeRarity)value)];
        if (!m_attrMain.IsAllLit)
            filter.filterTypeAttrList = [.. m_attrMain.LitValues.Select(static value => (FilterTypeAttr)value)];
        return filter;
    }
}
