using System.Numerics;
using System.Text;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Platform;
using TesselLib;

namespace Quorel.Tests.Client.Text;

/// <summary>Tests the classes of the in-house library, TesselLib.</summary>
[Collection("scene")]
public sealed class LibraryTests : IDisposable
{
    static readonly StateSet s_window = CreateStates("Window_Base_In", "Window_Base_Out"),
        s_filter = CreateStates("Window_Filter_In", "Window_Filter_Out", "Window_Filter_On");
    readonly TestScene m_stage = new();

    public void Dispose() => m_stage.Dispose();

    static StateSet CreateStates(params string[] names) =>
        new("Test", names[0],
            [.. names.Select(name => new MotionClip(name, name.EndsWith("On") ? 0 : 0.1f, false, []))]);

    void RunFrames(int count = 1) => m_stage.RunFrames(count, 0.05);

    [Fact]
    public void Numbers_come_in_the_published_order()
    {
        var numbers = new SceneObject("Numbers").Add<RandomNumber>();
        Assert.Equal(new uint[] { 3701687786, 458299110, 2500872618 },
            new[] { numbers.getRand(), numbers.getRand(), numbers.getRand() });
        numbers.setRandomSeed(0);
        Assert.Equal(1900725608u, numbers.getRand());
        numbers.setRandomSeed(1);
        Assert.Equal(128212549u, numbers.getRand());
    }

    [Fact]
    public void Objects_are_found_by_name_and_by_what_is_on_them()
    {
        var top = new SceneObject("Top");
        var first = new SceneObject("First", top);
        var deep = new SceneObject("Anchor", first);
        var copy = new SceneObject("Anchor(Clone)", top);
        copy.Add<Widget>();
        Assert.True(Convenience.GetChildObjectAtNameRecursive("Anchor", top, out var found));
        Assert.Same(deep, found);
        deep.Name = "Anchor(Clone)(Clone)";
        Assert.True(Convenience.GetChildObjectAtNameRecursive("Anchor", top, out found));
        Assert.Same(copy, found);
        Assert.False(Convenience.GetChildObjectAtNameRecursive("Top", top, out _));
        var widgets = new List<SceneObject> { first };
        Assert.True(Convenience.GetChildObjectAtTypeRecursive("Widget", top, widgets));
        Assert.Equal([first, copy], widgets);
        Assert.False(Convenience.GetChildObjectAtTypeRecursive("Panel", top, widgets));
        Assert.Equal(300, Convenience.RangeConversion(20, new(100, 200), new(0, 10)));
        Time.TargetFrameRate = 60;
        Assert.Equal(59, Convenience.GetFrameAtSec(0.99f));
    }

    [Fact]
    public void A_grid_follows_its_children()
    {
        var thing = new SceneObject("Grid");
        int arranged = 0;
        thing.Add<Grid>().Arranged = () => arranged++;
        var child = new SceneObject("A", thing);
        thing.Add<UIGridAssist>();
        RunFrames(2);
        arranged = 0;
        child.Active = false;
        RunFrames(2);
        Assert.Equal(1, arranged);
        _ = new SceneObject("B", thing);
        RunFrames(2);
        Assert.Equal(2, arranged);
    }

    /// <summary>
    /// Returns a text file with two categories: the texts 1 to 9, which always stay loaded, and 10 to 19.
    /// </summary>
    static byte[] TextFile()
    {
        byte[] Block(int first, int last, params (int Id, string Text)[] texts) =>
            [.. Numbers(first, last, texts.Length),
                .. texts.SelectMany(text => Numbers(text.Id, text.Text.Length)
                    .Concat(Encoding.Unicode.GetBytes(text.Text)))];
        byte[] one = Block(1, 9, (1, "Curtain"), (5, "開演 🎭"), (9, "")), two = Block(10, 19, (12, "Bow"));
        return [.. Encoding.Unicode.GetBytes("TEXT"), .. Numbers(1, 2, one.Length, 1, two.Length, 0), .. one, .. two];

        static byte[] Numbers(params int[] numbers) => [.. numbers.SelectMany(BitConverter.GetBytes)];
    }

