/*
 * Runs the game itself frame by frame and checks its panels, labels, buttons, fades, touch
 * blockers and back key. xUnit makes a new instance for every test case, so the constructor starts
 * a game, discards its opening scene and waits until the screen takes touches. A test then builds
 * objects on a UI layer, runs frames and compares what the callbacks wrote to m_log. Much of the
 * state sits behind static classes, so the tests stay in one collection, which xUnit doesn't run
 * in parallel.
 */
using System.Numerics;
using System.Reflection;
using Quorel.Outside;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using TesselLib;

namespace Quorel.Tests.Ui;

/// <summary>Panels, buttons and what keeps touches away, in the running game.</summary>
[Collection("scene")]
public sealed class WidgetTests : IDisposable
{
    static readonly StateSet s_states = new("Test", "On",
        [new("In", Length: 0.2f, Loops: false, []), new("Out", Length: 0.2f, Loops: false, []),
            new("On", Length: 0, Loops: false, []), new("Off", Length: 0, Loops: false, [])]);
    readonly TestGame m_game = TestGame.Start();
    readonly List<string> m_log = [];

    public WidgetTests()
    {
        // The start of the game must not go on during the tests.
        AppSceneManager.CurrentObject!.Discard();
        AppResourceManager.AssetManager!.AbortAll();
        m_game.Until(() => !AppScreenCollider.IsOn);
    }

    public void Dispose() => m_game.Dispose();

    static SceneObject CreateObject(string name, App.UI layer) => new(name, AppUIManager.GetPanel(layer).Object);

    CommonAnimatorObject CreatePanel()
    {
        var panelObject = CreateObject("Panel", App.UI.Front);
        // The animator must have its states before CallReset, since Reset looks for parts that are
        // already there.
        panelObject.Add<Animator>().States = s_states;
        var panel = panelObject.Add<CommonAnimatorObject>();
        CallReset(panel);
        return panel;
    }

    /// <summary>
    /// Out interrupts In, so In's callback stays away and its promise to allow touches lapses;
    /// Out's own argument decides. With true the blocker is off at the end, with false it is still
    /// on.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_moving_panel_keeps_touches_away(bool thenAllowsTouches, bool isStillBlocked)
    {
        var panel = CreatePanel();
        panel.Object.Active = false;
        panel.In(() => m_log.Add("in, though interrupted"), thenAllowsTouches: true);
        Assert.True(panel.Object.Active && AppUICollider.IsOn);
        panel.Out(() => m_log.Add("out"), thenAllowsTouches);
        m_game.Until(() => m_log.Count > 0);
        Assert.Equal(["out"], m_log);
        // An interrupted animation keeps touches away until another animation lets them through.
        Assert.Equal(isStillBlocked, AppUICollider.IsOn);
    }

    [Fact]
    public void A_panel_that_is_off_leaves_at_once()
    {
        var panel = CreatePanel();
        panel.Object.Active = false;
        // Nothing is left to animate, so the callback runs inside Out; no frame runs before the
        // log is checked.
        panel.Out(() => m_log.Add("out"), thenAllowsTouches: true);
        Assert.Equal(["out"], m_log);
        Assert.False(panel.Object.Active || AppUICollider.IsOn);
    }

