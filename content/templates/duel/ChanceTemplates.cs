/*
 * Builds the screens of the chance: the cut-in with the rolling hat, the table with four cards,
 * the gifts from the stalls and the row of results. Write registers a builder for each under the
 * path that its component declares. The builders attach the static state sets to the groups they
 * make, and the clips reach parts such as Hat, Word, Swap, Back and Glow by name, so names and
 * clips must change together. Clips made with ChangeBy add to the place or size given by the
 * builder. The table depends on one more agreement: the way of each card in s_cardStates has to
 * end at the hat that AddChance places.
 */
using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Duel.Chance;
using Quorel.Ui.Core;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringEtudeMain.ID;

namespace Quorel.Content.Templates.Duel;

/// <summary>The chance in a duel: a top hat rolls in, four cards hop out, and at the end what is left.</summary>
public sealed class ChanceTemplates : ITemplates
{
    /// <summary>
    /// The 1.5f in s_cardStates and in AddChance is the middle of the card indexes 0 to 3. Another
    /// CardCount needs another middle in both places, or the row is no longer centred on the hat.
    /// </summary>
    const int CardCount = 4, GiftCount = 4;

    /// <summary>How much larger the cards and the hat are in upright windows.</summary>
    const float UprightScale = 1.35f;

    /// <summary>The states of each card, which comes out of the opening of the hat.</summary>
    static readonly StateSet[] s_cardStates =
        [.. Enumerable.Range(0, CardCount).Select(static i =>
            CreateCardStates(cardNumber: i, hatPosition: new((1.5f - i) * 200, -250)))];

    /// <summary>
    /// This set moves the group around the card, while s_cardStates moves the card inside it. Both
    /// change a position, and on separate objects they add up instead of overwriting each other.
    /// </summary>
    static readonly StateSet s_cardLift = new("Lift", "Off",
    [
        Clip("Off", duration: 0),
        Clip("Up", 0.12f,
            ChangeBy(Self, "Position.Y", At(0, 0), At(0.12f, 30, Ease.Out)),
            SetTo("Swap", "Active", At(0, true))),
        Clip("Down", 0.12f, ChangeBy(Self, "Position.Y", At(0, 30), At(0.12f, 0, Ease.Swing))),
    ]);

