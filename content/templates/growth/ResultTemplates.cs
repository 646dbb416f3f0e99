/*
 * Lays out three result dialogs, for a level-up, a bloom and a training, and registers a builder
 * for each. A builder adds the dialog's component and then places cards, labels and gauges under
 * fixed names. Positions passed directly are for wide windows; UprightAt and UprightBy give those
 * for upright ones, so a moved element often needs both changed. Two dialogs share the attribute
 * words, and the bloom dialog uses the state set that turns the mark.
 */
using Quorel.Content.Templates.Cards;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Growth;
using Quorel.Ui.Dialog;
using static Quorel.Content.Templates.ClipMaker;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Paths = Quorel.Assets.SysPath.Prefab.UI.MemberStaging;
using Words = Quorel.Text.FixedStringAppStringMember.ID;

namespace Quorel.Content.Templates.Growth;

/// <summary>The dialogs that say what a level-up, a bloom or a training has changed.</summary>
public sealed class ResultTemplates : ITemplates
{
    /// <summary>
    /// The order is tied to the icons and the value labels: index 0 goes with Icon_Type01 and
    /// Value1, index 2 with Icon_Type03 and Value3.
    /// </summary>
    static readonly Common[] s_attributeWords = [Common.Comedy, Common.Action, Common.Serious];

    /// <summary>The mark of a card turns over like a coin; the new one is on its back.</summary>
    static readonly StateSet s_markStates = new("BloomMark", "Before",
    [
        Clip("Before", duration: 0, Hide("Back")),
        Clip("Turn", 0.9f,
            ChangeBy(Self, "Position.Y", At(0.2f, 0), At(0.38f, 18, Ease.Out), At(0.6f, 0, Ease.In)),
            ChangeBy("Front", "Scale.X", At(0.2f, 0), At(0.38f, -1, Ease.In)),
            Fade("Back", At(0, Hidden), At(0.37f, Hidden), At(0.38f, Shown)),
            ChangeBy("Back", "Scale.X", At(0.38f, -1), At(0.72f, 0, Ease.Swing))),
    ]);

    public void Write(TemplateBook templates)
    {
        templates.Add(Paths.Path_DialogContW_ResultLevelUp, WriteResultLevelUp);
        templates.Add(Paths.Path_DialogContM_ResultEvolution, WriteResultEvolution);
        templates.Add(Paths.Path_DialogContL_ResultParamUp, WriteResultParamUp);
    }

    /// <summary>
    /// The groups "Level", "Attribute" and "StarSkill" each carry a component of their own beside
    /// that of the dialog, so a label must stay in its group when it is moved.
    /// </summary>
    static void WriteResultLevelUp(TemplateMaker t)
    {
        t.Add<MemberStagingResultLevelUp>().Add<UprightContent>(static content => content.DialogSize = new(640, 900));
        DeckCard.Add(t, "Card", -362, 46).UprightAt(0, 164).Object.Scale = new(1.44f, 1.44f, 1);
        t.Label("LabelName", "The Girl with the Key, Nell", Letters.Name, -198, 178, w: 640, align: TextAlign.Left)
            .UprightAt(-284, 350, w: 568);
        var level = t.Group("Level").Add<MemberStagingResultLevelUp.StagingLevel>();
        level.Label("LevelText", "Level", Letters.Secondary, -198, 134, align: TextAlign.Left).UprightAt(-284, -24)
            .Says(Words.Mb_Level);
        level.Label("LabelLevelNum", "18/60  +6", Letters.Name, -132, 134, align: TextAlign.Left)
            .UprightAt(-218, -24);
        level.Label("ExpText", "Experience", Letters.Secondary, 344, 134, align: TextAlign.Right)
            .UprightAt(148, -24).Says(Common.GetExp);
        level.Label("LabelExpNum", "+3,720", Letters.Name, 480, 134, align: TextAlign.Right).UprightAt(284, -24);
        // The back and the fill of the gauge share place and width in both window shapes; move
        // them together, or the fill sticks out.
        level.Sprite("GaugeBack", "Gauge_Back", -36, 102, w: 324).UprightAt(-122, -58);
        level.Sprite("ExpGauge", "Gauge_Fill_Exp", -36, 102, w: 324).UprightAt(-122, -58);
        level.Label("ExpRestNum", "340 to go", Letters.Secondary, 142, 102, align: TextAlign.Left)
            .UprightAt(56, -58);
        // The middle plate stands at x 138, so after scaling by 0.84 a shift of -138 * 0.84 brings
        // it to 0. The row then reaches about 282 to both sides, which fits the upright width of
        // 640.
        var attributeGroup = t.Group("Attribute").UprightBy(-138 * 0.84f, -150, scale: 0.84f)
            .Add<MemberStagingResultLevelUp.StagingAttribute>();
        for (int i = 0; i < s_attributeWords.Length; i++)
        {
            // Gives -90, 138 and 366; plates 216 wide leave gaps of 12.
            float x = -90 + i * 228;
            attributeGroup.Sprite($"Plate{i}", "Inset", x, 22, w: 216, h: 92);
            attributeGroup.Sprite($"Type{i}", $"Icon_Type0{i + 1}", x - 72, 22, w: 44, h: 44);
            attributeGroup.Label($"Kind{i}", "Comedy", Letters.Secondary, x - 38, 40, align: TextAlign.Left)
                .Says(s_attributeWords[i]);
            // The value labels count from 1, whereas plates, icons and words count from 0.
            attributeGroup.Label($"Value{i + 1}", "612", Letters.Name, x - 38, 10, align: TextAlign.Left);
            attributeGroup.Label($"More{i + 1}", "+38",
                Letters.BodyBold.WithColour(Paint.Good), x + 96, 10, align: TextAlign.Right);
        }
        var starSkillRow = t.Group("StarSkill").Add<MemberStagingResultLevelUp.StagingStarSkill>();
        starSkillRow.Sprite("Star", "Star_1", -184, -58, w: 30, h: 30).UprightAt(-270, -210);
        starSkillRow.Label("LabelLeadSkillName", "Express Entrance", Letters.BodyBold, -160, -58, align: TextAlign.Left)
            .UprightAt(-246, -210);
        starSkillRow.Label("LabelLeadSkillLvNum", "Lv 4/10", Letters.BodyBold, 260, -58, align: TextAlign.Right)
            .UprightAt(284, -210);
        starSkillRow.Sprite("SkillBack", "Gauge_Back", 380, -58, w: 200).UprightAt(184, -238);
        starSkillRow.Sprite("SkillGauge", "Gauge_Fill_Exp", 380, -58, w: 200).UprightAt(184, -238);
        starSkillRow.Label("SkillRestNum", "40 to go", Letters.Note, 480, -86, align: TextAlign.Right)
            .UprightAt(74, -238);
        starSkillRow.Label("LabelLeadSkillInfo", "The serious values of all five count 21 % more.", Letters.Secondary,
            -160, -86, w: 530, align: TextAlign.Left).UprightAt(-284, -272, w: 568);
        // The hint lies in a group of its own, so it can nod and be scaled without changing the
        // touch area of 1060 by 400.
        var hint = t.Group("TapArea").AddTouchArea(1060, 400, depth: 0).Group("Hint", 456, -160).UprightAt(226, 40)
            .Animate(Moves.Nod);
        hint.Object.Scale = new(0.6f, 0.6f, 1);
        hint.Sprite("Ring", "Tap_Ring");
        hint.Sprite("Arrow", "Arrow_R");
    }

