/*
 * Holds a list of people, empty at first, whose contents alone can change.
 */
namespace Quorel.Features.Story.Stage;

public sealed class Story3DChrMain : Component
{
    public readonly List<StoryChrMain> storyChrMainList = [];
}
