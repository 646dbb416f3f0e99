using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Layout;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Ui.Dialog;
using Quorel.Ui.Widgets;
using TesselLib;

namespace Quorel.Content.Templates;

/// <summary>Positive does what is asked, Negative steps back, Middle is a third way.</summary>
public enum TicketLook { Positive, Negative, Middle }
public enum RoundLook { Paper, Night, Lamp }

public sealed partial class TemplateMaker
{
    /// <summary>
    /// Adds a ticket, the button for decisions: 264 x 64, small ones 176 x 48. A positive one sounds like OK, all
    /// others click.
    /// </summary>
    public TemplateMaker Ticket(string name, string text, TicketLook look = TicketLook.Positive, float x = 0,
        float y = 0, bool isSmall = false, float w = 0)
    {
        if (w == 0) w = isSmall ? 176 : 264;
        float h = isSmall ? 48 : 64;
        float captionY = isSmall ? 2 : 3;
        // How much of the width the perforated ends take.
        float perforatedEndsWidth = isSmall ? 52 : 62;
        string sizeName = isSmall ? "BtnS" : "BtnL";
        var letters = isSmall ? Letters.BodyBold : Letters.Name;
        var ink = look == TicketLook.Middle ? Paint.Paper : Paint.Ink;
        var sound = look == TicketLook.Positive ? CommonButton.Type.Positive : CommonButton.Type.Middle;
        var ticket = Button(name, x, y, w, h, $"{sizeName}_{look}", $"{sizeName}_Grey", sound,
            buttonFace => buttonFace.Caption(text, letters.WithColour(ink), 0, captionY, Paint.InkDisabled));
        var buttonFace = ticket.FindChild("Ctrl_Btn");
        var paper = buttonFace.FindChild("Base").Object.Get<Sprite>()!;
        var caption = buttonFace.FindChild("Label").Object.Get<Label>()!;
        m_page.Tickets.Add((ticket.Object, paper, caption, perforatedEndsWidth));
        return ticket;
    }

    /// <summary>Sets the sound of a button that does something else than its look says, or that has no look.</summary>
    public TemplateMaker SetSound(CommonButton.Type type)
    {
        m_page.Buttons[Object] = type;
        return this;
    }

    /// <summary>Adds a small round button with a sign such as "Sg_Close".</summary>
    /// <param name="size">The height. The sprite is 52 x 56.</param>
    public TemplateMaker RoundButton(string name, string sign, RoundLook look = RoundLook.Paper, float x = 0,
        float y = 0, float size = 56)
    {
        float signSize = size * 0.54f;
        var ink = look == RoundLook.Night ? Paint.Paper : Paint.Ink;
        const float spriteWidth = 52, spriteHeight = 56;
        float width = size * spriteWidth / spriteHeight;
        return PlainButton(name, x, y, width, h: size, $"BtnRound_{look}",
            buttonFace => buttonFace.Sprite("Sign", sign, 0, 2, w: signSize, h: signSize, ink));
    }

    /// <summary>Adds a button with an icon and a word, as on the home page.</summary>
    public TemplateMaker IconButton(string name, string icon, string text, float x = 0, float y = 0) =>
        PlainButton(name, x, y, w: 88, h: 90, "Btn_Sign", buttonFace =>
        {
            buttonFace.Sprite("Icon", icon, 0, 12, w: 48, h: 48);
            buttonFace.Caption(text, Letters.NoteBold, 0, -27);
        });

    /// <summary>
    /// Adds a large button that leads to another page: an icon in a frame, a name, and what the page is about in
    /// "Ctrl_Btn/Second".
    /// </summary>
    public TemplateMaker PageButton(string name, string icon, string text, string description, float x = 0, float y = 0,
        float w = 268, float h = 114) => PlainButton(name, x, y, w, h, "Panel", buttonFace =>
        {
            float leftX = -w / 2 + 52;
            buttonFace.Sprite("Frame", "Inset", leftX, 4, w: 76, h: 76);
            buttonFace.Sprite("Icon", icon, leftX, 4, w: 64, h: 64);
            buttonFace.Caption(text, Letters.Name.WithColour(Paint.Ink), leftX + 52, 24)
                .Set<Label>(static label => (label.Align, label.Pivot) = (TextAlign.Left, Pivot.Left));
            buttonFace.Label("Second", description, Letters.Note with { LineHeight = 21 },
                leftX + 52, -18, w: w - 116, h: 44, TextAlign.Left);
        });

    /// <summary>Adds a button with an icon above its name.</summary>
    public TemplateMaker SmallPageButton(string name, string icon, string text, float x = 0, float y = 0, float w = 124,
        float h = 120) => PlainButton(name, x, y, w, h, "Panel", buttonFace =>
        {
            buttonFace.Sprite("Icon", icon, 0, 18, w: 68, h: 68);
            buttonFace.Caption(text, Letters.BodyBold, 0, -36);
        });

