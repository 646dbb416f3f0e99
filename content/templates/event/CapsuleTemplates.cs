/*
 * Builds the screens of the capsule event as trees of named groups, pictures and labels. Write
 * hands one building method per path to the template book, and each of these gets a TemplateMaker,
 * adds the component that drives the screen or row, and hangs the visible parts below it. The
 * motions come from CapsuleMoves, whose clips find their targets by name and path, such as
 * "Top/BandR" or "Machine/Handle". A part that is renamed or moved to another parent here must
 * therefore be changed there too. The single capsule and the tray share one helper for the
 * capsule's body, so both keep the same part names.
 */
using System.Numerics;
using Quorel.Content.Templates.Chrome;
using Quorel.Content.Templates.Dialogs;
using Quorel.Engine.Drawing;
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Gacha;
using Quorel.Text;
using Quorel.Ui.Core;
using Quorel.Ui.List;
using Quorel.Ui.Widgets;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>The Pebble Machine, its capsules, and what came out of them.</summary>
public sealed class CapsuleTemplates : ITemplates
{
    /// <summary>
    /// Both the list's cells in WritePage and the row template in WriteRow use this size, so that
    /// rows fit their cells.
    /// </summary>
    const float RowWidth = 478, RowHeight = 78;

    /// <summary>A size that covers any window.</summary>
    const float CoverSize = 4000;

    /// <summary>
    /// The machine and the sheet with the list are both laid out in a column of this size in
    /// upright windows, so they must share it.
    /// </summary>
    static readonly Vector2 s_columnSize = new(560, 900);

    /// <summary>
    /// The order is that of the tabs in WritePage, where entry 0 dresses Tab1. A further flavour
    /// needs a further tab caption there, or the lookup of its tab has nothing to find.
    /// </summary>
    static readonly (string Icon, Words Name)[] s_flavours =
        [("Cn_Cherry", Words.Ev_Box_Red), ("Cn_Blueberry", Words.Ev_Box_Blue), ("Cn_Lemon", Words.Ev_Box_Yellow)];

    /// <summary>
    /// Where pebbles lie in the machine's globe, from the bottom up, in coordinates of the globe's drawing.
    /// </summary>
    static readonly (int X, int Y)[] s_pebblePositions =
    [
        (98, 215), (127, 208), (149, 202), (177, 201), (60, 190), (85, 189), (192, 184), (111, 183), (152, 176),
        (93, 166), (67, 166), (206, 164), (117, 160),
        (179, 155), (46, 152), (157, 149),
        (136, 146), (216, 141), (192, 137), (74, 135), (52, 130), (164, 128), (94, 123), (125, 121), (206, 120),
        (38, 111), (63, 104), (187, 101), (160, 100),
        (95, 94), (208, 93), (132, 92),
    ];

    /// <summary>
    /// Only registers the methods and builds nothing itself, as the book is given the methods and
    /// not their results.
    /// </summary>
    public void Write(TemplateBook templates)
    {
        templates.Add(AppSceneEventGacha.GACHA_MAIN_PATH, WritePage);
        templates.Add(AppSceneEventGacha.GACHA_ITEM_PATH, WriteRow);
        templates.Add(AppSceneEventGacha.GACHA_RESULT_DIALOG_PATH, WriteResults);
        templates.Add(AppSceneEventGacha.GACHA_CAPSULE_FILTER_PATH, WriteFilter);
        templates.Add(AppSceneEventGacha.GACHA_CAPSULE_PATH, WriteCapsule);
        templates.Add(AppSceneEventGacha.GACHA_CAPSULE_SET_PATH, WriteCapsuleSet);
    }

