using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates;

/// <summary>The sizes of windows in units: 560 x 320, 680 x 404, 820 x 570 and 1060 x 520.</summary>
public enum WindowSize { Small, Middle, Large, Wide }

public sealed partial class TemplateMaker
{
    public static (float W, float H) SizeOf(WindowSize size) => size switch
    {
        WindowSize.Small => (560, 320),
        WindowSize.Middle => (680, 404),
        WindowSize.Large => (820, 570),
        _ => (1060, 520),
    };

    /// <summary>Adds a dialog window that comes in and goes out. Its title plate is the child "Title".</summary>
    public TemplateMaker Window(string name, WindowSize size,
        string? title = null, string? icon = null, float x = 0, float y = 0)
    {
        var (w, h) = SizeOf(size);
        // A panel of its own keeps two dialogs apart, and the touch area stops fingers that miss the buttons.
        var window = Sprite(name, "Window", x, y, w, h).Animate(Moves.Window).Add<Panel>().AddTouchArea();
        if (title != null) window.TitlePlate("Title", title, icon, 0, h / 2 - 4);
        return window;
    }

    /// <summary>Adds a plate with a title, and an icon at its left.</summary>
    public TemplateMaker TitlePlate(string name, string title,
        string? icon = null, float x = 0, float y = 0, float w = 380)
    {
        var plate = Sprite(name, "Title_Plate", x, y, w);
        plate.Label("Label", title, Letters.Title, icon == null ? 0 : 10, 2);
        if (icon != null) plate.Sprite("Icon", icon, -w / 2, 2);
        return plate;
    }

    /// <summary>Adds a sheet of paper, or a dark one.</summary>
    public TemplateMaker Board(string name, float w, float h, float x = 0, float y = 0, bool isDark = false) =>
        Sprite(name, isDark ? "Panel_Night" : "Panel", x, y, w, h);

    /// <summary>Adds a speech balloon with a tail to the left. "Speaker" is a ribbon in that person's colour.</summary>
    public TemplateMaker Balloon(string name, string text, float w, float h, string? speaker = null,
        Colour? colour = null, float x = 0, float y = 0, bool hasTail = true)
    {
        var balloon = Sprite(name, "Balloon", x, y, w, h);
        if (hasTail) balloon.Sprite("Tail", "Balloon_Tail", -w / 2 - 9, Math.Max(h / 2 - 78, 0));
        balloon.Label("Text", text, Letters.Body, -w / 2 + 26, 0, w: w - 52, h: h - 24, TextAlign.Left);
        if (speaker != null)
            balloon.NamePlate("Speaker", speaker, colour ?? Paint.Curtain, -w / 2 + 66, h / 2).Add<NameRibbon>();
        return balloon;
    }

    /// <summary>Adds a ribbon with a name.</summary>
    public TemplateMaker NamePlate(string name, string text, Colour colour, float x = 0, float y = 0, float w = 96)
    {
        var plate = Sprite(name, "Name_Plate", x, y, w, h: 0, colour);
        plate.Label("Label", text, Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1);
        return plate;
    }

    /// <summary>Adds a picture in a paper frame.</summary>
    public TemplateMaker FramedPicture(string name, float w, float h, float x = 0, float y = 0, string? path = null)
    {
        var picture = Picture(name, w: w - 8, h: h - 8, x, y, path);
        picture.Sprite("Frame", "Banner_Frame", 0, 0, w, h);
        return picture;
    }

    /// <summary>Adds a row of a list that can be pressed, with words at the left. "Lit" marks the chosen one.</summary>
    public TemplateMaker Row(string name, float w, float h, string? title = null, string? subtitle = null,
        string? icon = null, float x = 0, float y = 0)
    {
        var row = Sprite(name, "Row_0", x, y, w, h).AddTouchArea().Add<RowPressMotion>();
        row.Sprite("Lit", "Row_1", 0, 0, w, h).Off();
        float leftX = -w / 2 + 24;
        if (icon != null)
        {
            const float iconSize = 56, gap = 20;
            row.Sprite("Icon", icon, leftX + iconSize / 2, 2, w: iconSize, h: iconSize);
            leftX += iconSize + gap;
        }
        if (title != null)
            row.Label("Title", title, Letters.BodyBold, leftX, subtitle == null ? 2 : 16,
                w: w / 2 - leftX - 20, align: TextAlign.Left);
        if (subtitle != null)
            row.Label("Second", subtitle, Letters.Secondary, leftX, -14, w: w / 2 - leftX - 20, align: TextAlign.Left);
        return row;
    }

    /// <summary>Adds a group whose children are laid out in lines when the game runs.</summary>
    public TemplateMaker Grid(string name, float cellWidth, float cellHeight,
        int perLine = 0, float x = 0, float y = 0) =>
            Group(name, x, y)
                .Add<Grid>(grid =>
                {
                    (grid.CellWidth, grid.CellHeight) = (cellWidth, cellHeight);
                    grid.PerLine = perLine;
                });

    /// <summary>Adds a group that shows only what lies in its rectangle.</summary>
    public TemplateMaker ClippedGroup(string name, float w, float h, float x = 0, float y = 0, float softness = 0) =>
        Group(name, x, y)
            .Add<Panel>(panel =>
            {
                panel.Clips = true;
                panel.ClipArea = new(-w / 2, -h / 2, w, h);
                panel.ClipSoftness = new(0, softness);
            });

    public TemplateMaker ScrollBar(string name, float h, float x = 0, float y = 0)
    {
        var bar = Group(name, x, y);
        var track = bar.Sprite("Track", "Bar_Track", 0, 0, w: 0, h).AddTouchArea();
        track.Sprite("Thumb", "Bar_Thumb", 0, 0, w: 0, h).AddTouchArea();
        return bar.Add<ScrollBar>();
    }

    /// <summary>Adds a field into which the player types: one line, or many if it is higher than 60.</summary>
    public TemplateMaker Input(string name, string hint, float w, int maxLength, float x = 0, float y = 0, float h = 52)
    {
        var field = Sprite(name, "Inset", x, y, w, h).AddTouchArea();
        field.Label("Label", "", Letters.Body, -w / 2 + 16, 0, w: w - 32, h: h - 16, TextAlign.Left);
        return field.Add<InputField>(input =>
        {
            input.Hint = hint;
            input.Limit = maxLength;
            input.ManyLines = h > 60;
        });
    }
}
