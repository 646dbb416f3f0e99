namespace Quorel.Features.Outing;

/// <summary>How the belts look that hide the stage until it stands; a data asset.</summary>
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
