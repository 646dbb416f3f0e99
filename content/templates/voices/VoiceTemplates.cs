/*
 * Builds the templates of the voices page: the page itself, an actor's panel, the row of one voice
 * line, and the filter dialog. Write ties a path to each builder, which then adds a component, its
 * named parts and their places to the TemplateMaker handed to it. The page holds two groups,
 * Select with the actors and Lines with the voice lines, and only Select starts switched on. Lists
 * and the items inside them take their sizes from the same constants, so a changed size reaches
 * both.
 */
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Voices;
using Quorel.Text;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringVoice.ID;

namespace Quorel.Content.Templates.Voices;

/// <summary>The page of the voices: all actors by troupe, and the lines of a single actor.</summary>
public sealed class VoiceTemplates : ITemplates
{
    /// <summary>
    /// Three panels of 200 make the actor list 600 wide. In upright windows the panels grow from
    /// 196 to 256 high and stand two to a line.
    /// </summary>
    const float RowWidth = 596, RowHeight = 82, PanelWidth = 200, PanelHeight = 196, UprightPanelHeight = 256;

    public void Write(TemplateBook templates)
    {
        templates.Add(MenuVoiceMain.Path, WritePage);
        templates.Add(MenuVoiceSelectItemMain.Path, WriteCharacter);
        templates.Add(MenuVoiceListItemMain.Path, WriteLine);
        templates.Add(DialogMenuVoiceFilterMain.Path, WriteFilter);
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<MenuVoiceMain>();
        t.Guide("So many voices, and one\npair of ears. Yours.", x: 224, balloonHeight: 126);
        var peoplePage = t.Group("Select").Add<MenuVoiceMainSelect>();
        var tabs = peoplePage.Edge(UIAnchor.Side.Top, -16, -108)
            .TabStrip<CommonTab>("Tab", 0, 0, w: 158, "Spring", "Summer", "Autumn", "Winter").UprightBy(-3, 0)
            .Animate(Moves.FromTop);
        // The order must follow the names given to TabStrip: index 0 goes to Tab1, which is
        // Spring, and index 3 to Tab4, which is Winter. A word out of order would label the wrong
        // troupe.
        Words[] tabWords = [Words.Vo_MemberSpring, Words.Vo_MemberSummer, Words.Vo_MemberAutumn, Words.Vo_MemberWinter];
        for (int i = 0; i < tabWords.Length; i++)
            tabs.FindChild($"Tab{i + 1}").Says(tabWords[i]).FindChild("Ctrl_Btn/Label")
                .Set<Label>(static label => label.FontSize = 14);
        peoplePage.Sheet("SheetPeople", w: 656, x: 226, top: 132, bottom: 80, endsBelowLastRow: true)
            .List("Persons", PanelWidth * 3, 400, PanelWidth, PanelHeight, perLine: 3, x: 216, y: -24)
            .StretchToFooter(top: 142, bottom: 88).GuidedRows(UprightPanelHeight, perLine: 2)
            .Add<CommonCamScrollView>();

        // Lines covers the same area as Select, so it is built switched off; otherwise both pages
        // would show at once.
        var linesPage = t.Group("Lines").Off().Add<MenuVoiceMainList>();
        var topBar = linesPage.Edge(UIAnchor.Side.Top, 0, -102).Group("Top").Add<CommonAnimatorObject>()
            .Animate(Moves.FromTop).Add<MenuVoiceMainListSort>();
        topBar.Ticket("Back", "Who speaks", TicketLook.Negative, -12, 0, isSmall: true, w: 160).UprightAt(-4, 0)
            .Says(Words.Vo_Heading01).SetSound(CommonButton.Type.Negative);
        var ownedFilter = topBar.Chip("Owned", "Owned", x: 166, y: 0, w: 150)
            .Says(FixedStringAppStringCmn.ID.HaveNumber);
        // The tick goes inside Ctrl_Btn, not beside it, so it belongs to the button part of the
        // chip.
        ownedFilter.FindChild("Ctrl_Btn").Sprite("Tick", "Check_0", -52, 1, w: 28, h: 28);
        topBar.SortButtons("Sort", "All", 400, 0, w: 166);
        var sheet = linesPage.Sheet("SheetLines", w: 644, x: 224, top: 134, bottom: 80, endsBelowLastRow: true);
        sheet.List("List", RowWidth, 396, RowWidth, RowHeight, x: 212, y: -24).StretchToFooter(top: 144, bottom: 88)
            .Add<CommonCamScrollView>();
        sheet.AddEmptyText(x: 224, top: 134, bottom: 80);
    }