    /// <summary>
    /// The lids that pile up are 42 apart but 69 high, so each overlaps the one below it. The first
    /// sits at 246 and the second at 288, and the growing depth puts each later lid in front.
    /// </summary>
    static void WriteFilter(TemplateMaker t)
    {
        t.Add<EventGachaFilter>().Add<Panel>().Animate(CapsuleMoves.Filter);
        // Taps anywhere in the window land here, because the area is as large as the shade.
        t.Group("Col").AddTouchArea(CoverSize, CoverSize, depth: 20);
        t.Sprite("Shade", "White", 0, 0, w: CoverSize, h: CoverSize, Paint.Dim);
        // Pebblo sits on the window's lower edge.
        var pebblosSeat = t.Edge(UIAnchor.Side.BottomRight, -138, 8).GrowUpright(1.6f, x: -54).Group("Seat");
        pebblosSeat.Group("LinkPebblo").Object.Scale = new(0.8f, 0.8f, 1);
        // The tops of opened capsules pile up over Pebblo.
        for (int i = 0; i < EventGachaFilter.MaxCapsuleTopCount; i++)
            pebblosSeat.Group($"PebbloLid{i + 1}", 26, 246 + i * 42).Animate(CapsuleMoves.CapsuleTop)
                .Sprite("Sprite", "Pebble_Top_Cherry", 0, 0, w: 132, h: 69).BringForward(300 + i);
        // The hint starts switched off, and no clip of the filter turns it on.
        var hint = t.Sprite("TapHint", "Plate_Night", 0, -236, w: 220, h: 42).BringForward(8).UprightScale(1.6f).Off();
        hint.Label("Text", "Tap to go on", Letters.Body.WithColour(Paint.PaperWhite), 0, 1)
            .Says(FixedStringAppStringDialog.ID.Di_Tap).BringForward(8);
    }

    static void WriteCapsule(TemplateMaker t)
    {
        t.Add<EventGachaCapsuleSingle>().Add<Panel>();
        // The glow is a sibling of the moving capsule and not its child, so it stays in place
        // while the capsule rolls in. Its clips change only its tint.
        t.Sprite("Light", "Glow", 0, 0, w: 520, h: 520).Animate(CapsuleMoves.SeamGlow);
        // Arrival and Capsule both move and turn their own object. On two nested groups their
        // motions add up, while on one group they would compete for the same position and
        // rotation.
        var capsule = t.Group("CapsuleMovement").Animate(CapsuleMoves.Arrival).Group("Capsule");
        capsule.Sprite("Ray", "Sun", 0, 60, w: 640, h: 640, Paint.LampPale.WithAlpha(0.45f));
        foreach (int side in (int[])[-1, 1])
        {
            // Lamp1 hangs on the left at -170 and Lamp2 on the right at 170. The clips light Lamp1
            // first, at 0.6, and Lamp2 at 0.78.
            var lamp = capsule.Group(side < 0 ? "Lamp1" : "Lamp2", side * 170, 120);
            lamp.Sprite("Glow", "Glow", 0, -14, w: 190, h: 190, Paint.Lamp.WithAlpha(0.8f));
            // With its middle at 1030 and a height of 2000, the cord starts 30 above the lamp's
            // centre and runs up to 2030, far enough that its upper end isn't seen.
            lamp.Sprite("Cord", "White", 0, 1030, w: 4, h: 2000, Paint.Shadow);
            lamp.Sprite("Bulb", "Pebble_Lamp");
        }
        AddCapsule(capsule, scale: 1, thingSize: 132);
        // The star and the bands hang on Top, so they fly off with the lid when the capsule opens.
        // This needs AddCapsule to have made Top first.
        capsule.FindChild("Top").Sprite("Star", "Star", 0, 40, w: 74, h: 74, Paint.Lamp);
        capsule.FindChild("Top").Sprite("BandR", "Pebble_Band", 0, -22, w: 150, h: 18, Colour.Parse("2FA79B"));
        capsule.FindChild("Top").Sprite("BandSR", "Pebble_Band", 0, -22, w: 150, h: 18, Colour.Parse("8A54D6"));
        capsule.Animate(CapsuleMoves.Capsule);
        t.Particles("PaperScraps", maxCount: 60, static particles =>
        {
            particles.Life = Between(1, 1.9f);
            particles.Speed = Between(380, 900);
            particles.Direction = Between(50, 130);
            particles.Pull = new(0, -900);
            particles.Spin = Between(-300, 300);
            particles.LastTint = Quorel.Engine.Drawing.Colour.White.WithAlpha(0);
        }, "Tap_Strip", "Tap_Petal", "Tap_Star").BringForward(20);
    }

