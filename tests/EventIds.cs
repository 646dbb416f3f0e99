namespace Quorel.Tests;

/// <summary>The numbers of the world's events. The program and the boost of an event have the same ones.</summary>
static class EventIds
{
    public const int Finders = 101, Ices = 102, Lamp = 201, Duels = 301, Vote = 401, SmallTalk = 501, Camp = 601,
        Outing = 701;

    /// <summary>The encores. The second and the third one belong to the program of the first.</summary>
    public const int DeckchairEncore = 801, SoupEncore = 802, HatEncore = 901;
}
