using System.Numerics;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class WidgetTests : IDisposable
{
    readonly HandClock m_clock = new();
    readonly SilentPainter m_painter = new();
    readonly Scene m_scene;
    readonly SceneObject m_root;
    readonly Panel m_panel;
    readonly Atlas m_atlas = new(new Texture(100, 100, null), 2, [
        new("Plain", 0, 0, 20, 20), new("Button", 20, 0, 40, 40, new(2, 2, 2, 6), new(10, 10, 10, 14))]);

    public WidgetTests()
    {
        m_scene = new Scene(m_clock, m_painter, new HandTouches());
        m_root = new SceneObject("root");
        m_root.Add<UiRoot>();
        m_panel = m_root.Add<Panel>();
        new SceneObject("camera").Add<Camera>();
    }

    public void Dispose() => m_scene.Dispose();

    void Frame()
    {
        m_clock.Step(0.016);
        m_scene.Frame();
    }

    T Add<T>(int depth = 0, SceneObject? under = null) where T : Widget, new()
    {
        var widget = new SceneObject(typeof(T).Name, under ?? m_root).Add<T>();
        widget.Depth = depth;
        return widget;
    }

    Sprite AddSprite(string name, int depth = 0)
    {
        var sprite = Add<Sprite>(depth);
        (sprite.Atlas, sprite.Name) = (m_atlas, name);
        return sprite;
    }

    [Fact]
    public void Widgets_of_one_atlas_go_out_in_one_draw()
    {
        for (int i = 0; i < 50; i++) AddSprite(i % 2 == 0 ? "Plain" : "Button", i % 3);
        for (int i = 0; i < 10; i++) Add<Label>(2).Text = "Letters " + i;
        Frame();
        Assert.Equal(2, m_painter.DrawCalls);
        Add<Label>(1).Text = "between";
        Frame();
        Assert.Equal(4, m_painter.DrawCalls);
    }

    [Fact]
    public void A_label_follows_its_text_and_breaks_lines()
    {
        var label = Add<Label>();
        (label.FontSize, label.Fit, label.Text) = (20, TextFit.FollowText, "[FF0000]Nell[-] waits");
        float whole = label.Width;
        Assert.InRange(whole, 60, 130);
        Assert.Equal(10, label.LetterCount);
        (label.Fit, label.Width) = (TextFit.FollowHeight, whole - 1);
        Assert.Equal(2, label.Lines);
        label.Text = "ここから、ふねがでます。";
        label.Width = 20 * 4 + 1;
        // "、" may not begin a line, so the letter before it goes along.
        Assert.Equal(4, label.Lines);
        Frame();
    }
}
