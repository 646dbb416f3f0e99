using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Scenes;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Text;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using TesselLib;

namespace Quorel.Content.Templates;

/// <summary>
/// One object of a template while it is written. What adds a child returns the child's maker, so that more can be put
/// into it. Places are in UI units from the parent's origin, x to the right and y up. What is added later lies in front
/// of what it covers.
/// </summary>
public sealed partial class TemplateMaker
{
    readonly TemplatePage m_page;

    internal TemplateMaker(SceneObject thing, TemplatePage page) => (Object, m_page) = (thing, page);

    public SceneObject Object { get; }

    /// <summary>Adds an empty object to put things into.</summary>
    public TemplateMaker Group(string name, float x = 0, float y = 0) =>
        new(new SceneObject(name, Object) { Position = new(x, y, 0) }, m_page);

    /// <summary>Adds a group that lies in front of all layers of a lower depth, whatever is in them.</summary>
    public TemplateMaker Layer(string name, int depth) => Group(name).Add<Panel>(panel => panel.Depth = depth);

    /// <summary>
    /// Adds a group that has another place in upright windows, counted from the middle of a column of 640 x 1040 which
    /// fills them: letters are as large there as in wide windows.
    /// </summary>
    /// <param name="scale">How much larger the group is than the rest of the column.</param>
    public TemplateMaker UprightGroup(string name, float x, float y, float uprightX, float uprightY, float scale = 1) =>
        Group(name, x, y)
            .UprightInColumn(uprightX, uprightY, scale, columnSize: new(640, 1040));

    /// <summary>
    /// Places the object in the column that upright windows show, in units from that column's middle.
    /// </summary>
    /// <param name="scale">How much larger the object is than the rest of the column.</param>
    /// <param name="columnSize">The width and height of the column. Its parts should have the same.</param>
    /// <param name="edge">As in <see cref="ColumnPart.m_edge"/>.</param>
    public TemplateMaker UprightInColumn(
        float x, float y, float scale = 1, Vector2? columnSize = null, float edge = 0) =>
        Add<ColumnPart>(upright =>
        {
            upright.m_place = new(x, y);
            upright.ScaleInColumn = scale;
            upright.m_column = columnSize ?? upright.m_column;
            upright.m_edge = edge;
        });

    /// <summary>Adds a group whose content only upright windows show.</summary>
    public TemplateMaker UprightOnly(string name) => Group(name).Add<WindowShapeSwitch>();

    /// <summary>Adds a group whose content only wide windows show.</summary>
    public TemplateMaker WideOnly(string name) =>
        Group(name).Add<WindowShapeSwitch>(static shape => shape.m_upright = false);

    /// <summary>Gives the object another place in upright windows, from the same origin, and perhaps a size.</summary>
    public TemplateMaker UprightAt(float x, float y, float w = 0, float h = 0) =>
        UprightBy(x - Object.Position.X, y - Object.Position.Y).UprightSize(w, h);

    /// <summary>Moves the object by x and y units in upright windows.</summary>
    /// <param name="scale">As in <see cref="UprightScale"/>.</param>
    public TemplateMaker UprightBy(float x, float y, float scale = 0) =>
        Add<UprightPart>(upright =>
            (upright.UprightOffset, upright.UprightScale) = (new(x, y), scale > 0 ? scale : upright.UprightScale));

    /// <summary>Gives the object another width and height in upright windows; 0 changes nothing.</summary>
    public TemplateMaker UprightSize(float w, float h = 0) =>
        Add<UprightPart>(upright =>
            upright.SizeInOtherShape = new(w > 0 ? w : upright.SizeInOtherShape.X,
                h > 0 ? h : upright.SizeInOtherShape.Y));

    /// <summary>Gives the lines of a grid another number of items in upright windows.</summary>
    public TemplateMaker UprightPerLine(int itemsPerLine) =>
        // Templates are written for wide windows, so the other shape is the upright one.
        Set<UprightPart>(upright => upright.CellsPerLineInOtherShape = itemsPerLine);

    /// <summary>Makes the object so many times as large in upright windows.</summary>
    public TemplateMaker UprightScale(float scale) => Add<UprightPart>(upright => upright.UprightScale = scale);

    /// <summary>Adds a group that is larger in upright windows, and may stand elsewhere there.</summary>
    public TemplateMaker GrowUpright(float scale, float x = 0, float y = 0) =>
        Group("Grown").UprightBy(x, y, scale);

    /// <summary>Returns an object that was added below this one earlier, by its path: "Items", "Window/Ok".</summary>
    public TemplateMaker FindChild(string path) =>
        new(Object.FindChild(path) ?? throw new InvalidOperationException($"{Object.Name} has no {path}"), m_page);

    /// <summary>Adds a component. References that it doesn't get here are bound by the names of its members.</summary>
    public TemplateMaker Add<T>(Action<T>? set = null) where T : Component, new()
    {
        var component = Object.GetOrAdd<T>();
        set?.Invoke(component);
        return this;
    }

    /// <summary>Changes a component that is there already.</summary>
    public TemplateMaker Set<T>(Action<T> set) where T : Component
    {
        set(Object.FindFirst<T>() ?? throw new InvalidOperationException($"{Object.Name} has no {typeof(T).Name}"));
        return this;
    }

    /// <summary>Lets the object start switched off.</summary>
    public TemplateMaker Off()
    {
        Object.Active = false;
        return this;
    }

