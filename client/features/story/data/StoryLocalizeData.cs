/*
 * Holds a text's key with its Japanese and English forms; the copy constructor takes over all the
 * fields.
 */
namespace Quorel.Features.Story.Data;

/// <summary>Carried along; the player reads none.</summary>
public sealed class StoryLocalizeData
{
    public string mSeq = "", mKey = "", mJapanese = "", mEnglish = "";

    public StoryLocalizeData() { }
    public StoryLocalizeData(StoryLocalizeData other) => (mSeq, mKey, mJapanese, mEnglish) = (other.mSeq, other.mKey, other.mJapanese, other.mEnglish);
}
