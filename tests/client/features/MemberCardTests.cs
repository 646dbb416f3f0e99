/*
 * Drives the member cards, units and card pages against a signed-in test game without opening the
 * real screen. The constructor resets the static jump state, loads the assets and builds the
 * managers on a scene object, and the tests then reach them through m_cardData or the managers'
 * static Instance. Work that needs the server or a download ends in a callback, so a test starts
 * it and runs frames with m_game.Until until a flag or a text shows that it is done. xUnit makes a
 * new instance for each test, so constructor and Dispose surround every case.
 */
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Features.Cards;
using Quorel.Features.Member;
using Quorel.Text;
using Quorel.Ui.Cards;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Jump = Quorel.Features.Member.AppSceneMember.Jump;

namespace Quorel.Tests.Features;

/// <summary>
/// Tests of one xUnit collection don't run in parallel. These need that, because the jump type, the
/// user data and the managers' instances are static.
/// </summary>
[Collection("scene")]
public sealed class MemberCardTests : IDisposable
{
    /// <summary>
    /// A field initializer runs before the constructor's body, so the player is signed in before
    /// the first download starts.
    /// </summary>
    readonly TestGame m_game = TestGame.SignIn();
    readonly MemberCardDataManager m_cardData;

    public MemberCardTests()
    {
        // The last game in this process may have ended anywhere in the company.
        AppSceneMember.CurrentJumpType = Jump.None;
        AppSceneMember.CurrentTabListType = default;
        SysDownload.DialogMemberChange(AppTag.Dynamic);
        SysDownload.userSkillAsset(AppTag.Dynamic);
        SysDownload.Download(MemberInputUnit.Path + ".prefab", AppTag.Dynamic);
        // The downloads go on over several frames. The managers are added only when they have
        // ended.
        m_game.Until(() => !AppResourceManager.IsDownload);
        var screen = new SceneObject("Member");
        m_cardData = screen.Add<MemberCardDataManager>();
        screen.Add<MemberManager>();
        screen.Add<MemberAPIManager>();
        screen.Add<MemberDialogManager>();
        screen.Add<CardIconManager>();
        // The list fills after the managers were added. Without this wait FindCard could search an
        // empty list and throw.
        m_game.Until(() => m_cardData.memberCardDataList.Count > 0);
    }

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// Takes the first match in list order. Find gives null when nothing matches, and the exception
    /// then names the lack of test data at once instead of a null failing later.
    /// </summary>
    MemberCardData FindCard(Predicate<MemberCardData> condition) =>
        m_cardData.memberCardDataList.Find(condition)
        ?? throw new InvalidOperationException("The player lacks such a card");

