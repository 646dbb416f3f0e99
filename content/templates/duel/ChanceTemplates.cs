using System.Numerics;
using Quorel.Engine.Drawing;
using Quorel.Engine.Motion;
using Quorel.Engine.Widgets;
using Quorel.Features.Duel;
using Quorel.Features.Duel.Chance;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Words = Quorel.Text.FixedStringAppStringEtudeMain.ID;

namespace Quorel.Content.Templates.Duel;

/// <summary>The chance in a duel: a top hat rolls in, four cards hop out, and at the end what is left.</summary>
public sealed class ChanceTemplates : ITemplates
{
    const int CardCount = 4, GiftCount = 4;

    /// <summary>How much larger the cards and the hat are in upright windows.</summary>
    const float UprightScale = 1.35f;

    /// <summary>The states of each card, which comes out of the opening of the hat.</summary>
    static readonly StateSet[] s_cards =
        [.. Enumerable.Range(0, CardCount).Select(static i => CreateCardStates(i, new((1.5f - i) * 200, -250)))];

    static readonly StateSet s_lift = new("Lift", "Off",
    [
        new("Off", 0, false, []),
        new("Up", 0.12f, false,
            [new("", "Position.Y", true, [new(0, 0), new(0.12f, 30, Ease.Out)]),
                new("Swap", "Active", false, [new(0, 1)])]),
        new("Down", 0.12f, false, [new("", "Position.Y", true, [new(0, 30), new(0.12f, 0, Ease.Swing)])]),
    ]);

