/*
 * Checks what a CardIconManager or CardIconAlbamManager draws on the icons of a scrolling list,
 * and which taps it reports. The constructor puts a sample list into the main panel; each test
 * then adds a manager of its own and starts it on that list. OnStart finishes later and reports
 * through a callback, so tests wait for isReady before they look. WaitForIcon and GetShownPart
 * then turn an icon's visible parts into strings that can be compared.
 */
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Cards;
using Quorel.Features.Member;
using Quorel.Ui.Cards;
using Quorel.Ui.Core;
using static Quorel.Features.Cards.SortFilterCommon;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class CardGridTests : IDisposable
{
    readonly TestGame m_game = TestGame.SignIn();
    readonly MemberCommonBase.ScrollViewCtrl m_cardList;

    public CardGridTests()
    {
        SysDownload.DialogMemberChange(AppTag.Dynamic);
        m_game.Until(() => !AppResourceManager.IsDownload);
        // The pages already in the main panel are switched off, so that they neither cover the
        // sample list nor take its taps.
        foreach (var titlePage in AppUIManager.GetPanel(App.UI.Main).Object.Children) titlePage.Active = false;
        m_cardList = AppUIManager.CreateInstance("Sample/CardGrid", App.UI.Main, AppTag.Dynamic)
            .FindFirst<MemberCommonBase.ScrollViewCtrl>()!;
    }

    public void Dispose() => m_game.Dispose();

    /// <summary>Waits until a place of the list shows its card's picture, and returns the card's icon.</summary>
    UICardIcon WaitForIcon(int index)
    {
        UICardIcon? icon = null;
        // Places are children named by their index. A missing place or icon gives null, which
        // fails the pattern just like an unfinished request, so the poll goes on.
        m_game.Until(() => (icon = m_cardList.m_linkItem.FindChild(index.ToString())?.FindFirst<UICardIcon>())
            is { Request.IsDone: true });
        return icon!;
    }

    /// <summary>
    /// Null means not shown: the part is missing, inactive or scaled to zero width. Otherwise the
    /// result is the text of its label or, if it has none, the name of its sprite.
    /// </summary>
    static string? GetShownPart(UICardIcon icon, string part) =>
        icon.Object.FindNamed(part) is { ActiveInScene: true, Scale.X: > 0 } shownPart
            ? shownPart.FindFirst<Label>()?.Text ?? shownPart.FindFirst<Sprite>()!.Name
            : null;

    /// <summary>Returns what the named part of the icon shows on each of the list's first three cards.</summary>
    string?[] GetShownParts(string part) =>
        [.. Enumerable.Range(0, 3).Select(place => GetShownPart(WaitForIcon(place), part))];

    [Fact]
    public void Marks_stay_on_their_cards()
    {
        var grid = new SceneObject("Grid").Add<CardIconManager>();
        List<UCardObject> cards = [.. SysUser.User.u_card!];
        bool isReady = false;
        // Badges number the places of this list from 1.
        UCardObject?[] cardsWithBadge = [cards[1], null, cards[0]];
        grid.OnStart(m_cardList.m_linkItem, cards, SortType.CardLevel, filterData: null, m_cardList.UIScrollViewCamera,
            click: null, longTap: null, AppTag.Dynamic, () => isReady = true, leadRibbonList: [cards[0]],
            supportRibbonList: [cards[0]], badgeCountList: cardsWithBadge);
        m_game.Until(() => isReady);
        Assert.Equal((string?[])["3", "1", null], GetShownParts("Badge_Count"));
        Assert.Equal("Ribbon_Support", GetShownPart(WaitForIcon(0), "Ribbon"));

        // The support's ribbon hides the lead's. Without it the lead's appears only when the card is shown anew.
        grid.SetSupportRibbon([cards[0]], enable: false);
        Assert.Null(GetShownPart(WaitForIcon(0), "Ribbon"));
        // Reversing brings another card to place 0, whose icon must drop the badge of the card
        // before. Reversing again must bring back the marks of cards[0].
        cards.Reverse();
        grid.OnSort(cards, SortType.CardLevel, filterData: null, returnsToTop: true);
        Assert.Null(GetShownPart(WaitForIcon(0), "Badge_Count"));
        cards.Reverse();
        grid.OnSort(cards, SortType.CardLevel, filterData: null, returnsToTop: true);
        Assert.Equal("Ribbon_Lead", GetShownPart(WaitForIcon(0), "Ribbon"));
        Assert.Equal("3", GetShownPart(WaitForIcon(0), "Badge_Count"));
        // Unlike the lead's ribbon, a badge change is expected on the icon at once, without a new
        // sort.
        grid.SetBadgeCount([cards[0]], CardIconManager.NoBadge);
        Assert.Null(GetShownPart(WaitForIcon(0), "Badge_Count"));
    }

    [Fact]
    public void A_place_without_a_card_shows_the_empty_picture()
    {
        bool isReady = false;
        // Only the number is set, so the object has no card data to draw. The real card in place 1
        // shows that the missing parts are due to this and not to the list.
        var noCard = new UCardObject { card_no = long.MaxValue };
        new SceneObject("Grid").Add<CardIconManager>()
            .OnStart(m_cardList.m_linkItem, [noCard, SysUser.User.u_card![0]],
                SortType.CardLevel, filterData: null, m_cardList.UIScrollViewCamera, click: null,
                longTap: null, AppTag.Dynamic, () => isReady = true);
        m_game.Until(() => isReady);
        Assert.Null(GetShownPart(WaitForIcon(0), "Class"));
        Assert.Null(GetShownPart(WaitForIcon(0), "Type"));
        Assert.Equal(AppResourceManager.Load<Quorel.Engine.Drawing.Texture>(SysPath.Card.Png.Deafault, AppTag.Dynamic),
            WaitForIcon(0).Object.FindFirst<Picture>("Img_Chr")!.Texture);
        Assert.NotNull(GetShownPart(WaitForIcon(1), "Type"));
    }

    /// <summary>
    /// A filter that leaves one attribute or one team makes that mark needless on the icons. With
    /// "Ac" and "Spring" both marks go; with "All" the attribute returns, and with two teams the
    /// team does too.
    /// </summary>
    [Theory]
    [InlineData("Ac", "Spring", false, false)]
    [InlineData("All", "Spring", true, false)]
    [InlineData("All", "Spring Summer", true, true)]
    public void What_all_cards_share_is_not_shown_on_them(
        string attributes, string teams, bool showsAttribute, bool showsTeam)
    {
        var grid = new SceneObject("Grid").Add<CardIconManager>();
        var filter = new FilterData
        {
            filterTypeAttrList = [Enum.Parse<FilterTypeAttr>(attributes)],
            filterTypeCharaList = [.. teams.Split(' ')
                .SelectMany(name => SysMaster.GetCharactorIdList_ExceptMaterial(Enum.Parse<Sys.TeamType>(name))!)],
        };
        bool isReady = false;
        grid.OnStart(m_cardList.m_linkItem, [.. SysUser.User.u_card!], SortType.Rarity, filter,
            m_cardList.UIScrollViewCamera, click: null, longTap: null, AppTag.Dynamic, () => isReady = true);
        m_game.Until(() => isReady);
        Assert.Equal(showsTeam, GetShownPart(WaitForIcon(0), "Class") != null);
        Assert.Equal(showsAttribute, GetShownPart(WaitForIcon(0), "Type") != null);
    }

    [Fact]
    public void A_list_tells_of_taps_whichever_grid_fills_it()
    {
        var cards = SysUser.User.u_card!;
        List<UCardObject> cardsTappedInFirstGrid = [];
        List<UCardObject> cardsTappedInSecondGrid = [];
        foreach (var (tappedCards, card) in new[]
            { (cardsTappedInFirstGrid, cards[0]), (cardsTappedInSecondGrid, cards[1]) })
        {
            // On the first round there may be no manager yet. On the second, the frame that
            // follows lets the old one go before a new one takes over the same list.
            CardIconManager.Instance?.Object.Discard();
            m_game.RunFrame();
            bool isReady = false;
            new SceneObject("Grid").Add<CardIconManager>()
                .OnStart(m_cardList.m_linkItem, [card], SortType.Rarity, filterData: null,
                    m_cardList.UIScrollViewCamera, tappedCards.Add, longTap: null, AppTag.Dynamic,
                    () => isReady = true);
            m_game.Until(() => isReady);
            WaitForIcon(0);
            m_game.Tap(Targets.CardAt(0));
        }
        // Each list holds just its own card, so the first manager has not heard the tap meant for
        // the second.
        Assert.Equal([cards[0]], cardsTappedInFirstGrid);
        Assert.Equal([cards[1]], cardsTappedInSecondGrid);
    }

    [Fact]
    public void Empty_places_of_the_album_feel_no_taps()
    {
        var albumGrid = new SceneObject("Album").Add<CardIconAlbamManager>();
        var ownedCards = SysUser.User.u_card_album!
            .Where(row => row.get_type == (int)Sys.AlbumType.OwnCard).Take(2).ToList();
        // The flags are set before OnStart so that one owned card counts as new and the other does
        // not.
        ownedCards[0].new_flag = 1;
        ownedCards[1].new_flag = 0;
        var tappedCards = new List<int>();
        bool isReady = false;
        const int noCard = 0;
        int newCard = ownedCards[0].card_id;
        int greyCard = ownedCards[1].card_id;
        albumGrid.OnStart(m_cardList.m_linkItem, [newCard, noCard, greyCard],
            m_cardList.UIScrollViewCamera, tappedCards.Add, [greyCard], AppTag.Dynamic,
            () => isReady = true, mEventBoostCardObject: null, marksNewCards: true);
        m_game.Until(() => isReady);
        // The places hold a new card, no card and a grey card. Only the first is marked new, while
        // both real cards show their type.
        Assert.Equal([true, false, false], GetShownParts("New").Select(static mark => mark != null));
        Assert.Equal([true, false, true], GetShownParts("Type").Select(static mark => mark != null));
        // The place that does answer is tapped last, so the empty and the grey one have had their
        // taps by the time the list is checked.
        foreach (int index in (int[])[1, 2, 0]) m_game.Tap(Targets.CardAt(index));
        Assert.Equal([newCard], tappedCards);
    }
}