    [Fact]
    public void The_table_of_texts_reads_categories_as_they_are_needed()
    {
        var table = new SceneObject("Texts").Add<StringManager>();
        table.StringDatabaseForInit = TextFile();
        var label = new SceneObject("Label");
        label.Add<Label>();
        label.Add<LabelAttachString>().StringId = 12;
        RunFrames(2);
        Assert.True(table.IsAvailable);
        Assert.Equal(["Curtain", "開演 🎭", "", "LSE Error: 2", "LSE Error: 12"],
            new[] { 1, 5, 9, 2, 12 }.Select(table.getString));
        Assert.Equal("LSE Error: 12", StringManager.ERROR_STRING);
        Assert.Equal("", label.Get<Label>()!.Text);

        table.LoadCategory(1, TextFile());
        RunFrames();
        Assert.Equal("Bow", label.Get<Label>()!.Text);
        table.ClearCategoryAll();
        Assert.True(table.IsExistCategory(1));
        Assert.False(table.IsExistCategory(12));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(50)]
    public void A_text_file_that_was_cut_off_breaks_nothing(int length)
    {
        var table = new SceneObject("Texts").Add<StringManager>();
        table.StringDatabaseForInit = TextFile()[..length];
        RunFrames();
        Assert.Equal("LSE Error: 5", table.getString(5));
    }

    [Theory]
    [InlineData(true, 10, 10)]
    [InlineData(true, 12, 13)]
    [InlineData(true, 0, 1)]
    [InlineData(false, 5, 6)]
    [InlineData(false, 10, 10)]
    public void A_fade_ends_after_its_frames(bool isOut, int frames, int updates)
    {
        var thing = new SceneObject("Fade");
        var cover = thing.Add<Widget>();
        var fade = thing.Add<Fade>();
        RunFrames();
        Assert.Equal(0, cover.Alpha);
        string messages = "";
        if (isOut) fade.FadeOut(frames, "end", text => messages += text);
        else fade.FadeIn(frames, "end", text => messages += text);
        RunFrames(updates - 1);
        Assert.Equal("", messages);
        RunFrames();
        Assert.Equal("end", messages);
        Assert.Equal((Fade.enFade.None, isOut), (fade.FadeState, cover.Enabled));
        fade.FadeOut(1, () => messages += " again");
        RunFrames();
        Assert.True(cover.Enabled);
        Assert.Equal("end again", messages);
    }

    [Fact]
    public void A_bright_sprite_runs_around_the_ring()
    {
        var ring = new SceneObject("Ring").Add<Spinner>();
        (ring.Count, ring.ColorUpper, ring.ColorLower, ring.Speed, ring.Radius, ring.SpinDir, ring.MakeFlg) =
            (4, 1, 0, 0.25f, 10, Spinner.EnSpinDir.CounterClockwise, true);
        RunFrames();
        Assert.Equal([270, 180, 90, 0],
            ring.Object.Children.ToArray().Select(pivot => (int)MathF.Round(Angles.ToDegrees(pivot.Rotation).Z)));
        List<int> Greys() => [.. ring.Object.FindAll<Sprite>().Select(sprite => (int)sprite.Tint.R)];
        Assert.Equal([191, 128, 64, 0], Greys());
        RunFrames();
        Assert.Equal([128, 64, 0, 255], Greys());
        ring.Remove();
        ring.Remove();
        RunFrames();
        Assert.False(ring.IsMakedSpinner());
    }

    Template Dialog(bool isBox)
    {
        var root = Template.NewTree("Dialog");
        var filter = new SceneObject("Filter", root) { Active = false };
        filter.Add<Panel>().Depth = 5;
        filter.Add<Animator>().States = s_filter;
        var window = new SceneObject("Window", root);
        window.Add<Panel>().Depth = 6;
        window.Add<Animator>().States = s_window;
        var body = new SceneObject("Body", window);
        (body.Add<Panel>().Depth, body.Get<Panel>()!.Clips) = (7, true);
        body.Add<DialogScrollView>().Bar = new SceneObject("Bar", window).Add<ScrollBar>();
        var dialog = (AdvancedDialogBase)root.Add(isBox ? new AdvancedDialogBox()
            : new AdvancedDialogBelt { DialogBeltKindAry = [new() { BaseSpriteWidth = 300, BaseSpriteHeight = 40 }] });
        (dialog.DialogObj, dialog.FilterObj, dialog.BodyParent, dialog.BaseSprite) = (window, filter, body,
            window.Add<Sprite>());
        (dialog.DialogAnimator, dialog.FilterAnimator) = (window.Get<Animator>()!, filter.Get<Animator>()!);
        if (dialog is AdvancedDialogBox box)
        {
            (box.TitleParent, box.BtnParent, box.DecorationParent) = (new("Title", window), new("Buttons", window),
                new("Decoration", window));
            var atlas = new Atlas(new Texture(2, 2, null), 1, [new("Plate", 0, 0, 2, 2, default, default)]);
            DialogBoxType.Button Button(string name, string sprite) =>
                new()
                {
                    Name = name, Atlas = atlas, SpriteName = sprite,
                    TagInfo = new() { Atlas = atlas, SpriteName = "Plate" }
                };
            box.DialogBoxKindAry = [new() { BaseSpriteSize = new() { Width = 400, Height = 200 },
                Buttons = [Button("Ok", "Plate"), Button("No", "Plate"), Button("Lost", "Nowhere")],
                    ScrollViewParams = [new() { ViewRect = new(-200, -50, 400, 100) }] }];
        }
        return Template.Of(root);
    }