    static void WriteCapsuleSet(TemplateMaker t)
    {
        t.Add<EventGachaCapsuleMulti>().Add<Panel>();
        // The outer group slides the whole tray in and out, and the inner one shivers. Both change
        // a position, so each needs a group of its own.
        var tray = t.Group("Set", 0, -20).Animate(CapsuleMoves.Tray).Group("TrayShiver").Animate(CapsuleMoves.Shiver);
        tray.Sprite("Tray", "Pebble_Tray", 0, 0, w: 760, h: 330);
        for (int i = 0; i < AppSceneEventGacha.MaxDrawCount; i++)
        {
            int column = i % 5, line = i / 5;
            var capsule = tray.Group($"Capsule{i + 1}", -288 + column * 144, 96 - line * 128)
                .Add<EventGachaCapsuleMulti.PebbponCapsule>();
            // The body is added inside this group, so a rare capsule trembles together with its
            // glow, while CapsuleInTray drops the body on its own.
            var glow = capsule.Group("Light").Animate(CapsuleMoves.GlowInTray);
            glow.Sprite("Glow", "Glow", 0, 0, w: 210, h: 210);
            AddCapsule(glow.Group("Body"), scale: 0.6f, thingSize: 76).Animate(CapsuleMoves.CapsuleInTray);
        }
    }

    /// <summary>Adds a capsule: a half with a lid, and the thing that sits in it.</summary>
    static TemplateMaker AddCapsule(TemplateMaker t, float scale, float thingSize)
    {
        // The thing's size is taken as given and isn't multiplied by the scale, which affects only
        // its offset and the two halves.
        t.Group("Item", 0, 44 * scale).Picture("Img", w: thingSize, h: thingSize);
        // At scale 1 this half reaches from -82 to 2 and the lid from -2 to 82. The overlap of 4
        // keeps the seam closed, and it shrinks with the scale.
        t.Sprite("Half", "Pebble_Half", 0, -40 * scale, w: 160 * scale, h: 84 * scale);
        t.Group("Top", 0, 40 * scale).Sprite("Lid", "Pebble_Top_Cherry", 0, 0, w: 160 * scale, h: 84 * scale);
        return t;
    }

