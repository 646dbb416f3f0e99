/*
 * Checks that pages, dialogs and lists keep their letters readable and their parts in place when
 * the window changes between wide and upright. Each test signs in to its own game, sets the
 * window's size and compares measurements taken in different windows or states. GetLetterHeight
 * measures one text, GetDrawnAreas takes down the corners of the sprites and labels in view, and
 * AssertSame compares two such lists. These helpers run frames first, because the layout follows
 * the window while frames run.
 */
using System.Numerics;
using Quorel.Core;
using Quorel.Download;
using Quorel.Engine.Devices;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Jukebox;
using Quorel.Features.Shop;
using Quorel.Ui.Cards;
using Quorel.Ui.Chrome;
using Quorel.Ui.Dialog;
using Quorel.Ui.List;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Ui;

[Collection("scene")]
public sealed class UprightTests
{
    /// <summary>
    /// The same two lengths exchanged, so between the windows the height grows by 1.78.
    /// </summary>
    static readonly Vector2 s_wideSize = new(1280, 720), s_uprightSize = new(720, 1280);

    /// <summary>Pages of every kind of layout, and a text on each.</summary>
    [Theory]
    [InlineData(ScreenType.Mypage_Top, "Missions")]
    [InlineData(ScreenType.Member_Top, "Level Up")]
    [InlineData(ScreenType.Mypage_Friend_List, "Details")]
    [InlineData(ScreenType.Mypage_Mission_Daily, "Receive All")]
    [InlineData(ScreenType.Acting_Main, "This Week")]
    [InlineData(ScreenType.Member_Storage, "Give a Chair")]
    [InlineData(ScreenType.Member_Leave, "In all")]
    [InlineData(ScreenType.Menu_Profile_User, "Your name")]
    [InlineData(ScreenType.Menu_IllustAlbum, "Others")]
    [InlineData(ScreenType.Story_Main_Top, "Backstage")]
    [InlineData(ScreenType.Mypage_Top, "Pearl gifts")]
    [InlineData(ScreenType.Menu_Migration_Code, "Transfer code")]
    public void Letters_stay_as_large_when_a_window_is_stood_upright(ScreenType screen, string text)
    {
        using var game = TestGame.SignIn();
        game.Open(screen);
        // The wide window is measured at both ends, so the test also finds a page that adapts to
        // the upright window but doesn't return to its old size.
        float heightInWideWindow = GetLetterHeight(game, s_wideSize, text);
        Assert.InRange(GetLetterHeight(game, s_uprightSize, text) / heightInWideWindow, 0.8f, 1.3f);
        Assert.Equal(heightInWideWindow, GetLetterHeight(game, s_wideSize, text), 0.01f);
    }

    /// <summary>Objects that are tied to an edge, lists and the sheets behind them all follow the window.</summary>
    [Theory]
    [InlineData(ScreenType.Mypage_Pressent_List)]
    [InlineData(ScreenType.Mypage_Mission_Daily)]
    [InlineData(ScreenType.Mypage_Friend_List)]
    [InlineData(ScreenType.Member_MemberList)]
    [InlineData(ScreenType.Member_Leave)]
    [InlineData(ScreenType.Story_Main_Top)]
    public void A_page_is_the_same_whether_it_opened_before_the_window_turned_or_after(ScreenType screen)
    {
        using var game = TestGame.SignIn();
        game.Open(screen); // what is new is read
        // Leaving for another page makes the next Open build the page anew in the window of that
        // moment.
        game.Open(ScreenType.Menu_Title);
        // Both directions are tried, as a page may follow one turn and not the other.
        foreach (var (oldSize, newSize) in new[] { (s_wideSize, s_uprightSize), (s_uprightSize, s_wideSize) })
        {
            game.WindowSize = newSize;
            game.Open(screen);
            var expectedAreas = GetDrawnAreas(game);
            game.Open(ScreenType.Menu_Title);
            game.WindowSize = oldSize;
            game.Open(screen);
            // The result isn't needed, but the call runs 60 frames, so the page is laid out for
            // the old window before it turns.
            GetDrawnAreas(game);
            game.WindowSize = newSize;
            AssertSame(expectedAreas, GetDrawnAreas(game));
        }
    }

