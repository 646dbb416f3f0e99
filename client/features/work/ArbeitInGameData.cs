namespace Quorel.Features.Work;

/// <summary>The half minute of work as data: its length, its targets, and the sequences behind them.</summary>
public sealed partial class ArbeitInGameData(int areaId, SceneObject parentReelItem, Tag tagName)
{
    /// <summary>What all shifts have in common, which is their length.</summary>
    public sealed class InGameDataMaster(Tag tagName)
    {
        const float DefaultTime = 30;

        public ArbeitMasterDataAsset Data { get; } =
            AppResourceManager.Load<ArbeitMasterDataAsset>(AppSceneArbeit.Path.AssetMaster, tagName) ?? new();

        public float GetTime() => Data.timeList is [{ gameTime: var seconds }, ..] ? seconds : DefaultTime;
    }

    public ArbeitDataAsset ArbeitData { get; } =
        AppResourceManager.Load<ArbeitDataAsset>(AppSceneArbeit.Path.GetArea(areaId), tagName) ?? new();
    public InGameDataMaster Master { get; } = new(tagName);
    public InGameDataReel Reel { get; } = new(parentReelItem, tagName);

    /// <summary>The targets and the sequence of the current shift.</summary>
    public SheetSpot SheetData { get; private set; } = null!;
    public SheetSpot Targets => SheetData;

    /// <summary>
    /// Chooses by chance which targets come in a shift at this place, and in which order, and builds the stage.
    /// </summary>
    public IEnumerator Change(int spotId)
    {
        SheetData = new(ArbeitData, spotId, Random.Shared);
        return Reel.Change(SheetData);
    }
}
