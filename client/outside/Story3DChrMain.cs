/*
 * Keeps a list that starts empty and can be changed but not replaced.
 */
using Quorel.Features.Story.Stage;

namespace Quorel.Outside;

public sealed class Story3DChrMain : Component
{
    public readonly List<StoryChrMain> storyChrMainList = [];
}