    AdvancedDialogManager CreateDialogManager()
    {
        var root = new SceneObject("Dialogs");
        root.Add<UiRoot>();
        root.Add<Camera>();
        foreach (string anchor in (string[])["AnchorCenter", "AnchorTop"]) _ =
            new SceneObject(anchor, root) { Position = new(0, anchor == "AnchorTop" ? 300 : 0, 0) };
        root.Active = false;
        var label = Template.NewTree("Label");
        label.Add<Label>();
        var texts = root.Add<AdvancedDialogPartText>();
        (texts.LabelObj, texts.LabelParams) = (Template.Of(label),
            [new() { FontSize = 20, WidgetSize = new(200, 30), Position = new(5, 6, 0) }]);
        var manager = root.Add<AdvancedDialogManager>();
        (manager.UIRootForDialog, manager.PartText, manager.DialogBoxPrefab, manager.DialogBeltPrefab) = (root, texts,
            Dialog(true), Dialog(false));
        root.Active = true;
        return manager;
    }

    static AdvancedDialogBox Open(AdvancedDialogManager manager, Action? onClosed = null) =>
        (AdvancedDialogBox)manager.GetDialogByHandle(manager.CreateDialog(enDialogType.Box,
            new DialogBoxSettingParams { ClosedEvent = onClosed }))!;

    [Fact]
    public void Dialogs_over_each_other_darken_the_screen_once()
    {
        var manager = CreateDialogManager();
        var heard = new List<string>();
        int lowerHandle = manager.CreateDialog(enDialogType.Box,
            new DialogBoxSettingParams { ClosedEvent = () => heard.Add("one") });
        var lower = manager.GetDialogByHandle(lowerHandle)!;
        RunFrames(10);
        Assert.Equal((enStep.Display, true), (lower.Step, lower.FilterObj.Active));

        int upperHandle = manager.CreateDialog(enDialogType.Box,
            new DialogBoxSettingParams { ClosedEvent = () => heard.Add("two") });
        var upper = manager.GetDialogByHandle(upperHandle)!;
        RunFrames(10);
        Assert.Equal((enStep.Display, true, false), (upper.Step, upper.FilterObj.Active, lower.FilterObj.Active));
        Assert.True(upper.FilterObj.Get<Panel>()!.Depth > lower.MaxDepth);
        Assert.True(manager.GetLatestDialogHandle(out int latest) && latest == upperHandle);

        Assert.True(manager.Close(upperHandle));
        RunFrames(10);
        Assert.True(upper.IsDiscarded && lower.FilterObj.Active);
        manager.Close(lowerHandle);
        manager.Close(lowerHandle);
        RunFrames(10);
        Assert.Equal(["two", "one"], heard);
        Assert.Equal(0, manager.GetDialogCount());
        Assert.False(manager.Close(lowerHandle));
    }

