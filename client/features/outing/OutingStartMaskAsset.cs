namespace Quorel.Features.Outing;

/// <summary>The look of the belts that hide the stage at the start of an outing; a data asset.</summary>
public sealed class OutingStartMaskAsset
{
    public List<StartMaskData> startMaskDataList = [];
}

public sealed class StartMaskData
{
    public Sys.SeasonType season;
    public StartMaskSingleData oddData = new(), evenData = new();
    public string spriteLogo = "";
}

public sealed class StartMaskSingleData
{
    public string spriteBase = "", spriteMark = "", spriteMark2 = "";
}
