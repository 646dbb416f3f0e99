namespace Quorel.Tests;

/// <summary>What players tap although no text tells it apart, for <see cref="TestGame.Tap"/>.</summary>
static class Targets
{
    /// <summary>The first of the guests from whom the player chooses one for a show.</summary>
    public const string FirstGuest = "#Items/0";

    public const string FirstPlay = "#Act1", FirstFavouriteSong = "#Slot1";

    /// <summary>The buttons above a list: one asks for order and filter, one turns the order round.</summary>
    public const string FilterButton = "#Btn_Main", ReverseOrderButton = "#Btn_Sub";

    /// <summary>The page with the gifts for the day's first visit, which can be tapped everywhere.</summary>
    public const string LoginBonusPage = "#Collider";

    /// <summary>The actor whom the player sees at home, and the button that brings the next favourite.</summary>
    public const string ActorAtHome = "#ChrPos", NextActorButton = "#ChangeBtn";

    /// <summary>Whoever explains a page to the player. A tap asks for the next words.</summary>
    public const string Guide = "#Tutorial_Navi";

    /// <summary>The button in a card's details that protects the card.</summary>
    public const string LockButton = "#colLock";

    /// <summary>The button that starts a show although something speaks against it.</summary>
    public const string StartAnywayButton = "#DialogBtnS_Ne_Po/Right";

    /// <summary>Returns a card in a list; the first has index 0.</summary>
    public static string CardAt(int index) => $"#{index}/CardIcon";

    /// <summary>Returns the button "Choose" in a row of a list; the first row has index 0.</summary>
    public static string ChooseButtonAt(int rowIndex) => $"#{rowIndex}/Choose";
}
