/*
 * Builds the object tree of one card under a given parent and hands the parts that change to its
 * UICard. Add creates the picture, frames, level, signs and badges first, and sets the UICard's
 * fields last, because these need the finished objects. Every frame a card can have is created in
 * advance and turned off, so showing a card means turning one on. Some parts are found again by
 * name, so names and nesting belong to the contract with UICard and the badge clips.
 */
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Text;
using Quorel.Engine.Widgets;
using Quorel.Text;
using Quorel.Ui.Cards;
using static Quorel.Content.Templates.ClipMaker;

namespace Quorel.Content.Templates.Cards;

/// <summary>A card in a cast, 162 x 216 units, for the templates of all screens that show casts.</summary>
public sealed class DeckCard : ITemplates
{
    /// <summary>
    /// Positions count from the card's middle, so its edges lie at -81 and 81 across, and at -108
    /// and 108 up.
    /// </summary>
    const float Width = 162, Height = 216;

    /// <summary>
    /// The clips find the badges by name below the object that carries the animator. "Loop" hides
    /// neither, so both show.
    /// </summary>
    static readonly StateSet s_badgeStates = new("DeckBadge", "Off",
    [
        Loop("Off", 0, Hide("Season"), Hide("SeasonR")),
        Loop("Loop", 0),
        Loop("On_Season", 0, Hide("SeasonR")),
        Loop("On_SeasonR", 0, Hide("Season")),
    ]);

    public void Write(TemplateBook templates) => templates.Add("Sample/DeckCard", t => Add(t, "Card"));

    public static TemplateMaker Add(TemplateMaker t, string name, float x = 0, float y = 0)
    {
        var card = t.Group(name, x, y).Add<UICard>();
        card.Picture("Img", w: Width - 8, h: Height - 8, path: "Img/Card05/Card05_000_000.png");
        var rarity = card.Group("Rarity");
        // The order of these loops decides the order of uiCard.rarity: three blooms for each
        // rarity, twelve frames in all. "SRB", for example, has index 2 * 3 + 1 = 7.
        foreach (var (rarityIndex, rarityName) in ((string[])["N", "R", "SR", "SSR"]).Index())
            for (int bloom = 0; bloom <= 2; bloom++)
            {
                char bloomLetter = "ABC"[bloom];
                var frame = rarity.Sprite($"{rarityName}{bloomLetter}",
                    "FrameM_" + rarityName, 0, 0, Width, Height).Off();
                frame.Sprite("Mark", "Rarity_" + rarityName, Width / 2 - 32, -Height / 2 + 26).BringForward(4);
                // Bloom A gets no sign, B one at x = 55, and C a second one at x = 25.
                for (int i = 0; i < bloom; i++)
                    frame.Sprite($"Bloom{i}", $"Plus02_Rarity0{rarityIndex + 1}",
                        Width / 2 - 26 - i * 30, -Height / 2 + 64, w: 34, h: 35);
            }
        var level = card.Group("Level", 0, -Height / 2 + 26);
        level.Sprite("Belt", "Belt_Level", 0, 0, w: Width - 12, h: 40);
        level.Label("Head", "Lv", NumberLetters, -Width / 2 + 18, 0, align: TextAlign.Left)
            .Says(FixedStringAppStringCmn.ID.Level);
        level.Label("Num", "72", NumberLetters, -Width / 2 + 44, 0, align: TextAlign.Left);
        level.Sprite("Max", "Badge_Max", -Width / 2 + 36, 30);
        card.Sprite("Class", "Icon_Class01", -Width / 2 + 24, Height / 2 - 24);
        card.Sprite("Type", "Icon_Type01", -Width / 2 + 24, Height / 2 - 66);
        var closeness = card.Group("Closeness", -Width / 2 + 24, 26);
        for (int heartNumber = 1; heartNumber <= 3; heartNumber++)
        {
            closeness.Sprite($"gaugeBase0{heartNumber}", "Cn_Heart", 0, heartNumber * -18, w: 20, h: 20,
                Paint.Shadow.WithAlpha(0.5f));
            // Lies exactly on its shadow, so that a partly filled heart leaves the rest of the
            // shadow visible.
            closeness.Sprite($"gauge0{heartNumber}", "Cn_Heart", 0, heartNumber * -18, w: 20, h: 20)
                .Set<Sprite>(sprite => sprite.FillWay = FillWay.Up);
        }
        // The table sits on "Favour" and the animator on "Badges" directly below it; m_uiTable is
        // later reached through that parent.
        var favourBadges = card.Group("Favour", Width / 2 - 24, Height / 2 - 44)
            .Add<Table>(table => table.Pivot = Pivot.Top).Group("Badges").Animate(s_badgeStates);
        favourBadges.Sprite("Season", "Badge_Season");
        favourBadges.Sprite("SeasonR", "Badge_SeasonR", 0, -36);
        // Halfway between the two badges: 46, where they stand at 64 and 28.
        var ring = card.Sprite("EffSeason", "Tap_Ring", Width / 2 - 24, Height / 2 - 62, w: 44, h: 44).Off();

        card.Set<UICard>(uiCard =>
        {
            uiCard.closeness = new() { parentCloseness = closeness.Object };
            uiCard.level = new() { parentLevel = level.Object };
            // Takes all children of the group, so anything else added to "Rarity" would shift the
            // indices.
            uiCard.rarity = [.. rarity.Object.Children];
            uiCard.bestSeason = new()
            {
                m_base = favourBadges.Object.FindChild("Season")!.Get<Sprite>()!, // for cards that an event favours
                m_baseR = favourBadges.Object.FindChild("SeasonR")!.Get<Sprite>()!, // for cards that an encore favours
                m_effSeason = ring.Object,
                m_uiTable = favourBadges.Object.Parent!.Get<Table>()!,
                m_boostAnime = favourBadges.Object.Get<Animator>()!,
            };
            uiCard.classSeason = card.Object.FindChild("Class")!.Get<Sprite>()!;
            uiCard.type = card.Object.FindChild("Type")!.Get<Sprite>()!;
        });
        return card;
    }

    static Letters NumberLetters =>
        Letters.BodyBold.WithColour(Paint.PaperWhite) with { Weight = FontWeight.ExtraBold };
}
