namespace Quorel.Tests;

/// <summary>The numbers of the world's events, which are also those of each event's program and boost.</summary>
static class EventIds
{
    public const int FindersWeek = 101, IceCream = 102, LongLamp = 201, Duels = 301, Vote = 401, SmallTalk = 501,
        Camp = 601, Outing = 701;

    /// <summary>Events that come again. All three belong to the program <see cref="DeckchairEncore"/>.</summary>
    public const int DeckchairEncore = 801, SoupEncore = 802, HatEncore = 901;
}
