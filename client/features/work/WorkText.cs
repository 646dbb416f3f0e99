using TesselLib;

namespace Quorel.Features.Work;

/// <summary>The texts of the shifts, which have no accessors of their own.</summary>
static class WorkText
{
    public static string Of(FixedStringAppStringArbeitUnitSel.ID id) => Of(FixedStringAppCategory.ID.ArbeitUnitSel, (int)id);
    public static string Of(FixedStringAppStringArbeitMain.ID id) => Of(FixedStringAppCategory.ID.ArbeitMain, (int)id);

    /// <param name="nameId">As the place's row has it.</param>
    public static string NameOfPlace(int nameId) => Of(FixedStringAppCategory.ID.D_ArbeitSpot, nameId);

    static string Of(FixedStringAppCategory.ID category, int number) => FixedStringManager.Instance?.GetString(category, number) ?? "";
}