    /// <summary>
    /// The way of the hat: it rolls on its brim, slower and slower, falls over and stands up. At the end it comes
    /// towards the player.
    /// </summary>
    static readonly StateSet s_rolls = new("RollingHat", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("Cutin_In", 1.1f, false,
        [
            new("Hat", "Position.X", true, [new(0, -900), new(0.6f, 0, Ease.Out)]),
                new("Hat", "Rotation", true,
                    [new(0, new Vector3(0, 0, 640)), new(0.6f, new Vector3(0, 0, 90), Ease.Out),
                        new(0.85f, new Vector3(0, 0, 90)), new(1.1f, default, Ease.Swing)]),
            new("Word", "Value", true, [new(0, -1), new(0.9f, -1), new(1.1f, 0)]),
            new("Dark", "Value", true, [new(0, -1), new(0.3f, 0)]),
        ]),
        // The screen stays dark, as the next page is dark, too.
        new("Cutin_Out", 0.3f, false,
        [
            new("Hat", "Scale", true, [new(0, default), new(0.3f, new Vector3(4, 4, 0), Ease.In)]),
            new("Hat", "Value", true, [new(0.12f, 0), new(0.3f, -1)]),
            new("Word", "Value", true, [new(0.12f, 0), new(0.3f, -1)]),
        ]),
    ]);

    /// <summary>Each thing hops up from its place on the paper.</summary>
    static readonly StateSet s_drops = new("HatDrop", "Off",
    [
        new("Off", 0, false, [Moves.Hidden()]),
        new("Change", 0.35f, false,
            [new("", "Value", true, [new(0, -1), new(0.06f, 0)]),
                new("", "Scale", true,
                    [new(0, new Vector3(-0.7f, -0.7f, 0)), new(0.35f, default, Ease.Swing)])]),
        new("After", 0, false, []),
    ]);

    static readonly StateSet s_reward = new("Stalls", "Off",
        [new("Off", 0, false, [Moves.Hidden()]),
            new("In", 0.5f, false,
                [new("", "Value", true, [new(0, -1), new(0.1f, 0)]),
                    new("", "Scale", true, [new(0, new Vector3(-0.5f, -0.5f, 0)), new(0.5f, default, Ease.Swing)]),
                    new("Hat", "Rotation", true,
                        [new(0, new Vector3(0, 0, 180)), new(0.5f, new Vector3(0, 0, 310), Ease.InOut)]),
                    new("Air", "Active", false, [new(0, 0, Ease.Hold), new(0.25f, 1, Ease.Hold)])])]);

    static StateSet CreateCardStates(int number, Vector2 hatPosition)
    {
        ClipTrack gone = Moves.Hidden(), covered = new("Back", "Active", false, [new(0, 1)]);
        return new($"ChanceCard{number}", "Off",
        [
            new("Off", 0, false, [gone]),
            new("In_Back", 0.35f, false,
            [
                covered,
                new("", "Position", true,
                    [new(0, new(hatPosition.X, hatPosition.Y)), new(0.2f, new(hatPosition.X / 3, 40), Ease.Out),
                        new(0.35f, default, Ease.In)]),
                new("", "Rotation", true, [new(0, new Vector3(0, 0, 360)), new(0.35f, default, Ease.Out)]),
                    new("", "Scale", true, [new(0, new Vector3(-0.7f, -0.7f, 0)), new(0.3f, default)]),
            ]),
            new("Chg_BtoF", 0.2f, false,
                [new("Back", "Active", false, [new(0, 1), new(0.0999f, 1), new(0.1f, 0)]),
                    new("", "Scale.X", true, [new(0, 0), new(0.1f, -0.97f), new(0.2f, 0)])]),
            new("On_Front", 0.1f, false, []),
            new("Out_Front", 0.25f, false,
                [new("", "Position", true,
                    [new(0, default), new(0.1f, new(hatPosition.X / 4, 50), Ease.Out),
                        new(0.25f, new(hatPosition.X, hatPosition.Y), Ease.In)]),
                    new("", "Rotation", true, [new(0, default), new(0.25f, new Vector3(0, 0, 180))]),
                new("", "Scale", true, [new(0.1f, default), new(0.25f, new Vector3(-0.8f, -0.8f, 0))]),
                    new("", "Value", true, [new(0.2f, 0), new(0.25f, -1)])]),
            // Cards that are alike hop towards each other, twice.
            new("Shine", 0.6f, false,
                [new("Glow", "Active", false, [new(0, 1)]),
                    new("", "Position", true,
                        [new(0, default), new(0.15f, new(hatPosition.X > 0 ? 12 : -12, 14), Ease.Out),
                            new(0.3f, default, Ease.In),
                            new(0.45f, new(hatPosition.X > 0 ? 12 : -12, 14), Ease.Out),
                            new(0.6f, default, Ease.In)])]),
        ]);
    }

    public void Write(TemplateBook book)
    {
        book.Add(EtudeChanceMain.Path, AddChance);
        book.Add(EtudeChanceCutin.Path, static t =>
        {
            t.Add<EtudeChanceCutin>();
            var all = t.GrowUpright(1.5f).Group("All").Moves(s_rolls);
            all.Sprite("Dark", "White", 0, 0, 4000, 4000, Paint.Shadow.WithAlpha(0.62f));
            all.Sprite("Hat", "Hat_Small", 0, -200, 225, 180);
            all.Group("Word", 0, 110).TitlePlate("Plate", "The hat goes round", w: 460).Says(Words.Etm_ChanceCutin01);
        });
        book.Add(EtudeChanceRewardMain.Path, static t =>
        {
            t.Add<EtudeChanceRewardMain>();
            var front = t.Group("Front").Add<Panel>(static panel => panel.Depth = 40);
            front.Sprite("Dark", "White", 0, 0, 4000, 4000, Paint.Shadow.WithAlpha(0.6f));
            var all = front.GrowUpright(1.5f).Group("All", 0, 20).Moves(s_reward);
            all.Sprite("Hat", "Hat_Small", 0, 80, 300, 240);
            all.TitlePlate("Plate", "From the stalls", y: -110, w: 420).Says(Words.Etm_Chance07);
            // What is left in the hat falls out when it is tilted.
            var air = all.Group("Air", -110, 30).Add<EffectPlayer>().Off();
            AddSpilt("Paper", 50, "Paper_1", "Paper_2", "Paper_3", "Paper_4");
            AddSpilt("Gifts", 20, "Cn_Heart", "Cn_Posy");

            void AddSpilt(string name, int count, params string[] sprites) => air.Particles(name, count, gifts =>
            {
                (gifts.Rate, gifts.Life, gifts.Speed, gifts.Direction, gifts.Pull, gifts.Spin, gifts.Spread) =
                    (count, new(0.9f, 1.3f), new(120, 460), new(150, 230), new(0, -620), new(-200, 200), new(60, 60));
                (gifts.FirstTint, gifts.LastTint, gifts.Growth) = (Colour.White, Colour.White, new(1.4f));
            }, sprites).BringForward(4);
        });
        book.Add(EtudeChanceResultMain.Path, static t =>
        {
            // In upright windows the arrow for the last tap is below the row.
            var row = DuelTemplates.AddPointsPaper<EtudeChanceResultMain>(t, 42, 172, 1.42f, 150).Group("Row");
            for (int i = 1; i <= GiftCount; i++)
            {
                var item = row.Group($"Item{i}", (i - 1) * 146, -108).Add<EtudeChanceDropItem>().Moves(s_drops);
                item.Picture("Image", 48, 48, -28);
                item.Label("Num", "×1,000", Letters.Name, 2, 0, align: TextAlign.Left);
            }
        });
    }

    static void AddChance(TemplateMaker t)
    {
        t.Add<EtudeChanceMain>().Add<EtudeChanceCardIconGroup>().Add<Panel>(static panel => panel.Depth = 30);
        t.Sprite("Dark", "White", 0, 0, 4000, 4000, Paint.Shadow.WithAlpha(0.62f)).AddTouchArea();
        t.Edge(UIAnchor.Side.Top).Sprite("Valance", "Valance", 0, -34, 2560)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled).BringForward(2);
        t.Edge(UIAnchor.Side.Top, 0, -32).GrowUpright(1.5f, 0, -40).TitlePlate("Title", "The hat goes round")
            .Says(Words.Etm_ChanceCutin01).BringForward(4);
        var hat = t.Edge(UIAnchor.Side.Bottom).GrowUpright(UprightScale, 158 * UprightScale).Group("Hat", -158, 130)
            .Moves(Moves.FromBottom, "Off");
        // Both pictures have the same brim.
        hat.Sprite("Behind", "Hat_Back").BringForward(2);
        hat.Sprite("Front", "Hat_Front", 0, -85).BringForward(20);
        for (int i = 0; i < CardCount; i++)
        {
            float x = -447 + i * 197;
            var card = t.Group($"Card{i + 1}", x, 84 + i % 2 * 14)
                // In upright windows the cards are as near to the hat, below the list of what they pay.
                .UprightBy((i - 1.5f) * 270 - x, -564, UprightScale)
                .Rotate(i % 2 == 0 ? 3 : -2).Add<EtudeChanceCardIcon>();
            var lift = card.Group("Lift").Moves(s_lift);
            var body = lift.Group("Card").Moves(s_cards[i]);
            body.Sprite("Glow", "ChanceFrame01").Off().BringForward(8);
            body.Sprite("Front", "ChanceCard_01").BringForward(10);
            body.Picture("Face", 178, 138, 0, 24, "Img/Chr10/Chr10_047_001.png").BringForward(11);
            body.Sprite("Disguise", "Chance_Disguise", 0, 10).Off().BringForward(12);
            body.Label("Name", "A gentleman", Letters.BodyBold, 0, -92).BringForward(11);
            body.Sprite("Back", "ChanceCard_Back").Off().BringForward(13);
            lift.Sprite("Swap", "Name_Plate", 0, -46, 150, 0, Paint.Curtain).Off().BringForward(14)
                .Label("SwapText", "Swap", Letters.BodyBold.WithColour(Paint.PaperWhite), 0, 1)
                .Says(Words.Etm_Chance06);
            card.Group("Touch").AddTouchArea(188, 251);
        }
        var pay = t.Board("Pay", 288, 300, 410, 62).UprightBy(-410, 100, 1.5f).BringForward(6);
        pay.Label("PayTitle", "Alike pays", Letters.Name.WithColour(Paint.Curtain), 0, 112).Says(Words.Etm_Chance01);
        Words[] prices = [Words.Etm_Chance03, Words.Etm_Chance04, Words.Etm_Chance05];
        for (int i = 0; i < prices.Length; i++)
        {
            float y = 42 - i * 64;
            for (int card = 0; card < i + 2; card++)
                pay.Sprite($"Alike{i + 1}_{card + 1}", "ChanceCard_Back", -106 + card * 31, y, 29, 39).BringForward(2);
            pay.Label($"Price{i + 1}", "250 claps", Letters.Body, 122, y, align: TextAlign.Right).Says(prices[i]);
        }
        pay.Label("Pairs", "Two pairs pay like three.", Letters.Secondary, 0, -126).Says(Words.Etm_ChancePairs);
        t.Ticket("BtnChange", "Keep all", TicketLook.Positive, 410, -146, w: 288).UprightBy(-410, -56, 1.5f)
            .BringForward(6);
        // The hint stands between the cards and the hat.
        var hint = t.Group("HintPlace", -151, -94).UprightBy(151, -628, UprightScale)
            .Sprite("Hint", "Plate_Night", 0, 0, 480, 62).BringForward(24);
        hint.Label("HintText", "Tap what you want to swap.\nYou can do that once.",
            Letters.Secondary.WithColour(Paint.PaperWhite) with { LineHeight = 24 }, 0, 0, 460, 54)
            .Says(Words.Etm_Chance02);
    }
}
