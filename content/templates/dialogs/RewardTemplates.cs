/*
 * Builds the insides of dialogs that show rewards, a single item, a row of a link skill list and
 * the growth of a trained card. Write ties each builder to a path, and a builder then fills the
 * TemplateMaker it is given. The two reward layouts hold a part for one thing and, from
 * AddTwoThings, a part for two things that starts switched off at the same place. Texts and
 * numbers set here are samples, and many labels also name a fixed string through Says. Upright
 * places are given beside the wide ones, so a part that moves usually needs both changed.
 */
using Quorel.Engine.Widgets;
using Quorel.Features.Mission;
using Quorel.Ui.Dialog;
using Quorel.Ui.Widgets;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Content.Templates.Dialogs;

/// <summary>The contents of dialogs that tell of rewards and things.</summary>
public sealed class RewardTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Dialog/";
    const float RowWidth = 736, RowHeight = 94;

    public void Write(TemplateBook templates)
    {
        templates.Add(UIDialogRewardItem.SmallPath, WriteSmallReward);
        templates.Add(UIDialogRewardItem.MessagePath, WriteMessage);
        templates.Add(Folder + "DialogContM_ItemInfo", WriteItemInfo);
        templates.Add(Folder + "DialogContL_LinkSkill_Item", WriteLinkSkillRow);
        templates.Add(Folder + "DialogContL_RewardStatus", AddTrainedCard);
    }

    static void WriteSmallReward(TemplateMaker t)
    {
        t.Add<UIDialogRewardItem>();
        var thing = t.Group("m_ctrl01");
        thing.Sprite("Inset", "Inset", -156, 30, w: 112, h: 112);
        thing.Picture("TextureItem", w: 92, h: 92, x: -156, y: 31);
        thing.Sprite("Sign", "Ic_Story", -156, 31, w: 84, h: 84).Off();
        thing.Label("LabelItem", "Pearls ×1", Letters.Question, 60, 30, w: 290, h: 110);
        // Two halves of 244 with a gap of 12 reach from -250 to 250, across the place of the
        // single thing. Only one of m_ctrl01 and m_ctrl02 should therefore be on at a time.
        AddTwoThings(t, 30, width: 244);
        t.Label("InPresents", "It's waiting in Presents.", Letters.Note, 0, -48, w: 560, h: 30)
            .Says(Words.Di_InPresents_One).Off();
    }

    static void WriteMessage(TemplateMaker t)
    {
        t.Add<UIDialogRewardItem>();
        t.Label("label", "Done: play a lesson.", Letters.Question, 0, 106, w: 590, h: 72);
        var reward = t.Sprite("m_ctrl01", "Inset", 0, -14, w: 440, h: 104);
        reward.Picture("textureItem", w: 80, h: 80, x: -160, y: 0);
        reward.Label("labelItem", "Coins ×200", Letters.Name, -100, 0, w: 306, h: 72, TextAlign.Left);
        AddTwoThings(t, -14, width: 292);
    }

    static void WriteItemInfo(TemplateMaker t)
    {
        t.Add<DialogContM_ItemInfo>().Add<UIDialogItemInfo>();
        t.Sprite("Inset", "Inset", -214, 34, w: 148, h: 148);
        t.Picture("Texture", w: 116, h: 116, x: -214, y: 35);
        t.Label("LabelDetail", "Half of your lung power, and most of a cheese.",
            Letters.Body, -116, 46, w: 400, h: 116, TextAlign.Left);
        t.Label("LabelHaveNum", "Owned: 3", Letters.BodyBold, -116, -36, align: TextAlign.Left)
            .Says(Common.HaveColonNum);
    }

    static void WriteLinkSkillRow(TemplateMaker t)
    {
        // The Widget must be added before the item component, because the second step looks it up
        // on the same object to fill item.widget.
        t.Add<Widget>(cell => (cell.Width, cell.Height) = (RowWidth, RowHeight))
            .Add<DialogContLLinkSkillItemMain>(item => item.widget = t.Object.Get<Widget>());
        // The paper is 730 by 86 in a cell of 736 by 94, which leaves 8 units between the papers
        // of stacked rows. UprightRow keeps the same margins: 570 by 116 in a cell of 576 by 124.
        var row = t.Sprite("Row", "Row_0", 0, 0, w: RowWidth - 6, h: RowHeight - 8).AddTouchArea();
        t.UprightRow(row, UprightDialogs.LongListRowHeight);
        row.Label("LinkSkillName", "Neighbours", Letters.BodyBold, -340, 20, align: TextAlign.Left)
            .UprightAt(-266, 34);
        // The upright row is narrower, so the text gives up width, 460 instead of 600, and gets 66
        // instead of 44 in height for more lines.
        row.Label("LinkSkillText", "All three talents of both rise by 5%.",
            Letters.Note, -340, -14, w: 600, h: 44, TextAlign.Left).UprightAt(-266, -14, w: 460, h: 66);
        row.Label("LinkSkillLimit", "Until 24 Dec, 20:00", Letters.Note.WithColour(Paint.Curtain), 340, 20,
            align: TextAlign.Right).UprightAt(266, 34).Says(Words.Di_Recov_Until);
        row.Label("LinkSkillActNum", "Act 2", Letters.Note, 340, -14, align: TextAlign.Right).UprightAt(266, -14)
            .Says(Common.ActNum);
        row.Sprite("Camp", "Icon_Class05", 160, 20, w: 26, h: 26).UprightAt(86, 34);
    }

    /// <summary>Adds two things side by side.</summary>
    static void AddTwoThings(TemplateMaker t, float y, float width)
    {
        var things = t.Group("m_ctrl02", 0, y).Off();
        for (int thingNumber = 1; thingNumber <= 2; thingNumber++)
        {
            // Numbers 1 and 2 become -0.5 and 0.5, so with a width of 244 the halves stand at -128
            // and 128.
            var thing = things.Sprite($"Half{thingNumber}", "Inset", (thingNumber - 1.5f) * (width + 12), 0,
                w: width, h: 104);
            // Places count from the middle of the half. With a width of 244 its left edge is at
            // -122 and the picture spans -110 to -38; the label begins at -30 and ends at 112, 10
            // units before the right edge.
            thing.Picture($"m_texture0{thingNumber}", w: 72, h: 72, x: 48 - width / 2, y: 0);
            thing.Label($"m_labelItem0{thingNumber}", "Coins ×200", Letters.BodyBold,
                92 - width / 2, 0, w: width - 102, h: 84, TextAlign.Left);
        }
    }

    /// <summary>
    /// Adds what tells of a card in training: the card at the left, its way to the player and its growth in rows at the
    /// right.
    /// </summary>
    static void AddTrainedCard(TemplateMaker t)
    {
        t.Add<UIDialogRewardStatusMain>().UprightWindow(height: 780);
        t.Sprite("Inset", "Inset", -274, 84, w: 172, h: 172).UprightAt(-172, 246);
        t.Group("Card", -274, 84).UprightAt(-172, 246).Add<EventCardPlace>();
        t.Label("NameCaution", "Not yours yet", Letters.BodyBold.WithColour(Paint.Curtain), -274, -24)
            .UprightAt(-172, 138);
        t.Sprite("NameType", "Icon_Type01", -160, 204, w: 30, h: 30).UprightAt(-54, 300);
        t.Label("Name", "[Knots for Beginners] Bram Otter", Letters.BodyBold, -136, 204, w: 400, align: TextAlign.Left)
            .UprightAt(-70, 240, w: 330, h: 84);
        t.Label("NameAct", "Act 2", Letters.Secondary, 360, 204, align: TextAlign.Right).UprightAt(258, 300)
            .Says(Common.ActNum);

        // The rows are 68 high and 74 apart, so 6 units stay free between them. A row that changes
        // its height needs new values of y in all three calls and for Skill below.
        AddRow("Get", y: 140, "Sparks", Common.CampPt);
        var level = AddRow("Level", y: 66, "Lv", Common.Level);
        // The part that Gauge calls Fill gets the name LevelGauge. If no such child exists, this
        // fails with a null reference while the template is built.
        level.Gauge("Back", GaugeOf.Exp, w: 190, filledShare: 0.4f, x: 40, y: 12).Object
            .FindChild("Fill")!.Name = "LevelGauge";
        var training = AddRow("Training", y: -8, "Training", Common.Training).Group("TrainingGauges", 40, 12)
            .Add<CommonCardGauges>();
        for (int partNumber = 1; partNumber <= 3; partNumber++)
        {
            // The pieces stand at -66, 0 and 66. Being 60 wide, they span -96 to 96, nearly the
            // width of the level gauge above.
            var gaugePart = training.Group($"Piece{partNumber}", (partNumber - 2) * 66).Add<CommonCardGauge>();
            gaugePart.Sprite("Base", "Gauge_Back", 0, 0, w: 60);
            gaugePart.Sprite("Gauge", "Gauge_Fill_Exp", 0, 0, w: 60);
        }
        var skill = t.Sprite("Skill", "Row_0", 102, -118, w: 516, h: 130).UprightAt(0, -182);
        skill.Label("SkillLv", "Lv 3", Letters.BodyBold, 240, 40, align: TextAlign.Right).Says(Words.Di_InfoSet04);
        skill.Label("SkillName", "Second Wind\nComedy of all rises by 12%.",
            Letters.Body, -240, 16, w: 400, h: 84, TextAlign.Left);
        skill.Label("SkillText", "Shows to go: 4", Letters.Note, -240, -44, align: TextAlign.Left);

        // Makes the common part of a row and returns it, so that the caller can hang gauges on it.
        // The names of the labels come from the row, as in LevelNum and LevelText. Upright rows
        // lie 64 lower, the same shift that Skill gets.
        TemplateMaker AddRow(string name, float y, string title, Common word)
        {
            var row = t.Sprite(name, "Row_0", 102, y, w: 516, h: 68).UprightAt(0, y - 64);
            row.Label("Title", title, Letters.BodyBold, -240, 12, align: TextAlign.Left).Says(word);
            row.Label($"{name}Num", "1,200/4,000", Letters.BodyBold, 240, 12, align: TextAlign.Right);
            row.Label($"{name}Text", "Points to go: 2,800", Letters.Note, -240, -16, align: TextAlign.Left);
            return row;
        }
    }
}
