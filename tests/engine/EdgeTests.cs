using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class EdgeTests
{
    /// <summary>Keeps the corners of the last frame.</summary>
    sealed class Watcher : IPainter
    {
        public List<Vertex> Corners { get; } = [];
        public Vector2 Size => new(1136, 640);
        public int DrawCalls => 0;
        public void Begin(Colour ground) => Corners.Clear();
        public void View(Texture? target, Area pixels, bool clear) { }
        public void Draw(Geometry geometry, in Matrix4x4 toClip, Clip? clip = null) =>
            Corners.AddRange(geometry.Corners);
        public void End() { }
    }

    [Fact]
    public void A_picture_that_stands_askew_fades_out_within_a_pixel()
    {
        var watcher = new Watcher();
        using var stage = new Stage(watcher);
        var root = new SceneObject("root");
        root.Add<UiRoot>();
        root.Add<Panel>();
        new SceneObject("camera").Add<Camera>();
        var picture = new SceneObject("picture", root).Add<Picture>();
        picture.Texture = new Texture(10, 10, new byte[400]);
        stage.Frames();
        Assert.Equal(4, watcher.Corners.Count);
        picture.Object.TurnDegrees = new(0, 0, 8);
        stage.Frames();
        Assert.Equal(8, watcher.Corners.Count(static corner => corner.Tint.A == 0));
        var (full, faded) = (watcher.Corners[4], watcher.Corners[5]);
        // A unit of the scene is half the window's height.
        Assert.InRange(Vector3.Distance(full.Place, faded.Place) * watcher.Size.Y / 2, 0.9f, 1.5f);
    }
}
