namespace Quorel.Features.Story.Data;

/// <summary>One row of a script. What each column means depends on the command; an empty cell is an empty text.</summary>
public sealed class StoryScenarioData
{
    public string mSeq = "";

    /// <summary>Its name, "*" and a label, or nothing for lines that are spoken or told.</summary>
    public string mCommand = "";
    public string mArg1 = "", mArg2 = "", mArg3 = "", mArg4 = "", mArg5 = "", mArg6 = "", mArg7 = "", mText = "";

    /// <summary>Whether the script waits: see <see cref="StorySetting.WaitType"/>.</summary>
    public string mPageCtrl = "";

    /// <summary>Labels of sounds, joined by commas.</summary>
    public string mVoice = "";
    public string mEnglish = "";

    public StoryScenarioData() { }
    public StoryScenarioData(StoryScenarioData other) =>
        (mSeq, mCommand, mArg1, mArg2, mArg3, mArg4, mArg5, mArg6, mArg7, mText, mPageCtrl, mVoice, mEnglish) =
        (other.mSeq, other.mCommand, other.mArg1, other.mArg2, other.mArg3, other.mArg4, other.mArg5, other.mArg6, other.mArg7, other.mText, other.mPageCtrl,
            other.mVoice, other.mEnglish);
}