    static void WriteCharacter(TemplateMaker t)
    {
        t.Add<MenuVoiceSelectItemMain>().ListItem(PanelWidth, PanelHeight);
        var panel = t.Sprite("Panel", "Row_0", w: PanelWidth - 10, h: PanelHeight - 10).AddTouchArea()
            .Add<RowPressMotion>();
        // The height and the two panels per line repeat what GuidedRows gets in WritePage. If they
        // differ, upright panels no longer fit their cells.
        t.SizeLikeGuidedRow(panel, UprightPanelHeight, perLine: 2);
        panel.Picture("Img", w: 176, h: 126, y: 24).UprightAt(0, 20).UprightScale(1.5f);
        // The plate creates its text as "Label"; the chain ends on that child, so the new name
        // goes to the text and not to the plate.
        panel.NamePlate("Plate", "Callum", Paint.Night, 0, -62, w: 140).UprightAt(0, -96).FindChild("Label")
            .Object.Name = "Name";
        panel.CountBadge("Pop", count: 1, x: 78, y: 78).UprightAt(126, 106);
    }

    static void WriteLine(TemplateMaker t)
    {
        t.Add<MenuVoiceListItemMain>().ListItem(RowWidth, RowHeight);
        var row = t.Sprite("Row", "Row_0", w: RowWidth - 8, h: RowHeight - 8).AddTouchArea().Add<RowPressMotion>();
        // Lit and Grey have the very size of Row, 588 by 74, so whichever is shown covers the
        // plain row completely.
        row.Sprite("Lit", "Row_1", w: RowWidth - 8, h: RowHeight - 8);
        row.Sprite("Grey", "Row_Grey", w: RowWidth - 8, h: RowHeight - 8);
        row.Sprite("Kind", "Mn_VoiceType01", -258, 1);
        row.Label("Title", "Longest night", Letters.BodyBold, -224, 13, w: 330, align: TextAlign.Left);
        row.Label("Text", "Year 1, “...and there...”", Letters.Secondary, -224, -14, w: 360, align: TextAlign.Left);
        row.Badge("New", BadgeOf.New, 176, 1);
        // Lock and the Play button share x 254 at the right end of the row, so they are
        // alternatives for one place.
        row.Sprite("Lock", "Lock", 254, 2);
        row.RoundButton("Play", "Sg_Pause", RoundLook.Paper, 254, 1, size: 52).FindChild("Ctrl_Btn")
            .Sprite("Audio", "Mn_BtnAudio_0", w: 52, h: 56);
    }

    static void WriteFilter(TemplateMaker t)
    {
        t.Add<DialogMenuVoiceFilterMain>().UprightWindow(height: 470);
        // Both groups hold four choices on one line and differ only in height: 200 and 60, or 172
        // and 18 in upright windows.
        t.Group("GridFilter1").Add<UIDialogSortBtnItem>()
            .Choices(choiceCount: 4, perLine: 4, columnWidth: 180, top: 200, uprightTop: 172);
        t.Group("GridFilter2").Add<UIDialogSortBtnItem>()
            .Choices(choiceCount: 4, perLine: 4, columnWidth: 180, top: 60, uprightTop: 18);
    }
}
