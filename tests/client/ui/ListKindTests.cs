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
        m_game.Reach(ScreenType.Title_Top);
        bool there = false;
        SysDownload.Then(AppSceneManager.Instance!, AppTag.Dynamic, ["Sample/Lists.prefab", "Sample/Column.prefab"],
            () => there = true);
        m_game.Until(() => there && !AppUICollider.IsOn && !AppScreenCollider.IsOn);
        foreach (var title in AppUIManager.GetPanel(App.UI.Main).Object.Children) title.Active = false;
        m_board = AppUIManager.CreateInstance("Sample/Lists", App.UI.Main, AppTag.Dynamic);
        for (int i = 0; i < 5; i++) m_game.Frame();
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_wheel_comes_to_rest_on_an_act_that_takes_its_large_form()
    {
        var wheel = m_board.First<UIScrollViewScaling>()!;
        Assert.Equal(["Act 1, large"], m_game.Texts("Large"));
        m_game.Drag("#Act2/Small", 0, -110);
        m_game.Until(() => m_game.Texts("Large") is ["Act 2, large"]);
        var second = wheel.LinkItem.Children[1];
        m_game.Until(() => MathF.Abs(second.ScenePlace.Y - wheel.Object.ScenePlace.Y) < 0.001f);
    }

    [Fact]
    public void Pages_turn_by_arrow_and_by_finger()
    {
        var pages = m_board.Child("Pages/View")!.Get<UIScrollViewCamera>()!;
        int page = 1;
        pages.pageChangeCallBack += now => page = now;
        m_game.Tap("#Pages/Next");
        m_game.Until(() => page == 2 && Rests(1));
        m_game.Drag("#Page2", -200, 0);
        m_game.Until(() => page == 3 && Rests(2));
        Assert.False(m_board.Child("Pages/Next")!.Active);
        Assert.Equal(["Dot_0", "Dot_0", "Dot_1"],
            m_board.Child("Pages/Dots")!.Children.Select(dot => dot.Get<Sprite>()!.Name));

        bool Rests(int index) =>
            MathF.Abs(pages.LinkItem.Children[index].ScenePlace.X - pages.Object.ScenePlace.X) < 0.001f;
    }

    [Fact]
    public void A_line_recycles_its_items_and_a_long_text_starts_at_its_top()
    {
        var seen = new SortedSet<int>();
        var line = m_board.Child("Sideways/View")!.Get<UIScrollViewCamera>()!;
        line.OnStart("Sample/Column", 200, AppTag.Dynamic, (index, item) =>
        {
            seen.Add(index);
            item.First<Label>()!.Text = $"No. {index}";
        }, (index, _) => seen.Remove(index));
        m_game.Until(() => m_game.Sees("No. 0"));
        for (int i = 0; i < 3; i++) m_game.Drag("#Sideways/Window", -400, 0);
        m_game.Until(() => seen.Min > 4);
        Assert.InRange(line.LinkItem.Children.Count, 5, 12);

        var story = m_board.First<LongText>()!;
        var view = m_board.Child("Story/View")!;
        float top = view.ScenePlace.Y;
        m_game.Drag("#Story/Text", 0, 150);
        m_game.Until(() => view.ScenePlace.Y < top - 0.2f);
        story.Text = "Short.";
        m_game.Until(() => MathF.Abs(view.ScenePlace.Y - story.Object.First<Label>()!.Object.ScenePlace.Y) < 0.5f);
    }
}
