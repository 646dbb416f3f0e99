namespace Quorel.Features.Story;

/// <summary>Kinds of stories, as screens tell each other.</summary>
public static class StoryType
{
    public const int Main = 1, Backstage = 2, Event = 3, Mini = 4, Cross = 5, Camp = 6, CampSample = 7;

    /// <summary>For developers: episodes that no list shows.</summary>
    public const int Test = 99;
}
