/*
 * Drives the card dialogs of a signed-in game: the picker, the details, the sort and filter
 * dialog, the album picker and the comparison. The constructor signs in, downloads the assets and
 * creates the picker that most tests open with OpenDialog; its picks land in m_pickedCardNos.
 * Tests tap by text, object name or place, then poll with Until, because dialogs open, close and
 * answer over several frames. Checks read the dialogs' objects and the static player data, so a
 * wait has to come before a check on anything that is animated or sent to the server.
 */
using System.Numerics;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Scenes;
using Quorel.Features.Cards;
using Quorel.Features.Home;
using Quorel.Ui.Cards;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Deck = Quorel.Core.Sys.UnitType;

namespace Quorel.Tests.Features;

[Collection("scene")]
public sealed class CardDialogTests : IDisposable
{
    readonly TestGame m_game = TestGame.SignIn();
    /// <summary>
    /// Filled by the dialogs' pick callbacks. xUnit creates a new instance of the class for each
    /// test, so it starts empty every time.
    /// </summary>
    readonly List<long> m_pickedCardNos = [];
    readonly UIDialogSelectActor m_dialog;

    public CardDialogTests()
    {
        SysDownload.DialogMemberChange(AppTag.Dynamic);
        SysDownload.userSkillAsset(AppTag.Dynamic);
        // The dialog is created only once nothing is being downloaded any more, as it is built
        // from these assets.
        m_game.Until(() => !AppResourceManager.IsDownload);
        m_dialog = UIDialogManager.CreateSelectActor(m_pickedCardNos.Add,
            animeFinishDel: null, App.UI.Front, AppTag.Dynamic);
    }

    public void Dispose() => m_game.Dispose();

    void OpenDialog(Deck unit = Deck.Lesson)
    {
        // The card in the first place of deck 1 is handed over as the current one, or SelectNone
        // if that place is empty.
        m_dialog.In(SysUser.GetUnitArray(unit, deckNo: 1)![0] ?? UIDialogMemberChange.SelectNone,
            unit, unitNumber: 1, isLead: true);
        WaitUntilOpen(m_dialog);
    }

    /// <summary>
    /// Being active is not enough: the dialog counts as open only once IsCollider is false as well,
    /// and taps sent earlier could be lost.
    /// </summary>
    void WaitUntilOpen(UIDialog dialog) => m_game.Until(() => dialog is { IsActive: true, IsCollider: false });

    /// <summary>Returns the icons in view, in the order of the list.</summary>
    List<UICardIcon> GetIcons() =>
        [.. m_dialog.Object.FindAll<UICardIcon>().Where(icon => icon.VirtualData?.tempData.uiCardIcon == icon)
            .OrderBy(icon => int.TryParse(icon.Object.Parent!.Name, out int index) ? index : int.MaxValue)];

