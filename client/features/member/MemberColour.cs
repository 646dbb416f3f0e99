namespace Quorel.Features.Member;

/// <summary>
/// Marks that colour the numbers within a text: plain ones, numbers that the player's choice changes, a price that can
/// be paid, and an amount that is too small.
/// </summary>
static class MemberColour
{
    public const string Plain = "[2D2145FF]", Changed = "[1D7353FF]", Cost = "[463C85FF]", Shortage = "[B52B3DFF]";

    public static string ForChange(bool changed) => changed ? Changed : Plain;
    public static string ForAmount(bool isTooSmall) => isTooSmall ? Shortage : Plain;
}
