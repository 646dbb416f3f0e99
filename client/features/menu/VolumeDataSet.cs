namespace Quorel.Features.Menu;

/// <summary>The cues of which one is heard when the player has chosen how loud voices are; a data asset.</summary>
public sealed class VolumeDataSet
{
    public const string AssetPath = "DataAsset/Menu/Option/Volume.asset";
    public List<string> cueNameList = [];
}