    [Fact]
    public void Cards_are_grey_where_they_may_not_be_used()
    {
        // Deck numbers count from 1 and slots from 0, so this is the first card of the first
        // lesson unit. A card in use can't be sold, spent as a partner or stored, but it can still
        // be improved. True means grey.
        var leadCard = FindCard(card => card.CardNo == SysUser.getLessonDeck(deck_no: 1)![0]);
        Assert.True(leadCard.grayedOutData
            is { sale: true, levelUpPertner: true, evolutionPertner: true, listStorage: true, paramUp: false });
        // The card is in no unit and is no favourite, so nothing holds it back before the changes
        // below.
        var unusedCard = FindCard(card => !m_cardData.checkUnitSet(card.CardNo)
            && card is { CharaType: Sys.CharaType.Main, uCardObj.favorite_flag: 0 });
        Assert.True(unusedCard.grayedOutData
            is { sale: false, levelUpPertner: false, listStorage: false, levelUpBase: false });
        // Both values are written straight into the card's row, and the flags are read again only
        // after Update().
        unusedCard.uCardObj.favorite_flag = 1;
        unusedCard.uCardObj.specialtraining = Sys.SpecialtrainingMax;
        m_cardData.memberCardDataList.Update();
        Assert.True(unusedCard.grayedOutData
            is { sale: true, levelUpPertner: true, evolutionPertner: true, paramUp: true });
        // Even now the card may be stored and may be the base of a level-up.
        Assert.True(unusedCard.grayedOutData is { listStorage: false, levelUpBase: false });

        // A card can bloom only with another card of the same group.
        var actorCard = FindCard(card => card is { mCardData.bloom: 0, CharaType: Sys.CharaType.Main }
            && m_cardData.memberCardDataList.Count(otherCard => otherCard.BloomGroupId == card.BloomGroupId) == 1);
        // The count above includes the card itself, so 1 means that there is no partner yet.
        Assert.True(actorCard.grayedOutData.evolutionBase);
        // A chorus card can't bloom, however many copies the player has.
        var chorusCard = FindCard(static card => card.CharaType == Sys.CharaType.Mob);
        // The index is added to this number: the actor's copy gets 999998 and the chorus copy
        // 999999. Neither may be the number of a card that the player has.
        const int unusedCardNo = 999_998;
        m_cardData.memberCardDataList.Add([.. new[] { actorCard, chorusCard }.Select(static (card, i) => new UCardObject
        {
            card_no = unusedCardNo + i, card_id = card.CardId, card_level = 1, star_level = 1
        })]);
        // No Update() is called here, so Add alone has to refresh the flags of cards that were in
        // the list before.
        Assert.False(actorCard.grayedOutData.evolutionBase);
        Assert.True(chorusCard.grayedOutData.evolutionBase);

        // The grey list depends on the static jump type. The same card is in it for a sale, while
        // for the top page the list is empty.
        AppSceneMember.CurrentJumpType = Jump.Sale;
        Assert.Contains(leadCard.uCardObj, m_cardData.memberCardDataList.GetGrayedOutList());
        AppSceneMember.CurrentJumpType = Jump.Top;
        Assert.Empty(m_cardData.memberCardDataList.GetGrayedOutList());
    }

    [Fact]
    public void The_company_must_keep_six_actors()
    {
        // At least seven cards must pass this filter. Take returns fewer without an error, and the
        // first check below would then fail.
        var actors = m_cardData.memberCardDataList.FindAll(card => card.CharaType <= Sys.CharaType.Mob)
            .GetUCardObjList();
        // Seven less one leaves six, which is enough. Six less one leaves five, which is too few.
        Assert.False(IsTooSmallWithout(actors.Take(1), company: actors.Take(7)));
        Assert.True(IsTooSmallWithout(actors.Take(1), company: actors.Take(6)));
        // This is the seventh card, which isn't among the first six. Its leaving takes nothing
        // from the company, so six remain.
        var actorOutsideCompany = actors.Skip(6).Take(1);
        Assert.False(IsTooSmallWithout(actorOutsideCompany, company: actors.Take(6)));

        // Both parameters have the same type, so swapped arguments would still compile. The
        // company goes first into CheckMinCardCout, and true means that too few would stay.
        static bool IsTooSmallWithout(IEnumerable<UCardObject> leavingCards, IEnumerable<UCardObject> company) =>
            MemberManager.CheckMinCardCout(company, leavingCards);
    }

