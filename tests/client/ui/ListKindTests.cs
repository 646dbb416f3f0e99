/*
 * Drives sample lists with taps and drags in a running game and waits until they come to rest
 * where they should. The constructor brings the game to its title, downloads the samples and puts
 * the board of lists in place of the title's pages. Each test has a game of its own and finds its
 * list on that board. Most checks wait for a condition rather than a fixed number of frames, as
 * the lists glide on after the finger has left.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Ui;

/// <summary>Tests the lists that aren't columns: a wheel, pages, a line and a long text.</summary>
[Collection("scene")]
public sealed class ListKindTests : IDisposable
{
    readonly TestGame m_game = TestGame.Start();
    readonly SceneObject m_board;

    public ListKindTests()
    {
        m_game.WaitForScreen(ScreenType.Title_Top);
        bool isReady = false;
        SysDownload.DownloadThen(AppSceneManager.Instance!, AppTag.Dynamic,
            ["Sample/Lists.prefab", "Sample/Column.prefab"], () => isReady = true);
        // The download reports through its callback, and the board can't be created before that.
        m_game.Until(() => isReady && m_game.TakesTaps && !AppScreenCollider.IsOn);
        // The title's pages share the panel with the board, so they are switched off to be out of
        // its way.
        foreach (var titlePage in AppUIManager.GetPanel(App.UI.Main).Object.Children) titlePage.Active = false;
        m_board = AppUIManager.CreateInstance("Sample/Lists", App.UI.Main, AppTag.Dynamic);
        m_game.RunFrames(5);
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_wheel_comes_to_rest_on_an_act_that_takes_its_large_form()
    {
        var wheel = m_board.FindFirst<UIScrollViewScaling>()!;
        Assert.Equal(["Act 1, large"], m_game.Texts("Large"));
        m_game.Drag("#Act2/Small", x: 0, y: -110);
        m_game.Until(() => m_game.Texts("Large") is ["Act 2, large"]);
        var secondAct = wheel.LinkItem.Children[1];
        // At rest the act's centre is level with the centre of the view. The large form may appear
        // before that, hence the second wait.
        m_game.Until(() => MathF.Abs(secondAct.ScenePosition.Y - wheel.Object.ScenePosition.Y) < 0.001f);
    }

    [Fact]
    public void Pages_turn_by_arrow_and_by_finger()
    {
        var pages = m_board.FindChild("Pages/View")!.Get<UIScrollViewCamera>()!;
        int page = 1;
        // Pages are reported counting from 1, whereas the children below count from 0: page 2 is
        // the child with index 1.
        pages.pageChangeCallBack += newPage => page = newPage;
        m_game.Tap("#Pages/Next");
        m_game.Until(() => page == 2 && IsAtRest(index: 1));
        m_game.Drag("#Page2", x: -200, y: 0);
        m_game.Until(() => page == 3 && IsAtRest(index: 2));
        // On the third and last page there is nothing to turn to, so the arrow is gone and the
        // last dot is lit.
        Assert.False(m_board.FindChild("Pages/Next")!.Active);
        const string dot = "Dot_0", litDot = "Dot_1";
        Assert.Equal([dot, dot, litDot],
            m_board.FindChild("Pages/Dots")!.Children.Select(static pageDot => pageDot.Get<Sprite>()!.Name));

        bool IsAtRest(int index) =>
            MathF.Abs(pages.LinkItem.Children[index].ScenePosition.X - pages.Object.ScenePosition.X) < 0.001f;
    }

    [Fact]
    public void A_line_recycles_its_items_and_a_long_text_starts_at_its_top()
    {
        var shownIndexes = new SortedSet<int>();
        var sidewaysList = m_board.FindChild("Sideways/View")!.Get<UIScrollViewCamera>()!;
        // The two callbacks keep the set equal to the entries on display, which the waits below
        // rely on.
        sidewaysList.OnStart("Sample/Column", itemNum: 200, AppTag.Dynamic, (index, item) =>
        {
            shownIndexes.Add(index);
            item.FindFirst<Label>()!.Text = $"No. {index}";
        }, (index, _) => shownIndexes.Remove(index));
        m_game.Until(() => m_game.Sees("No. 0"));
        for (int i = 0; i < 3; i++) m_game.Drag("#Sideways/Window", x: -400, y: 0);
        m_game.Until(() => shownIndexes.Min > 4);
        // For 200 entries only a handful of objects may exist, even after scrolling.
        Assert.InRange(sidewaysList.LinkItem.Children.Count, 5, 12);

        var story = m_board.FindFirst<LongText>()!;
        var view = m_board.FindChild("Story/View")!;
        float top = view.ScenePosition.Y;
        m_game.Drag("#Story/Text", x: 0, y: 150);
        // Dragging the text up moves the view down. The shorter text must then bring the view back
        // to the label.
        m_game.Until(() => view.ScenePosition.Y < top - 0.2f);
        story.Text = "Short.";
        m_game.Until(() =>
            MathF.Abs(view.ScenePosition.Y - story.Object.FindFirst<Label>()!.Object.ScenePosition.Y) < 0.5f);
    }
}