    [Fact]
    public void A_tap_picks_a_card_but_not_a_grey_one()
    {
        OpenDialog();
        var icons = GetIcons();
        // This is the card OpenDialog passes as the current one, so it is the one expected to be
        // grey. The deck needs a card in its first place, or Value throws.
        long leadCardNo = SysUser.getLessonDeck(deck_no: 1)![0]!.Value;
        const int pickedPlace = 2;
        // Noted before the tap, so that the check does not depend on what the icon holds after the
        // dialog has closed.
        long pickableCardNo = icons[pickedPlace].VirtualData!.u_card.card_no;
        const int minIconsInView = 14, maxIconsInView = 35;
        Assert.InRange(icons.Count, minIconsInView, maxIconsInView);
        // No grey card is in view at first, because they stand at the end of the list.
        Assert.DoesNotContain(icons, icon => icon.VirtualData!.tempData.greyedOut);

        m_game.Tap(Targets.CardAt(pickedPlace));
        m_game.Until(() => m_pickedCardNos.Count > 0);
        Assert.Equal([pickableCardNo], m_pickedCardNos);
        Assert.False(m_dialog.IsActive);

        OpenDialog();
        // The grey cards stand last, so the list is dragged to its end.
        while (GetIcons()[^1].VirtualData!.u_card.card_no != leadCardNo)
        {
            // The ninth icon is far enough into the view to be dragged; at least 14 are expected
            // in view. Its parent's name is its index in the list, which makes the target unique.
            var iconInMiddle = GetIcons()[8];
            m_game.Drag($"#{iconInMiddle.Object.Parent!.Name}/CardIcon", 0, 120);
        }
        var leadIcon = GetIcons().Single(icon => icon.VirtualData!.u_card.card_no == leadCardNo);
        Assert.True(leadIcon.VirtualData!.tempData is { greyedOut: true, leadRibbon: true });
        m_game.Tap($"#{leadIcon.Object.Parent!.Name}/CardIcon");
        // A pick that must not happen cannot be waited for, so 30 frames pass before the list is
        // checked. It still holds just the card of the first visit.
        m_game.RunFrames(30);
        Assert.Equal([pickableCardNo], m_pickedCardNos);
    }

    /// <summary>
    /// The places are counted from 0 in a deck of six, so these are the first and the last two.
    /// </summary>
    [Theory, InlineData(0), InlineData(4), InlineData(5)]
    public void The_harbour_wears_the_season_of_whoever_stands_at_home(int place)
    {
        // DistinctBy keeps one card per season, so the two taken below differ in season. The
        // player needs cards of at least two of the seasons 1 to 4.
        var cardsOfAllSeasons = SysUser.User.u_card!.DistinctBy(static card => GetSeason(card.card_id))
            .Where(static card => GetSeason(card.card_id) is >= 1 and <= 4).ToList();
        var (otherCard, homeCard) = (cardsOfAllSeasons[0], cardsOfAllSeasons[1]);
        // Only the chosen place holds homeCard. For place 4, the places 0 to 3 and 5 hold
        // otherCard, so reading a wrong place gives the wrong season.
        SysUser.SetUnitArray(Deck.Favorite, deckNo: 1,
            [.. Enumerable.Range(0, 6)
                .Select(slot => (long?)(slot == place ? homeCard : otherCard).card_no)]);
        AppGlobalManager.SetInt(AppSceneMypage.SelectCharaKey, place);
        OpenDialog(Deck.Favorite);
        m_game.Tap("Close");
        m_game.Until(() => !m_dialog.IsActive);
        // The season is read from the save data after the dialog has closed. The default of 0 lies
        // outside 1 to 4, so a value that was never saved fails the check.
        Assert.Equal(GetSeason(homeCard.card_id), AppSaveDataManager.GetInt("BgType", defaultValue: 0));

        static int GetSeason(int card) =>
            (int)Sys.ConvertTeam((Sys.TeamType)(SysMaster.GetCharaObjectFromCardID(card)?.team_type ?? 0));
    }

    [Fact]
    public void The_choice_of_order_and_filter_is_kept_for_the_next_time()
    {
        OpenDialog();
        m_game.Tap(Targets.FilterButton);
        m_game.Tap("Lv");
        m_game.Tap("#Tab_Filter");
        m_game.Tap("SSR");
        m_game.Tap("OK");
        m_game.Until(() => m_game.Sees("Lv/Filtered"));
        AssertSortedAndFiltered();
        m_game.Tap("Close");
        m_game.Until(() => !m_dialog.IsActive);
        OpenDialog(Deck.Performance);
        // The choice was made for the Lesson deck, so the Performance deck still shows the
        // default. Opening Lesson again then shows that its own choice was kept.
        Assert.True(m_game.Sees("Rarity/All"));
        m_game.Tap("Close");
        m_game.Until(() => !m_dialog.IsActive);
        OpenDialog();
        AssertSortedAndFiltered();

        // The rarity is checked on every icon in view, but the order only on cards that can be
        // picked, since grey ones stand last whatever their level. Equal neighbours pass: 80, 70,
        // 70 is in order.
        void AssertSortedAndFiltered()
        {
            var cards = GetIcons().ConvertAll(icon => icon.VirtualData!);
            Assert.All(cards, card => Assert.Equal((int)Sys.Rarity.SSR, card.m_card.rarity));
            var pickableLevels = cards.Where(card => !card.tempData.greyedOut).Select(card => card.u_card.card_level)
                .ToList();
            Assert.Equal(pickableLevels.OrderDescending(), pickableLevels);
        }
    }