    /// <summary>The company keeps its pages while another one is open.</summary>
    [Theory]
    [InlineData("Cards")]
    [InlineData("Sell")]
    public void A_page_that_was_open_before_follows_the_window_too(string page)
    {
        using var game = TestGame.SignIn();
        game.WindowSize = s_uprightSize;
        game.Open(ScreenType.Member_Top);
        game.Tap(page);
        game.Back();
        // The page is opened a second time before it is measured, so the comparison starts from a
        // page that has already been left once.
        game.Tap(page);
        var areasBefore = GetDrawnAreas(game);
        // In the first pass the page is open while the window turns back. In the second it is left
        // in the wide window and opened again in the upright one, so it has to catch up with a
        // turn that happened while it was away.
        foreach (bool isOpen in (bool[])[true, false])
        {
            game.WindowSize = s_wideSize;
            GetDrawnAreas(game);
            if (!isOpen) game.Back();
            game.WindowSize = s_uprightSize;
            if (!isOpen) game.Tap(page);
            AssertSame(areasBefore, GetDrawnAreas(game));
        }
    }

    readonly record struct DrawnArea(string TextOrName, Vector2 LowerLeft, Vector2 UpperRight);

    static void AssertSame(List<DrawnArea> expectedAreas, List<DrawnArea> actualAreas)
    {
        // One direction alone would miss areas that are in the second list and not in the first.
        Assert.Empty(FindMissing(expectedAreas, actualAreas));
        Assert.Empty(FindMissing(actualAreas, expectedAreas));
    }

    /// <summary>
    /// Returns everything that is drawn, with its corners. The guiding hand is left out, as it always moves.
    /// </summary>
    static List<DrawnArea> GetDrawnAreas(TestGame game)
    {
        // Movement from opening or turning has to come to rest first, or two lists of the same
        // page would differ by it.
        game.RunFrames(60);
        // Widgets of other kinds and those without a box on the screen are left out. Labels go by
        // their text and sprites by the name of their object, so a changed text counts as another
        // area.
        return [.. from widget in Scene.Current.Root.FindAll<Widget>(includesInactive: false)
            where widget is Sprite or Label && widget.Object.Name != "Hand"
            let drawnArea = ScreenFinder.BoxOf(widget.Object)
            where drawnArea != null
            select new DrawnArea(
                (widget as Label)?.Text ?? widget.Object.Name, drawnArea.Value.Low, drawnArea.Value.High)];
    }

    /// <summary>Returns the areas that the other list hasn't, or has more than three pixels away.</summary>
    static IEnumerable<DrawnArea> FindMissing(List<DrawnArea> areas, List<DrawnArea> otherAreas) =>
        areas.Where(area => !otherAreas.Exists(otherArea => otherArea.TextOrName == area.TextOrName
            && Vector2.Distance(otherArea.LowerLeft, area.LowerLeft) < 3
            && Vector2.Distance(otherArea.UpperRight, area.UpperRight) < 3));

