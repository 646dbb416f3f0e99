namespace Quorel.Features.Story;

/// <summary>The pages of the story list. The first ones lead to lists of episodes, which are the others.</summary>
public enum StoryPage { None, Acts, Backstage, Events, Mini, Cross, Act, BackstageOf, Event, MiniOf, Camp }

/// <summary>One episode, as the lists show it.</summary>
public sealed record StoryEntry(int Type, int Story, int Episode, int Program = 0)
{
    public string Number { get; init; } = "";
    public string Title { get; init; } = "";
    public bool Open { get; init; }
    public bool Read { get; init; }

    /// <summary>It can be begun, though it isn't open.</summary>
    public bool Sample { get; init; }

    /// <summary>Cards that it is about.</summary>
    public int[] Cards { get; init; } = [];

    /// <summary>Whose story a lesson tells.</summary>
    public int Person { get; init; }
    public DateTime Date { get; init; }

    /// <summary>Story experience: what the player has since the episode before, and what it takes.</summary>
    public (long Has, long Needs) Experience { get; init; }

    /// <summary>Closeness, bookmarks or rank, whichever opens it.</summary>
    public int Needs { get; init; }

    public bool IsNew => Open && !Read && Type != StoryType.Mini;
}

/// <summary>An act or an event, with the picture that leads to its episodes.</summary>
public sealed record StoryVolume(StoryPage Page, int Id, string Title, bool Open, StoryEntry[] Episodes)
{
    public string Picture => StoryShelf.PictureOf(Page, Id);
    public int New => Episodes.Count(static one => one.IsNew);
}