    [Fact]
    public void A_card_locked_in_its_details_is_locked_in_the_grid()
    {
        OpenDialog();
        var card = GetIcons()[0].VirtualData!.u_card;
        // The card has to start unlocked. Otherwise the tap would unlock it and the wait for 1
        // would not be met.
        Assert.Equal(0, card.favorite_flag);
        int closeCount = 0;
        StaticDialog.CardDetail_InUserCard(card, OnIn: null, () => closeCount++);
        m_game.Tap(Targets.LockButton);
        // The card is looked up again by its number, so the wait is for the player data and not
        // for the object taken from the icon.
        m_game.Until(() => SysUser.GetCardObject(card.card_no)!.favorite_flag == 1);
        // The dialog behind has a button of this name, too.
        m_game.Tap("#UIDialogCardDetail/Center");
        m_game.Until(() => closeCount == 1);
        Assert.Equal(1, CardIconManager.Instance!.GetVirtualData(card)!.u_card.favorite_flag);

        StaticDialog.CardDetail_InAlbumCard(card.card_id);
        // Waiting for the page's text first matters, because a missing button would also be "not
        // seen" before the dialog is there.
        m_game.Until(() => m_game.Sees("Strength"));
        Assert.False(m_game.Sees(Targets.LockButton));
    }

    [Fact]
    public void Choruses_and_helpers_show_no_skills()
    {
        OpenDialog();
        // The key is a bool, so at most two cards are left: the first without a centre skill and
        // the first with one.
        foreach (var card in SysMaster.Instance.m_card!.DistinctBy(static card => card.skill_star_id == null))
        {
            StaticDialog.CardDetail_InAlbumCard(card.card_id);
            var page = AppUIManager.GetPanel(App.UI.Fore).Object.FindFirst<UIDialogCardDetailStatus>()!;
            // Each skill's block is compared with its own id, so a card with only one of the two
            // skills is covered as well.
            Assert.Equal(card.skill_star_id != null, page.centerSkill.parentMain.Active);
            Assert.Equal(card.skill_adlib_id != null, page.adlibSkill.parentMain.Active);
        }
    }

    [Fact]
    public void The_back_key_brings_a_large_picture_back_and_then_closes_its_dialog()
    {
        OpenDialog();
        int closeCount = 0;
        StaticDialog.CardDetail_InUserCard(GetIcons()[0].VirtualData!.u_card, OnIn: null, () => closeCount++);
        m_game.Tap("#Card/Picture");
        // The number of presses is left open: one may go to the enlarged picture and another to
        // the dialog. Four is the limit, and the loop stops as soon as the close callback has run.
        for (int i = 0; i < 4 && closeCount == 0; i++)
        {
            m_game.RunFrames(60);
            m_game.Back();
        }
        m_game.Until(() => closeCount == 1);
    }

