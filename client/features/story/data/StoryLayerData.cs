namespace Quorel.Features.Story.Data;

/// <summary>A place on the stage, in units from its middle; the third number is how far back.</summary>
public sealed class StoryLayerData
{
    public string mSeq = "", mLabel = "", mX = "", mY = "", mZ = "";

    public StoryLayerData() { }
    public StoryLayerData(StoryLayerData other) =>
        (mSeq, mLabel, mX, mY, mZ) =
        (other.mSeq, other.mLabel, other.mX, other.mY, other.mZ);
}