    static void WritePage(TemplateMaker t)
    {
        t.Add<EventGachaMain>();
        // In upright windows the machine stands above the list of the things in its capsules.
        var quay = t.Group("Quay", -340, -6)
            .UprightInColumn(-92, 216, columnSize: s_columnSize)
            .Group("Left").Add<CommonAnimatorObject>().Animate(Moves.FromLeft);
        var counter = quay.UprightOnly("Counter");
        // The front reaches up to -222 and the counter's top down to -234, so no gap shows between
        // them.
        counter.Sprite("Front", "White", 92, -262, w: 512, h: 80, Colour.Parse("B97A36")).SendBack(2);
        counter.Sprite("Top", "White", 92, -218, w: 1600, h: 32, Colour.Parse("E2AE63")).SendBack(2);
        // The clips of Machine look for "Machine" and "LinkPebblo" directly below this group.
        var booth = quay.Group("Booth").Animate(CapsuleMoves.Machine);
        AddMachine(booth.Group("Machine"));
        booth.Group("LinkPebblo", 226, -214).Object.Scale = new(0.56f, 0.56f, 1);
        var info = quay.Board("Info", w: 190, h: 172, x: 250, y: 152, isDark: true);
        info.Label("PointTitle", "Claps to spend",
            Letters.Secondary.WithColour(Paint.Paper), -76, 58, align: TextAlign.Left)
            .Says(Words.Ev_HaveGachaPt);
        info.Sprite("Clap", "Cn_Clap", -58, 24, w: 34, h: 34);
        info.Label("Point", "12,640", Letters.Name.WithColour(Paint.Lamp), -34, 24, align: TextAlign.Left);
        info.Label("BoxName", "Cherry", Letters.Secondary.WithColour(Paint.Paper), -76, -18, align: TextAlign.Left);
        info.Sprite("BoxIcon", "Cn_Cherry", -58, -52, w: 34, h: 34);
        info.Label("BoxCount", "33/50", Letters.Name.WithColour(Paint.Lamp), -34, -52, align: TextAlign.Left);

        var sheet = new ColumnSheet(t, "Sheet", w: 524, x: 283, edges: (Top: 146, Bottom: 190), s_columnSize,
            uprightEdges: (Top: -76, Bottom: -358));
        var list = sheet.Panel.List("List", w: RowWidth, h: 290, cellWidth: RowWidth, cellHeight: RowHeight, x: 273);
        sheet.Fill(list, top: 10, bottom: 12).Add<CommonCamScrollView>();
        var tabs = sheet.AtTop(34).TabStrip<CommonTab>("Tab", -174, 0, w: 170, "Cherry", "Blueberry", "Lemon")
            .BringForward(4);
        for (int i = 0; i < s_flavours.Length; i++)
        {
            var buttonFace = tabs.FindChild($"Tab{i + 1}/Ctrl_Btn");
            buttonFace.Says(s_flavours[i].Name);
            // Shifts the caption from where the tab strip has put it, to make room for the icon on
            // its left.
            buttonFace.FindChild("Label").Object.Position += new Vector3(16, 0, 0);
            buttonFace.Sprite("Icon", s_flavours[i].Icon, -60, 0, w: 32, h: 32).BringForward(4);
        }
        var bottomBar = sheet.AtBottom(-46).BringForward(4);
        // The two buttons fill the sheet's width of 524: this one reaches from -262 to -20, the
        // next from -3 to 261.
        AddDrawButton(bottomBar, "One", "Draw One", TicketLook.Negative, -141, w: 242);
        AddDrawButton(bottomBar, "Many", "Draw Ten", TicketLook.Positive, 129, w: 264);
    }

    /// <summary>Adds the Pebble Machine. The more capsules are left, the more pebbles lie in its globe.</summary>
    static void AddMachine(TemplateMaker t)
    {
        const int drawingMiddleX = 130, drawingMiddleY = 215; // the machine's middle, in the drawing of its globe
        t.Add<EventGachaGlobe>().Sprite("Body", "Pebble_Stand");
        for (int i = 0; i < s_pebblePositions.Length; i++)
        {
            var (x, y) = s_pebblePositions[i];
            // The pebbles lie as they fell, each at another angle.
            float tilt = TemplateMaker.PseudoRandom(i, step: 47, range: 70) - 35;
            // The drawing counts y downwards and the template upwards, hence the swapped
            // subtraction. The first pebble, (98, 215), lands at (-32, 0), and the last, (132,
            // 92), at (2, 123).
            t.Sprite($"Capsule{i + 1}", "Pebble_Small_Cherry", x - drawingMiddleX, drawingMiddleY - y)
                .Rotate(tilt);
        }
        // Starts inside the globe. Only the clip Enter shows it, and the other clips of the
        // machine hide it.
        t.Sprite("FallingCapsule", "Pebble_Small_Cherry", 0, 150);
        t.Sprite("Glass", "Pebble_Glass", 0, 87);
        t.Sprite("Handle", "Pebble_Handle", 0, -130);
        t.Sprite("ClosedChute", "Pebble_Mouth", 0, -180);
        t.Sprite("OpenChute", "Pebble_Gape", 0, -184);
        // Stays hidden in each clip but Refill, which shows it while the lights are low.
        t.Sprite("Nightcap", "Nightcap", 8, 232);
    }

