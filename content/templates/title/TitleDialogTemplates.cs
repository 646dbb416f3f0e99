/*
 * Builds the contents of the title's menu, the warning about changed terms, and the dialogs in
 * which the player enters and confirms names. Write registers a builder for each path, and a
 * builder adds the dialog's component before the widgets. The name dialog is the most involved:
 * AddNameLine builds a pressable line of letter flaps on a shared board, and returns its touch
 * area and label for the component to keep.
 */
using Quorel.Content.Templates.Dialogs;
using Quorel.Core;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Title;
using Quorel.Text;
using TitleText = Quorel.Text.FixedStringAppStringTitle.ID;

namespace Quorel.Content.Templates.Title;

/// <summary>What stands in the title's dialogs, between their title and their buttons.</summary>
public sealed class TitleDialogTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Title/";

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "DialogContS_TitleMenu", WriteTitleMenu);
        templates.Add(Folder + "Dialog_Terms_Warning", WriteWarning);
        templates.Add(Folder + "DialogContL_InputName", WriteInputName);
        templates.Add(Folder + "DialogContM_ConfirmName", WriteConfirmName);
    }

    /// <summary>
    /// The first four tickets form two columns at -146 and 146, with rows 74 apart; the fifth
    /// stands alone in the middle of the next row.
    /// </summary>
    static void WriteTitleMenu(TemplateMaker t)
    {
        t.Add<TitleMenuMain>();
        t.Ticket("BtnCacheClear", "Delete Files", TicketLook.Middle, -146, 104).Says(TitleText.Ti_Menu_Btn01);
        t.Ticket("BtnMovie", "Opening Film", TicketLook.Middle, 146, 104).Says(TitleText.Ti_Menu_Btn02);
        t.Ticket("BtnTwitter", "Our Page", TicketLook.Middle, -146, 30).Says(TitleText.Ti_Menu_Btn03);
        t.Ticket("BtnSupport", "Support", TicketLook.Middle, 146, 30).Says(TitleText.Ti_Menu_Btn04);
        t.Ticket("BtnHandover", "Transfer", TicketLook.Middle, 0, -44).Says(TitleText.Ti_Takeover);
    }

    static void WriteWarning(TemplateMaker t)
    {
        t.Add<TermsWarning>();
        // This sentence is fixed in the template, as no Says call gives it a text ID.
        t.Label("Warning", "Our terms of use have changed.", Letters.Question, 0, 70, w: 590, h: 110);
        t.Ticket("Terms", "Terms of use", TicketLook.Middle, 0, -22, isSmall: true, w: 240)
            .Says(FixedStringAppStringCmn.ID.TermsOfService);
    }

    static void WriteInputName(TemplateMaker t)
    {
        t.Add<TitleUserNameInputMain>().UprightWindow(height: 960);
        // The lines are children of the board, so they move and shrink with it in an upright
        // window.
        var board = t.Sprite("Board", "Board_Frame", 78, 32, w: 620, h: 418).UprightAt(0, 230).UprightScale(0.95f);
        board.Sprite("Rail", "White", 0, -2, w: 552, h: 3, Paint.NightSoft);
        var input = t.Object.Get<TitleUserNameInputMain>()!;
        input.m_user = AddNameLine(board, "User",
            TitleText.Ti_Name_User, TitleText.Ti_Name_User_Text, letterCount: 10, y: 160);
        // The second line has five flaps, which leaves room on its right for the balloon.
        input.m_heroine = AddNameLine(board, "Heroine", TitleText.Ti_Name_Heroine,
            TitleText.Ti_Name_Heroine_Text, letterCount: 5, y: -36, hasBalloon: true);

        // The guide reaches from -554 to -38 and so overlaps the board, whose left edge is at 78 -
        // 310 = -232. She is brought forward by 6 to stand before it, and her words by 8 to stand
        // before her.
        t.Picture("Guide", w: 516, h: 400, x: -296, y: -4, "Img/Chr10/Chr10_041_001.png").UprightAt(-200, -273)
            .BringForward(6);
        var words = t.Balloon("Words", "", w: 300, h: 96, "Hester", Paint.Night, x: -262, y: -202, hasTail: false)
            .UprightAt(122, -218).BringForward(8);
        words.FindChild("Text").Says(TitleText.Ti_Name_Guide);

        // The link's component sits on the group that holds both question and button, so the two
        // move together when upright.
        var returningPlayerLink = t.Group("Returning", 236, -221).UprightAt(146, -340).Add<TitleHandoverLink>();
        returningPlayerLink.Label("Ask", "", Letters.Note, 2, 0, align: TextAlign.Right)
            .Says(TitleText.Ti_Name_Returning);
        returningPlayerLink.Ticket("BtnHandover", "", TicketLook.Middle, 82, 0, isSmall: true, w: 118)
            .Says(TitleText.Ti_Takeover);
    }

    static void WriteConfirmName(TemplateMaker t)
    {
        t.Add<TitleUserNameConfirmMain>();
        foreach (var (name, text, y) in ((string, TitleText, float)[])[("User", TitleText.Ti_Name_User, 96),
            ("Heroine", TitleText.Ti_Name_Heroine, 10)])
        {
            t.Label($"Head{name}", "", Letters.Secondary, -120, y, w: 180, h: 56, TextAlign.Right).Says(text);
            t.Sprite($"Line{name}", "Inset", 86, y, w: 360, h: 56).Label($"Label{name}", "", Letters.Name, 0, 1);
        }
    }

    /// <summary>Adds a name on the flaps of the timetable, which the player presses to change it.</summary>
    /// <param name="hasBalloon">Whether a balloon calls out the name.</param>
    static TitleDialog.InputButton AddNameLine(TemplateMaker board, string name, TitleText heading, TitleText text,
        int letterCount, float y, bool hasBalloon = false)
    {
        // The heading starts at leftX and the letter count ends at -leftX, so the line stays
        // symmetrical if leftX changes.
        const float leftX = -276, letterDistance = 40;
        var nameLine = board.Group(name, 0, y).AddTouchArea(w: 572, h: 160).Add<FlapLine>();
        nameLine.Label("Head", "", Letters.Name.WithColour(Paint.Lamp), leftX, 0, align: TextAlign.Left).Says(heading);
        nameLine.Label("LabelCount", "", Letters.Secondary.WithColour(Paint.NightPale), -leftX, 0,
            align: TextAlign.Right).Says(TitleText.Ti_Name_Count);
        for (int i = 0; i < letterCount; i++)
        {
            // Flaps are numbered from 1 but placed from 0: Flap1 is at -276 + 18 = -258, Flap5 at
            // -98 and Flap10 at 102.
            var flap = nameLine.Sprite($"Flap{i + 1}", "Flap", leftX + 18 + i * letterDistance, -54);
            // The hinge lies behind the letter, because in front of a small letter it would look like a strike.
            flap.Sprite("Hinge", "Flap_Hinge");
            flap.Label($"Letter{i + 1}", "", Letters.Name.WithColour(Paint.PaperWhite) with { Size = 32 }, 0, 1);
        }
        nameLine.Label("Note", "", Letters.Secondary.WithColour(Paint.Paper), leftX, -104, align: TextAlign.Left)
            .Says(text);
        // This is the label that the caller gets as m_label. Its alpha is 0, so text in it doesn't
        // show over the flaps, which lie at the same height of -54.
        var label = nameLine.Label("Label", "", Letters.Name.WithColour(Paint.Paper.WithAlpha(0)), 0, -54);
        if (hasBalloon)
        {
            // The balloon's left edge is at 116 - 160 = -44, to the right of a fifth flap at -98.
            // A line of ten flaps would run beneath it.
            var addressBalloon = nameLine.Balloon("BalloonWithName", "", w: 320, h: 76, x: 116, y: -54, hasTail: false);
            addressBalloon.FindChild("Text").Says(TitleText.Ti_Name_Call);
            // The rename has to follow the search above, which still needs the name "Text".
            addressBalloon.Object.FindChild("Text")!.Name = "SentenceWithName";
        }
        // The touch area belongs to the whole line, so a press on the heading or a flap counts as
        // well as one on the name.
        return new() { m_btn = nameLine.Object.Get<TouchArea>()!, m_label = label.Object.Get<Label>()! };
    }
}
