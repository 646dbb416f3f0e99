using Quorel.Engine.Widgets;

namespace Quorel.Desktop;

/// <summary>A page that shows that the window draws, until the game itself does.</summary>
static class Sample
{
    public static void Show()
    {
        var root = new SceneObject("UIRoot");
        root.Add<UiRoot>();
        var eye = new SceneObject("Camera") { Place = new(0, 0, -1) };
        eye.Add<Camera>();
        var panel = new SceneObject("Panel", root);
        panel.Add<Panel>();
        string[] texts = ["Quorel", "The curtain rises at seven. 幕が上がる。", "a smaller line, [FF8060]with a colour[-] in it", "0123456789"];
        float[] sizes = [72, 32, 20, 16];
        float y = 150;
        for (int i = 0; i < texts.Length; i++)
        {
            var label = new SceneObject("Text", panel) { Place = new(0, y, 0) }.Add<Label>();
            (label.Text, label.FontSize, label.Fit, label.Effect, label.EffectColour) = (texts[i], sizes[i], TextFit.FollowText, TextEffect.Outline, new(90, 40, 60));
            y -= sizes[i] * 1.6f;
        }
    }
}
