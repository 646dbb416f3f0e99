namespace Quorel.Features.Cutscene.Tables;

/// <summary>The list of the data assets for the anniversary's scenes, by their kinds.</summary>
public sealed class AnnivMainMasterDataSet
{
    public const string kPathAsset = "DataAsset/AnnivMain/Master/Master.asset";

    public enum kAnnivMainMasterType
    {
        Link_Obj, TimelineFloorList, TimelineSoundFile, TimelineVoiceFile, TimelineMessageInfoFile,
        TimelineMessageDataFile, TimelineEmoIconFile
    }

    public sealed class ScriptableData
    {
        public string resourcePath = "", objectName = "";
    }

    public sealed class TypeData
    {
        public kAnnivMainMasterType type;
        public List<ScriptableData> scriptableDataList = [];
    }

    public List<TypeData>? m_typeDataList = [];

    public List<TypeData>? typeDataList => m_typeDataList; // for each kind, its assets

    [ForPatches] public TypeData? SerchTypeData(kAnnivMainMasterType assetKind) =>
        m_typeDataList?.Find(assetsOfOneKind => assetsOfOneKind.type == assetKind);
    [ForPatches] public void Add(TypeData assetsOfOneKind) => m_typeDataList?.Add(assetsOfOneKind);

    [ForPatches] public void Clear()
    {
        if (m_typeDataList != null) m_typeDataList = []; // the assets of all kinds
    }
}
