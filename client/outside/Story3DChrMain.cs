using Quorel.Features.Story.Stage;
using Quorel.Features.Story;

namespace Quorel.Outside;

public sealed class Story3DChrMain : Component
{
    public readonly List<StoryChrMain> storyChrMainList = [];
}
