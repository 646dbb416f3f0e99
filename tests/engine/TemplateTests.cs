/*
 * Checks that a template turns an object tree into independent copies. CreatePlant builds a tree
 * whose components refer to each other, to a picture and to a handler; the main test makes a
 * template of it, either directly or by way of JSON in the asset library, and compares a copy with
 * the tree part by part. References inside the tree must lead to the copy's own parts, while the
 * picture stays shared.
 */
using System.Numerics;
using Quorel.Engine.Assets;
using Quorel.Engine.Devices;
using Quorel.Engine.Drawing;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class TemplateTests : IDisposable
{
    readonly Scene m_scene = new(new ManualClock(), new SilentPainter(), new ManualTouches());
    readonly AssetLibrary m_library = new();

    public void Dispose() => m_scene.Dispose();

    enum Mood { Calm, Merry }

    /// <summary>
    /// Line isn't a component, so it carries the attribute itself to be copied as a value inside
    /// Plant's list.
    /// </summary>
    [Authored]
    sealed class Line
    {
        public string Text = "";
        public Leaf? Leaf;
    }

    sealed class Leaf : Component
    {
        [Authored] public Colour Tint { get; set; } = Colour.White;
        /// <summary>
        /// A leaf has no children when it is made, so "not made yet" needs a number other than 0.
        /// </summary>
        public const int NotMade = -1;
        public int ChildCountWhenMade = NotMade;
        protected override void Made() => ChildCountWhenMade = Object.Children.Count;
    }

    sealed class Plant : Component
    {
        [Authored] public Leaf? FirstLeaf;
        /// <summary>
        /// Private, to show that the attribute is enough for a field to be copied; the property
        /// below gives the test access.
        /// </summary>
        [Authored] SceneObject? m_pot;
        [Authored] public Leaf[] Leaves = [];
        [Authored] public List<Line> Lines = [];
        [Authored] public Mood Mood;
        [Authored] public Texture? Picture;
        [Authored] public Vector2 Offset { get; set; }
        /// <summary>
        /// Not marked as authored, so a copy must come without it.
        /// </summary>
        public Action? OnPicked;
        public SceneObject? Pot { get => m_pot; set => m_pot = value; }
    }

    SceneObject CreatePlant(Texture picture)
    {
        var root = new SceneObject("Plant") { Position = new(1, 2, 3), Layer = 4 };
        // The pot is inactive before the leaves are added, so their Made isn't called while the
        // tree is built.
        var pot = new SceneObject("Pot", root) { Active = false, RotationDegrees = new(0, 0, 90) };
        var leaves = new[] { new SceneObject("Leaf", pot).Add<Leaf>(), new SceneObject("Leaf", pot).Add<Leaf>() };
        leaves[1].Tint = new(10, 20, 30, 40);
        var plant = root.Add<Plant>();
        // The leaves share a name and this refers to the second one, so a copy that looked up its
        // leaf by name could pick the wrong one.
        plant.FirstLeaf = leaves[1];
        plant.Pot = pot;
        plant.Leaves = leaves;
        plant.Mood = Mood.Merry;
        plant.Picture = picture;
        plant.Offset = new(0.5f, -1);
        plant.Lines.Add(new() { Text = "こんにちは", Leaf = leaves[0] });
        plant.OnPicked = () => { };
        return root;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_copy_refers_to_its_own_parts_and_keeps_no_handler(bool isWrittenAsText)
    {
        var picture = new Texture(width: 1, height: 1, pixels: null);
        m_library.Put("Img/Leaf.png", picture);
        var template = Template.Of(CreatePlant(picture));
        if (isWrittenAsText)
        {
            // The library is needed here because the text can't hold the picture, just a way to
            // find it again.
            m_library.PutJson("Prefab/Plant.prefab", System.Text.Encoding.UTF8.GetBytes(template.ToJson(m_library)));
            // The path is found without its ending and in other letter case.
            template = m_library.Get<Template>("prefab/plant");
        }

        var copy = template.Copy();
        var plant = copy.Get<Plant>()!;
        var pot = copy.FindChild("Pot")!;
        Assert.Equal("Plant", copy.Name);
        Assert.Equal(new Vector3(1, 2, 3), copy.Position);
        Assert.Equal(4, copy.Layer);
        Assert.Same(pot, plant.Pot);
        Assert.Same(pot.Children[1].Get<Leaf>(), plant.FirstLeaf);
        Assert.Same(pot.Children[0].Get<Leaf>(), plant.Lines[0].Leaf);
        Assert.Equal("こんにちは", plant.Lines[0].Text);
        Assert.Equal([pot.Children[0].Get<Leaf>()!, pot.Children[1].Get<Leaf>()!], plant.Leaves);
        Assert.Equal(Mood.Merry, plant.Mood);
        Assert.Equal(new Vector2(0.5f, -1), plant.Offset);
        Assert.Equal(new Colour(10, 20, 30, 40), plant.FirstLeaf!.Tint);
        Assert.Equal(90, pot.RotationDegrees.Z, 3);
        Assert.Same(picture, plant.Picture);
        Assert.Null(plant.OnPicked);
        // Two copies of one template must not share a list, or a change to one would show in the
        // other.
        Assert.NotSame(template.Copy().Get<Plant>()!.Lines, plant.Lines);

        // A copy of an inactive pot holds leaves that aren't made; activating the pot makes them.
        Assert.Equal(Leaf.NotMade, plant.FirstLeaf.ChildCountWhenMade);
        pot.Active = true;
        Assert.Equal(0, plant.FirstLeaf.ChildCountWhenMade);

        m_library.Remove("Img/Leaf.png");
        // A template made from objects holds the picture itself and still has it. One read from
        // text looks it up for each copy and now finds none.
        Assert.Equal(isWrittenAsText, template.Copy().Get<Plant>()!.Picture == null);
    }

    [Fact]
    public void A_missing_template_gives_an_empty_object()
    {
        var parent = new SceneObject("parent") { Layer = 7 };
        // Get doesn't return null for an unknown path, so callers may copy at once. The empty
        // object takes over its parent's layer.
        var copy = m_library.Get<Template>("Prefab/Nothing").Copy(parent);
        Assert.Equal(parent, copy.Parent);
        Assert.Equal(7, copy.Layer);
        Assert.Empty(copy.Components);
    }
}
