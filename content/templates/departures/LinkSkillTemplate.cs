/*
 * Builds the cut-in that shows up to three link skills under a hanging title. WriteCutIn makes
 * three alike panels, and each holds a line that s_skillLineStates moves sideways. The outer
 * groups carry the resting places and the inner ones the motion, so the two don't disturb each
 * other.
 */
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Casting;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringDigestMain.ID;

namespace Quorel.Content.Templates.Departures;

/// <summary>Shows the link skills of a cast. Each rides in on a line from the left, and out to the right.</summary>
public sealed class LinkSkillTemplate : ITemplates
{
    static readonly StateSet s_skillLineStates = new("LinkLine", "Off",
    [
        Clip("Off", duration: 0, ChangeBy(Self, "Position.X", At(0, -1600))),
        Clip("In", 0.24f, ChangeBy(Self, "Position.X", At(0, -1600), At(0.24f, 0, Ease.Swing))),
        Clip("Out", 0.16f, ChangeBy(Self, "Position.X", At(0, 0), At(0.16f, 1600, Ease.In))),
    ]);

    public void Write(TemplateBook templates) => templates.Add(LinkSkillCutIn.Path, WriteCutIn);

    static void WriteCutIn(TemplateMaker t)
    {
        t.Add<LinkSkillCutIn>().UprightBy(0, 60, scale: 1.55f).Add<Panel>(static panel => panel.Depth = 18);
        var title = t.Group("Head", 0, 216).UprightBy(0, 14).Group("Title").Animate(Moves.FromTop, firstState: "Off");
        // The side serves as sign and as name. A rope 1000 high with its centre at 500 hangs from
        // far above down to the title.
        foreach (int side in (int[])[-1, 1])
            title.Sprite($"Rope{side}", "White", side * 90, 500, w: 4, h: 1000, Paint.PaperShade);
        title.TitlePlate("Plate", "Link skills").Says(Words.Dgm_Links);
        for (int skillNumber = 1; skillNumber <= 3; skillNumber++)
        {
            // Gives y = 132, 0 and -132. The boards are 116 high, which leaves 16 between them.
            var skillLine = t.Group($"Panel{skillNumber}", 0, 264 - skillNumber * 132).Add<DigestCLinkSkillPaneMain>()
                .Group("Line").Animate(s_skillLineStates);
            skillLine.Sprite("Rope", "White", 0, 52, w: 1640, h: 4, Paint.PaperShade);
            skillLine.Board("Paper", w: 700, h: 116);
            skillLine.Label("LabelSkillName", "Crossed keys", Letters.Name, -322, 20, w: 330, align: TextAlign.Left)
                .BringForward(2);
            skillLine.Label("LabelSkillInfo", "Comedy +20%",
                Letters.BodyBold.WithColour(Paint.Good), -322, -20, align: TextAlign.Left)
                .BringForward(2);
            // A skill that needs no cards shows the front row of spectators in place of the cards.
            var row = skillLine.Group("RowA", 240, -8);
            foreach (var (hat, x) in ((string, int)[])[("Row_Cap", -66), ("Row_Wool", 66), ("Row_Bowler", 0)])
                row.Sprite(hat, hat, x, 0, w: 80, h: 87).BringForward(2);
            // Card 1 is rightmost at 298 and card 6 is at 8. Steps of 58 let cards of 76 overlap
            // by 18, and falling depths from 8 to 3 put each card over its left neighbour and all
            // before the spectators at 2.
            for (int card = 1; card <= 6; card++)
                skillLine.Picture($"Card{card}", w: 76, h: 76, x: 298 - (card - 1) * 58).BringForward(9 - card);
        }
    }
}