    /// <summary>Adds a tab of a strip. The lit tab is a little higher.</summary>
    public TemplateMaker Tab(string name, string text, bool isLit = false, float x = 0, float y = 0, float w = 176)
    {
        var tab = Group(name, x, y);
        var sprite = tab.Sprite("Base", isLit ? "TabBtn_1" : "TabBtn_0", 0, 0, w, h: 50).AddTouchArea();
        sprite.Caption(text, Letters.BodyBold.WithColour(isLit ? Paint.Ink : Paint.Paper), 0, -1);
        return tab;
    }

    /// <summary>Adds a tab of a dialog, whose letters change when it is lit.</summary>
    public TemplateMaker DialogTab(string name, string text, bool isLit = false, float x = 0,
        float y = 0, float w = 176)
    {
        var tab = Tab(name, text, isLit, x, y, w).Add<CommonDialogTabButton>();
        var letterColours = tab.Object.FindFirst<UILabelColorContainer>()!;
        letterColours.UILabelColor = [TextColours(Paint.Paper), TextColours(Paint.Ink, "lit")];
        letterColours.ApplyColorIndex = isLit ? 1 : 0;
        return tab;
    }

    /// <summary>Adds the line on which the tabs of a dialog stand.</summary>
    public TemplateMaker TabLine(float y, float w, float uprightY) =>
        Sprite("TabLine", "White", 0, y, w, h: 4, Paint.Lamp).UprightAt(0, uprightY, w: 592);

    /// <summary>Adds tabs of which one is lit, each with a badge: "Tab1", "Tab2", and so on.</summary>
    /// <param name="x">The middle of the first tab.</param>
    public TemplateMaker TabStrip<T>(string name, float x, float y, float w, params string[] texts)
        where T : CommonTab, new()
    {
        var strip = Group(name, x, y).Add<T>().Add<Grid>(grid => (grid.CellWidth, grid.CellHeight) = (w + 4, 50));
        for (int i = 0; i < texts.Length; i++)
            strip.AddTabButton($"Tab{i + 1}", texts[i], i * (w + 4), w).Add<CommonTabButton>();
        return strip;
    }

    /// <summary>Adds a tab that code lights, with a third look of its letters. "Ctrl_Pop" counts what is new.</summary>
    public TemplateMaker AddTabButton(string name, string text, float x, float w)
    {
        var tab = Button(name, x, 0, w, h: 50, "TabBtn_0", disabledSprite: null, CommonButton.Type.None,
            buttonFace => buttonFace.Caption(text, Letters.BodyBold.WithColour(Paint.Paper), 0, -1));
        var letterColours = tab.Object.FindFirst<UILabelColorContainer>()!;
        letterColours.UILabelColor = [.. letterColours.UILabelColor, TextColours(Paint.Ink, "lit")];
        tab.CountBadge("Ctrl_Pop", count: 1, x: w / 2 - 14, y: 18).Off();
        return tab;
    }

    /// <summary>Adds tabs beside each other from the left, the first one lit: "Tab1", "Tab2", and so on.</summary>
    public void Tabs(float x, float y, float w, params string[] texts)
    {
        for (int i = 0; i < texts.Length; i++) Tab($"Tab{i + 1}", texts[i], i == 0, x + w / 2 + i * (w + 4), y, w);
    }

    /// <summary>Adds a button for one of several choices, lit when it is chosen.</summary>
    public TemplateMaker Chip(string name, string text, bool isLit = false, float x = 0, float y = 0, float w = 136) =>
        PlainButton(name, x, y, w, h: 44, isLit ? "SortSelBtn_1" : "SortSelBtn_0",
            buttonFace => buttonFace.Caption(text, Letters.Secondary.WithColour(Paint.Ink), 0, 1));

    /// <summary>
    /// Adds a button for a choice, with a component that knows what the choice stands for, and looks for lit and
    /// disabled.
    /// </summary>
    public TemplateMaker Choice<T>(string name, string text, float x = 0, float y = 0, float w = 136)
        where T : CommonSortButton, new()
    {
        var choice = Chip(name, text, isLit: false, x, y, w).Add<T>();
        choice.Object.FindFirst<UILabelColorContainer>()!.UILabelColor =
            [TextColours(Paint.Ink), TextColours(Paint.Ink, "lit"), TextColours(Paint.InkDisabled, DisabledLook)];
        return choice;
    }

    public const float ChoiceLineHeight = 52;

