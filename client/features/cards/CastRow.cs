namespace Quorel.Features.Cards;

/// <summary>
/// The places of a cast, side by side: a tap changes who stands there, a long one tells about them, and a push leads to
/// the next cast.
/// </summary>
public static class CastRow
{
    public static UICardIcon[] Icons(IEnumerable<SceneObject> places, Tag tagName) => [.. places.Select(place =>
    {
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, place, tagName);
        icon.DisabledScrollViewItem();
        return icon;
    })];

    /// <param name="at">Who stands at a place; as <paramref name="picked"/>, from the left and from 0.</param>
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
