namespace Quorel.Features.Work;

/// <summary>What the half minute is made of: how long it is, what flies, and what is played behind it.</summary>
public sealed partial class ArbeitInGameData(int areaId, SceneObject parentReelItem, Tag tagName)
{
    /// <summary>The length of a shift.</summary>
    public sealed class InGameDataMaster(Tag tagName)
    {
        const float Usual = 30;

        public ArbeitMasterDataAsset Data { get; } =
            AppResourceManager.Load<ArbeitMasterDataAsset>(AppSceneArbeit.Path.AssetMaster, tagName) ?? new();

        public float GetTime() => Data.timeList is [{ gameTime: var seconds }, ..] ? seconds : Usual;
    }

    public ArbeitDataAsset ArbeitData { get; } =
        AppResourceManager.Load<ArbeitDataAsset>(AppSceneArbeit.Path.GetArea(areaId), tagName) ?? new();
    public InGameDataMaster Master { get; } = new(tagName);
    public InGameDataReel Reel { get; } = new(parentReelItem, tagName);

    /// <summary>Of this shift.</summary>
    public SheetSpot SheetData { get; private set; } = null!;

    /// <summary>Draws a level of the place, and builds its stage.</summary>
    public IEnumerator Change(int spotId)
    {
        SheetData = new(ArbeitData, spotId, Random.Shared);
        return Reel.Change(SheetData);
    }
}