    static void WriteResultEvolution(TemplateMaker t)
    {
        t.Add<MemberStagingResultEvolution>();
        DeckCard.Add(t, "Before", -206, 26).Object.Scale = new(0.9f, 0.9f, 1);
        DeckCard.Add(t, "After", 206, 26).Object.Scale = new(0.9f, 0.9f, 1);
        // Both sides lie at the same spot. In "Turn" the front narrows to nothing at 0.38 s; just
        // then the back appears, equally narrow, and widens until 0.72 s. The names "Front" and
        // "Back" are those the clips look for.
        var mark = t.Group("Mark", 0, 76).Animate(s_markStates);
        AddRaritySide(mark.Group("Front"), number: 1, "FlowerBefore");
        AddRaritySide(mark.Group("Back"), number: 2, "FlowerAfter");
        t.Label("StageText", "Bloom", Letters.Secondary, 0, 26).Says(Words.Mb_Stage);
        t.Label("LabelEvolutionNum", "0 → 1", Letters.Name, 0, 0);
        t.Label("LevelText", "Top level", Letters.Secondary, 0, -38).Says(Words.Mb_TopLevel);
        t.Label("LabelLevel", "60 → 70", Letters.Name, 0, -64);
        t.Label("LabelName", "The Thaw, Liv", Letters.BodyBold, 0, 142, w: 600);
    }

    void WriteResultParamUp(TemplateMaker t)
    {
        t.Add<MemberStagingResultParamUp>().UprightWindow(height: 570);
        DeckCard.Add(t, "Card", -220, 20).UprightAt(-168, 20).Object.Scale = new(1.4f, 1.4f, 1);
        t.Label("LabelName", "Gravel, Sefa",
            Letters.Name with { LineHeight = 30 }, -76, 180, w: 430, h: 64, TextAlign.Left).UprightAt(-36, 180, w: 316);
        // Each line makes two labels: the number under the given name and the word under the name
        // with "Text" added, such as "TrainingNumText".
        AddLine("TrainingNum", "Training", Words.Mb_Training, y: 112);
        AddLine("LabelAdlibNum", "Ad-lib", Words.Mb_Adlib, y: 68);
        for (int i = 0; i < s_attributeWords.Length; i++)
        {
            // The lines stand at y 6, -42 and -90. The icon ends at x -39 and the indent of 46
            // starts the word at -30, a gap of 9 that upright windows keep, as both move by 40.
            t.Sprite($"Type{i}", $"Icon_Type0{i + 1}", -58, 6 - i * 48, w: 38, h: 38).UprightAt(-18, 6 - i * 48);
            AddLine($"Value{i + 1}", "Comedy", s_attributeWords[i], 6 - i * 48, indent: 46);
        }

        // The word is an Enum because callers pass IDs from two types, Words and Common.
        void AddLine(string name, string text, Enum word, float y, float indent = 0)
        {
            t.Label($"{name}Text", text, Letters.Body, -76 + indent, y, align: TextAlign.Left)
                .UprightAt(-36 + indent, y).Says(word);
            t.Label(name, "0 → 1", Letters.Name, 346, y, align: TextAlign.Right).UprightAt(280, y);
        }
    }

    /// <summary>Adds one side of a card's mark: its rarity, and a flower for each bloom.</summary>
    static void AddRaritySide(TemplateMaker t, int number, string flowerName)
    {
        // The number keeps the names of the two sides apart: Rarity1 in front, Rarity2 on the
        // back.
        t.Sprite($"Rarity{number}", "Rarity_SSR", 0, 20, w: 81, h: 40);
        // Places two flowers at x -20 and 20, whichever side is built; at a width of 36 they leave
        // a gap of 4. The names end in 1 and 2, as in FlowerBefore1.
        for (int flowerIndex = 0; flowerIndex < 2; flowerIndex++)
            t.Sprite($"{flowerName}{flowerIndex + 1}", "Plus02_Rarity04", (flowerIndex - 0.5f) * 40, -18, w: 36, h: 37);
    }
}
