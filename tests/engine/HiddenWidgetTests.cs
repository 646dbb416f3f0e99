/*
 * Checks that a sprite shows with the right place and opacity after changes made above it while it
 * was hidden. One tree serves the whole test: a fader holds a holder, which holds the sprite, and
 * either a scale of zero or an opacity of zero hides it. The painter forgets its note when a frame
 * begins, so null means that nothing was drawn in the last one. Each assertion runs a frame first,
 * so changes between two assertions reach the sprite together.
 */
using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class HiddenWidgetTests
{
    /// <summary>A painter that notes where the only sprite is drawn, and how opaque; null for nowhere.</summary>
    sealed class WatchingPainter : IPainter
    {
        public (Vector3 LowerLeft, byte Alpha)? Drawn;
        public Vector2 Size { get; set; } = new(1920, 1080);
        public int DrawCalls => 0;
        public void Begin(Colour ground) => Drawn = null;
        public void SetView(Texture? target, Area pixels, bool clearsTarget) { }
        public void End() { }

        public void Draw(Geometry geometry, in Matrix4x4 drawingMatrix, Clip? clip = null)
        {
            var corners = geometry.Corners;
            // Geometry may still arrive for a hidden sprite; without corners, or with opposite
            // corners in one place, it covers nothing and counts as not drawn.
            if (corners.Length > 0 && corners[0].Place != corners[2].Place)
                Drawn = (corners[0].Place, corners[0].Tint.A);
        }
    }

    [Fact]
    public void What_changes_while_a_widget_is_hidden_shows_when_it_is_seen_again()
    {
        var painter = new WatchingPainter();
        using var testScene = new TestScene(painter);
        var root = new SceneObject("root");
        root.Add<UiRoot>();
        root.Add<Panel>();
        new SceneObject("camera").Add<Camera>();
        var fader = new SceneObject("fader", root).Add<Opacity>();
        var otherFader = new SceneObject("other fader", root).Add<Opacity>();
        otherFader.Value = 0.2f;
        var holder = new SceneObject("holder", fader.Object);
        var sprite = new SceneObject("sprite", holder).Add<Sprite>();
        sprite.Atlas = new(new Texture(10, 10, pixels: null), 1, [new("Dot", X: 0, Y: 0, Width: 10, Height: 10)]);
        sprite.Name = "Dot";
        AssertSeen(alpha: 255);

        holder.Scale = Vector3.Zero;
        AssertHidden();
        // The changes get a frame of their own while the sprite is hidden. If they came together
        // with the new scale, nothing would show that they are remembered.
        fader.Value = 0.6f;
        fader.Object.Position = new(50, 0, 0);
        AssertHidden();
        holder.Scale = Vector3.One;
        // 0.6 * 255 = 153.
        AssertSeen(alpha: 153);

        fader.Value = 0;
        AssertHidden();
        fader.Object.Position = new(0, 50, 0);
        AssertHidden();
        fader.Value = 1;
        AssertSeen(alpha: 255);

        // It moves while it is faded out, and is faded in while it is scaled to nothing.
        fader.Value = 0;
        AssertHidden();
        holder.Position = new(20, 0, 0);
        AssertHidden();
        // One reason to hide replaces the other within the same frame, so the sprite is not seen
        // in between and its move must still not be lost.
        holder.Scale = Vector3.Zero;
        fader.Value = 1;
        AssertHidden();
        holder.Scale = Vector3.One;
        AssertSeen(alpha: 255);

        // The new parent's opacity multiplies with the fader's own: 0.2 * 1 * 255 = 51.
        fader.Object.PutUnder(otherFader.Object);
        AssertSeen(alpha: 51);

        void AssertSeen(byte alpha)
        {
            testScene.RunFrames();
            // The place is compared with the widget's own corners, so a stale drawing fails even
            // though no coordinates are written here.
            Assert.Equal((sprite.Corners.LowerLeft, alpha), painter.Drawn);
        }

        void AssertHidden()
        {
            testScene.RunFrames();
            Assert.Null(painter.Drawn);
        }
    }
}
