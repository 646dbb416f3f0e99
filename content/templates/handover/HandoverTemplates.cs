/*
 * Builds the page that readies an account for another device. Write registers WritePage, which
 * puts up two tabs, then lets its local function AddPage make a board for each and fills them: one
 * with the parts for linking, one with the ID, the code and their buttons. The boards lie in the
 * same place and both start in the Off state, so one of them has to be switched on after building.
 */
using Quorel.Engine.Widgets;
using Quorel.Features.Handover;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringHandover.ID;

namespace Quorel.Content.Templates.Handover;

/// <summary>The page that makes an account ready for another device: one tab for a link, one for the code.</summary>
public sealed class HandoverTemplates : ITemplates
{
    const float PageWidth = 880;

    public void Write(TemplateBook templates) => templates.Add(AppSceneHandover.MainPath, WritePage);

    void WritePage(TemplateMaker t)
    {
        t.Add<HandoverMain>().UprightInColumn(0, 0, columnSize: new(640, 900));
        // The strip begins at -880 / 2 + 108 = -332, measured from the board's left edge. Its y of
        // 205 lies above the board's top edge, which is at -18 + 396 / 2 = 180.
        var tabs = t.TabStrip<CommonTab>("Tab", -PageWidth / 2 + 108, 205, w: 176, "Link", "Code").UprightAt(-200, 394)
            .Animate(Moves.FromTop, firstState: "Off");
        tabs.FindChild("Tab1").Says(Words.Ho_TabR_01);
        tabs.FindChild("Tab2").Says(Words.Ho_TabR_02);

        var backupPage = AddPage("Backup").Add<HandoverBackup>();
        // Backup01 and Backup02 share one place, with both buttons at 120, -90, so they would
        // cover each other if they were shown together.
        var partBeforeLinking = backupPage.Group("Backup01");
        partBeforeLinking.Label("Text", "", Letters.Question, 120, 60, w: 560, h: 130).UprightAt(0, 264)
            .Says(Words.Ho_Text01);
        partBeforeLinking.Ticket("BtnTwitter", "", TicketLook.Positive, 120, -90, w: 300).UprightAt(0, 110)
            .Says(Words.Ho_Btn_Twitter);
        var partAfterLinking = backupPage.Group("Backup02");
        partAfterLinking.Label("Heading", "", Letters.Secondary, 120, 96).UprightAt(0, 300).Says(Words.Ho_Heading01);
        partAfterLinking.Sprite("Line", "Inset", 120, 40, w: 480, h: 60).UprightAt(0, 244)
            .Label("LabelCurrent", "", Letters.BodyBold, 0, 1);
        partAfterLinking.Ticket("BtnRelease", "", TicketLook.Negative, 120, -90, w: 300).UprightAt(0, 110)
            .Says(Words.Ho_Btn_LinkCancel).SetSound(CommonButton.Type.Negative);

        var code = AddPage("CodeIssue").Add<HandoverCodeIssue>();
        foreach (var (name, heading, y) in ((string, Words, float)[])[("UserID", Words.Ho_Head_Id, 134),
            ("Code", Words.Ho_Head_Code, 64)])
        {
            code.Label($"Head{name}", "", Letters.Secondary, 0, y, align: TextAlign.Right).UprightBy(-104, 200)
                .Says(heading);
            code.Sprite($"Line{name}", "Inset", 206, y, w: 370, h: 56).UprightBy(-104, 200)
                .Label($"Label{name}", "", Letters.Name, 0, 1);
        }
        code.Label("How", "", Letters.Secondary, 124, -4, w: 570, h: 56).UprightAt(0, 194).Says(Words.Ho_Text03);
        code.Label("Secret", "", Letters.Secondary, 124, -66, w: 570, h: 56).UprightAt(0, 130).Says(Words.Ho_Text02);
        code.Ticket("BtnCopy", "", TicketLook.Positive, -70, -138, isSmall: true).UprightBy(-124, 190)
            .Says(Words.Ho_Btn_Copy);
        code.Ticket("BtnSendMail", "", TicketLook.Middle, 124, -138, isSmall: true, w: 190).UprightBy(-124, 190)
            .Says(Words.Ho_Btn_Mail);
        code.Ticket("BtnReissue", "", TicketLook.Negative, 318, -138, isSmall: true).UprightBy(-124, 190)
            .Says(Words.Ho_Btn_Reissue);

        // Returns the board and not the guide's picture, so that the caller's component and
        // children go onto the board.
        TemplateMaker AddPage(string name)
        {
            var page = t.Board(name, PageWidth, h: 396, x: 0, y: -18).UprightSize(w: 616, h: 780)
                .Animate(Moves.Fade, firstState: "Off");
            page.Picture("Guide", w: 516, h: 400, x: -316, y: 8, "Img/Chr10/Chr10_041_001.png").UprightAt(0, -184)
                .BringForward(2);
            return page;
        }
    }
}
