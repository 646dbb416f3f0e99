/*
 * Checks the building blocks that the game's screens rest on: random numbers, searches by name,
 * grids, tables of texts, fades, a spinner, dialogs and two managers of scenes. The tests work in
 * a small scene without a game and move it on in steps of 0.05 seconds, so 20 frames make a
 * second. Helpers build the templates, the text file and the dialog manager in code, and their
 * sizes and times are what the expected numbers come from. Most requests are only noted when they
 * are made and carried out in later frames, which is why checks follow a counted run of frames.
 */
using System.Numerics;
using System.Text;
using Quorel.Assets;
using Quorel.Core;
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
    static readonly StateSet s_windowStates = CreateStates("Window_Base_In", "Window_Base_Out"),
        s_filterStates = CreateStates("Window_Filter_In", "Window_Filter_Out", "Window_Filter_On");
    readonly TestScene m_testScene = new();

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// The first name is handed over as the state to begin with. Names that end in "On" get a clip
    /// without length, and the others one of 0.1 seconds, which is two frames here. The clips move
    /// nothing, so only their length matters to the dialogs.
    /// </summary>
    static StateSet CreateStates(params string[] names) =>
        new("Test", names[0],
            [.. names.Select(name => new MotionClip(name, name.EndsWith("On") ? 0 : 0.1f, Loops: false, []))]);

    void RunFrames(int count = 1) => m_testScene.RunFrames(count, frameSeconds: 0.05);

    /// <summary>
    /// The first three numbers come without a seed being set. Setting a seed starts the order anew,
    /// and 0 is a seed like any other. A change to the generator's arithmetic or its first state
    /// shows up here.
    /// </summary>
    [Fact]
    public void Numbers_come_in_the_published_order()
    {
        var randomNumbers = new SceneObject("Numbers").Add<RandomNumber>();
        Assert.Equal(new uint[] { 3701687786, 458299110, 2500872618 },
            new[] { randomNumbers.getRand(), randomNumbers.getRand(), randomNumbers.getRand() });
        randomNumbers.setRandomSeed(0);
        Assert.Equal(1900725608u, randomNumbers.getRand());
        randomNumbers.setRandomSeed(1);
        Assert.Equal(128212549u, randomNumbers.getRand());
    }

    [Fact]
    public void Objects_are_found_by_name_and_by_what_is_on_them()
    {
        var top = new SceneObject("Top");
        var firstChild = new SceneObject("First", top);
        var deepAnchor = new SceneObject("Anchor", firstChild);
        var copiedAnchor = new SceneObject("Anchor(Clone)", top);
        copiedAnchor.Add<Widget>();
        // Two objects could match, and the one inside the first child is found, although the other
        // lies nearer to the top.
        Assert.True(Convenience.GetChildObjectAtNameRecursive("Anchor", top, out var foundObject));
        Assert.Same(deepAnchor, foundObject);
        // Only one "(Clone)" at the end is overlooked. With two of them the deep object no longer
        // matches, and the copy directly under the top is found.
        deepAnchor.Name = "Anchor(Clone)(Clone)";
        Assert.True(Convenience.GetChildObjectAtNameRecursive("Anchor", top, out foundObject));
        Assert.Same(copiedAnchor, foundObject);
        // The object where the search begins is not searched itself.
        Assert.False(Convenience.GetChildObjectAtNameRecursive("Top", top, out _));
        // The list is not empty at first, to show that the search adds to it and leaves what it
        // holds.
        var widgets = new List<SceneObject> { firstChild };
        Assert.True(Convenience.GetChildObjectAtTypeRecursive("Widget", top, widgets));
        Assert.Equal([firstChild, copiedAnchor], widgets);
        // None of the objects under "Top" is a panel.
        Assert.False(Convenience.GetChildObjectAtTypeRecursive("Panel", top, widgets));
        // The value may lie outside its range and is not cut off: 20 is twice the length of 0 to
        // 10, so the result is 100 + 2 * 100 = 300.
        Assert.Equal(300, Convenience.RangeConversion(20, afterRange: new(100, 200), beforeRange: new(0, 10)));
        Time.TargetFrameRate = 60;
        // 0.99 seconds at 60 frames are 59.4 frames, which are given as 59.
        Assert.Equal(59, Convenience.GetFrameAtSec(0.99f));
    }

    [Fact]
    public void A_grid_follows_its_children()
    {
        var gridObject = new SceneObject("Grid");
        int arrangeCount = 0;
        gridObject.Add<Grid>().Arranged = () => arrangeCount++;
        var child = new SceneObject("A", gridObject);
        gridObject.Add<UIGridAssist>();
        RunFrames(2);
        // The arranging that belongs to the setting up is left out of the count.
        arrangeCount = 0;
        child.Active = false;
        RunFrames(2);
        // Two frames have run, but the grid was arranged once: it reacts to the change and not to
        // every frame.
        Assert.Equal(1, arrangeCount);
        _ = new SceneObject("B", gridObject);
        RunFrames(2);
        // The count was not set back, so 2 means one arranging for the hidden child and one for
        // the new child.
        Assert.Equal(2, arrangeCount);
    }

    /// <summary>
    /// Returns a text file with two categories: the texts 1 to 9, which always stay loaded, and 10 to 19.
    /// </summary>
    static byte[] CreateTextFile()
    {
        // A category begins with its first id, last id and number of texts. Each text follows as
        // its id, its length and its characters in UTF-16. The length counts char values and not
        // visible signs, so the text with the mask has 5: two for the word, one space and two for
        // the mask.
        byte[] PackCategory(int firstId, int lastId, params (int Id, string Text)[] texts) =>
            [.. PackNumbers(firstId, lastId, texts.Length),
                .. texts.SelectMany(text => PackNumbers(text.Id, text.Text.Length)
                    .Concat(Encoding.Unicode.GetBytes(text.Text)))];
        byte[] staticCategory = PackCategory(firstId: 1, lastId: 9, (1, "Curtain"), (5, "開演 🎭"), (9, ""));
        byte[] otherCategory = PackCategory(firstId: 10, lastId: 19, (12, "Bow"));
        const int version = 1, categoryCount = 2, isStatic = 1, isNotStatic = 0;
        // The header takes 32 bytes: 8 for the four letters and 24 for six numbers. These are the
        // version, the number of categories and, for each category, its length in bytes and
        // whether it stays loaded.
        byte[] header = [.. Encoding.Unicode.GetBytes("TEXT"),
            .. PackNumbers(version, categoryCount, staticCategory.Length, isStatic, otherCategory.Length, isNotStatic)];
        return [.. header, .. staticCategory, .. otherCategory];

        static byte[] PackNumbers(params int[] numbers) => [.. numbers.SelectMany(BitConverter.GetBytes)];
    }

    [Fact]
    public void The_table_of_texts_reads_categories_as_they_are_needed()
    {
        var textTable = new SceneObject("Texts").Add<StringManager>();
        // The file is handed over before the first frame, and the table is available once frames
        // have run.
        textTable.StringDatabaseForInit = CreateTextFile();
        var label = new SceneObject("Label");
        label.Add<Label>();
        const int bowTextId = 12;
        label.Add<LabelAttachString>().StringId = bowTextId;
        RunFrames(2);
        Assert.True(textTable.IsAvailable);
        // The two missing texts differ: 2 lies in the range of the loaded category but has no
        // entry, while 12 belongs to a category that is not loaded yet.
        int[] loadedTextIds = [1, 5, 9], missingTextIds = [2, bowTextId];
        Assert.Equal(["Curtain", "開演 🎭", ""], loadedTextIds.Select(textTable.getString));
        Assert.Equal(["LSE Error: 2", "LSE Error: 12"], missingTextIds.Select(textTable.getString));
        // The shared error text follows the latest miss, so it names 12 and not 2.
        Assert.Equal("LSE Error: 12", StringManager.ERROR_STRING);
        // A label whose text is not there yet stays empty and does not show the error. It fills
        // itself in a frame after the category has been loaded.
        Assert.Equal("", label.Get<Label>()!.Text);

        // Categories are counted from 0, so 1 is the one with the texts 10 to 19.
        textTable.LoadCategory(category: 1, CreateTextFile());
        RunFrames();
        Assert.Equal("Bow", label.Get<Label>()!.Text);
        // Clearing spares the category that always stays loaded.
        textTable.ClearCategoryAll();
        Assert.True(textTable.IsExistCategory(1));
        Assert.False(textTable.IsExistCategory(12));
    }

    /// <summary>
    /// The cuts fall at different depths. 0 leaves nothing, and 20 ends inside the header of 32
    /// bytes. 50 ends inside the first text, as the category's three numbers reach to byte 44. Text
    /// 5 would begin at byte 66, so it is missing in all rows.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(50)]
    public void A_text_file_that_was_cut_off_breaks_nothing(int length)
    {
        var textTable = new SceneObject("Texts").Add<StringManager>();
        textTable.StringDatabaseForInit = CreateTextFile()[..length];
        RunFrames();
        Assert.Equal("LSE Error: 5", textTable.getString(5));
    }

    /// <summary>
    /// The last number is the frame in which the end is reported. It can be one more than was asked
    /// for, as with 12 frames out or 5 frames in, and a fade of 0 frames still needs one.
    /// </summary>
    [Theory]
    [InlineData(true, 10, 10)]
    [InlineData(true, 12, 13)]
    [InlineData(true, 0, 1)]
    [InlineData(false, 5, 6)]
    [InlineData(false, 10, 10)]
    public void A_fade_ends_after_its_frames(bool isOut, int fadeFrames, int updateCount)
    {
        var fadeObject = new SceneObject("Fade");
        var fadeCover = fadeObject.Add<Widget>();
        var fade = fadeObject.Add<Fade>();
        RunFrames();
        Assert.Equal(0, fadeCover.Alpha);
        string messages = "";
        if (isOut) fade.FadeOut(fadeFrames, "end", text => messages += text);
        else fade.FadeIn(fadeFrames, "end", text => messages += text);
        // One frame before the end nothing may have been reported yet.
        RunFrames(updateCount - 1);
        Assert.Equal("", messages);
        RunFrames();
        Assert.Equal("end", messages);
        Assert.Equal(Fade.enFade.None, fade.FadeState);
        // After fading out the cover stays on and hides what lies below. After fading in it is
        // switched off.
        Assert.Equal(isOut, fadeCover.Enabled);
        fade.FadeOut(frame: 1, () => messages += " again");
        RunFrames();
        Assert.True(fadeCover.Enabled);
        // The messages are strung together, so this also shows that the first one was not sent a
        // second time.
        Assert.Equal("end again", messages);
    }

    [Fact]
    public void A_bright_sprite_runs_around_the_ring()
    {
        var spinner = new SceneObject("Ring").Add<Spinner>();
        spinner.Count = 4;
        spinner.ColorUpper = 1;
        spinner.ColorLower = 0;
        spinner.Speed = 0.25f;
        spinner.Radius = 10;
        spinner.SpinDir = Spinner.EnSpinDir.CounterClockwise;
        spinner.MakeFlg = true; // the sprites come in the next frame
        RunFrames();
        var angles = spinner.Object.Children.ToArray().Select(pivot => Angles.ToDegrees(pivot.Rotation).Z);
        // Four sprites share the circle, so they stand 90 degrees apart, and counterclockwise
        // turning lists them from 270 down to 0.
        Assert.Equal([270, 180, 90, 0], angles.Select(angle => (int)MathF.Round(angle)));
        List<int> GetGreys() => [.. spinner.Object.FindAll<Sprite>().Select(sprite => (int)sprite.Tint.R)];
        // The greys are 0.75, 0.5, 0.25 and 0 of 255, rounded. With a speed of 0.25 each sprite
        // loses a quarter per frame, and the one at the bottom jumps to full brightness.
        Assert.Equal([191, 128, 64, 0], GetGreys());
        RunFrames();
        Assert.Equal([128, 64, 0, 255], GetGreys());
        spinner.Remove();
        spinner.Remove(); // a second time it does nothing
        RunFrames();
        Assert.False(spinner.IsMakedSpinner());
    }

    /// <summary>
    /// Makes the tree that both kinds of dialog share: a hidden filter at depth 5, the window at 6
    /// and its clipped body at 7. The filter has to lie lowest, so that it darkens what is behind
    /// the dialog and not the dialog itself. The parts are then put into the dialog's fields by
    /// hand.
    /// </summary>
    Template CreateDialogTemplate(bool isBox)
    {
        var root = Template.NewTree("Dialog");
        var filter = new SceneObject("Filter", root) { Active = false };
        filter.Add<Panel>().Depth = 5;
        filter.Add<Animator>().States = s_filterStates;
        var window = new SceneObject("Window", root);
        window.Add<Panel>().Depth = 6;
        window.Add<Animator>().States = s_windowStates;
        var body = new SceneObject("Body", window);
        body.Add<Panel>().Depth = 7;
        body.Get<Panel>()!.Clips = true;
        body.Add<DialogScrollView>().Bar = new SceneObject("Bar", window).Add<ScrollBar>();
        // A belt has just one kind, at index 0. The test of belts relies on this when it asks for
        // index 7.
        var dialog = (AdvancedDialogBase)root.Add(isBox ? new AdvancedDialogBox()
            : new AdvancedDialogBelt { DialogBeltKindAry = [new() { BaseSpriteWidth = 300, BaseSpriteHeight = 40 }] });
        dialog.DialogObj = window;
        dialog.FilterObj = filter;
        dialog.BodyParent = body;
        dialog.BaseSprite = window.Add<Sprite>();
        dialog.DialogAnimator = window.Get<Animator>()!;
        dialog.FilterAnimator = filter.Get<Animator>()!;
        if (dialog is AdvancedDialogBox box)
        {
            box.TitleParent = new("Title", window);
            box.BtnParent = new("Buttons", window);
            box.DecorationParent = new("Decoration", window);
            var atlas = new Atlas(new Texture(2, 2, pixels: null),
                pixelsPerUnit: 1, [new("Plate", 0, 0, 2, 2, Pad: default, Slice: default)]);
            DialogBoxType.Button CreateButton(string name, string sprite) =>
                new()
                {
                    Name = name, Atlas = atlas, SpriteName = sprite,
                    TagInfo = new() { Atlas = atlas, SpriteName = "Plate" }
                };
            // "Lost" names a sprite that the atlas lacks, for the case in which a button cannot be
            // made. The view is 400 by 100 around the middle, and the test of scrolling counts on
            // its height.
            box.DialogBoxKindAry = [new() { BaseSpriteSize = new() { Width = 400, Height = 200 },
                Buttons =
                [
                    CreateButton("Ok", "Plate"), CreateButton("No", "Plate"), CreateButton("Lost", "no such sprite"),
                ],
                    ScrollViewParams = [new() { ViewRect = new(-200, -50, 400, 100) }] }];
        }
        return Template.Of(root);
    }

    /// <summary>
    /// Builds a manager with templates for boxes and belts and a maker of text parts. The root is
    /// inactive while the fields are filled and is switched on at the end, so the components do not
    /// start half set up.
    /// </summary>
    AdvancedDialogManager CreateDialogManager()
    {
        var root = new SceneObject("Dialogs");
        root.Add<UiRoot>();
        root.Add<Camera>();
        // The anchors are told apart by their names. The upper one lies at y 300, from which the
        // expected position of a moved dialog is counted.
        foreach (string anchor in (string[])["AnchorCenter", "AnchorTop"]) _ =
            new SceneObject(anchor, root) { Position = new(0, anchor == "AnchorTop" ? 300 : 0, 0) };
        root.Active = false;
        var label = Template.NewTree("Label");
        label.Add<Label>();
        var textMaker = root.Add<AdvancedDialogPartText>();
        textMaker.LabelObj = Template.Of(label);
        textMaker.LabelParams = [new() { FontSize = 20, WidgetSize = new(200, 30), Position = new(5, 6, 0) }];
        var dialogManager = root.Add<AdvancedDialogManager>();
        dialogManager.UIRootForDialog = root;
        dialogManager.PartText = textMaker;
        dialogManager.DialogBoxPrefab = CreateDialogTemplate(isBox: true);
        dialogManager.DialogBeltPrefab = CreateDialogTemplate(isBox: false);
        root.Active = true;
        return dialogManager;
    }

    /// <summary>
    /// Creating a dialog returns only a handle. The dialog behind it can be fetched at once, before
    /// a frame has run, so tests may close it or fill it right away.
    /// </summary>
    static AdvancedDialogBox Open(AdvancedDialogManager dialogManager, Action? onClosed = null) =>
        (AdvancedDialogBox)dialogManager.GetDialogByHandle(dialogManager.CreateDialog(enDialogType.Box,
            new DialogBoxSettingParams { ClosedEvent = onClosed }))!;

    [Fact]
    public void Dialogs_over_each_other_darken_the_screen_once()
    {
        var dialogManager = CreateDialogManager();
        var log = new List<string>();
        int lowerHandle = dialogManager.CreateDialog(enDialogType.Box,
            new DialogBoxSettingParams { ClosedEvent = () => log.Add("one") });
        var lowerDialog = dialogManager.GetDialogByHandle(lowerHandle)!;
        // Ten frames are half a second, enough for the opening clips of 0.1 seconds to end.
        RunFrames(10);
        Assert.Equal(enStep.Display, lowerDialog.Step);
        Assert.True(lowerDialog.FilterObj.Active);

        int upperHandle = dialogManager.CreateDialog(enDialogType.Box,
            new DialogBoxSettingParams { ClosedEvent = () => log.Add("two") });
        var upperDialog = dialogManager.GetDialogByHandle(upperHandle)!;
        RunFrames(10);
        Assert.Equal(enStep.Display, upperDialog.Step);
        Assert.True(upperDialog.FilterObj.Active);
        // Only the upper dialog keeps its filter. Two of them would darken the screen twice.
        Assert.False(lowerDialog.FilterObj.Active);
        // The filter has to lie above every part of the lower dialog, or that one would look as
        // bright as the upper.
        Assert.True(upperDialog.FilterObj.Get<Panel>()!.Depth > lowerDialog.MaxDepth);
        Assert.True(dialogManager.GetLatestDialogHandle(out int latest) && latest == upperHandle);

        Assert.True(dialogManager.Close(upperHandle));
        RunFrames(10);
        // When the upper dialog has gone, the lower one gets its filter back.
        Assert.True(upperDialog.IsDiscarded && lowerDialog.FilterObj.Active);
        dialogManager.Close(lowerHandle);
        // Closing a dialog that is already closing must not report its end twice, which the log
        // below would show.
        dialogManager.Close(lowerHandle);
        RunFrames(10);
        Assert.Equal(["two", "one"], log);
        Assert.Equal(0, dialogManager.GetDialogCount());
        // A handle whose dialog is gone is refused with false.
        Assert.False(dialogManager.Close(lowerHandle));
    }

    [Fact]
    public void Dialogs_may_open_and_close_at_any_time()
    {
        var dialogManager = CreateDialogManager();
        var log = new List<string>();
        // This dialog is closed before its first frame. Its end still has to be reported, and the
        // next two dialogs must open undisturbed.
        Open(dialogManager, () => log.Add("early")).Close();
        AdvancedDialogBox lowerDialog = Open(dialogManager, () => log.Add("lower"));
        AdvancedDialogBox upperDialog = Open(dialogManager, () => log.Add("upper"));
        RunFrames(20);
        Assert.Equal(["early"], log);
        Assert.Equal(enStep.Display, lowerDialog.Step);
        Assert.Equal(enStep.Display, upperDialog.Step);
        Assert.False(lowerDialog.FilterObj.Active);
        Assert.True(upperDialog.FilterObj.Active);
        Assert.True(upperDialog.FilterObj.Get<Panel>()!.Depth > lowerDialog.MaxDepth);

        upperDialog.Close();
        lowerDialog.Close();
        // Stops just when a filter begins to go, so that the new dialog opens in the middle of the
        // closing of the others.
        while (lowerDialog.Step != enStep.PlayingCloseFilterAnim && upperDialog.Step != enStep.PlayingCloseFilterAnim)
            RunFrames();
        var nextDialog = Open(dialogManager);
        RunFrames(10);
        // The two dialogs may end in either order, so the log is sorted before it is compared.
        Assert.Equal(["early", "lower", "upper"], log.Order());
        Assert.Equal(enStep.Display, nextDialog.Step);
        Assert.True(nextDialog.FilterObj.Active);
        // The object is thrown away without a call to close, and the manager has to notice this by
        // itself within a frame.
        nextDialog.Object.Discard();
        RunFrames();
        Assert.Equal(0, dialogManager.GetDialogCount());
    }

    [Fact]
    public void A_dialogs_long_body_scrolls_with_the_finger()
    {
        var box = Open(CreateDialogManager());
        var body = new SceneObject("Story");
        (body.Add<Widget>().Width, body.Get<Widget>()!.Height) = (400, 500);
        body.Add<TouchArea>().FitsWidget = true;
        body.Add<DialogDragScroll>();
        box.SetBody(body);
        RunFrames(10);
        // The body is 500 high and the view 100, so 400 can be scrolled. At -200 the body's upper
        // edge lies at -200 + 250 = 50, which is the upper edge of the view.
        const float startY = -200, scrollRange = 400;
        Assert.Equal(startY, body.Position.Y, 0.01f);

        // The finger goes down, moves half the way and lifts at the end of it. Four frames follow,
        // in which the movement reaches the body.
        void DragText(float distance)
        {
            m_testScene.Touches.Press(new(568, 320));
            m_testScene.Touches.Move(new(568, 320 + distance / 2));
            m_testScene.Touches.Release(new(568, 320 + distance));
            RunFrames(4);
        }
        DragText(40);
        Assert.Equal(startY + 40, body.Position.Y, 0.01f);
        var bar = box.BodyParent.Get<DialogScrollView>()!.Bar!;
        // 40 of 400 are scrolled, which is 0.1 of the bar.
        Assert.Equal(0.1, bar.Value, 0.001);
        DragText(-300);
        // From -160 the finger pulls 300 down, far past the beginning. The body has to end at its
        // starting place and the bar at 0.
        Assert.Equal((startY, 0f), (MathF.Round(body.Position.Y), bar.Value));
        for (int scrollStep = 1; scrollStep <= 1000; scrollStep++)
        {
            float progress = scrollStep / 1000f;
            // Here the bar leads and the body follows at once, without a frame. At 0.5 it lies at
            // -200 + 400 * 0.5 = 0, and a single step moves it by just 0.4.
            bar.Value = progress;
            Assert.Equal(startY + scrollRange * progress, body.Position.Y, 0.01f);
        }
    }

    [Fact]
    public void A_web_page_comes_and_goes_with_its_dialog()
    {
        var dialogManager = CreateDialogManager();
        var pages = new SceneObject("Pages", dialogManager.Object).Add<AppWebViewManager>();
        var box = Open(dialogManager);
        box.SetWebView("no page");
        RunFrames(10);
        var webPage = pages.Object.Children[0];
        Assert.True(webPage.Active);
        box.Close();
        // The page is hidden after one frame, sooner than the closing clip of two frames could
        // end.
        RunFrames();
        Assert.False(webPage.Active);
    }

    [Fact]
    public void A_box_shows_the_buttons_that_it_is_told_to()
    {
        var dialogManager = CreateDialogManager();
        int tapCount = 0;
        var settings = new DialogBoxSettingParams
        {
            ShowBtnsName = ["Ok", "Lost"], BtnsNameAndAction = new() { ["Ok"] = () => tapCount++ }
        };
        int dialogHandle = dialogManager.CreateDialog(enDialogType.Box, settings);
        dialogManager.AddTextPart(dialogHandle, textTypeIndex: 0, "Tonight", isTitle: true);
        dialogManager.AddTextPart(dialogHandle, textTypeIndex: 0, "Doors open at six.", isTitle: false);
        RunFrames(10);
        var box = (AdvancedDialogBox)dialogManager.GetDialogByHandle(dialogHandle)!;
        // "No" was not asked for, so it is made but hidden. "Lost" was asked for but is missing
        // from the list, because its sprite does not exist.
        Assert.Equal([("Ok", true), ("No", false)],
            box.BtnParent.Children.ToArray().Select(button => (button.Name, button.Active)));
        Assert.Equal(["Tonight", "Doors open at six."],
            new[] { box.TitleParent, box.BodyParent }.Select(part => part.FindFirst<Label>()!.Text));
        Assert.Equal(new Vector3(5, 6, 0), box.TitleParent.Children[0].Position);
        box.BtnParent.FindChild("Ok")!.Get<ButtonAction>()!.OnClick();
        Assert.Equal(1, tapCount);
        // The anchor and the distance from it are added: y is 300 - 20 = 280.
        dialogManager.SetPosAnchor(dialogHandle, AdvancedDialogManager.enAnchor.Top);
        dialogManager.SetPosRelative(dialogHandle, x: 10, y: -20);
        const int anchorY = 300;
        Assert.Equal(new Vector3(10, anchorY - 20, 0), box.Object.Position);
        box.Close();
        RunFrames(10);
        // Closing empties the caller's own table of actions, so settings that are used again need
        // their actions anew.
        Assert.Empty(settings.BtnsNameAndAction);
    }

    /// <summary>
    /// Index 7 has no kind of belt, so that one stays at the step `None`. It still has to go in the
    /// end.
    /// </summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(7, false)]
    public void A_belt_goes_by_itself_once_it_is_on_top(int beltType, bool isOpened)
    {
        var dialogManager = CreateDialogManager();
        int beltHandle = dialogManager.CreateDialog(enDialogType.Belt,
            new DialogBeltSettingParams
            {
                DialogBeltTypeIndex = beltType, DisplayTime = 1, FilterColor = enFilterColor.Clear
            });
        RunFrames(5);
        Assert.Equal(isOpened, dialogManager.GetDialogByHandle(beltHandle)!.Step != enStep.None);
        int upperDialogHandle = dialogManager.CreateDialog(enDialogType.Box, new DialogBoxSettingParams());
        // 30 frames are 1.5 seconds, more than the display time of 1. The belt stays all the same,
        // because a box lies over it.
        RunFrames(30);
        Assert.NotNull(dialogManager.GetDialogByHandle(beltHandle));
        dialogManager.Close(upperDialogHandle);
        // These 20 frames cover the closing of the box as well as the going of the belt.
        RunFrames(20);
        Assert.Null(dialogManager.GetDialogByHandle(beltHandle));
    }

    /// <summary>
    /// Sets up the services on one object and then a template for each name. The path under which a
    /// template is put has to be the one that the scene managers ask for, or the scene counts as
    /// missing.
    /// </summary>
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
            m_testScene.Scene.Assets.Put($"Asset/Prefab/Scene/{name}", Template.Of(root));
        }
    }

    [Fact]
    public void Scenes_come_hidden_are_shown_and_go()
    {
        AddSceneTemplates<RootScene>("Foyer", "Stage", "Attic");
        new SceneObject("Foyer").Add<RootScene>();
        var sceneManager = SceneTransitionManager.GetInstance()!;
        // Before its first frame the manager refuses requests.
        Assert.False(sceneManager.SetRequest(SceneTransitionManager.enRequestType.Load, "Stage", reqFinEvent: null));
        RunFrames();
        var log = new List<string>();
        void SendRequest(SceneTransitionManager.enRequestType type, params string[] names) =>
            Assert.True(sceneManager.SetRequest(type, names, () => log.Add($"{type}")));
        // The list holds a scene that already exists, the same one again and one without a
        // template. None of these may keep the request from ending.
        SendRequest(SceneTransitionManager.enRequestType.Load, "Foyer", "Stage", "Nowhere", "Attic", "Foyer");
        RunFrames(10);
        // Loaded scenes stay hidden until they are activated, while the foyer, which was there
        // before, stays visible.
        Assert.Equal([true, false, false],
            new[] { "Foyer", "Stage", "Attic" }.Select(name => sceneManager.GetRootSceneObj(name)!.Active));
        Assert.Single(m_testScene.Scene.Root.Children.ToArray(), thing => thing.Name == "Foyer");
        // Three requests are placed without a frame between them. They are all accepted and
        // carried out in the order in which they came, as the log shows.
        SendRequest(SceneTransitionManager.enRequestType.Activate, "Stage");
        SendRequest(SceneTransitionManager.enRequestType.Inactivate, "Foyer");
        SendRequest(SceneTransitionManager.enRequestType.Remove, "Attic", "Nowhere");
        RunFrames(20);
        Assert.Equal(["Load", "Activate", "Inactivate", "Remove"], log);
        Assert.True(sceneManager.GetRootSceneObj("Stage")!.Active);
        Assert.False(sceneManager.GetRootSceneObj("Foyer")!.Active);
        Assert.False(sceneManager.IsExistScene("Attic"));
        Assert.False(sceneManager.IsNowLoading());
    }

    [Fact]
    public void Scenes_beside_each_other_are_shown_together()
    {
        AddSceneTemplates<MultiSceneRoot>("Stage", "Attic", "Street");
        var sceneManager = new SceneObject(MultiSceneManager.MANAGER_OBJECT_NAME).Add<MultiSceneManager>();
        // The requester asks for its scene by itself and has it shown. The attic, requested by
        // hand, is loaded but stays hidden.
        var requester = new SceneObject("Needs").Add<SceneRequester>();
        requester.SceneName = "Stage";
        requester.IsSceneShown = true;
        // A scene that does not exist must not hold up the requests behind it.
        sceneManager.Request("Nowhere", MultiSceneManager.RequestOp.LoadAddSync);
        sceneManager.Request("Attic", MultiSceneManager.RequestOp.LoadAddSync);
        RunFrames(10);
        Assert.Equal([true, false], new[] { "Stage", "Attic" }.Select(name => sceneManager.GetRootList()[name].Active));

        sceneManager.Request("Stage", MultiSceneManager.RequestOp.Inactive);
        sceneManager.Request("Attic", MultiSceneManager.RequestOp.Active);
        sceneManager.Request(sceneName: "", MultiSceneManager.RequestOp.Block);
        // Once a block has been requested, further requests are refused, but those placed before
        // it are still carried out.
        Assert.False(sceneManager.Request("Attic", MultiSceneManager.RequestOp.Destroy));
        RunFrames();
        // After one frame only the first request is done: the stage is hidden and the attic not
        // yet shown. The attic and the end of the block follow in the next two frames.
        Assert.Equal([false, false],
            new[] { "Stage", "Attic" }.Select(name => sceneManager.GetRootList()[name].Active));
        RunFrames(2);
        Assert.True(sceneManager.GetRootList()["Attic"].Active);
        Assert.False(sceneManager.IsBlocking());

        // Unlike `LoadAddSync`, a plain `Load` replaces the scenes that are there, so only the
        // street is left.
        sceneManager.Request("Street", MultiSceneManager.RequestOp.Load);
        RunFrames(5);
        Assert.Equal(["Street"], sceneManager.GetRootList().Keys);
    }
}
