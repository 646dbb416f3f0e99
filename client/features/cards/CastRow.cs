namespace Quorel.Features.Cards;

/// <summary>
/// The places of a cast, side by side. A tap changes the card at a place, a long tap shows its details, and a swipe
/// leads to the next cast.
/// </summary>
public static class CastRow
{
    public static UICardIcon[] CreateIcons(IEnumerable<SceneObject> places, Tag tagName) => [.. places.Select(place =>
    {
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, place, tagName);
        icon.DisabledScrollViewItem();
        return icon;
    })];

    /// <param name="cardAt">The card at a place, from the left and from 0, as for <paramref name="onTap"/>.</param>
    public static void HandleTaps(IReadOnlyList<TouchArea> places, Carousel? carousel, Func<int, UCardObject?> cardAt,
        Action<int> onTap, Action<UCardObject> onLongTap)
    {
        for (int i = 0; i < places.Count; i++)
        {
            int place = i; // i changes before the player taps
            AppClickSoundEventClick.Get(places[i].Object).Click += _ => onTap(place);
            LongTapHelper.Get(places[i].Object).OnLongTap = () =>
            {
                if (cardAt(place) is { } card) onLongTap(card);
            };
            carousel?.LetTouchesTurn(places[i]);
        }
    }
}
