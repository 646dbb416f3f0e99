/*
 * Holds a parameter as plain strings, empty by default; a field added here must also be added to
 * the copy constructor.
 */
namespace Quorel.Features.Story.Data;

/// <summary>Carried along; the player reads none.</summary>
public sealed class StoryParamData
{
    public string mSeq = "", mLabel = "", mType = "", mValue = "", mFileType = "";

    public StoryParamData() { }
    public StoryParamData(StoryParamData other) =>
        (mSeq, mLabel, mType, mValue, mFileType) =
        (other.mSeq, other.mLabel, other.mType, other.mValue, other.mFileType);
}