    /// <summary>Adds a titled row of choices, for a <see cref="Ui.Dialog.UIDialogSortBtnItem"/>.</summary>
    /// <param name="uprightTop">Where the row begins in upright windows, if it is too wide for them.</param>
    public void Choices(int choiceCount, int perLine, float columnWidth, float top, float? uprightTop = null)
    {
        var title = Label("Label", "Show", Letters.Secondary, -columnWidth * perLine / 2 + 8,
            top, align: TextAlign.Left);
        var grid = Group("Grid", 0, top - 42)
            .Add<Grid>(grid =>
            {
                (grid.CellWidth, grid.CellHeight) = (columnWidth, ChoiceLineHeight);
                grid.PerLine = perLine;
                grid.Pivot = Pivot.Top;
            });
        for (int i = 0; i < choiceCount; i++)
            grid.Choice<CommonSortButton>($"Button{i + 1}", "All", columnWidth * (i % perLine - (perLine - 1) / 2f),
                -ChoiceLineHeight * (i / perLine), w: columnWidth - 12);
        if (uprightTop == null) return;
        int uprightPerLine = (int)(UprightDialogs.RowWidth / columnWidth);
        title.UprightAt(-columnWidth * uprightPerLine / 2 + 8, uprightTop.Value);
        grid.UprightAt(0, uprightTop.Value - 42).UprightPerLine(uprightPerLine);
    }

    /// <summary>Adds the two buttons that sort a list: by what, and in which order.</summary>
    public TemplateMaker SortButtons(string name, string text, float x = 0, float y = 0, float w = 176)
    {
        var set = Group(name, x, y).Add<CommonSortButtonSet>();
        set.SortKeyButton("Btn_Main", text, 0, 0, w);
        set.SortOrderButton("Btn_Sub", w / 2 + 28, 0);
        return set;
    }

    public TemplateMaker SortKeyButton(string name, string text, float x, float y, float w) =>
        PlainButton(name, x, y, w, h: 48, "SortBtn_Main",
            buttonFace => buttonFace.Caption(text, Letters.BodyBold.WithColour(Paint.Ink), 0, 1));

    public TemplateMaker SortOrderButton(string name, float x, float y) =>
        PlainButton(name, x, y, w: 48, h: 48, "SortBtn_Dw", static _ => { });

    /// <summary>Adds a box to tick, with its words beside it.</summary>
    public TemplateMaker Check(string name, string text, bool isTicked = false, float x = 0, float y = 0)
    {
        var check = Group(name, x, y);
        check.Sprite("Base", isTicked ? "Check_1" : "Check_0").AddTouchArea();
        if (text != "") check.Label("Label", text, Letters.Body, 28, align: TextAlign.Left);
        return check;
    }

    /// <summary>Adds the words on a button, whose letters have a second look while the button is disabled.</summary>
    /// <param name="disabledColour">The colour of the letters in the second look. Null derives it from their usual
    /// colour.</param>
    TemplateMaker Caption(string text, Letters letters, float x, float y, Colour? disabledColour = null)
    {
        disabledColour ??= letters.Colour == Paint.Paper ? Paint.Paper.WithAlpha(0.6f) : Paint.InkDisabled;
        UILabelColorContainer.UILabelColors[] looks =
        [
            TextColours(letters.Colour, "", letters.EffectColour),
            TextColours(disabledColour.Value, DisabledLook, letters.EffectColour),
        ];
        return Label("Label", text, letters, x, y).Add<UILabelColorContainer>(label => label.UILabelColor = looks);
    }

    /// <summary>The name of the look that a label has while its button is disabled.</summary>
    internal const string DisabledLook = "asleep";

    /// <summary>Returns one of the looks between which a label can change.</summary>
    internal static UILabelColorContainer.UILabelColors TextColours(Colour colour,
        string lookName = "", Colour effectColour = default) =>
            new()
            {
                Brief = lookName,
                Colors = [Colour.White, Colour.White, effectColour, colour], // gradient (two), effect, letters
            };

    /// <summary>Adds a button that clicks, and that is only tinted while it is disabled.</summary>
    TemplateMaker PlainButton(string name, float x, float y,
        float w, float h, string sprite, Action<TemplateMaker> addContent) =>
            Button(name, x, y, w, h, sprite, disabledSprite: null, CommonButton.Type.Middle, addContent);

    /// <summary>
    /// Adds a button: a touch area, and below it "Ctrl_Btn", which sinks when pressed, with the sprite "Base". Unless
    /// it gets another component, it is a <see cref="CommonButton"/>. Its second look is that of a disabled button.
    /// </summary>
    TemplateMaker Button(string name, float x, float y, float w, float h, string sprite, string? disabledSprite,
        CommonButton.Type buttonType, Action<TemplateMaker> addContent)
    {
        var button = Group(name, x, y).AddTouchArea(w, h).Add<PressMotion>();
        m_page.Buttons[button.Object] = buttonType;
        var buttonFace = button.Group("Ctrl_Btn");
        button.Set<PressMotion>(press => press.Face = buttonFace.Object);
        var baseSprite = buttonFace.Sprite("Base", sprite, 0, 0, w, h);
        if (disabledSprite == null)
            baseSprite.Add<WidgetColorContainer>(looks => looks.WidgetColor = [Colour.White, Paint.Disabled]);
        else
            buttonFace.Sprite("Grey", disabledSprite, 0, 0, w, h, Colour.Clear)
                .Add<WidgetColorContainer>(looks => looks.WidgetColor = [Colour.Clear, Colour.White]);
        addContent(buttonFace);
        return button;
    }
}
