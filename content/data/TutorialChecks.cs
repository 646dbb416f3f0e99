using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Features.Tutorial;
using Quorel.Rules;

namespace Quorel.Content.Data;

/// <summary>
/// Checks that every window of the tutorial has words, since a window without any would be empty, or never open.
/// </summary>
public static class TutorialChecks
{
    public static IEnumerable<Check> All(string content) =>
        [new("guide: all that explains has words", () => Faults(content))];

    static IEnumerable<string> Faults(string content)
    {
        var (guides, navis) = (TutorialJobs.ReadRows(content, "guides"), TutorialJobs.ReadRows(content, "navis"));
        return
        [
            .. FindSilentRows("guides", guides, 3), .. FindSilentRows("navis", navis, 4),
            .. new WorldTexts(content)["Tutorial"].Where(static text => string.IsNullOrWhiteSpace(text.Value))
                .Select(static text => $"texts/Tutorial: {text.Key} is empty"),
            .. Enum.GetValues<TutorialSubDef.ScreenType>().Where(type => !HasRow(guides, (int)type))
                .Select(static type => $"guides: {type} has no page"),
            .. Enum.GetValues<TutorialMainDef.ID>().Where(static step => GuideSpeaksAt((int)step))
                .Where(step => !HasRow(navis, (int)step)).Select(static step => $"navis: nothing is said at {step}"),
        ];

        static IEnumerable<string> FindSilentRows(string table, string[][] rows, int textColumn) =>
            rows.Where(row => string.IsNullOrWhiteSpace(row.ElementAtOrDefault(textColumn)))
                .Select(row => $"{table}: {row[0]} says nothing");

        static bool HasRow(string[][] rows, int number) => rows.Any(row => row[0] == $"{number}");
    }

    /// <summary>
    /// Whether the guide speaks at a step of the tutorial. She is silent in stories, and before and after the tutorial.
    /// </summary>
    static bool GuideSpeaksAt(int step) =>
        step > TutorialStep.Start && step != TutorialStep.End && TutorialStep.Episode(step) == 0;
}