    [Fact]
    public void Changed_units_are_sent_once_when_the_player_leaves_them()
    {
        var memberCalls = MemberAPIManager.Instance!;
        bool hasLeft = false;
        LeaveUnits();
        Assert.True(hasLeft, "Nothing has changed, so the player doesn't wait for the server");

        // The list counts from 0, so index 1 is the unit with deck_no 2.
        var deck = SysUser.User.u_deck_lesson![1];
        long otherCardNo = FindCard(card =>
            !m_cardData.checkUnitSet(card.CardNo) && card.CharaType == Sys.CharaType.Main).CardNo;
        // Only the local row changes. DeckLesson has to notice the difference by itself.
        deck.card_no_1 = otherCardNo;
        LeaveUnits();
        Assert.False(hasLeft, "The changed unit goes to the server first");
        m_game.Until(() => hasLeft);
        Assert.Equal(otherCardNo, SysUser.getLessonDeck(deck_no: 2)![0]);
        // The answer puts new rows into the user data, so a row that was fetched before the call
        // is stale afterwards.
        Assert.NotSame(deck, SysUser.User.u_deck_lesson![1]);
        LeaveUnits();
        Assert.True(hasLeft, "The changed unit was sent before");

        // No card changes this time. The number of the main unit alone must be enough to cause a
        // call.
        memberCalls.LessonDeckNoSet = 2;
        LeaveUnits();
        Assert.False(hasLeft, "The new main unit goes to the server first");
        m_game.Until(() => hasLeft);

        // Clears the flag and returns without running a frame. If hasLeft is true right
        // afterwards, the callback ran inside DeckLesson, and if it is false, the player is still
        // waiting for the server.
        void LeaveUnits()
        {
            hasLeft = false;
            memberCalls.DeckLesson(() => hasLeft = true);
        }
    }

    [Fact]
    public void A_cast_gets_another_name_but_not_a_bad_one()
    {
        // The loader is an enumerator that is stepped by hand, one frame for each step, until the
        // texts that the test looks for are there.
        var textsOfPage = SysString.LoadCategory([FixedStringAppCategory.ID.Member, FixedStringAppCategory.ID.D_Error]);
        while (textsOfPage.MoveNext()) m_game.RunFrame();
        MemberManager.Instance!.selectUnit = Sys.UnitType.Lesson;
        string? newName = null;
        MemberDialogManager.Instance!.UnitEditNameDialogOpen(deck_no: 2, "Lesson 2", name => newName = name);
        // This name is refused. Closing the message leads back to the dialog with the old name,
        // from where the second try starts.
        EnterName("moderator");
        m_game.Tap("OK");
        m_game.Until(() => m_game.Sees("Try other words"));
        m_game.Tap("Close");
        m_game.Until(() => m_game.Sees("Lesson 2"));
        EnterName("Gulls");
        m_game.Tap("OK");
        m_game.Until(() => newName != null);
        Assert.Equal("Gulls", newName);
        Assert.Equal("Gulls", SysUser.User.u_deck_lesson![1].deck_name);

        void EnterName(string name)
        {
            m_game.Tap("#InputBase");
            UIDialogUIInput? plate = null;
            // The input plate is looked up anew in each frame, and the condition stores it in
            // plate. It is used only once it reports IsPress.
            m_game.Until(() => (plate = AppUIManager.GetPanel(App.UI.Fore).Object.FindFirst<UIDialogUIInput>())
                is { IsPress: true });
            plate!.UiInput.Value = "";
            m_game.Type(name);
            m_game.Tap("#UIDialogUIInput/Ok");
            // The caller taps OK next, so the plate must be gone before that.
            m_game.Until(() => !plate.Object.Active);
        }
    }

    [Fact]
    public void The_waiting_rooms_cards_come_with_their_pictures()
    {
        var memberCalls = MemberAPIManager.Instance!;
        var movedCard = FindCard(card => card is { grayedOutData.listStorage: false, CharaType: Sys.CharaType.Main });
        bool hasMoved = false;
        bool hasCardList = false;
        memberCalls.CardStorageMovePutAway([movedCard.CardNo], () => hasMoved = true);
        // The list is asked for only after the move has been answered, or the card might not be in
        // it yet.
        m_game.Until(() => hasMoved);
        memberCalls.CardStorageList(() => hasCardList = true);
        m_game.Until(() => hasCardList);
        Assert.Contains(m_cardData.storageCardDataList, card => card.CardNo == movedCard.CardNo);
        Assert.NotNull(memberCalls.Hash);
        // No wait stands between the callback and this check, so the picture must already be there
        // when CardStorageList calls back.
        Assert.True(AppResourceManager.IsDownloaded(SysPath.GetCard05(movedCard.CardId)));
    }

