/*
 * Looks up lesson texts by number; the typed overloads fix the category and cast their ID.
 */
using TesselLib;

namespace Quorel.Features.Lesson;

/// <summary>The texts of lessons and of their preparation.</summary>
static class LessonText
{
    public static string Of(FixedStringAppStringLessonMain.ID id) => Of(FixedStringAppCategory.ID.LessonMain, (int)id);
    public static string Of(FixedStringAppStringLessonUnitSel.ID id) => Of(FixedStringAppCategory.ID.LessonUnitSel, (int)id);

    /// <summary>
    /// A null string becomes empty, but the manager must already exist.
    /// </summary>
    public static string Of(FixedStringAppCategory.ID category, int number) => FixedStringManager.Instance!.GetString(category, number) ?? "";
}
