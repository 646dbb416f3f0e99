namespace Quorel.Features.Story.Data;

/// <summary>Somebody of an episode: name, colour of the plate, picture and faces.</summary>
public sealed class StoryCharaData
{
    public string mSeq = "", mLabel = "", mNameText = "", mNameBoxColor = "", mFileName = "", mFaceFileName = "";

    public StoryCharaData() { }
    public StoryCharaData(StoryCharaData other) =>
        (mSeq, mLabel, mNameText, mNameBoxColor, mFileName, mFaceFileName) =
        (other.mSeq, other.mLabel, other.mNameText, other.mNameBoxColor, other.mFileName, other.mFaceFileName);
}
