namespace Quorel.Features.Story.Data;

/// <summary>A cue by the label that rows call it.</summary>
public sealed class StorySoundData
{
    public string mSeq = "", mLabel = "", mType = "", mCueSheet = "", mCueName = "";

    /// <summary>The sheet also has a stream file.</summary>
    public bool mStreaming;

    public StorySoundData() { }
    public StorySoundData(StorySoundData other) =>
        (mSeq, mLabel, mType, mCueSheet, mCueName, mStreaming) =
        (other.mSeq, other.mLabel, other.mType, other.mCueSheet, other.mCueName, other.mStreaming);
}