    /// <summary>
    /// One wide and one tall window, as the place of the enlarged picture may depend on the
    /// window's shape. The size is set before the dialog opens.
    /// </summary>
    [Theory, InlineData(1136, 640), InlineData(500, 900)]
    public void A_tap_on_the_enlarged_picture_makes_it_small_again(int width, int height)
    {
        m_game.WindowSize = new(width, height);
        StaticDialog.CardDetail_InUserCard(SysUser.User.u_card![0]);
        m_game.Until(() => AppUIManager.GetPanel(App.UI.Fore).Object.FindFirst<UITransformTransition>() != null);
        var picture = AppUIManager.GetPanel(App.UI.Fore).Object.FindFirst<UITransformTransition>()!;
        // The second round shows that the picture can be enlarged again after it has gone back.
        for (int times = 0; times < 2; times++)
        {
            m_game.Tap("#Card/Picture");
            // MoveRange runs from 0, small and in its place, to 1, fully enlarged. The tap goes to
            // the middle of the window, for example to (568, 320) at 1136 × 640.
            m_game.Until(() => picture.MoveRange == 1);
            m_game.RunFrames(10);
            m_game.TapAt(new(width / 2, height / 2));
            m_game.Until(() => picture.MoveRange == 0);
        }
    }

    [Fact]
    public void Beside_the_profile_the_figure_answers_a_tap_and_waits_again()
    {
        StaticDialog.CardDetail_InUserCard(SysUser.User.u_card![0]);
        m_game.Tap("Profile");
        var figure = AppUIManager.GetPanel(App.UI.Fore).Object.FindFirst<UIDialogCardDetailSdChr>()!.Object
            .FindFirst<CharactorSdScript>()!;
        Assert.Equal("Breathe", figure.ctrlActAnimator!.State);
        string path = SysPath.GetSdChr(SysUser.User.u_card![0].card_id);
        // Loaded by the card's own path and the dialog's tag, then compared with the texture the
        // figure really wears.
        var expectedTexture = AppResourceManager.Load<Quorel.Engine.Drawing.Texture>(path,
            UIDialogCardDetail.CardTextureTagName);
        Assert.Equal(expectedTexture, figure.ctrlAngleObj!.FindFirst<Quorel.Engine.Widgets.Sprite>()!.Atlas!.Texture);
        m_game.Tap("#sdChr/col");
        // Body and face have an animator each, and one tap must change both.
        Assert.Equal("Wave", figure.ctrlActAnimator.State);
        Assert.Equal("Smile", figure.ctrlFaceAnimator!.State);
        // Left alone, the figure looks round and then falls asleep.
        m_game.Until(() => figure.ctrlActAnimator.State == "Look");
        m_game.Until(() => figure.ctrlActAnimator.State == "Doze");
        m_game.Tap("Strength");
        // Leaving the profile page must hide the figure along with it.
        Assert.False(figure.Object.ActiveInScene);
    }