    /// <summary>Lifts the object above all that isn't lifted, also in other templates on the same panel.</summary>
    public TemplateMaker BringForward(int steps = 1)
    {
        foreach (var widget in Object.FindAll<Widget>()) widget.Depth += steps;
        return this;
    }

    /// <summary>Puts the object behind all that isn't lifted.</summary>
    public TemplateMaker SendBack(int steps) => BringForward(-steps);

    public TemplateMaker Rotate(float degrees)
    {
        Object.RotationDegrees = new(0, 0, degrees);
        return this;
    }

    /// <summary>Gives the object its states, such as those of <see cref="Templates.Moves"/>.</summary>
    public TemplateMaker Animate(StateSet states, string? firstState = null) =>
        Add<Animator>(animator => animator.States = firstState == null ? states : states with { First = firstState });

    /// <summary>Adds a sprite of the kit, in its own size where none is given.</summary>
    public TemplateMaker Sprite(string name, string sprite,
        float x = 0, float y = 0, float w = 0, float h = 0, Colour? tint = null)
    {
        var child = Widget<Sprite>(name, x, y, out var widget);
        widget.Atlas = m_page.Assets.AtlasOf(sprite);
        widget.Name = sprite;
        if (widget.Record == null)
            m_page.Faults.Add($"{m_page.PathOf(child.Object)}: no sprite is called \"{sprite}\"");
        widget.FitToSprite();
        if (w > 0) widget.Width = w;
        if (h > 0) widget.Height = h;
        widget.Tint = tint ?? Colour.White;
        return child;
    }

    /// <summary>Adds text in one line as wide as it needs, or in a given width, where it breaks into lines.</summary>
    /// <param name="align">Also says which point of the text lies at the place.</param>
    public TemplateMaker Label(string name, string text, Letters letters, float x = 0, float y = 0, float w = 0,
        float h = 0, TextAlign align = TextAlign.Centre)
    {
        var child = Widget<Label>(name, x, y, out var label);
        letters.Apply(label);
        label.Text = text;
        label.Align = align;
        label.Pivot = align switch { TextAlign.Left => Pivot.Left, TextAlign.Right => Pivot.Right, _ => Pivot.Centre };
        label.Fit = w > 0 ? TextFit.Fixed : TextFit.FollowText;
        if (w > 0) (label.Width, label.Height) = (w, h > 0 ? h : MathF.Ceiling(letters.Size * 1.4f));
        return child;
    }

    /// <summary>Makes the letters of this label, or of the first one below, smaller where it would be wider.</summary>
    public TemplateMaker MaxWidth(float width) => Set<Label>(label => label.MostWidth = width);

    /// <summary>
    /// Lets this label, or the first one below, show a fixed text of the game:
    /// <c>FixedStringAppStringCmn.ID.Btn_Ok</c>.
    /// </summary>
    public TemplateMaker Says(Enum text)
    {
        var label = Object.FindFirst<Label>()
            ?? throw new InvalidOperationException($"{Object.Name} has no label to say {text}");
        var textTag = label.Object.GetOrAdd<FixedStringTagForUILabel>();
        string category = text.GetType().DeclaringType!.Name["FixedStringAppString".Length..];
        textTag.Category = Enum.Parse<FixedStringAppCategory.ID>(category);
        textTag.EnumString = Convert.ToInt32(text); // a number, in spite of its name
        return this;
    }

    /// <summary>Adds a place that keeps to an edge or a corner of any screen; offsets count from there.</summary>
    public TemplateMaker Edge(UIAnchor.Side side, float x = 0, float y = 0) =>
        Group(UIAnchor.NameOf(side)).Add<UIAnchor>(anchor => anchor.side = side).Group("Place", x, y);

    /// <summary>Adds a picture. Code shows one later where none is given.</summary>
    public TemplateMaker Picture(string name, float w, float h, float x = 0, float y = 0, string? path = null)
    {
        var child = Widget<Picture>(name, x, y, out var picture);
        (picture.Width, picture.Height) = (w, h);
        if (path == null) return child;
        picture.Texture = m_page.Assets.Picture(path);
        if (picture.Texture == null)
            m_page.Faults.Add($"{m_page.PathOf(child.Object)}: no picture is packed as \"{path}\"");
        return child;
    }

    /// <summary>Lets the object feel fingers, in at least 44 x 44 units. The usual size is its widget's.</summary>
    public TemplateMaker AddTouchArea(float w = 0, float h = 0, float depth = 1)
    {
        const float minSize = 44;
        var widget = Object.Get<Widget>();
        if (w == 0 && widget is { Width: >= minSize, Height: >= minSize })
            return Add<TouchArea>(area =>
            {
                area.FitsWidget = true;
                area.Extent = new(widget.Width, widget.Height, depth);
            });
        float width = w > 0 ? w : widget?.Width ?? 0, height = h > 0 ? h : widget?.Height ?? 0;
        return Add<TouchArea>(area => area.Extent = new(Math.Max(minSize, width), Math.Max(minSize, height), depth));
    }

    TemplateMaker Widget<T>(string name, float x, float y, out T widget) where T : Widget, new()
    {
        var child = Group(name, x, y);
        widget = child.Object.Add<T>();
        for (var ancestor = Object; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor.Get<Widget>() is { } parentWidget)
            {
                widget.Depth = parentWidget.Depth;
                break;
            }
        return child;
    }
}
