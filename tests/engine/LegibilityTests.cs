using Quorel.Engine.Drawing;
using Quorel.Engine.Playing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class LegibilityTests
{
    /// <summary>
    /// A sprite moves towards the letters of a label until it touches them. Then the label's two lines move towards
    /// each other, and last the label moves out of the window.
    /// </summary>
    [Fact]
    public void What_touches_letters_is_found_before_it_hides_them()
    {
        using var testScene = new TestScene();
        var root = new SceneObject("root");
        root.Add<UiRoot>();
        root.Add<Panel>();
        new SceneObject("camera").Add<Camera>();
        var label = new SceneObject("Word", root).Add<Label>();
        label.Text = "apply\nhold";
        label.FontSize = 40;
        label.Width = 400;
        label.Height = 200;
        label.LineHeight = 60;
        var plate = new SceneObject("Plate", root).Add<Sprite>();
        byte[] whitePixels = new byte[10 * 10 * 4];
        Array.Fill(whitePixels, (byte)255);
        plate.Atlas = new(new Texture(10, 10, whitePixels), pixelsPerUnit: 1, [new("White", 0, 0, 10, 10)]);
        plate.Name = "White";
        (plate.Width, plate.Height, plate.Depth) = (100, 300, 1);

        Assert.StartsWith("is grazed by Scene/root/Plate",
            FindFirstFault(frame => plate.Object.Position = new(300 - frame, 0, 0)));
        plate.Object.Active = false;
        Assert.StartsWith("has lines that touch", FindFirstFault(frame => label.LineHeight = 60 - frame));
        // A label that leaves the window is reported even when none of its letters is whole any more.
        label.Text = "apply";
        label.LineHeight = 60;
        Assert.StartsWith("is cut off", FindFirstFault(frame => label.Object.Position = new(0, -4 * frame, 0)));

        string? FindFirstFault(Action<int> move)
        {
            for (int frame = 0; frame < 250; frame++)
            {
                move(frame);
                testScene.RunFrames();
                if (Legibility.Faults().FirstOrDefault().Fault is { } fault) return fault;
            }
            return null;
        }
    }
}
