/*
 * Moves three things in turn and checks that ButtonReach.Faults names one fault on the way and
 * none at the end. The page holds the tested button and a second one above it, and the bar is a
 * panel of greater depth whose plate has no touch area. AddPlate makes the sprites, all of one
 * size, and FindFaultOnWay moves a thing, gathers the faults and puts it back, so that each check
 * starts from the same layout.
 */
using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class ButtonReachTests
{
    /// <summary>
    /// A bar and another button move over a button, and then that button leaves the window: the fault is there on the
    /// way, and gone when nothing of the button is left to be pressed.
    /// </summary>
    [Fact]
    public void A_button_that_is_partly_covered_is_found()
    {
        using var testScene = new TestScene();
        var root = new SceneObject("UI");
        root.Add<UiRoot>();
        new SceneObject("camera").Add<Camera>();
        byte[] whitePixels = new byte[4 * 4 * 4];
        Array.Fill(whitePixels, (byte)255);
        var atlas = new Atlas(new(4, 4, whitePixels), pixelsPerUnit: 1, [new("White", 0, 0, 4, 4)]);
        var page = new SceneObject("Page", root);
        page.Add<Panel>();
        var bar = new SceneObject("Bar", root);
        bar.Add<Panel>().Depth = 1;
        var button = AddPlate("Button", page, depth: 0);
        button.Add<PressMotion>().Face = button;
        button.Add<TouchArea>().FitsWidget = true;
        var barPlate = AddPlate("Plate", bar, depth: 0);
        var otherButton = AddPlate("Other", page, depth: 1);
        otherButton.Add<TouchArea>().FitsWidget = true;

        Assert.Equal("lies partly under Scene/UI/Bar/Plate: Scene/UI/Page/Button", FindFaultOnWay(barPlate, endY: 0));
        Assert.Equal("lies partly under Scene/UI/Page/Other: Scene/UI/Page/Button",
            FindFaultOnWay(otherButton, endY: 0));
        Assert.Equal("lies partly under the window's edge: Scene/UI/Page/Button", FindFaultOnWay(button, endY: -400));

        SceneObject AddPlate(string name, SceneObject panel, int depth)
        {
            var plate = new SceneObject(name, panel).Add<Sprite>();
            (plate.Atlas, plate.Name, plate.Width, plate.Height, plate.Depth) = (atlas, "White", 100, 100, depth);
            // The plates are 100 high, so a distance of 200 keeps the others clear of the button
            // at first.
            if (name != "Button") plate.Object.Position = new(0, 200, 0);
            return plate.Object;
        }

        // Moves something there and back.
        string FindFaultOnWay(SceneObject thing, float endY)
        {
            const int steps = 20;
            var start = thing.Position;
            Vector3 end = new(0, endY, 0);
            var faults = new List<string>();
            for (int step = 0; step <= steps; step++)
            {
                // Over 20 steps from 200 to 0 a plate moves 10 units at a time, so it overlaps the
                // button partly in several frames. The division must be in floats, or each step
                // but the last would give 0.
                thing.Position = Vector3.Lerp(start, end, step / (float)steps);
                testScene.RunFrames();
                faults.AddRange(ButtonReach.Faults().Select(static fault => fault.Fault));
            }
            // This must come before the thing is put back: at the end of the way the button is
            // wholly covered or outside, and so no longer at fault.
            Assert.Empty(ButtonReach.Faults());
            thing.Position = start;
            // The same fault comes up in several steps, hence Distinct. Single then fails if there
            // was no fault or if the wording changed on the way.
            return Assert.Single(faults.Distinct());
        }
    }
}