    static void AddDrawButton(TemplateMaker t, string name, string text, TicketLook look, float x, float w)
    {
        // The component goes on the ticket itself, but the price and the caption go on its inner
        // face, which is what FindChild returns.
        var buttonFace = t.Ticket("Btn" + name, "", look, x, 0, w: w).BringForward(4)
            .Add<EventGachaMain.PlayGachaButton>()
            .FindChild("Ctrl_Btn");
        buttonFace.Sprite("Clap", "Cn_Clap", -34, -10, w: 26, h: 26).BringForward(6);
        buttonFace.Label("Price", "100", Letters.BodyBold, -14, -10, align: TextAlign.Left).BringForward(6);
        buttonFace.Label("Text", text, Letters.BodyBold, 0, 15).BringForward(6);
    }

    static void WriteRow(TemplateMaker t)
    {
        t.Add<EventGachaItem>().ListItem(RowWidth, RowHeight);
        // A little smaller than the cell, which leaves a gap of 8 between rows.
        var row = t.Sprite("Base", "Row_0", 0, 0, w: RowWidth - 6, h: RowHeight - 8).AddTouchArea().SendBack(10);
        row.Picture("Img", w: 54, h: 54, x: -196, y: 2);
        row.Label("Name", "Harbour Log", Letters.BodyBold, -156, 14, w: 300, align: TextAlign.Left);
        row.Label("Quantity", "×2", Letters.Secondary, -156, -14, align: TextAlign.Left);
        row.Label("Stock", "3/4", Letters.BodyBold, 218, 1, align: TextAlign.Right);
        var mark = row.Group("Mark", 100, -14);
        mark.Object.Scale = new(0.8f, 0.8f, 1);
        mark.Sprite("Frame", "Pebble_Taken");
        mark.Label("Text", "TAKEN", Letters.BodyBold.WithColour(Paint.CurtainBright), 0, 0).Rotate(5)
            .Says(Words.Ev_Taken);
    }

    static void WriteResults(TemplateMaker t)
    {
        t.Add<EventGachaResultDialog>().UprightWindow(height: 960);
        for (int i = 0; i < AppSceneEventGacha.MaxDrawCount; i++)
        {
            // Five cards to a line, with column 2 in the middle: i = 7 gives x = 0 and y = 120 -
            // 176 = -56. Cards are 184 by 168, so gaps of 10 and 8 remain.
            int column = i % 5, line = i / 5;
            var item = t.Group($"Item{i + 1}", (column - 2) * 194, 120 - line * 176)
                .Add<EventGachaResultDialog.ResultItem>();
            var card = item.Group("Anime").Animate(Moves.Window).Sprite("Paper", "Row_0", 0, 0, w: 184, h: 168);
            card.Sprite("Lid", "CapsuleLid_Cherry", 0, 48, w: 76, h: 42);
            card.Picture("Img", w: 70, h: 70, x: 0, y: 24);
            card.Label("Name", "Harbour Log", Letters.BodyBold, 0, -34, w: 168);
            card.Label("Num", "×2", Letters.Secondary, 0, -59);
            card.Sprite("Rarity", "Rarity_SR", -66, 62);
            card.Badge("New", BadgeOf.New, 66, 74);
        }
        // The second pair of coordinates is for upright windows, where the labels move inwards and
        // down.
        t.Label("BoxName", "Cherry", Letters.Secondary, -486, -186, align: TextAlign.Left).UprightAt(-276, -328);
        t.Label("BoxCount", "23/50", Letters.BodyBold, -486, -210, align: TextAlign.Left).UprightAt(-276, -354);
        t.Label("PointTitle", "Claps to spend", Letters.Secondary, 486, -186, align: TextAlign.Right)
            .UprightAt(276, -328)
            .Says(Words.Ev_HaveGachaPt);
        t.Label("Point", "11,640", Letters.BodyBold, 486, -210, align: TextAlign.Right).UprightAt(276, -354);
    }
}
