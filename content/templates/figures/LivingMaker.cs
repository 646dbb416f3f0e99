using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Ui.People;

namespace Quorel.Content.Templates.Figures;

/// <summary>Adds large animated figures to templates. Code sets which person a figure shows.</summary>
public static class LivingMaker
{
    static readonly Colour s_shade = Paint.Shadow.WithAlpha(0.2f);

    /// <param name="scale">The scale: 1 is 800 x 1000 units. The place of the figure is the middle of its lower
    /// edge.</param>
    public static TemplateMaker AnimatedFigure(this TemplateMaker t, string name, float scale, float x = 0, float y = 0)
    {
        var figure = t.Group(name, x, y).Add<LivingFigure>()
            .Add<Panel>(static panel => panel.Depth = LivingFigure.FrontDepth);
        figure.Object.Scale = new(scale, scale, 1);
        var wholeFigure = figure.Group("All");
        AddPiece(wholeFigure.Group("Body"), "body", depth: 3);
        var upperBody = wholeFigure.Group("Upper");
        AddPiece(upperBody.Group("Back"), "back", depth: 2); // the hair behind the head
        var head = upperBody.Group("Head");
        AddPiece(head, "head", depth: 4);
        var face = head.Group("Face");
        string[] faceParts = ["eyes.open", "mouth.soft", "brows.even", "nose"];
        for (int i = 0; i < faceParts.Length; i++)
        {
            string partName = faceParts[i].Split('.')[0];
            string childName = char.ToUpperInvariant(partName[0]) + partName[1..];
            AddSprite(face, childName, faceParts[i], depth: 5 + i);
        }
        AddPiece(upperBody.Group("Far"), "far", depth: 9); // the arm farther away
        AddPiece(upperBody.Group("Near"), "near", depth: 10); // the nearer arm
        AddPiece(upperBody.Group("Over"), "over", depth: 11); // the hair over the clothes
        AddPiece(upperBody.Group("Thing"), "worn", depth: 12);
        AddPiece(wholeFigure.Group("OnlyPicture"), "whole", depth: 3); // a figure drawn in one piece
        return figure;
    }

    /// <summary>Adds a place for one figure, which may change for another.</summary>
    public static TemplateMaker AnimatedPair(this TemplateMaker t, string name, float scale, float x = 0, float y = 0)
    {
        var pair = t.Group(name, x, y).Add<LivingPair>();
        for (int i = 1; i <= 2; i++) pair.AnimatedFigure($"Figure{i}", scale);
        return pair;
    }

    /// <summary>Adds a sheet, the paper's edge behind all sheets, and the shadow behind all edges.</summary>
    static void AddPiece(TemplateMaker t, string name, int depth)
    {
        AddSprite(t, "Shade", "rim." + name, depth: 0, s_shade);
        AddSprite(t, "Rim", "rim." + name, depth: 1);
        AddSprite(t, "Sheet", name, depth);
    }

    static void AddSprite(TemplateMaker t, string name, string sprite, int depth, Colour? tint = null) =>
        t.Group(name, 0, LivingFigure.Height / 2).Add<Sprite>(widget =>
    {
        widget.Name = sprite;
        (widget.Width, widget.Height) = (LivingFigure.Width, LivingFigure.Height);
        widget.Depth = depth;
        if (tint is { } colour) widget.Tint = colour;
    });
}