    [Fact]
    public void A_page_sorts_its_cards_and_remembers_how()
    {
        // The buttons keep their settings by jump type, so the type is set before the page is
        // made.
        AppSceneMember.CurrentJumpType = Jump.TabList;
        // The pages already on the main panel are switched off, which leaves the new page alone
        // there.
        foreach (var titlePage in AppUIManager.GetPanel(App.UI.Main).Object.Children) titlePage.Active = false;
        var page = AppUIManager.CreateInstance("Sample/CardGrid", App.UI.Main, AppTag.Dynamic);
        var grid = page.FindFirst<MemberCommonBase.ScrollViewCtrl>()!;
        var sortButton = page.FindFirst<MemberSortBtn.BtnSort>()!;
        var orderButton = page.FindFirst<MemberSortBtn.BtnOrder>()!;
        var countLabel = page.FindFirst<MemberCommonBase.SortDisplay>()!;
        // Both buttons share this delegate. It sorts and filters the cards, hands them to the
        // icons, updates the label and returns how many cards the filter left.
        sortButton.settingSortFilterDel = orderButton.settingSortFilterDel = (orderType, sortType, filter) =>
        {
            var shownCards = m_cardData.memberCardDataList.Sort(orderType, sortType, filter).GetUCardObjList();
            CardIconManager.Instance!.OnSort(shownCards, sortType, filter, m_cardData.refreshPos);
            countLabel.Init(shownCards.Count, MemberCommonBase.SortDisplay.CardType.Member);
            return shownCards.Count;
        };
        UCardObject? tappedCard = null;
        bool isReady = false;
        grid.Init(m_cardData.memberCardDataList.GetUCardObjList(), card => tappedCard = card, () => isReady = true,
            sortButton.SortType, sortButton.FilterData, m_cardData.memberCardDataList.GetGrayedOutList());
        m_game.Until(() => isReady);
        int cardCount = sortButton.Sort();
        sortButton.Init();
        Assert.True(m_game.Sees("Rarity/All"));
        Assert.True(m_game.Sees($"{cardCount}/{SysUser.CardCountMax}"));

        m_game.Tap(Targets.ReverseOrderButton);
        // Spare icons, which show no card now, are left out. An icon's place in the list is its parent's name.
        var rarities = page.FindAll<UICardIcon>().Where(icon => icon.VirtualData?.tempData.uiCardIcon == icon)
            .OrderBy(icon => int.Parse(icon.Object.Parent!.Name)).Select(icon => icon.VirtualData!.m_card.rarity)
            .ToList();
        // The list is compared with its own ascending order. Cards of equal rarity may stand in
        // any order, since only the rarity is looked at.
        Assert.Equal(rarities.Order(), rarities);
        // The first icon is tapped only after its picture request is done.
        m_game.Until(() => grid.m_linkItem.FindChild("0")!.FindFirst<UICardIcon>() is { Request.IsDone: true });
        m_game.Tap(Targets.CardAt(0));
        Assert.Equal(rarities[0], SysMaster.GetCardObject(tappedCard!.card_id)!.rarity);

        m_game.Tap(Targets.FilterButton);
        m_game.Tap("Newest");
        m_game.Tap("OK");
        m_game.Until(() => m_game.Sees("Newest/All"));
        AppSceneMember.CurrentJumpType = Jump.Sale;
        // The same button now answers for the sale page, without a new Init. It still says Rarity,
        // although the tab list was just set to Newest, and going back to the tab list brings
        // GetDate again.
        Assert.Equal(SortFilterCommon.SortType.Rarity, sortButton.SortType);
        Assert.Equal(SortFilterCommon.OrderType.Ascending, sortButton.OrderType);
        AppSceneMember.CurrentJumpType = Jump.TabList;
        Assert.Equal(SortFilterCommon.SortType.GetDate, sortButton.SortType);
        Assert.Equal(SortFilterCommon.OrderType.Ascending, sortButton.OrderType);
    }
}
