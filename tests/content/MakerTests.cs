/*
 * Makes templates with TemplateBook.Make, which runs a building function and returns the JSON
 * together with a list of faults. One test takes the JSON on through Template.Parse into a scene
 * with a clock moved by hand, one looks at the depths in the tree being built, and one breaks a
 * single thing per case and expects exactly one fault.
 */
using Quorel.Content.Templates;
using Quorel.Content.Tool;
using Quorel.Engine.Devices;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;
using Quorel.Engine.Widgets;

namespace Quorel.Tests.Content;

[Collection("scene")]
public sealed class MakerTests
{
    static readonly TemplateAssets s_assets = new(ProjectFolder.Content, []);

    /// <summary>
    /// The making of a template fills the Authored fields from its parts, and Plays names the
    /// states that the animator must have.
    /// </summary>
    sealed class Door : Component
    {
        [Authored, Plays("In", "Out")] Animator m_anime = null!;
        [Authored] public Label m_title = null!;
        public Animator Anime => m_anime;
    }

    [Fact]
    public void A_panel_gets_its_states_and_its_parts()
    {
        var template = TemplateBook.Make(
            "Prefab/Door", t => t.Add<Door>().Window("Window", WindowSize.Small, "Hello"), s_assets);
        Assert.Empty(template.Faults);

        var clock = new ManualClock();
        using var scene = new Scene(clock, new SilentPainter(), new ManualTouches());
        var door = Template.Parse(template.Json, scene.Assets).Copy().Get<Door>()!;
        Assert.Equal(("Door", "Hello"), (door.Object.Name, door.m_title.Text));
        Assert.True(door.Anime.Play("Out"));
        // 20 steps of 0.05 make one second, enough for Out to end with the window transparent.
        for (int frame = 0; frame < 20; frame++)
        {
            clock.Step(0.05);
            scene.RunFrame();
        }
        Assert.Equal(0, door.Anime.Object.Get<Opacity>()!.Value);
        // No frame runs after this, so In must begin near transparent and not flash up at full
        // opacity.
        door.Anime.Play("In");
        Assert.True(door.Anime.Object.Get<Opacity>()!.Value < 0.1f);
    }

    [Fact]
    public void What_comes_later_lies_in_front_and_rows_share_their_draws()
    {
        SceneObject root = null!;
        var template = TemplateBook.Make("Prefab/List", t =>
        {
            // Kept because the depths are read from the tree being built, not from the JSON.
            root = t.Object;
            for (int i = 0; i < 3; i++) t.Row($"Row{i}", 400, 80, "Title", y: i * 90);
            t.Sprite("Cover", "Window", 0, 0, 400, 60);
        }, s_assets);
        Assert.Empty(template.Faults);
        Assert.Equal([0, 0, 0], root.FindAll<Label>().Select(label => label.Depth));
        // Three rows give two sprites each. They lie 90 apart and are 80 high, so they don't
        // overlap and share depth 0; the cover lies over a row and moves up to 1.
        Assert.Equal([0, 0, 0, 0, 0, 0, 1], root.FindAll<Sprite>().Select(sprite => sprite.Depth));
    }

    [Theory]
    [InlineData("unbound", ".: Door.m_title")]
    [InlineData("state", "plays \"Out\", which the animator of Door lacks")]
    [InlineData("target", "Lamp Position.Y, which isn't there")]
    [InlineData("sprite", "Row/Icon: no sprite is called \"Ic_Nothing\"")]
    [InlineData("shown", "a sprite \"Star_9\", which the atlas of Star lacks")]
    [InlineData("picture", "Photo: no picture is packed as \"Img/Nothing\"")]
    public void A_faulty_template_is_refused_and_says_where(string faultKind, string fault)
    {
        var template = TemplateBook.Make("Prefab/Door", t =>
        {
            t.Add<Door>();
            // A group named Title holds no label, so m_title finds nothing to bind to.
            if (faultKind != "unbound") t.Label("Title", "Hello", Letters.Body);
            else t.Group("Title");
            if (faultKind == "state") t.Animate(new("Half", "In", [new("In", Length: 0, Loops: false, [])]));
            if (faultKind == "target")
            {
                // No part is called Lamp. Both In and Out exist here, so that the missing target
                // is the only fault.
                ClipTrack movedLamp = new("Lamp", "Position.Y", IsAdditive: true, [new(0, 4)]);
                t.Animate(new("Lamp", "In",
                    [new("In", Length: 0, Loops: false, [movedLamp]), new("Out", Length: 0, Loops: false, [])]));
            }
            if (faultKind == "shown")
            {
                t.Sprite("Star", "Star_0");
                // Star_0 and Star_1 pass; only the last key names a sprite that the atlas lacks.
                ClipTrack shownStars = new("Star", "Name", IsAdditive: false, [new(0, "Star_1"), new(0.2f, "Star_9")]);
                t.Animate(new("Shine", "In",
                    [new("In", Length: 0.5f, Loops: true, [shownStars]), new("Out", Length: 0, Loops: false, [])]));
            }
            if (faultKind == "sprite") t.Row("Row", 300, 80, icon: "Ic_Nothing");
            if (faultKind == "picture") t.Picture("Photo", 100, 100, path: "Img/Nothing");
        }, s_assets);
        Assert.Contains(fault, Assert.Single(template.Faults));
    }
}
