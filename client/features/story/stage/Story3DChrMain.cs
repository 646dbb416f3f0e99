namespace Quorel.Features.Story;

public sealed class Story3DChrMain : Component
{
    public readonly List<StoryChrMain> storyChrMainList = [];
}
