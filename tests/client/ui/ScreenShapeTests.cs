/*
 * Checks how the interface adapts to the window's shape, first by the scales that AppView computes
 * and then by where anchors at the left edge come to stand. Both tests set the size of the test
 * scene's painter in place of a real window. Scales are read straight after that, while anchors
 * are read after a frame has run.
 */
using System.Numerics;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;

namespace Quorel.Tests.Ui;

[Collection("scene")]
public sealed class ScreenShapeTests : IDisposable
{
    readonly TestScene m_testScene = new();

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// The values are compared exactly, so the aspect must come rounded to two places: 2340 / 1080
    /// is 2.1667 and counts as 2.17. The scale is that aspect divided by 1.78, about 1.22. For 1024
    /// x 768 the same division would give 0.75, but the scale stays at 1.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1.78f, 1)]
    [InlineData(2340, 1080, 2.17f, 2.17f / 1.78f)]
    [InlineData(1024, 768, 1.33f, 1)]
    public void Only_wider_screens_enlarge_pictures(float width, float height, float aspect, float scale)
    {
        m_testScene.Painter.Size = new(width, height);
        Assert.Equal(aspect, AppView.AspectFull); // the whole window's width by its height
        Assert.Equal(scale, AppView.FullScale);
        Assert.Equal(scale, AppView.SafeZoneScale);
    }

    [Fact]
    public void Anchors_keep_to_the_edge_when_the_window_changes()
    {
        m_testScene.Painter.Size = new(2340, 1080);
        var root = new SceneObject("root");
        root.Add<UiRoot>();
        new SceneObject("camera").Add<Camera>();
        // The anchor is a child of the root even when it has a container, so its position can be
        // compared with those of the others.
        SceneObject CreateAnchor(UIAnchor.Type type, SceneObject? container)
        {
            var anchorObject = new SceneObject("anchor", root);
            var anchor = anchorObject.Add<UIAnchor>();
            anchor.side = UIAnchor.Side.Left;
            anchor.m_anchorType = type;
            anchor.container = container;
            return anchorObject;
        }
        var panel = new SceneObject("panel", root);
        panel.Add<Panel>();
        SceneObject normalAnchor = CreateAnchor(UIAnchor.Type.Normal, container: null);
        SceneObject narrowAnchor = CreateAnchor(UIAnchor.Type.Kelmo, container: null); // keeps to the design
        SceneObject panelAnchor = CreateAnchor(UIAnchor.Type.Normal, panel);
        m_testScene.Scene.RunFrame();

        // In a window of 2340 x 1080 the design's shape leaves 209 pixels free at each side.
        const int leftEdge = -2340 / 2, freePixels = 209;
        // The interface is 640 units high whatever the window's height, so a pixel is about 0.593
        // units here. The left edge at -1170 pixels becomes -693 units, and the narrow anchor at
        // -961 pixels becomes -569.
        const float interfaceHeight = 640, windowHeight = 1080, unitsPerPixel = interfaceHeight / windowHeight;
        Assert.Equal(MathF.Round(leftEdge * unitsPerPixel), MathF.Round(normalAnchor.Position.X));
        Assert.Equal(MathF.Round((leftEdge + freePixels) * unitsPerPixel), MathF.Round(narrowAnchor.Position.X));
        Assert.Equal(MathF.Round(leftEdge * unitsPerPixel), MathF.Round(panelAnchor.Position.X));

        m_testScene.Painter.Size = new(1136, 640);
        m_testScene.Scene.RunFrame();
        // This window is 640 pixels high, so a unit is a pixel, and no free strip is left beside
        // the design: the three anchors meet at -568.
        const int leftEdgeOfUsualWindow = -1136 / 2;
        Assert.Equal(leftEdgeOfUsualWindow, MathF.Round(normalAnchor.Position.X));
        Assert.Equal(leftEdgeOfUsualWindow, MathF.Round(narrowAnchor.Position.X));
        Assert.Equal(leftEdgeOfUsualWindow, MathF.Round(panelAnchor.Position.X));
        Assert.Equal(Vector3.Zero, panel.Position);
    }
}
