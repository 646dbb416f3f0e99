/*
 * Registers a builder for the small-event result dialog under its prefab path. The builder puts
 * the dimmer and the paper under one "Anime" group, so one window motion, starting in state "Off",
 * drives both.
 */
using Quorel.Engine.Widgets;
using Quorel.Features.Event;
using Words = Quorel.Text.FixedStringAppStringDialog.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>Tells how many points the player has won in a small event.</summary>
public sealed class PetitResultTemplate : ITemplates
{
    public void Write(TemplateBook templates) => templates.Add("Prefab/UI/Dialog/Result_Petit", WriteResult);

    static void WriteResult(TemplateMaker t)
    {
        t.Add<UIDialogResult_Petit>().Add<Panel>();
        // The touch area is a sibling of "Place", outside the animated group, so the window motion
        // does not carry it.
        t.Group("Col").AddTouchArea(w: 4000, h: 4000, depth: 20);
        var resultGroup = t.UprightGroup("Place", 0, 0, uprightX: 0, uprightY: 0)
            .Group("Anime").Animate(Moves.Window, firstState: "Off");
        resultGroup.Sprite("Dim", "White", 0, 0, w: 4000, h: 4000, Paint.Dim);
        var paper = resultGroup.Board("Paper", w: 620, h: 300);
        paper.Label("Title", "Your biscuits", Letters.Question, 0, 112);
        paper.Points("Point", digits: 7, x: 0, y: -16, Pivot.Centre);
        paper.Group("RootInfo", 0, -78).Label("LabelBonus", "Event cards: +2", Letters.Body);
        // The hint is switched off as it is built, and nothing here turns it on.
        var hint = paper.Sprite("TapHint", "Plate_Night", 0, -120, w: 220, h: 42).Off();
        hint.Label("Text", "Tap to go on", Letters.Body.WithColour(Paint.PaperWhite), 0, 1).Says(Words.Di_Tap);
    }
}
