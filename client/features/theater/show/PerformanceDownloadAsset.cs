namespace Quorel.Features.Theater.Show;

/// <summary>The type of a file of a play. It decides what is done with the file once it is on the device.</summary>
public enum PerformanceDownloadType
{
    /// <summary>An object without a parent of its own: it stands in the root of the scene.</summary>
    None,

    /// <summary>An object that is put under the root that all layers of the interface share.</summary>
    App,
    LoadOnly,
    UIRoot_RenderTex = 1001,
    UIPanel_Main = 2001, UIPanel_Main_Narration,
    UIPanel_RenderTex = 2101, UIPanel_RenderTex_ShowSpotLight,
    UIPanel_3D = 2201,
    All_CtrlScale = 3001,

    /// <summary>Figures and objects that a sequence may move elsewhere. They come back with the next part.</summary>
    Link_SdChr = 4001, Link_Obj,

    /// <summary>The sequence that lasts for the whole play, and the sequences of its parts.</summary>
    ReelSeqAll = 5001, ReelSeqList,
    ReelSoundFile = 6001, ReelMessageInfoFile, ReelMessageDataFile, ReelEmoIconFile, ReelNarrationFile, ReelVoiceFile,
    ReelShowLabelInfoFile, ReelShowLabelDataFile, ReelSongWordsFile,
    Sound_Start = 7001, Sound_Main, Sound_End,
}

/// <summary>The data asset that lists all files of a play.</summary>
public sealed class PerformanceDownloadAsset
{
    /// <summary>The files, with one group for each type.</summary>
    public PerformanceDownloadTypeListScriptableData[] placeList = [];

    /// <summary>The music of the play. The first piece is heard while the play is cast.</summary>
    public PerformanceUnitSelBGMData[] bgmList = [];

    /// <summary>For each figure the number of its actor in the cast, from 1. Empty for the order of the cast.</summary>
    public PerformanceUnitSelCharactorIdxData[] idxList = [];
}

public sealed class PerformanceDownloadTypeListScriptableData
{
    public PerformanceDownloadType type;
    public PerformanceDownloadScriptableData[] dataList = [];
}

public sealed class PerformanceDownloadScriptableData
{
    /// <summary>The path of the parent in the scene. Empty for the usual parent of the type.</summary>
    public string parentPath = "";
    public string resourcePath = "";

    /// <summary>The name that the object gets. Empty to keep the template's name.</summary>
    public string objectName = "";
}

public sealed class PerformanceUnitSelBGMData
{
    public string cueSheetName = "";

    /// <summary>The path of the cue sheet's files, without their endings.</summary>
    public string downloadPath = "";

    /// <summary>Whether the cue sheet has a second file, with streamed sounds.</summary>
    public bool streaming;
}

public sealed class PerformanceUnitSelCharactorIdxData
{
    public int order;
}
