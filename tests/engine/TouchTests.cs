/*
 * Checks the way from raw touches and keys to clicks, drags, button motion and typed text. The
 * constructor builds a UI root with three cameras, one for each layer, and the tests put buttons
 * in front of them. Input is queued on the test scene's touches and takes effect when frames are
 * run, so a press and its release can fall into one frame. Several tests depend on exact frame
 * counts, because quick taps in one spot are judged by the time between them.
 */
using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class TouchTests : IDisposable
{
    /// <summary>The number of frames after which a tap no longer belongs to the tap before.</summary>
    const int PauseFrames = 36;

    /// <summary>The middle of the window, in pixels.</summary>
    const float MiddleX = 568, MiddleY = 320;

    readonly TestScene m_testScene = new();
    readonly SceneObject m_root;

    public TouchTests()
    {
        m_root = new SceneObject("UI");
        m_root.Add<UiRoot>();
        for (int layer = 0; layer < 3; layer++)
        {
            var camera = new SceneObject($"Camera{layer}", m_root).Add<Camera>();
            // One bit for each layer. As the depth grows with the layer, what is on a higher layer
            // lies in front.
            camera.Layers = 1u << layer;
            camera.Depth = layer;
        }
    }

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// Without a place, the button sits in the middle of the window, so buttons made this way lie
    /// on top of each other.
    /// </summary>
    SceneObject CreateButton(string name, int layer, int depth, Vector3 place = default)
    {
        var button = new SceneObject(name, m_root) { Layer = layer, Position = place };
        var widget = button.Add<Widget>();
        (widget.Width, widget.Height, widget.Depth) = (200, 100, depth);
        button.Add<TouchArea>().FitsWidget = true;
        return button;
    }

    /// <summary>
    /// Tap relies on this default, and the test of tapping fingers counts on its 8 frames.
    /// </summary>
    void RunFrames(int count = 8) => m_testScene.RunFrames(count);

    void Tap(float x, float y)
    {
        m_testScene.Touches.Press(new(x, y));
        m_testScene.Touches.Release(new(x, y));
        RunFrames();
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void A_pressed_button_sinks_and_a_sleeping_one_shakes_its_head(bool isSleeping, bool isEnabled)
    {
        var button = CreateButton("button", layer: 0, depth: 0);
        button.Get<TouchArea>()!.Enabled = isEnabled;
        var motion = button.Add<PressMotion>();
        motion.Face = new("Face", button);
        motion.IsDisabled = isSleeping;
        float lowestY = 0, furthestX = 0;
        m_testScene.Touches.Press(new(MiddleX, MiddleY));
        for (int frame = 0; frame < 30; frame++)
        {
            RunFrames(1);
            // The face swings back, so the furthest points are gathered frame by frame instead of
            // being read at the end.
            lowestY = Math.Min(lowestY, motion.Face.Position.Y);
            furthestX = Math.Max(furthestX, motion.Face.Position.X);
        }
        m_testScene.Touches.Release(new(MiddleX, MiddleY));
        RunFrames(30);
        bool hasSunk = lowestY < -3, hasShakenHead = furthestX > 1;
        // A sleeping button shakes its head even with its touch area switched off, as the third
        // row shows.
        Assert.Equal((!isSleeping, isSleeping), (hasSunk, hasShakenHead));
        // The mouse still points at the button. That raises a button, but not a sleeping one.
        Assert.Equal(new(0, isSleeping ? 0 : 2, 0), motion.Face.Position);
    }

    [Fact]
    public void A_face_that_is_moved_while_it_is_raised_stays_in_its_new_place()
    {
        var motion = CreateButton("button", layer: 0, depth: 0).Add<PressMotion>();
        motion.Face = new("Face", motion.Object);
        Tap(MiddleX, MiddleY);
        RunFrames(30);
        // The mouse still rests on the button, so the face is raised by 2 at this point. When the
        // mouse leaves, that raise must be taken off the new place, which gives 640, not 0.
        motion.Face.Position += new Vector3(0, 640, 0);
        motion.OnHover(isOver: false);
        RunFrames(30);
        Assert.Equal(new(0, 640, 0), motion.Face.Position);
    }

    [Fact]
    public void The_object_in_front_is_touched()
    {
        var clicked = new List<string>();
        SceneObject[] buttons =
        [
            CreateButton("low", layer: 0, depth: 99),
            CreateButton("front", layer: 2, depth: 0),
            CreateButton("middle", layer: 1, depth: 5),
            CreateButton("over", layer: 2, depth: 3),
            CreateButton("later", layer: 2, depth: 3),
        ];
        foreach (var button in buttons) TouchEvents.Of(button).Click = thing => clicked.Add(thing!.Name);
        foreach (string expected in (string[])["later", "over", "front", "middle", "low"])
        {
            Tap(MiddleX, MiddleY);
            Assert.Equal(expected, clicked[^1]);
            // Taking away the button just clicked uncovers the next one for the following tap.
            buttons.First(button => button.Name == expected).Active = false;
            // Without this pause the next tap could pass for one more of a quick series and be
            // held back.
            RunFrames(PauseFrames);
        }
        Tap(MiddleX, MiddleY);
        Assert.Equal(5, clicked.Count);
    }

    /// <param name="tapInterval">Frames between the taps.</param>
    /// <param name="arrivalFrame">The frames from the first tap until another object comes; 0 when that object is there
    /// from the start.</param>
    /// <param name="sideOffset">How far the finger moves aside after the first tap, in pixels.</param>
    /// <param name="arrivalKind">What comes: a card, a button that sinks when it's pressed, or a page that covers the
    /// whole window.</param>
    /// <param name="expectedClicks">How often the object that came is clicked. The first button leaves when it's
    /// tapped.</param>
    [Theory]
    [InlineData(12, 0, 0, "card", 4, 0)]
    [InlineData(25, 0, 6, "card", 4, 3)]
    [InlineData(25, 15, 6, "card", 4, 2)]
    [InlineData(25, 0, 6, "button", 4, 2)]
    [InlineData(12, 0, 60, "button", 2, 1)]
    [InlineData(12, 0, 0, "page", 4, 3)]
    [InlineData(13, 0, 0, "button", 13, 8)]
    public void What_comes_under_a_tapping_finger_waits_until_it_is_meant(
        int tapInterval, int arrivalFrame, float sideOffset, string arrivalKind, int taps, int expectedClicks)
    {
        int clickCount = 0;
        var firstButton = CreateButton("first", layer: 1, depth: 0);
        // The first button leaves on the first tap, so the later taps fall on whatever lies there.
        TouchEvents.Of(firstButton).Click = _ => firstButton.Active = false;
        var newObject = CreateButton("other", layer: 0, depth: 0);
        if (arrivalKind == "page") (newObject.Get<Widget>()!.Width, newObject.Get<Widget>()!.Height) = (4000, 4000);
        if (arrivalKind == "button") newObject.Add<PressMotion>().Face = new("Face", newObject);
        newObject.Active = arrivalFrame == 0;
        TouchEvents.Of(newObject).Click = _ => clickCount++;
        // Tap i starts at frame i * tapInterval: Tap runs 8 frames and the inner loop the rest. In
        // the third row the card arrives at frame 15, just 10 frames before the second tap at 25,
        // so that tap is lost and the last two count. The same taps on a card that was there from
        // the start give 3 clicks.
        for (int i = 0; i < taps; i++)
        {
            const int framesOfTap = 8;
            // Even an offset of 60 pixels stays within the button, which reaches 100 to either
            // side. It shows that the finger has moved on purpose, so the quick second tap counts.
            Tap(i == 0 ? 568 : 568 + sideOffset, 320);
            for (int frame = framesOfTap; frame < tapInterval; frame++)
            {
                // Checked after the 8 frames of a tap, so an arrival frame from 1 to 7 would take
                // effect at frame 8.
                if (i * tapInterval + frame >= arrivalFrame) newObject.Active = true;
                RunFrames(1);
            }
        }
        Assert.Equal(expectedClicks, clickCount);
    }

    [Fact]
    public void A_tap_that_comes_a_little_early_is_heard_the_next_time()
    {
        int clickCount = 0;
        TouchEvents.Of(CreateButton("button", layer: 0, depth: 0)).Click = _ => clickCount++;
        var cover = CreateButton("hold", layer: 1, depth: 0);
        const int largerThanWindow = 4000;
        (cover.Get<Widget>()!.Width, cover.Get<Widget>()!.Height) = (largerThanWindow, largerThanWindow);
        for (int i = 1; i <= 3; i++)
        {
            cover.Active = true;
            Tap(MiddleX, MiddleY);
            cover.Active = false;
            Tap(MiddleX, MiddleY);
            // The tap on the cover doesn't count, but the one 8 frames later in the same spot
            // does, so the number of clicks equals the number of rounds.
            Assert.Equal(i, clickCount);
            // After a tap elsewhere, the next tap on the button is no longer taken for one more of many quick taps.
            Tap(20, 20);
        }
    }

    [Fact]
    public void A_drag_moves_and_a_moved_list_item_is_not_clicked()
    {
        var log = new List<string>();
        var events = TouchEvents.Of(CreateButton("item", layer: 0, depth: 0));
        events.Press = (_, isDown) => log.Add(isDown ? "down" : "up");
        events.DragStart = _ => log.Add("start");
        events.Drag = (_, distance) =>
        {
            log.Add($"{distance.X}");
            // Set while the finger is dragging, this rule keeps the release from counting as a
            // click.
            TouchSystem.Instance.CurrentFinger.ClickRule = ClickRule.WhenStill;
        };
        events.DragEnd = _ => log.Add("end");
        events.Click = _ => log.Add("click");
        m_testScene.Touches.Press(new(560, 320));
        m_testScene.Touches.Move(new(590, 320));
        m_testScene.Touches.Release(new(595, 320));
        RunFrames();
        // All three inputs were queued before a frame ran, and none is lost. Distances count from
        // the input before: 590 - 560 = 30, then 595 - 590 = 5.
        Assert.Equal(["down", "start", "30", "5", "end", "up"], log);
        log.Clear();
        Tap(560, 320);
        // The click rule ended with the drag, so a plain tap is clicked again.
        Assert.Equal(["down", "up", "click"], log);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void A_finger_may_tremble_as_much_in_every_window(int size)
    {
        m_testScene.Painter.Size = new Vector2(1136, 640) * size;
        int drags = 0;
        TouchEvents.Of(CreateButton("item", layer: 0, depth: 0)).DragStart = _ => drags++;
        // The count isn't reset between the two, so the short distance has to come first. At size
        // 4 the finger moves 24 pixels without a drag and 40 with one.
        foreach (var (distance, expected) in new[] { (6, 0), (10, 1) })
        {
            m_testScene.Touches.Press(new Vector2(560, 320) * size);
            m_testScene.Touches.Move(new Vector2(560 + distance, 320) * size);
            m_testScene.Touches.Release(new Vector2(560 + distance, 320) * size);
            RunFrames();
            Assert.Equal(expected, drags);
        }
    }

    [Fact]
    public void Typed_letters_pass_the_check_and_the_limit()
    {
        var field = CreateButton("name", layer: 0, depth: 0).Add<InputField>();
        field.Limit = 5;
        field.Check = InputCheck.LettersAndDigits;
        Tap(MiddleX, MiddleY);
        Assert.True(field.IsSelected);
        // The hyphen and the space are refused, which leaves "abc1".
        m_testScene.Touches.Type("a-b c1");
        RunFrames(2);
        m_testScene.Touches.Hit(Key.Left);
        RunFrames(2);
        // The caret stands before the 1 and there is room for one more letter, so just the 2 gets
        // in: "abc21". The backspace then removes it again.
        m_testScene.Touches.Type("2345");
        RunFrames(2);
        m_testScene.Touches.Hit(Key.Backspace);
        RunFrames(2);
        Assert.Equal("abc1", field.Value);
        // While a slow frame is drawn, the player may press a key several times.
        m_testScene.Touches.Type("9");
        RunFrames(2);
        // Both presses fall into one frame and both must count: they remove the 9 and the c.
        for (int i = 0; i < 2; i++) m_testScene.Touches.Hit(Key.Backspace);
        RunFrames(2);
        Assert.Equal("ab1", field.Value);
        m_testScene.Touches.Type("c");
        RunFrames(2);
        // The player may type the last letter and press Enter within one frame.
        string submitted = "";
        field.Submitted += () => submitted = field.Value;
        m_testScene.Touches.Type("2");
        m_testScene.Touches.Hit(Key.Enter);
        RunFrames(2);
        // The letter typed before Enter must be in the submitted text, "abc21", which is 5 long.
        Assert.Equal((5, field.Value), (submitted.Length, submitted));
        Tap(10, 10);
        Assert.False(field.IsSelected);
    }
}