    /// <summary>
    /// The way of the hat: it rolls on its brim, slower and slower, falls over and stands up. At the end it comes
    /// towards the player.
    /// </summary>
    static readonly StateSet s_rollingHatStates = new("RollingHat", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Cutin_In", 1.1f,
            ChangeBy("Hat", "Position.X", At(0, -900), At(0.6f, 0, Ease.Out)),
            Rotate("Hat", At(0, 640), At(0.6f, 90, Ease.Out), At(0.85f, 90), At(1.1f, 0, Ease.Swing)),
            Fade("Word", At(0, Hidden), At(0.9f, Hidden), At(1.1f, Shown)),
            Fade("Dark", At(0, Hidden), At(0.3f, Shown))),
        // The dark ground doesn't fade, because the page that follows is dark, too.
        Clip("Cutin_Out", 0.3f,
            ChangeBy("Hat", "Scale", At(0, 0), At(0.3f, new(4, 4), Ease.In)),
            Fade("Hat", At(0.12f, Shown), At(0.3f, Hidden)),
            Fade("Word", At(0.12f, Shown), At(0.3f, Hidden))),
    ]);

    /// <summary>Each thing hops up from its place on the paper.</summary>
    static readonly StateSet s_thingHop = new("HatDrop", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("Change", 0.35f,
            Fade(Self, At(0, Hidden), At(0.06f, Shown)),
            ChangeBy(Self, "Scale", At(0, new(-0.7f, -0.7f)), At(0.35f, 0, Ease.Swing))),
        Clip("After", duration: 0),
    ]);

    /// <summary>
    /// The hat tilts from 180 to 310 degrees, and Air, which holds the particles, is switched on at
    /// 0.25 s, halfway through, so nothing falls out before the hat has turned.
    /// </summary>
    static readonly StateSet s_rewardStates = new("Stalls", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Clip("In", 0.5f,
            Fade(Self, At(0, Hidden), At(0.1f, Shown)),
            ChangeBy(Self, "Scale", At(0, new(-0.5f, -0.5f)), At(0.5f, 0, Ease.Swing)),
            Rotate("Hat", At(0, 180), At(0.5f, 310, Ease.InOut)),
            SetTo("Air", "Active", At(0, false, Ease.Hold), At(0.25f, true, Ease.Hold))),
    ]);

    /// <summary>
    /// Makes the states of one card. The number only serves the name; hatPosition is the way from
    /// the card's own place to the hat, which is (300, -250) for card 0 and (-300, -250) for card
    /// 3.
    /// </summary>
    static StateSet CreateCardStates(int cardNumber, Vector2 hatPosition)
    {
        ClipTrack hideTrack = Hide(), coverTrack = SetTo("Back", "Active", At(0, true));
        // Cards left of the hat have a positive X and hop right by 12; those on the right hop
        // left, so alike cards move towards the middle.
        float hopX = hatPosition.X > 0 ? 12 : -12;
        // Card 0 starts In_Back at (300, -250) with 0.3 of its size, peaks at (100, 40) after 0.2
        // s and lands at 0. Chg_BtoF narrows it to 1 - 0.97 = 0.03 of its width at 0.1 s, and Back
        // goes off at that moment, so the change of sides isn't seen; the key at 0.0999 keeps Back
        // on until then. Out_Front goes back to the hat and fades in the last 0.05 s.
        return new($"ChanceCard{cardNumber}", "Off",
        [
            Clip("Off", duration: 0, hideTrack),
            Clip("In_Back", 0.35f, coverTrack,
                ChangeBy(Self, "Position",
                    At(0, new(hatPosition.X, hatPosition.Y)),
                    At(0.2f, new(hatPosition.X / 3, 40), Ease.Out), At(0.35f, 0, Ease.In)),
                Rotate(Self, At(0, 360), At(0.35f, 0, Ease.Out)),
                ChangeBy(Self, "Scale", At(0, new(-0.7f, -0.7f)), At(0.3f, 0))),
            Clip("Chg_BtoF", 0.2f,
                SetTo("Back", "Active", At(0, true), At(0.0999f, true), At(0.1f, false)),
                ChangeBy(Self, "Scale.X", At(0, 0), At(0.1f, -0.97f), At(0.2f, 0))),
            Clip("On_Front", 0.1f),
            Clip("Out_Front", 0.25f,
                ChangeBy(Self, "Position",
                    At(0, 0), At(0.1f, new(hatPosition.X / 4, 50), Ease.Out),
                    At(0.25f, new(hatPosition.X, hatPosition.Y), Ease.In)),
                Rotate(Self, At(0, 0), At(0.25f, 180)),
                ChangeBy(Self, "Scale", At(0.1f, 0), At(0.25f, new(-0.8f, -0.8f))),
                Fade(Self, At(0.2f, Shown), At(0.25f, Hidden))),
            // Cards that are alike hop towards each other, twice.
            Clip("Shine", 0.6f,
                SetTo("Glow", "Active", At(0, true)),
                ChangeBy(Self, "Position",
                    At(0, 0), At(0.15f, new(hopX, 14), Ease.Out), At(0.3f, 0, Ease.In),
                    At(0.45f, new(hopX, 14), Ease.Out), At(0.6f, 0, Ease.In))),
        ]);
    }

    public void Write(TemplateBook templates)
    {
        templates.Add(EtudeChanceMain.Path, AddChance);
        templates.Add(EtudeChanceCutin.Path, WriteCutIn);
        templates.Add(EtudeChanceRewardMain.Path, WriteRewards);
        templates.Add(EtudeChanceResultMain.Path, WriteResult);
    }

    static void WriteCutIn(TemplateMaker t)
    {
        t.Add<EtudeChanceCutin>();
        // The states sit on the group that holds ground, hat and words, so Off hides all three at
        // once.
        var cutIn = t.GrowUpright(1.5f).Group("All").Animate(s_rollingHatStates);
        cutIn.Sprite("Dark", "White", 0, 0, w: 4000, h: 4000, Paint.Shadow.WithAlpha(0.62f));
        cutIn.Sprite("Hat", "Hat_Small", 0, -200, w: 225, h: 180);
        cutIn.Group("Word", 0, 110).TitlePlate("Plate", "The hat goes round", w: 460).Says(Words.Etm_ChanceCutin01);
    }

    void WriteRewards(TemplateMaker t)
    {
        t.Add<EtudeChanceRewardMain>();
        var frontLayer = t.Group("Front").Add<Panel>(static panel => panel.Depth = 40);
        frontLayer.Sprite("Dark", "White", 0, 0, w: 4000, h: 4000, Paint.Shadow.WithAlpha(0.6f));
        var rewards = frontLayer.GrowUpright(1.5f).Group("All", 0, 20).Animate(s_rewardStates);
        rewards.Sprite("Hat", "Hat_Small", 0, 80, w: 300, h: 240);
        rewards.TitlePlate("Plate", "From the stalls", y: -110, w: 420).Says(Words.Etm_Chance07);
        // What is left in the hat falls out when it is tilted.
        var thrownGifts = rewards.Group("Air", -110, 30).StartsParticles().Off();
        AddSpilledThings("Paper", thingCount: 50, "Paper_1", "Paper_2", "Paper_3", "Paper_4");
        AddSpilledThings("Gifts", thingCount: 20, "Cn_Heart", "Cn_Posy");

        // Reads thrownGifts from the method around it, so the calls must come after that group is
        // made.
        void AddSpilledThings(string name, int thingCount, params string[] sprites) =>
            thrownGifts.Particles(name, maxCount: thingCount, particles =>
        {
            // The rate equals maxCount, so the cap is about reached after one second: 50 papers a
            // second that live 0.9 to 1.3 s would make 45 to 65 at once, and maxCount holds them
            // at 50.
            particles.Rate = thingCount;
            particles.Life = Between(0.9f, 1.3f);
            particles.Speed = Between(120, 460);
            particles.Direction = Between(150, 230);
            particles.Pull = new(0, -620);
            particles.Spin = Between(-200, 200);
            particles.Spread = new(60, 60);
            (particles.FirstTint, particles.LastTint) = (Colour.White, Colour.White);
            particles.Growth = new(1.4f);
        }, sprites).BringForward(4);
    }

    static void WriteResult(TemplateMaker t)
    {
        // Upright windows have room below the row for the arrow that asks for the last tap.
        var row = DuelTemplates.AddPointsPaper<EtudeChanceResultMain>(t, depth: 42, h: 172,
            uprightScale: 1.42f, uprightRise: 150).Group("Row");
        for (int i = 1; i <= GiftCount; i++)
        {
            // Items stand at 0, 146, 292 and 438, counted from the row. Each is animated by
            // itself, so one can hop while the next is still hidden.
            var item = row.Group($"Item{i}", (i - 1) * 146, -108).Add<EtudeChanceDropItem>().Animate(s_thingHop);
            item.Picture("Image", w: 48, h: 48, x: -28);
            item.Label("Num", "×1,000", Letters.Name, 2, 0, align: TextAlign.Left);
        }
    }

    static void AddChance(TemplateMaker t)
    {
        t.Add<EtudeChanceMain>().Add<EtudeChanceCardIconGroup>().Add<Panel>(static panel => panel.Depth = 30);
        t.Sprite("Dark", "White", 0, 0, w: 4000, h: 4000, Paint.Shadow.WithAlpha(0.62f)).AddTouchArea();
        t.Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -34, w: 2560)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled).BringForward(2);
        t.Edge(UIAnchor.Side.Top, 0, -32).GrowUpright(1.5f, x: 0, y: -40).TitlePlate("Title", "The hat goes round")
            .Says(Words.Etm_ChanceCutin01).BringForward(4);
        // The offset of 158 * 1.35 cancels the -158 of the group inside, which is scaled as well,
        // so the hat stands in the middle of upright windows.
        var hat = t.Edge(UIAnchor.Side.Bottom).GrowUpright(UprightScale, x: 158 * UprightScale).Group("Hat", -158, 130)
            .Animate(Moves.FromBottom, firstState: "Off");
        // The cards come out between the back and the front of the hat, which are two pictures.
        hat.Sprite("Behind", "Hat_Back").BringForward(2);
        // The parts of the cards lie at 8 to 14, between Behind at 2 and this front at 20. A part
        // brought forward beyond 20 would show in front of the hat while the card comes out.
        hat.Sprite("Front", "Hat_Front", 0, -85).BringForward(20);
        for (int i = 0; i < CardCount; i++)
        {
            const float firstX = -447, distance = 197, uprightDistance = 270;
            // Wide cards stand at -447, -250, -53 and 144, and adding their ways of 300, 100, -100
            // and -300 gives -147 to -156, close to the hat at -158. Upright ones are 270 apart,
            // which is 200 * 1.35, so the scaled ways end exactly at the hat in the middle. A new
            // distance needs new ways in s_cardStates.
            float x = firstX + i * distance, uprightX = (i - 1.5f) * uprightDistance;
            var card = t.Group($"Card{i + 1}", x, 84 + i % 2 * 14)
                // In upright windows the cards also stand near the hat, below the list of what they pay.
                .UprightBy(uprightX - x, -564, UprightScale)
                .Rotate(i % 2 == 0 ? 3 : -2).Add<EtudeChanceCardIcon>();
            var liftedPart = card.Group("MarkedCardLift").Animate(s_cardLift);
            var body = liftedPart.Group("Card").Animate(s_cardStates[i]);
            body.Sprite("Glow", "ChanceFrame01").Off().BringForward(8);
            body.Sprite("Front", "ChanceCard_01").BringForward(10);
            body.Picture("Face", w: 162, h: 126, x: 0, y: 18, "Img/Chr10/Chr10_047_001.png").BringForward(11);
            body.Sprite("Moustache", "Chance_Disguise", 0, 5, w: 126, h: 126).Off().BringForward(12);
            body.Label("Name", "A gentleman", Letters.BodyBold, 0, -92).BringForward(11);
            // Back lies above face, name and moustache, so switching it on is enough to cover the
            // card, and switching it off shows what was set up below.
            body.Sprite("Back", "ChanceCard_Back").Off().BringForward(13);
            // Swap hangs on the lifted part and not on the body, so it rises with the card but
            // doesn't shrink or turn when the card changes sides.
            liftedPart.Sprite("Swap", "Name_Plate", 0, -46, w: 150, h: 0, Paint.Curtain).Off().BringForward(14)
                .Label("SwapText", "Swap", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1)
                .Says(Words.Etm_Chance06);
            // The touch area belongs to the outermost group, so it stays in place while the card
            // is lifted, hops or turns.
            card.Group("Touch").AddTouchArea(w: 188, h: 251);
        }
        var priceList = t.Board("Pay", w: 288, h: 300, x: 410, y: 62).UprightBy(-410, 100, scale: 1.5f).BringForward(6);
        priceList.Label("PayTitle", "Alike pays", Letters.Name.WithColour(Paint.Curtain), 0, 112)
            .Says(Words.Etm_Chance01);
        Words[] prices = [Words.Etm_Chance03, Words.Etm_Chance04, Words.Etm_Chance05];
        for (int i = 0; i < prices.Length; i++)
        {
            float y = 42 - i * 64;
            // The rows stand for two, three and four alike cards, in the order of prices. The
            // small cards begin at -106 and are 31 apart with a width of 29, so even four end near
            // 1, well before the price that is set flush right at 122.
            int alikeCount = i + 2;
            for (int card = 0; card < alikeCount; card++)
                priceList.Sprite($"Alike{i + 1}_{card + 1}", "ChanceCard_Back", -106 + card * 31, y, w: 29, h: 39)
                    .BringForward(2);
            priceList.Label($"Price{i + 1}", "250 claps", Letters.Body, 122, y, align: TextAlign.Right).Says(prices[i]);
        }
        priceList.Label("Pairs", "Two pairs pay like three.", Letters.Secondary, 0, -126).Says(Words.Etm_ChancePairs);
        t.Ticket("BtnChange", "Keep all", TicketLook.Positive, 410, -146, w: 288).UprightBy(-410, -56, scale: 1.5f)
            .BringForward(6);
        // The hint stands between the cards and the hat.
        var hint = t.Group("HintPlace", -151, -94).UprightBy(151, -628, UprightScale)
            .Sprite("Hint", "Plate_Night", 0, 0, w: 480, h: 62).BringForward(24);
        // Two lines of 24 need 48 units and fit into the height of 54; a third line would not.
        hint.Label("HintText", "Tap what you want to swap.\nYou can do that once.",
            Letters.Secondary.WithColour(Paint.PaperWhite) with { LineHeight = 24 }, 0, 0, w: 460, h: 54)
            .Says(Words.Etm_Chance02);
    }
}
