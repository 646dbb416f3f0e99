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
    public static IEnumerable<Check> All(string contentFolder) =>
        [new("guide: all that explains has words", () => Faults(contentFolder))];

    static IEnumerable<string> Faults(string contentFolder)
    {
        var (guides, navis) = (TutorialJobs.ReadRows(contentFolder, "guides"),
            TutorialJobs.ReadRows(contentFolder, "navis"));
        return
        [
            .. FindRowsWithoutText("guides", guides, "id"), .. FindRowsWithoutText("navis", navis, "step"),
            .. new WorldTexts(contentFolder)["Tutorial"].Where(static text => string.IsNullOrWhiteSpace(text.Value))
                .Select(static text => $"texts/Tutorial: {text.Key} is empty"),
            .. Enum.GetValues<TutorialSubDef.ScreenType>().Where(type => !HasRow(guides, "id", (int)type))
                .Select(static type => $"guides: {type} has no page"),
            .. Enum.GetValues<TutorialMainDef.ID>().Where(static step => GuideSpeaksAt((int)step))
                .Where(step => !HasRow(navis, "step", (int)step))
                .Select(static step => $"navis: nothing is said at {step}"),
        ];

        static IEnumerable<string> FindRowsWithoutText(string table,
            List<Dictionary<string, string>> rows, string key) =>
            rows.Where(static row => string.IsNullOrWhiteSpace(row.GetValueOrDefault("text")))
                .Select(row => $"{table}: {row[key]} says nothing");

        static bool HasRow(List<Dictionary<string, string>> rows, string key, int number) =>
            rows.Exists(row => row[key] == $"{number}");
    }

    /// <summary>
    /// Whether the guide speaks at a step of the tutorial. She is silent in stories, and before and after the tutorial.
    /// </summary>
    static bool GuideSpeaksAt(int step)
    {
        bool isStory = TutorialStep.Episode(step) > 0;
        return !isStory && step > TutorialStep.Start && step != TutorialStep.End;
    }
}