    [Fact]
    public void Dialogs_may_open_and_close_at_any_time()
    {
        var manager = CreateDialogManager();
        var heard = new List<string>();
        Open(manager, () => heard.Add("early")).Close();
        AdvancedDialogBox lower = Open(manager, () => heard.Add("lower")),
            upper = Open(manager, () => heard.Add("upper"));
        RunFrames(20);
        Assert.Equal(["early"], heard);
        Assert.Equal((enStep.Display, enStep.Display), (lower.Step, upper.Step));
        Assert.Equal((false, true), (lower.FilterObj.Active, upper.FilterObj.Active));
        Assert.True(upper.FilterObj.Get<Panel>()!.Depth > lower.MaxDepth);

        upper.Close();
        lower.Close();
        while (lower.Step != enStep.PlayingCloseFilterAnim && upper.Step != enStep.PlayingCloseFilterAnim) RunFrames();
        var next = Open(manager);
        RunFrames(10);
        Assert.Equal(["early", "lower", "upper"], heard.Order());
        Assert.Equal((enStep.Display, true), (next.Step, next.FilterObj.Active));
        next.Object.Discard();
        RunFrames();
        Assert.Equal(0, manager.GetDialogCount());
    }

    [Fact]
    public void A_long_body_follows_the_finger()
    {
        var box = Open(CreateDialogManager());
        var body = new SceneObject("Story");
        (body.Add<Widget>().Width, body.Get<Widget>()!.Height) = (400, 500);
        body.Add<TouchArea>().FitsWidget = true;
        body.Add<DialogDragScroll>();
        box.SetBody(body);
        RunFrames(10);
        Assert.Equal(-200, body.Position.Y, 0.01);

        void Drag(float distance)
        {
            m_stage.Hands.Press(new(568, 320));
            m_stage.Hands.Move(new(568, 320 + distance / 2));
            m_stage.Hands.Release(new(568, 320 + distance));
            RunFrames(4);
        }
        Drag(40);
        Assert.Equal(-160, body.Position.Y, 0.01);
        var bar = box.BodyParent.Get<DialogScrollView>()!.Bar!;
        Assert.Equal(0.1, bar.Value, 0.001);
        Drag(-300);
        Assert.Equal((-200f, 0f), (MathF.Round(body.Position.Y), bar.Value));
        for (int i = 1; i <= 1000; i++)
        {
            bar.Value = i / 1000f;
            Assert.Equal(-200 + 0.4f * i, body.Position.Y, 0.01);
        }
    }

    [Fact]
    public void A_page_comes_and_goes_with_its_box()
    {
        var manager = CreateDialogManager();
        var pages = new SceneObject("Pages", manager.Object).Add<AppWebViewManager>();
        var box = Open(manager);
        box.SetWebView("no page");
        RunFrames(10);
        Assert.True(pages.Object.Children[0].Active);
        box.Close();
        RunFrames();
        Assert.False(pages.Object.Children[0].Active);
    }

    [Fact]
    public void A_box_shows_the_buttons_that_it_is_told_to()
    {
        var manager = CreateDialogManager();
        int taps = 0;
        var settings = new DialogBoxSettingParams
        {
            ShowBtnsName = ["Ok", "Lost"], BtnsNameAndAction = new() { ["Ok"] = () => taps++ }
        };
        int handle = manager.CreateDialog(enDialogType.Box, settings);
        manager.AddTextPart(handle, 0, "Tonight", true);
        manager.AddTextPart(handle, 0, "Doors open at six.", false);
        RunFrames(10);
        var box = (AdvancedDialogBox)manager.GetDialogByHandle(handle)!;
        Assert.Equal([("Ok", true), ("No", false)],
            box.BtnParent.Children.ToArray().Select(button => (button.Name, button.Active)));
        Assert.Equal(["Tonight", "Doors open at six."],
            new[] { box.TitleParent, box.BodyParent }.Select(part => part.FindFirst<Label>()!.Text));
        Assert.Equal(new Vector3(5, 6, 0), box.TitleParent.Children[0].Position);
        box.BtnParent.FindChild("Ok")!.Get<ButtonAction>()!.OnClick();
        Assert.Equal(1, taps);
        manager.SetPosAnchor(handle, AdvancedDialogManager.enAnchor.Top);
        manager.SetPosRelative(handle, 10, -20);
        Assert.Equal(new Vector3(10, 280, 0), box.Object.Position);
        box.Close();
        RunFrames(10);
        Assert.Empty(settings.BtnsNameAndAction);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(7, false)]
    public void A_belt_goes_by_itself_once_it_is_on_top(int kind, bool isOpened)
    {
        var manager = CreateDialogManager();
        int belt = manager.CreateDialog(enDialogType.Belt,
            new DialogBeltSettingParams
            {
                DialogBeltTypeIndex = kind, DisplayTime = 1, FilterColor = enFilterColor.Clear
            });
        RunFrames(5);
        Assert.Equal(isOpened, manager.GetDialogByHandle(belt)!.Step != enStep.None);
        int box = manager.CreateDialog(enDialogType.Box, new DialogBoxSettingParams());
        RunFrames(30);
        Assert.NotNull(manager.GetDialogByHandle(belt));
        manager.Close(box);
        RunFrames(20);
        Assert.Null(manager.GetDialogByHandle(belt));
    }

