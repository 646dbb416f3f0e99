using Quorel.Features.Story.Stage;
using Quorel.Features.Story;
using Quorel.Features;

namespace Quorel.Outside;

public sealed class Story3DChrMain : Component
{
    public readonly List<StoryChrMain> storyChrMainList = [];
}
