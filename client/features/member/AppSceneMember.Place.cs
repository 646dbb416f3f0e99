namespace Quorel.Features.Member;

// Where in the company's screens the player is: it decides which cards are grey, which ribbons they wear and how lists
// are sorted.
public sealed partial class AppSceneMember
{
    public enum Jump { None, Top, Unit, LevelUp, ParamUp, Evolution, List, TabList, Sale, Storage }

    /// <summary>What the list of cards chooses a card for.</summary>
    public enum ListType { LevelUp, Evolution }
    public enum TabListType { Member, Storage }
    public enum UnitTabCategory { Lesson, Performance, Favorite, None }

    public static Jump CurrentJumpType { get; set; }
    public static ListType listType { get; set; }
    public static TabListType CurrentTabListType { get; set; }

    /// <summary>Whether the cards on the screen are those of the waiting room.</summary>
    public static bool ShowsStorage =>
        CurrentJumpType == Jump.Storage || CurrentJumpType == Jump.Sale && CurrentTabListType == TabListType.Storage;
}
