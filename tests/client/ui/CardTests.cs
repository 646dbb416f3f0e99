/*
 * Creates card widgets from their prefabs in a running test game and checks which badges, frames,
 * labels and stars they show. One test sets up a whole card for several units in turn, with the
 * event's favoured cards swapped in the master data before each. The other two call a card icon
 * directly. A part counts as shown by its Active flag, its animation state or a scale above zero,
 * depending on how the widget hides it.
 */
using Comm.Core.Api.GenericObjects.Master;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Engine.Widgets;
using Quorel.Ui.Cards;
using Quorel.Ui.Core;
using Badge = Quorel.Ui.Cards.UICardIcon.SeasonBadge;
using Unit = Quorel.Core.Sys.UnitType;

namespace Quorel.Tests.Ui;

[Collection("scene")]
public sealed class CardTests
{
    [Fact]
    public void A_card_in_a_unit_shows_what_counts_there()
    {
        using var game = TestGame.SignIn("full");
        var card = AppUIManager.CreateInstance("Sample/DeckCard", App.UI.Main, AppTag.Dynamic).FindFirst<UICard>()!;
        // Picks an SSR card with full bloom and the highest level, because the frame and the level
        // label are checked further down. First throws if the player "full" owns no such card.
        var bestCard = SysUser.User.u_card!.First(ownCard => SysMaster.GetCardObject(ownCard.card_id)
            is { rarity: (int)Sys.Rarity.SSR, bloom: Sys.BloomCountMax }
            && ownCard.card_level == SysMaster.GetCardMaxLevel(ownCard.card_id));
        const string noBadge = "";
        (Unit Unit, Badge[] Favours, string AnimationState, string SeasonBadge, string RevivalBadge)[] cases =
        [
            (Unit.Lesson, Favours: [Badge.BestSeasonLesson, Badge.PutiSeasonLesson],
                AnimationState: "On_Season", SeasonBadge: "Badge_SeasonL", RevivalBadge: noBadge),
            (Unit.Performance, Favours: [Badge.BestSeasonLesson, Badge.PutiSeasonLesson],
                AnimationState: "Off", SeasonBadge: noBadge, RevivalBadge: noBadge),
            (Unit.Performance, Favours: [Badge.PutiSeason, Badge.BestSeasonRevival],
                AnimationState: "Loop", SeasonBadge: "Badge_Season2", RevivalBadge: "Badge_SeasonR"),
            (Unit.Performance, Favours: [Badge.BestSeason],
                AnimationState: "On_Season", SeasonBadge: "Badge_Season", RevivalBadge: noBadge),
            (Unit.Performance, Favours: [Badge.PutiSeasonRevival],
                AnimationState: "On_SeasonR", SeasonBadge: noBadge, RevivalBadge: "Badge_SeasonR2"),
            (Unit.Work, Favours: [Badge.BestSeason],
                AnimationState: "Off", SeasonBadge: noBadge, RevivalBadge: noBadge),
        ];
        // A favour counts only in its own kind of unit: lesson badges do nothing in a performance,
        // and the plain season badge does nothing at work. A season and a revival favour together
        // give the state Loop, which goes with both badges.
        foreach (var (unit, favourBadges, animationState, seasonBadge, revivalBadge) in cases)
        {
            // Replaces the table of favoured cards, so that the card has exactly the favours of
            // this case. This must happen before Init, which chooses the badges.
            SysMaster.Instance.m_event_boost_card = [.. favourBadges.Select(favour => new MEventBoostCardObject
            {
                card_id = bestCard.card_id, boost_type = (int)favour
            })];
            card.Init(bestCard.card_no, AppTag.Dynamic, unit, showsBadgeEffect: false);
            Assert.Equal(animationState, card.bestSeason.m_boostAnime.State);
            var (seasonSprite, revivalSprite) = (card.bestSeason.m_base, card.bestSeason.m_baseR);
            // Names are compared only for badges that the case expects. For a badge that should
            // not be seen, the animation state checked above is the evidence.
            if (seasonBadge != noBadge) Assert.Equal(seasonBadge, seasonSprite.Name);
            if (revivalBadge != noBadge) Assert.Equal(revivalBadge, revivalSprite.Name);
            Assert.Equal(unit == Unit.Lesson, card.closeness.parentCloseness.Active);
        }
        const string frameOfFullBloom = "SSRC";
        // Compares the whole list of active frames, so a second frame left on would fail too.
        Assert.Equal([frameOfFullBloom], card.rarity.Where(frame => frame.Active).Select(frame => frame.Name));
        Assert.True(card.level.max.Enabled);

        // Without a card number the widget must clear what the last card showed. The unit is
        // Lesson because closeness is shown there for a real card, so its absence is due to the
        // missing card.
        card.Init(cardNumber: null, AppTag.Dynamic, Unit.Lesson, showsBadgeEffect: false);
        Assert.DoesNotContain(card.rarity, frame => frame.Active);
        Assert.False(card.level.parentLevel.Active || card.classSeason.Object.Active
            || card.closeness.parentCloseness.Active);
    }

    [Fact]
    public void A_complete_set_has_a_ring_around_its_badge()
    {
        using var game = TestGame.Start();
        var icon = AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, App.UI.Main, AppTag.Dynamic)
            .Get<UICardIcon>()!;
        // The same icon is used for both rounds, with true first, so the second also proves that a
        // ring already shown is taken away.
        foreach (bool isComplete in (bool[])[true, false])
        {
            icon.ShowSeason(Badge.BestSeason, isComplete);
            Assert.Equal(isComplete, icon.Object.FindNamed("Eff_Season")!.Scale.X > 0);
        }
    }

    [Fact]
    public void Stars_tell_of_bloom()
    {
        using var game = TestGame.Start();
        var icon = AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, App.UI.Main, AppTag.Dynamic)
            .Get<UICardIcon>()!;
        // The sprites are collected once. Hidden stars have a scale of zero, so each case filters
        // this list anew.
        var stars = icon.Object.FindNamed("Rarity")!.FindAll<Sprite>();
        // The last star of the rarest cards is a special one.
        foreach (var (rarity, bloom, starSpriteNumbers) in new[]
        {
            (Rarity: 3, Bloom: 0, StarSpriteNumbers: ""),
            (Rarity: 3, Bloom: 1, StarSpriteNumbers: "03"),
            (Rarity: 3, Bloom: 2, StarSpriteNumbers: "03 03"),
            (Rarity: 4, Bloom: 2, StarSpriteNumbers: "04 05"),
        })
        {
            // Bloom sets the number of stars: rarity 3 with bloom 0 shows none, while rarity 4
            // with bloom 2 shows Plus_Rarity04 and Plus_Rarity05. Cutting off the prefix leaves
            // "04 05", which checks number, kind and order in one string.
            icon.SetRarity((Sys.Rarity)rarity, bloom);
            var shownStars = stars.Where(static star => star.Object.Scale.X > 0);
            Assert.Equal(starSpriteNumbers,
                string.Join(' ', shownStars.Select(static star => star.Name["Plus_Rarity".Length..])));
        }
    }
}