    /// <summary>Pages are enlarged in upright windows, but a dragged object must still follow the finger.</summary>
    [Theory]
    [InlineData(ScreenType.Member_MemberList, "CardIcon", 0, -1)]
    [InlineData(ScreenType.Mypage_Friend_List, "CardIcon", 0, -1)]
    [InlineData(ScreenType.Mypage_Pressent_List, "Row", 0, -1)]
    [InlineData(ScreenType.Menu_Jukebox, "Row", 0, -1)]
    [InlineData(ScreenType.Acting_Main, "Act4/Card", 1, 0)]
    public void What_is_dragged_goes_as_far_as_the_finger(
        ScreenType screen, string objectName, float directionX, float directionY)
    {
        // The object is first dragged 20 pixels and measured from there, so that whatever happens
        // at the start of a drag doesn't count. The finger then goes from 20 to 80, and the object
        // must have moved 60 with it, give or take a pixel.
        const int startDistance = 20, distance = 60;
        using var game = TestGame.SignIn();
        game.Open(screen);
        var fingers = (ManualTouches)Scene.Current.Touches;
        foreach (var window in (Vector2[])[s_wideSize, s_uprightSize])
        {
            game.WindowSize = window;
            game.RunFrames(30);
            // Several objects can have this name; the first that offers a point to touch is taken,
            // and First throws if there is none.
            var draggedObject = ScreenFinder.FindByPath(objectName)
                .First(static candidate => PlayingHand.FindTouchPoint(candidate.Get<TouchArea>()!) != null);
            var startPosition = ScreenFinder.FindOnScreen(draggedObject)!.Value;
            fingers.Press(startPosition);
            var positionBefore = DragTo(startDistance);
            Assert.Equal(distance, Vector2.Distance(positionBefore, DragTo(startDistance + distance)), 1f);
            // Brings the object back to where it was before the finger is lifted, so the second
            // window starts from the same state.
            DragTo(0);
            fingers.Release(startPosition);

            Vector2 DragTo(int pixels)
            {
                // The distance is measured from where the finger was pressed and not from its last
                // place. Halfway there it stops once: DragTo(80) queues a move to 40 and one to
                // 80.
                fingers.Move(startPosition + new Vector2(directionX, directionY) * pixels / 2);
                fingers.Move(startPosition + new Vector2(directionX, directionY) * pixels);
                while (fingers.HasMovesLeft) game.RunFrame();
                // One more frame after the last move lets the object catch up before its place is
                // read.
                game.RunFrame();
                return ScreenFinder.FindOnScreen(draggedObject)!.Value;
            }
        }
    }

    /// <summary>Only players with a slow network see this sign.</summary>
    [Fact]
    public void The_sign_of_a_download_can_be_read_in_upright_windows()
    {
        using var game = TestGame.SignIn();
        // The sign is created and switched on by hand, so the test needs no slow download.
        DownloadProgressShort.Create(StaticMenu.TagName)!.Object.Active = true;
        game.Until(() => game.Sees("This file"));
        float heightInWideWindow = GetLetterHeight(game, s_wideSize, "This file");
        Assert.InRange(GetLetterHeight(game, s_uprightSize, "This file") / heightInWideWindow, 0.8f, 1.3f);
    }

