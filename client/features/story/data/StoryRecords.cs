namespace Quorel.Features.Story.Data;

/// <summary>
/// The people, pictures and sounds of an episode, by their labels. Another set, which all episodes share, fills what an
/// episode's own set leaves blank.
/// </summary>
public sealed class StoryBasicDataSet
{
    public List<StoryCharaData>? storyCharaDataList = [];
    public List<StoryTextureData>? storyTextureDataList = [];
    public List<StorySoundData>? storySoundDataList = [];
    public List<StoryLayerData>? storyLayerDataList = [];
    public List<StoryParamData>? storyParamDataList = [];
    public List<StoryLocalizeData>? storyLocalizeDataList = [];

    [ForPatches] public void Clear()
    {
        storyCharaDataList = [];
        storyTextureDataList = [];
        storySoundDataList = [];
        storyLayerDataList = [];
        storyParamDataList = [];
        storyLocalizeDataList = [];
    }

    /// <summary>Adds a row to the list of its type. Other objects are ignored.</summary>
    public void Add(object row)
    {
        switch (row)
        {
            case StoryCharaData person: storyCharaDataList?.Add(person); break;
            case StoryTextureData picture: storyTextureDataList?.Add(picture); break;
            case StorySoundData sound: storySoundDataList?.Add(sound); break;
            case StoryLayerData layer: storyLayerDataList?.Add(layer); break;
            case StoryParamData parameter: storyParamDataList?.Add(parameter); break;
            case StoryLocalizeData text: storyLocalizeDataList?.Add(text); break;
        }
    }
}

/// <summary>A person in an episode: name, colour of the name plate, picture and faces.</summary>
public sealed class StoryCharaData
{
    public string mSeq = "", mLabel = "", mNameText = "", mNameBoxColor = "", mFileName = "", mFaceFileName = "";

    public StoryCharaData() { }
    public StoryCharaData(StoryCharaData source) =>
        (mSeq, mLabel, mNameText, mNameBoxColor, mFileName, mFaceFileName) =
            (source.mSeq, source.mLabel, source.mNameText,
                source.mNameBoxColor, source.mFileName, source.mFaceFileName);
}

/// <summary>A place on the stage, in units from its middle; mZ is the depth.</summary>
public sealed class StoryLayerData
{
    public string mSeq = "", mLabel = "", mX = "", mY = "", mZ = "";

    public StoryLayerData() { }
    public StoryLayerData(StoryLayerData source) =>
        (mSeq, mLabel, mX, mY, mZ) =
            (source.mSeq, source.mLabel, source.mX, source.mY, source.mZ);
}

/// <summary>A text in other languages. The files contain such rows, but the story player doesn't read them.</summary>
public sealed class StoryLocalizeData
{
    public string mSeq = "", mKey = "", mJapanese = "", mEnglish = "";

    public StoryLocalizeData() { }
    public StoryLocalizeData(StoryLocalizeData source) =>
        (mSeq, mKey, mJapanese, mEnglish) = (source.mSeq, source.mKey, source.mJapanese, source.mEnglish);
}

/// <summary>A parameter. The files contain such rows, but the story player doesn't read them.</summary>
public sealed class StoryParamData
{
    public string mSeq = "", mLabel = "", mType = "", mValue = "", mFileType = "";

    public StoryParamData() { }
    public StoryParamData(StoryParamData source) =>
        (mSeq, mLabel, mType, mValue, mFileType) =
            (source.mSeq, source.mLabel, source.mType, source.mValue, source.mFileType);
}

/// <summary>
/// One row of a script. What each column means depends on the command; an empty cell is an empty text.
/// </summary>
public sealed class StoryScenarioData
{
    public string mSeq = "";

    /// <summary>The command's name, or "*" and a label; empty for a line of text.</summary>
    public string mCommand = "";
    public string mArg1 = "", mArg2 = "", mArg3 = "", mArg4 = "", mArg5 = "", mArg6 = "", mArg7 = "", mText = "";

    /// <summary>Whether the script waits: see <see cref="StorySetting.WaitType"/>.</summary>
    public string mPageCtrl = "";

    /// <summary>Labels of sounds, joined by commas.</summary>
    public string mVoice = "";
    public string mEnglish = "";

    /// <summary>
    /// For the commands of the phone: whether the change shows at once, without an animation that the script waits for.
    /// </summary>
    public bool IsInstant() => mArg4 == "Off";

    /// <summary>Returns a copy of the row for which <see cref="IsInstant"/> is true.</summary>
    public StoryScenarioData MakeInstant() => new(this) { mArg4 = "Off" };

    public StoryScenarioData() { }
    public StoryScenarioData(StoryScenarioData source) =>
        (mSeq, mCommand, mArg1, mArg2, mArg3, mArg4, mArg5, mArg6, mArg7, mText, mPageCtrl, mVoice, mEnglish) =
            (source.mSeq, source.mCommand, source.mArg1, source.mArg2, source.mArg3, source.mArg4, source.mArg5,
                source.mArg6, source.mArg7, source.mText, source.mPageCtrl, source.mVoice, source.mEnglish);
}

/// <summary>The rows of one sheet.</summary>
public sealed class StoryScenarioDataList
{
    public string mSheetName = "";
    public List<StoryScenarioData> mScenarioDataList = [];
}

/// <summary>The script of an episode.</summary>
public sealed class StoryScenarioDataSet
{
    public List<StoryScenarioDataList>? storyScenarioDataList = [];

    [ForPatches] public void Clear() => storyScenarioDataList = [];
    [ForPatches] public void Add(StoryScenarioDataList sheet) => storyScenarioDataList?.Add(sheet);
}

/// <summary>A sound, with the label by which rows name it.</summary>
public sealed class StorySoundData
{
    public string mSeq = "", mLabel = "", mType = "", mCueSheet = "", mCueName = "";

    /// <summary>Whether the sheet also has a stream file.</summary>
    public bool mStreaming;

    public StorySoundData() { }
    public StorySoundData(StorySoundData source) =>
        (mSeq, mLabel, mType, mCueSheet, mCueName, mStreaming) =
            (source.mSeq, source.mLabel, source.mType, source.mCueSheet, source.mCueName, source.mStreaming);
}

/// <summary>
/// A picture or an effect. Its kind says how it is shown: Bg, Bg02, Obj, Obj02, Illust, Effect, Stamp or Duzur.
/// </summary>
public sealed class StoryTextureData
{
    public string mSeq = "", mLabel = "", mType = "", mFileName = "", mFileType = "";

    public StoryTextureData() { }
    public StoryTextureData(StoryTextureData source) =>
        (mSeq, mLabel, mType, mFileName, mFileType) =
            (source.mSeq, source.mLabel, source.mType, source.mFileName, source.mFileType);
}
