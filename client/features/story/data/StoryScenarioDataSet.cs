/*
 * Collects an episode's sheets in the order added; while the list is null, Add drops them
 * silently.
 */
namespace Quorel.Features.Story.Data;

/// <summary>The script of an episode.</summary>
public sealed class StoryScenarioDataSet
{
    public List<StoryScenarioDataList>? storyScenarioDataList = [];

    public void Clear() => storyScenarioDataList = [];
    public void Add(StoryScenarioDataList sheet) => storyScenarioDataList?.Add(sheet);
}