    [Fact]
    public void Numbers_roll_and_time_runs_out()
    {
        var label = CreateObject("Label", App.UI.Front).Add<Label>();
        var rollingCoins = Rolling.Of(label, "{0:#,0} C");
        rollingCoins.Set(900);
        rollingCoins.RunTo(2100, seconds: 0.5f, () => m_log.Add("arrived"));
        // Seeing 1,000 to 1,999 on the way from 900 to 2,100 shows that the number rolls and
        // doesn't jump.
        m_game.Until(() => label.Text.StartsWith("1,"));
        m_game.Until(() => m_log.Count > 0);
        Assert.Equal("2,100 C", label.Text);
        label.Text = "Large";
        // The rolling value is already 2100, yet Set must write it again, because the label's text
        // was changed from outside.
        rollingCoins.Set(2100);
        Assert.Equal("2,100 C", label.Text);
        var gauge = CreateObject("Gauge", App.UI.Front).Add<Sprite>();
        var rollingGauge = Rolling.Of(gauge);
        rollingGauge.Set(0.5);
        rollingGauge.RunTo(2.25);
        // Finish jumps to the target without a frame. The gauge shows only the fraction, so 2.25
        // fills it to 0.25.
        rollingGauge.Finish();
        Assert.Equal(0.25f, gauge.Filled);

        TimeLeft.Show(label, AppUser.Date.AddSeconds(62), static left => $"{left:mm':'ss}", () => m_log.Add("over"));
        Assert.Equal("01:02", label.Text);
        m_game.Until(() => label.Text == "00:59");
        TimeLeft.Show(label, AppUser.Date.AddSeconds(1), TimeLeft.HoursAndMinutes, () => m_log.Add("over"));
        m_game.Until(() => m_log.Contains("over"));
        // Days are folded into the hours: 5 * 24 + 5 = 125.
        Assert.Equal("125:07", TimeLeft.HoursAndMinutes(new TimeSpan(days: 5, hours: 5, minutes: 7, seconds: 0)));
        // A started minute counts as whole, so one second left doesn't read as 00:00.
        Assert.Equal("00:01", TimeLeft.HoursAndMinutes(TimeSpan.FromSeconds(1)));
    }

    /// <summary>
    /// The label's own [323232] and [-] add no letters, while a code inside the name counts in
    /// full: [ff0000]Bob gives 11. Of five stacked accents two remain, so the last name gives 3 + 2
    /// + 1 = 6.
    /// </summary>
    [Theory]
    [InlineData("[ff0000]Bob", "[ff0000]Bob")]
    [InlineData("[facade]", "[facade]")]
    [InlineData("Zoe\u0301\u0301\u0301\u0301\u0301!", "Zoe\u0301\u0301!")]
    public void What_players_write_is_shown_as_it_is(string name, string expectedText)
    {
        var label = CreateObject("Name", App.UI.Front).Add<Label>();
        label.Text = $"[323232]{Label.EscapeColourCodes(name)}[-]";
        Assert.Equal(expectedText.Length, label.LetterCount);
    }

    [Fact]
    public void A_layer_is_drawn_into_a_texture_until_its_picture_ends()
    {
        var picture = CreateObject("Picture", App.UI.Front).Add<Picture>();
        picture.Object.Add<UIRenderTexture>();
        var layerPicture = LayerPicture.Create(App.UI.RenderTex, 640, 360, AppTag.Dynamic);
        m_game.RunFrame();
        Assert.Same(layerPicture.Texture, picture.Texture);
        // A layer can have one LayerPicture at a time; a second is refused until the first is
        // discarded.
        Assert.Throws<InvalidOperationException>(() => LayerPicture.Create(App.UI.RenderTex, 64, 64, AppTag.Dynamic));
        var texture = layerPicture.Texture;
        layerPicture.Object.Discard();
        m_game.RunFrame();
        Assert.True(texture.IsDisposed);
        LayerPicture.Create(App.UI.RenderTex, 64, 64, AppTag.Dynamic);
    }

    /// <summary>Lets the component find its parts, as the making of a template does.</summary>
    static void CallReset(Component component) =>
        component.GetType().GetMethod("Reset", BindingFlags.NonPublic | BindingFlags.Instance)!
            .Invoke(component, parameters: null);

