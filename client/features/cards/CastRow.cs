namespace Quorel.Features.Cards;

/// <summary>
/// The places of a cast, side by side. A tap changes the card at a place, a long tap shows its details, and a swipe
/// leads to the next cast.
/// </summary>
public static class CastRow
{
    public static UICardIcon[] Icons(IEnumerable<SceneObject> places, Tag tagName) => [.. places.Select(place =>
    {
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, place, tagName);
        icon.DisabledScrollViewItem();
        return icon;
    })];

    /// <param name="at">The card at a place, from the left and from 0, as for <paramref name="picked"/>.</param>
    public static void Listen(IReadOnlyList<TouchArea> places, Carousel? ring, Func<int, UCardObject?> at,
        Action<int> picked, Action<UCardObject> told)
    {
        for (int i = 0; i < places.Count; i++)
        {
            int place = i;
            AppClickSoundEventClick.Get(places[i].Object).Click += _ => picked(place);
            LongTapHelper.Get(places[i].Object).OnLongTap = () =>
            {
                if (at(place) is { } card) told(card);
            };
            ring?.Listen(places[i]);
        }
    }
}