    void AddSceneTemplates<T>(params string[] scenes) where T : Component, new()
    {
        var resource = new SceneObject("Resource");
        resource.Add<App>();
        resource.Add<AppSaveDataManager>();
        resource.Add<AppResourceManager>();
        foreach (string name in scenes)
        {
            var root = Template.NewTree(name);
            root.Add<T>();
            m_stage.Scene.Assets.Put($"Asset/Prefab/Scene/{name}", Template.Of(root));
        }
    }

    [Fact]
    public void Scenes_come_hidden_are_shown_and_go()
    {
        AddSceneTemplates<RootScene>("Foyer", "Stage", "Attic");
        new SceneObject("Foyer").Add<RootScene>();
        var scenes = SceneTransitionManager.GetInstance()!;
        Assert.False(scenes.SetRequest(SceneTransitionManager.enRequestType.Load, "Stage", null));
        RunFrames();
        var heard = new List<string>();
        void SendRequest(SceneTransitionManager.enRequestType type, params string[] names) =>
            Assert.True(scenes.SetRequest(type, names, () => heard.Add($"{type}")));
        SendRequest(SceneTransitionManager.enRequestType.Load, "Foyer", "Stage", "Nowhere", "Attic", "Foyer");
        RunFrames(10);
        Assert.Equal([true, false, false],
            new[] { "Foyer", "Stage", "Attic" }.Select(name => scenes.GetRootSceneObj(name)!.Active));
        Assert.Single(m_stage.Scene.Root.Children.ToArray(), thing => thing.Name == "Foyer");
        SendRequest(SceneTransitionManager.enRequestType.Activate, "Stage");
        SendRequest(SceneTransitionManager.enRequestType.Inactivate, "Foyer");
        SendRequest(SceneTransitionManager.enRequestType.Remove, "Attic", "Nowhere");
        RunFrames(20);
        Assert.Equal(["Load", "Activate", "Inactivate", "Remove"], heard);
        Assert.Equal((true, false, false),
            (scenes.GetRootSceneObj("Stage")!.Active, scenes.GetRootSceneObj("Foyer")!.Active,
                scenes.IsExistScene("Attic")));
        Assert.False(scenes.IsNowLoading());
    }

    [Fact]
    public void Scenes_beside_each_other_are_shown_together()
    {
        AddSceneTemplates<MultiSceneRoot>("Stage", "Attic", "Street");
        var scenes = new SceneObject(MultiSceneManager.MANAGER_OBJECT_NAME).Add<MultiSceneManager>();
        var requester = new SceneObject("Needs").Add<SceneRequester>();
        (requester.SceneName, requester.IsSceneShown) = ("Stage", true);
        scenes.Request("Nowhere", MultiSceneManager.RequestOp.LoadAddSync);
        scenes.Request("Attic", MultiSceneManager.RequestOp.LoadAddSync);
        RunFrames(10);
        Assert.Equal([true, false], new[] { "Stage", "Attic" }.Select(name => scenes.GetRootList()[name].Active));

        scenes.Request("Stage", MultiSceneManager.RequestOp.Inactive);
        scenes.Request("Attic", MultiSceneManager.RequestOp.Active);
        scenes.Request("", MultiSceneManager.RequestOp.Block);
        Assert.False(scenes.Request("Attic", MultiSceneManager.RequestOp.Destroy));
        RunFrames();
        Assert.Equal([false, false], new[] { "Stage", "Attic" }.Select(name => scenes.GetRootList()[name].Active));
        RunFrames(2);
        Assert.True(scenes.GetRootList()["Attic"].Active);
        Assert.False(scenes.IsBlocking());

        scenes.Request("Street", MultiSceneManager.RequestOp.Load);
        RunFrames(5);
        Assert.Equal(["Street"], scenes.GetRootList().Keys);
    }
}
