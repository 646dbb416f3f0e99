using SeasonBadge = Quorel.Ui.Cards.UICardIcon.SeasonBadge;

namespace Quorel.Ui.Cards;

/// <summary>
/// The endings of the sprite names for a card's two badges, which tell how a running event and a revived event favour
/// the card. Null without a favour; empty for the greatest one. Of several favours of a kind the last one counts.
/// </summary>
public readonly record struct SeasonSprites(string? Season, string? Revival)
{
    public bool IsEmpty => Season == null && Revival == null;

    public static SeasonSprites Of(IReadOnlyList<SeasonBadge>? badges)
    {
        string? eventSpriteEnding = null, revivalSpriteEnding = null;
        for (int i = 0; i < (badges?.Count ?? 0); i++)
            switch (badges![i])
            {
                case SeasonBadge.BestSeason: eventSpriteEnding = ""; break;
                case SeasonBadge.PutiSeason: eventSpriteEnding = "2"; break;
                case SeasonBadge.BestSeasonLesson: eventSpriteEnding = "L"; break;
                case SeasonBadge.PutiSeasonLesson: eventSpriteEnding = "L2"; break;
                case SeasonBadge.BestSeasonRevival: revivalSpriteEnding = "R"; break;
                case SeasonBadge.PutiSeasonRevival: revivalSpriteEnding = "R2"; break;
            }
        return new(eventSpriteEnding, revivalSpriteEnding);
    }
}