    [Fact]
    public void A_button_rests_after_a_press_and_a_sleeping_one_says_so()
    {
        var buttonObject = CreateObject("Button", App.UI.Front);
        buttonObject.Add<Label>().Text = "Press";
        buttonObject.Add<TouchArea>().Extent = new(200, 60, 1);
        buttonObject.Add<WidgetColorContainer>();
        var button = buttonObject.Add<CommonButton>();
        CallReset(button);
        button.SetDelegate(state => m_log.Add(state.ToString()));
        button.SetTimer(0.5f);
        // The delegate gets the state from before the rest, hence NonGreyedOut in the log; the
        // timer then takes the collider away for a while.
        m_game.Tap("#Button");
        Assert.False(button.IsCollider);
        Assert.Equal(CommonButton.State.GreyedOut, button.CurrentState);
        m_game.Until(() => button.IsCollider);
        button.SetGreyedOut(true);
        // SetGreyedOut leaves the collider on, unlike the rest after a press, so this tap still
        // reaches the delegate and reports GreyedOut.
        m_game.Tap("#Button");
        Assert.Equal(["NonGreyedOut", "GreyedOut"], m_log);
        Assert.True(button.IsCollider);
    }

    [Fact]
    public void Holds_are_counted_and_the_indicators_bring_one_each()
    {
        AppScreenCollider.BlockTouches();
        AppLoading.On();
        AppLoading.On();
        AppLoading.Off();
        // Two calls of On need two of Off, or one Clear, which drops the whole count.
        Assert.True(AppLoading.IsOn);
        AppLoading.Clear();
        Assert.Equal((false, true), (AppLoading.IsOn, AppScreenCollider.IsOn));
        AppScreenCollider.UnblockTouches(count: 1);
        // The count is already zero and must stay there. At -1, the next BlockTouches would only
        // bring it back to 0 and leave the screen open.
        AppScreenCollider.UnblockTouches(count: 1);
        AppScreenCollider.BlockTouches();
        Assert.True(AppScreenCollider.IsOn);
        AppScreenCollider.UnblockTouches(count: 1);
    }

    [Fact]
    public void A_fade_counts_as_done_after_its_callback()
    {
        // IsDone is still false inside the callback, and turns true before the nested FadeOut has
        // called back, so the log holds one entry.
        AppFade.FadeIn(() =>
        {
            m_log.Add($"in {AppFade.IsDone}");
            AppFade.FadeOut(() => m_log.Add("undone"));
        });
        m_game.Until(() => AppFade.IsDone);
        Assert.Equal(["in False"], m_log);
        Assert.True(AppFade.IsFade);
        AppFade.FadeIn(() => m_log.Add("in, though switched off"));
        AppFade.FadeOff();
        // FadeOff drops the waiting callbacks; 60 frames give them time to show up if it didn't.
        m_game.RunFrames(60);
        Assert.Single(m_log);
        Assert.False(AppFade.IsFade);
    }

    /// <summary>
    /// Plays the part of a dialog's buttons. The back key reaches Pressed through ForcePress, and
    /// IsPress is true only while the first touch area found is active and uncovered.
    /// </summary>
    sealed class Bar : Component, IDialogButtonBar
    {
        public Action Pressed = () => { };
        public bool IsPress =>
            Object.FindFirst<TouchArea>() is { IsActive: true } area && !AppAndroidBackManager.IsCovered(area);
        public void ForcePress() => Pressed();
        public bool HasButton(string? caption) => false;
    }

