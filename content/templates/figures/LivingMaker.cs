using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Ui.People;

namespace Quorel.Content.Templates.Figures;

/// <summary>Adds large animated figures to templates. Code sets which person a figure shows.</summary>
public static class LivingMaker
{
    static readonly Colour s_shade = Colour.Parse("1C1838").WithAlpha(0.2f);

    /// <param name="size">The scale: 1 is 800 x 1000 units. The place of the figure is the middle of its lower
    /// edge.</param>
    public static TemplateMaker Living(this TemplateMaker t, string name, float size, float x = 0, float y = 0)
    {
        var figure = t.Group(name, x, y).Add<LivingFigure>()
            .Add<Panel>(static panel => panel.Depth = LivingFigure.InFront);
        figure.Object.Scale = new(size, size, 1);
        var all = figure.Group("All");
        Sheet(all.Group("Body"), "body", 3);
        var upper = all.Group("Upper");
        Sheet(upper.Group("Back"), "back", 2);
        var head = upper.Group("Head");
        Sheet(head, "head", 4);
        var face = head.Group("Face");
        string[] parts = ["eyes.open", "mouth.soft", "brows.even", "nose"];
        for (int i = 0; i < parts.Length; i++)
            Put(face, char.ToUpperInvariant(parts[i][0]) + parts[i].Split('.')[0][1..], parts[i], 5 + i);
        Sheet(upper.Group("Far"), "far", 9);
        Sheet(upper.Group("Near"), "near", 10);
        Sheet(upper.Group("Over"), "over", 11);
        Sheet(upper.Group("Thing"), "worn", 12);
        Sheet(all.Group("Whole"), "whole", 3);
        return figure;
    }

    /// <summary>Adds a place for one figure, which may change for another.</summary>
    public static TemplateMaker LivingPair(this TemplateMaker t, string name, float size, float x = 0, float y = 0)
    {
        var pair = t.Group(name, x, y).Add<LivingPair>();
        for (int i = 1; i <= 2; i++) pair.Living($"Figure{i}", size);
        return pair;
    }

    /// <summary>Adds a sheet, the paper's edge behind all sheets, and the shadow behind all edges.</summary>
    static void Sheet(TemplateMaker t, string name, int depth)
    {
        Put(t, "Shade", "rim." + name, 0, s_shade);
        Put(t, "Rim", "rim." + name, 1);
        Put(t, "Sheet", name, depth);
    }

    static void Put(TemplateMaker t, string name, string sprite, int depth, Colour? tint = null) =>
        t.Group(name, 0, LivingFigure.Height / 2).Add<Sprite>(widget =>
    {
        (widget.Name, widget.Width, widget.Height, widget.Depth) = (sprite, LivingFigure.Width, LivingFigure.Height,
            depth);
        if (tint is { } colour) widget.Tint = colour;
    });
}
