namespace Quorel.Features.Theater.Show;

/// <summary>
/// What becomes of a piece of a play once it is on the device. Types without a word are only fetched.
/// </summary>
public enum PerformanceDownloadType
{
    /// <summary>Stands in the scene, under nothing.</summary>
    None,

    /// <summary>Under the root of all layers.</summary>
    App,
    LoadOnly,
    UIRoot_RenderTex = 1001,
    UIPanel_Main =
        2001, UIPanel_Main_Narration, UIPanel_RenderTex = 2101, UIPanel_RenderTex_ShowSpotLight, UIPanel_3D = 2201,
    All_CtrlScale = 3001,

    /// <summary>Sequences may carry these away; they come back with the next part.</summary>
    Link_SdChr = 4001, Link_Obj,

    /// <summary>The whole play, and its parts one after another.</summary>
    ReelSeqAll = 5001, ReelSeqList,
    ReelSoundFile = 6001, ReelMessageInfoFile, ReelMessageDataFile, ReelEmoIconFile, ReelNarrationFile, ReelVoiceFile,
    ReelShowLabelInfoFile, ReelShowLabelDataFile,

    /// <summary>What is sung.</summary>
    ReelSongWordsFile,
    Sound_Start = 7001, Sound_Main, Sound_End,
}

/// <summary>Everything that a play is put together from; a data asset.</summary>
public sealed class PerformanceDownloadAsset
{
    /// <summary>Each type stands in one group.</summary>
    public PerformanceDownloadTypeListScriptableData[] placeList = [];

    /// <summary>The first one is heard while the play is cast.</summary>
    public PerformanceUnitSelBGMData[] bgmList = [];

    /// <summary>
    /// Who of the cast, from 1, plays the first figure, the second and so on; empty for the order of the cast.
    /// </summary>
    public PerformanceUnitSelCharactorIdxData[] idxList = [];
}

public sealed class PerformanceDownloadTypeListScriptableData
{
    public PerformanceDownloadType type;
    public PerformanceDownloadScriptableData[] dataList = [];
}

public sealed class PerformanceDownloadScriptableData
{
    /// <summary>An object that is there already; without one, that of the type.</summary>
    public string parentPath = "";
    public string resourcePath = "";

    /// <summary>Without one it keeps the template's name.</summary>
    public string objectName = "";
}

public sealed class PerformanceUnitSelBGMData
{
    public string cueSheetName = "";

    /// <summary>Of its files, without their endings.</summary>
    public string downloadPath = "";

    /// <summary>The sheet has a second file.</summary>
    public bool streaming;
}

public sealed class PerformanceUnitSelCharactorIdxData
{
    public int order;
}