    [Fact]
    public void An_open_dialog_follows_the_window()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Member_Top);
        UIDialogManager.CreateSimple_Ok(UIDialog.Icon.Info, "A letter",
            "It rained.", static _ => { }, App.UI.Front, StaticMenu.TagName).In();
        game.Until(() => game.Sees("It rained.") && game.TakesTaps);
        float heightInWideWindow = GetLetterHeight(game, s_wideSize, "It rained.");
        Assert.InRange(GetLetterHeight(game, s_uprightSize, "It rained.") / heightInWideWindow, 0.85f, 1.1f);
        // OK is tapped in the upright window, which also shows that the button can be reached
        // there. The measurement after it relies on the text still being in the scene a few frames
        // later.
        game.Tap("OK");
        Assert.Equal(heightInWideWindow, GetLetterHeight(game, s_wideSize, "It rained."), 0.01f);
    }

    [Fact]
    public void An_enlarged_card_stands_upright_in_the_middle_also_of_a_turned_window_and_finds_back()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Member_MemberList);
        game.WindowSize = s_wideSize;
        game.Hold(Targets.CardAt(0));
        game.Until(() => game.Sees("About this card") && game.TakesTaps);
        // Taken before the card is enlarged, as the place to which it must find back at the end.
        var smallBox = GetPictureBox();
        game.Tap("#zoom/Place/Card/Picture");
        // The window's height limits the picture here, so it must be 648 to 691 pixels high. In
        // the upright window the width is the limit, with 648 to 721 pixels.
        Assert.InRange(GetMiddlePictureSize(s_wideSize).Y, s_wideSize.Y * 0.9f, s_wideSize.Y * 0.96f);
        game.WindowSize = s_uprightSize;
        Assert.InRange(GetMiddlePictureSize(s_uprightSize).X, s_uprightSize.X * 0.9f, s_uprightSize.X + 1);
        game.Tap("#zoom/Filter");
        // Called for its 60 frames, in which the card shrinks back before the window turns.
        GetPictureBox();
        game.WindowSize = s_wideSize;
        // The boxes must be equal without any tolerance, although the window was turned twice in
        // between.
        Assert.Equal(smallBox, GetPictureBox());

        Vector2 GetMiddlePictureSize(Vector2 windowSize)
        {
            var (lowerLeft, upperRight) = GetPictureBox();
            var middle = (lowerLeft + upperRight) / 2;
            // The size alone could be right in a wrong place, so the helper also demands that the
            // middle is less than 4 pixels from the window's and that the picture is taller than
            // wide.
            Assert.True(Vector2.Distance(middle, windowSize / 2) < 4, $"The picture's middle is at {middle}");
            Assert.True(upperRight.Y - lowerLeft.Y > upperRight.X - lowerLeft.X);
            return upperRight - lowerLeft;
        }

        (Vector2 Low, Vector2 High) GetPictureBox()
        {
            game.RunFrames(60);
            var page = Scene.Current.Root.FindFirst<UITransformTransition>()!.Object;
            return ScreenFinder.BoxOf(page.FindChild("Picture")!)!.Value;
        }
    }

    [Fact]
    public void An_upright_dialog_shows_all_its_songs_and_ends_below_them()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Jukebox);
        game.WindowSize = s_uprightSize;
        game.Tap("Favourites");
        game.Tap(Targets.FirstFavouriteSong);
        game.Until(() => game.Sees("Choose a song") && game.TakesTaps);
        var dialog = Scene.Current.Root.FindAll<DialogContWMusicListScrollMain>().Single().Object;
        // Rows scaled to zero are hidden ones that the list keeps, so they are left out.
        var songs = dialog.FindAll<DialogContWMusicListItemMain>().Where(static song => song.Object.Scale.X > 0)
            .ToList();
        // Three different places from left to right mean that the songs stand in three columns.
        // Rounding keeps tiny differences from counting as further columns.
        Assert.Equal(3, songs.Select(static song => MathF.Round(song.Object.Position.X)).Distinct().Count());
        Assert.InRange(dialog.FindAbove<UIDialogWindow>()!.frontCollider.Object.Get<Sprite>()!.Height, 300, 800);
    }

    [Fact]
    public void A_short_list_stands_where_the_long_one_before_it_stood()
    {
        using var game = TestGame.SignIn();
        game.WindowSize = s_uprightSize;
        game.Open(ScreenType.Menu_Shop_Top);
        game.Tap("#Sp");
        game.Until(() => game.Sees("Pebblo Bun ×1") && game.TakesTaps);
        float distanceBefore = MeasureTabsToList();
        game.Tap("Pearls");
        game.Until(() => game.Sees("Pearls ×2"));
        game.RunFrames(30);
        Assert.Equal(distanceBefore, MeasureTabsToList(), 1f);

        static float MeasureTabsToList()
        {
            var dialog = UIDialogRecoverManager.Instance!.BaseDialog!.ui!;
            // The list is drawn by a camera of its own and the tabs by the one for their layer, so
            // both heights are turned into screen pixels before they are compared. Y grows upwards
            // there, which makes the row with the largest value the top one.
            var camera = dialog.FindFirst<UIScrollViewCamera>()!.Object.Get<Camera>()!;
            float topRowY = dialog.FindAll<UIDialogRecoverItem>().Where(static row => row.Object.Scale.X > 0)
                .Max(row => camera.SceneToScreen(row.Object.ScenePosition).Y);
            var tab = dialog.FindChild("Tabs/Tab2")!;
            float tabY = Camera.FindForLayer(tab.Layer)!.SceneToScreen(tab.ScenePosition).Y;
            return tabY - topRowY;
        }
    }

    /// <summary>Returns the height of the text's letters in pixels.</summary>
    static float GetLetterHeight(TestGame game, Vector2 window, string text)
    {
        game.WindowSize = window;
        game.RunFrames(3);
        var label = Scene.Current.Root.FindAll<Label>()
            .First(label => label.Object.ActiveInScene && label.Text == text);
        // A scene two units high fills the window, so half the window's height is the number of
        // pixels in a unit. With a scale of 1/320 and a font size of 20, the letters are 22.5
        // pixels high in a window of 720 and 40 in one of 1280. Without a change of scale the
        // ratio would thus be 1.78, beyond what the tests allow.
        return label.Object.SceneScale.Y * window.Y / 2 * label.FontSize;
    }
}