    [Fact]
    public void A_dialog_over_one_with_a_list_can_be_pressed_and_has_a_list_of_its_own()
    {
        OpenDialog();
        var upperPickedCardNos = new List<long>();
        var upperDialog = UIDialogManager.CreateSelectActor(upperPickedCardNos.Add,
            animeFinishDel: null, App.UI.Front, AppTag.Dynamic);
        // It asks for the same layer as the dialog already open, and the last checks expect it to
        // be moved up to Fore while the lower one stays in Front.
        upperDialog.In(UIDialogMemberChange.SelectNone, Deck.Lesson, unitNumber: 1, isLead: true);
        WaitUntilOpen(upperDialog);
        bool isClosed = false;
        var notice = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, "Over it", "It lies before both.",
            _ => isClosed = true, App.UI.Front, AppTag.Dynamic).InOnce();
        WaitUntilOpen(notice);
        // Three dialogs are open now. Only the notice's callback sets isClosed, so the wait shows
        // that the tap reached the topmost one.
        m_game.Tap("Close");
        m_game.Until(() => isClosed);
        notice.Out();
        m_game.Until(() => notice.IsDiscarded);
        var listPositions = new[] { m_dialog, upperDialog }
            .Select(dialog => dialog.Object.FindFirst<UIScrollViewCamera>()!.LinkItem.ScenePosition).ToArray();
        const float twoWindowHeights = 4;
        // The lists must stand more than 4 units apart in the scene, a window being 2 units high,
        // so that neither comes into the other's view.
        Assert.True(Vector3.Distance(listPositions[0], listPositions[1]) > twoWindowHeights);
        Assert.Equal(App.UI.Front, AppUIManager.GetUI(m_dialog.Object));
        Assert.Equal(App.UI.Fore, AppUIManager.GetUI(upperDialog.Object));
    }

    [Fact]
    public void A_filter_by_troupe_narrows_to_its_actors_and_is_lit_again_later()
    {
        const float distanceToTroupes = 200;
        const float distanceToActors = 300;
        const int nell = 1;
        var springActors = SysMaster.GetSpringCharactorIdList_ExceptMaterial()!;
        var filter = new SortFilterCommon.FilterData();
        // A new filter lists all actors, so this is the expected result wherever nothing is
        // narrowed.
        var allActors = filter.filterTypeCharaList;
        SortFilterCommon.SortType? chosenSortType = null;
        var dialog = UIDialogManager.CreateCardSort(finishDel: null, (sortType, chosenFilter) =>
        {
            chosenSortType = sortType;
            filter = chosenFilter;
        }, App.UI.Fore, AppTag.Dynamic);

        ConfirmChoice(() => { });
        Assert.Equal(allActors.Order(), filter.filterTypeCharaList.Order());
        ConfirmChoice(() =>
        {
            m_game.Tap("Newest");
            m_game.Tap("#Tab_Filter");
            m_game.Drag("SSR", 0, distanceToTroupes);
            m_game.Tap("Early Boat");
        });
        Assert.Equal(SortFilterCommon.SortType.GetDate, chosenSortType);
        Assert.Equal(springActors.Order(), filter.filterTypeCharaList.Order());
        // The narrowed filter is handed in again and confirmed untouched. It comes back the same
        // only if the dialog lights the buttons from the filter it is given.
        ConfirmChoice(() => { });
        Assert.Equal(springActors.Order(), filter.filterTypeCharaList.Order());
        // A tap on a name while all troupes are lit selects only that actor.
        filter = new();
        ConfirmChoice(() =>
        {
            m_game.Tap("#Tab_Filter");
            m_game.Drag("SSR", 0, distanceToActors);
            m_game.Tap("Nell");
        });
        Assert.Equal([nell], filter.filterTypeCharaList);
        // A second tap on that name, or a tap that lights all troupes again, selects all actors.
        ConfirmChoice(() =>
        {
            m_game.Tap("#Tab_Filter");
            m_game.Drag("SSR", 0, distanceToActors);
            m_game.Tap("Nell");
        });
        Assert.Equal(allActors.Order(), filter.filterTypeCharaList.Order());
        // Narrowed by hand, so that the button for all troupes is unlit and can be tapped.
        filter.filterTypeCharaList = [nell];
        ConfirmChoice(() =>
        {
            m_game.Tap("#Tab_Filter");
            m_game.Drag("SSR", 0, distanceToActors);
            // The key ranks the wanted button 0 and everything else 1, which puts it before the
            // other targets.
            m_game.TapFirst(static target => IsButtonForAllTroupes(target) ? 0 : 1);
        });
        Assert.Equal(allActors.Order(), filter.filterTypeCharaList.Order());

        // Other rows have a button for all, too, but only this one has the troupe "Day Trip".
        static bool IsButtonForAllTroupes(SceneObject target) =>
            target.Get<CommonFilterButton>() is { IsAll: true, IsLit: false }
                && target.Parent!.FindAll<CommonFilterButton>().Any(static button => button.Text == "Day Trip");

        // Opens the dialog with the current filter, lets the caller tap, and confirms. The
        // dialog's callback replaces filter, so each call starts from the result of the one before
        // unless the test sets it anew.
        void ConfirmChoice(Action tapButtons)
        {
            // Without this reset the wait below would be met at once by the previous answer.
            chosenSortType = null;
            dialog.In(SortFilterCommon.SortType.Rarity, [SortFilterCommon.SortType.CardLevel], filter);
            WaitUntilOpen(dialog);
            tapButtons();
            m_game.Tap("OK");
            m_game.Until(() => chosenSortType != null);
        }
    }

    [Fact]
    public void A_sort_key_that_was_grey_at_the_last_visit_can_be_lit()
    {
        var dialog = UIDialogManager.CreateCardSort(finishDel: null, sortFilterDel: null, App.UI.Fore, AppTag.Dynamic);
        dialog.In(SortFilterCommon.SortType.Rarity,
            [SortFilterCommon.SortType.Total], new SortFilterCommon.FilterData());
        // Shown a second time with nothing greyed out. Total was grey a moment ago and must now be
        // the one lit button.
        dialog.In(SortFilterCommon.SortType.Total, greyedOutTypes: null, new SortFilterCommon.FilterData());
        var litButtons = dialog.Object.FindFirst<UIDialogCardSortMain>()!.Object.FindAll<CommonSortButton>()
            .Where(button => button.IsLit);
        Assert.Equal(["Total"], litButtons.Select(button => button.Text));
    }

    [Fact]
    public void The_album_offers_cards_that_were_once_the_players()
    {
        SysDownload.DialogMemberChangeAlbum(AppTag.Dynamic);
        m_game.Until(() => !AppResourceManager.IsDownload);
        int pickedCard = 0;
        var albumDialog = UIDialogManager.CreateSelectActorPerformance(
            card => pickedCard = card, animeFinishDel: null, App.UI.Front, AppTag.Dynamic);
        // The declared type tells the compiler which parameter type the null stands for when it
        // chooses the In method.
        List<Comm.Core.Api.GenericObjects.Master.MEventBoostCardObject>? favouredCards = null;
        albumDialog.In(favouredCards);
        WaitUntilOpen(albumDialog);
        m_game.Tap(Targets.CardAt(2));
        // 0 means that nothing has been picked yet.
        m_game.Until(() => pickedCard > 0);
        Assert.Equal((int)Sys.AlbumType.OwnCard, SysUser.GetCardAlbumObject(pickedCard)!.get_type);
        Assert.True(SysMaster.GetCharaObjectFromCardID(pickedCard)!.chara_type <= (int)Sys.CharaType.Mob);
    }

    [Fact]
    public void A_card_is_compared_before_it_is_picked()
    {
        var compareDialog = UIDialogManager.CreateCompareActor(m_pickedCardNos.Add,
            animeFinishDel: null, App.UI.Front, AppTag.Dynamic);
        compareDialog.In(UIDialogMemberChange.SelectNone, Deck.Performance, unitNumber: 1);
        WaitUntilOpen(compareDialog);
        // The first label belongs to the current card and the second to the compared one. Both are
        // 0, as SelectNone is passed and nothing has been tapped.
        Assert.Equal(["0", "0"], m_game.Texts("labelCo"));
        m_game.Tap(Targets.CardAt(1));
        var comparedCard = compareDialog.Targer_u_card!;
        // The expected value is worked out from the card's id, level and special training, not
        // read from the dialog.
        var strength = SysMaster.GetCardParamator(
            comparedCard.card_id, comparedCard.card_level, comparedCard.specialtraining);
        Assert.Equal(["0", strength.comedy.ToString()], m_game.Texts("labelCo"));
        // A second tap takes the card back.
        m_game.Tap(Targets.CardAt(1));
        Assert.Null(compareDialog.Targer_u_card);
        m_game.Tap(Targets.CardAt(2));
        m_game.Tap("OK");
        // The count is exactly 1, so the taps that only compared cards have not picked any.
        m_game.Until(() => m_pickedCardNos.Count == 1);
        Assert.NotEqual(comparedCard.card_no, m_pickedCardNos[0]);
    }
}
