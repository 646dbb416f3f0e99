namespace Quorel.Features.Story.Data;

/// <summary>A picture or an effect. Its kind says how it is shown: Bg, Bg02, Obj, Obj02, Illust, Effect, Stamp or Duzur.</summary>
public sealed class StoryTextureData
{
    public string mSeq = "", mLabel = "", mType = "", mFileName = "", mFileType = "";

    public StoryTextureData() { }
    public StoryTextureData(StoryTextureData other) =>
        (mSeq, mLabel, mType, mFileName, mFileType) =
        (other.mSeq, other.mLabel, other.mType, other.mFileName, other.mFileType);
}
