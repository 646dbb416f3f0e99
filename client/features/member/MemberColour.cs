namespace Quorel.Features.Member;

/// <summary>
/// Colours of numbers within a text: as they are, changed by what the player chose, a price that can be paid, and too
/// little.
/// </summary>
static class MemberColour
{
    public const string Plain = "[2D2145FF]", Changed = "[1D7353FF]", Cost = "[463C85FF]", Shortage = "[B52B3DFF]";

    public static string ForChange(bool changed) => changed ? Changed : Plain;
}