    /// <summary>
    /// On the same layer the nearer front face wins, and smaller z is nearer. With the dialog's
    /// area centred on 0 and 2 deep, its face is at -1. A cover at 0 with depth 3 begins at -1.5
    /// and covers it; one at 1 with depth 3 begins at -0.5 and doesn't. Of the other layers tried,
    /// only Overlay covers.
    /// </summary>
    [Theory]
    [InlineData(App.UI.Front, 0, 1, "dialog")]
    [InlineData(App.UI.Overlay, 0, 1, "screen")]
    [InlineData(App.UI.Footer, 0, 1, "dialog")]
    [InlineData(App.UI.MainScrollView, 0, 1, "dialog")]
    [InlineData(App.UI.Fore, 0, 1, "dialog")]
    [InlineData(App.UI.Fore, 0, 3, "screen")]
    [InlineData(App.UI.Fore, -1, 1, "screen")]
    [InlineData(App.UI.Fore, 1, 3, "dialog")]
    public void The_back_key_closes_the_dialog_that_nothing_covers(
        App.UI coverLayer, float coverZ, float coverDepth, string closedFirst)
    {
        AppAndroidBackManager.SetDelegate(() => m_log.Add("screen"));
        var dialog = AppUIManager.CreateInstance(App.UI.Fore, new("Test"));
        dialog.Add<Bar>().Pressed = () => m_log.Add("dialog");
        dialog.Add<TouchArea>().Extent = new(100, 40, 2);
        AppAndroidBackManager.OnCreateInstance(dialog, new("Test"));
        var cover = AppUIManager.CreateInstance(coverLayer, new("Test"));
        cover.Add<TouchArea>().Extent = new(1000, 600, coverDepth);
        cover.Get<TouchArea>()!.Centre = new(0, 0, coverZ);
        AppAndroidBackManager.OnCreateInstance(cover, new("Test"));
        m_game.Back();
        cover.Discard();
        m_game.Back();
        Assert.Equal([closedFirst, "dialog"], m_log);
    }

    [Fact]
    public void While_fingers_are_kept_away_so_are_the_keys()
    {
        AppAndroidBackManager.HandleKeysWhileActive(CreateObject("Help", App.UI.Fore),
            () => m_log.Add("back"), () => m_log.Add("enter"));
        AppLoading.On();
        PressKeys();
        Assert.Empty(m_log);
        // Keys pressed during loading are dropped, not saved up; otherwise the log would hold both
        // entries twice.
        AppLoading.Off();
        PressKeys();
        Assert.Equal(["back", "enter"], m_log);

        void PressKeys()
        {
            m_game.Back();
            m_game.PressKey(Key.Enter);
        }
    }

    [Fact]
    public void A_pressed_row_returns_to_a_scale_of_its_own()
    {
        var row = CreateObject("Row", App.UI.Front);
        row.Scale = new(0.9f);
        TouchEvents.Of(row).Click = _ => { };
        var pressMotion = row.Add<RowPressMotion>();
        pressMotion.OnPress(isDown: true);
        m_game.RunFrames(10);
        Assert.InRange(row.Scale.X, 0.8f, 0.89f);
        pressMotion.OnPress(isDown: false);
        m_game.RunFrames(10);
        // Switching the row off ends the motion at once, at its own 0.9 and not at 1.
        row.Active = false;
        Assert.Equal(0.9f, row.Scale.X, 0.001f);
    }

    [Fact]
    public void A_copy_lies_on_the_layer_that_it_is_put_on()
    {
        var template = Quorel.Engine.Templates.Template.Of(CreateObject("Row", App.UI.Back));
        var copy = AppUIManager.CreateInstance(template, AppUIManager.GetPanel(App.UI.Fore).Object, new("Test"));
        Assert.Equal("Row", copy.Name);
        Assert.Equal(App.UI.Fore, AppUIManager.GetUI(copy));
        Assert.Equal(Vector3.Zero, copy.Position);
        var emptyInstance = AppUIManager.CreateInstance("Prefab/UI/Nothing", App.UI.Main, new("Test"));
        Assert.Equal(App.UI.Main, AppUIManager.GetUI(emptyInstance));
        // An anchored instance hangs on an AnchorLT object put between it and the given parent, so
        // its Parent is the anchor and not the copy.
        var anchor = AppUIManager.CreateInstance(template, copy, UIAnchor.Side.TopLeft, new("Test")).Parent!;
        Assert.Equal(("AnchorLT", copy), (anchor.Name, anchor.Parent));
        Assert.Equal(App.UI.BackScrollView, AppUIManager.GetUpperLayer(App.UI.RenderTexFore));
    }
}
