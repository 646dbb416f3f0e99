using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;

namespace Quorel.Tests.Ui;

[Collection("scene")]
public sealed class ScreenShapeTests : IDisposable
{
    readonly TestScene m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Theory]
    [InlineData(1920, 1080, 1.78f, 1)]
    [InlineData(2340, 1080, 2.17f, 2.17f / 1.78f)]
    [InlineData(1024, 768, 1.33f, 1)]
    public void Only_wider_screens_enlarge_pictures(float width, float height, float aspect, float scale)
    {
        m_stage.Painter.Size = new(width, height);
        Assert.Equal((aspect, scale, scale), (AppView.AspectFull, AppView.FullScale, AppView.SafeZoneScale));
    }

    [Fact]
    public void Anchors_keep_to_the_edge_when_the_window_changes()
    {
        m_stage.Painter.Size = new(2340, 1080);
        var root = new SceneObject("root");
        root.Add<UiRoot>();
        new SceneObject("camera").Add<Camera>();
        SceneObject CreateAnchor(UIAnchor.Type type, SceneObject? container)
        {
            var thing = new SceneObject("anchor", root);
            var anchor = thing.Add<UIAnchor>();
            (anchor.side, anchor.m_anchorType, anchor.container) = (UIAnchor.Side.Left, type, container);
            return thing;
        }
        var panel = new SceneObject("panel", root);
        panel.Add<Panel>();
        SceneObject normal = CreateAnchor(UIAnchor.Type.Normal, null), narrow = CreateAnchor(UIAnchor.Type.Kelmo, null),
            inside = CreateAnchor(UIAnchor.Type.Normal, panel);
        m_stage.Scene.RunFrame();

        // 2340 x 1080 is 1386.7 units wide; the design's shape leaves 208.8 pixels free at each side.
        float unit = 640f / 1080;
        Assert.Equal([MathF.Round(-1170 * unit), MathF.Round((209 - 1170) * unit), -693],
            new[] { normal, narrow, inside }.Select(one => MathF.Round(one.Position.X)));

        m_stage.Painter.Size = new(1136, 640);
        m_stage.Scene.RunFrame();
        Assert.Equal([-568, -568, -568], new[] { normal, narrow, inside }.Select(one => MathF.Round(one.Position.X)));
        Assert.Equal(Vector3.Zero, panel.Position);
    }
}
