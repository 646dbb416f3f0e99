namespace Quorel.Features.Menu;

/// <summary>The data asset with the lines of which one plays when the player has set the volume of voices.</summary>
public sealed class VolumeDataSet
{
    public const string AssetPath = "DataAsset/Menu/Option/Volume.asset";
    public List<string> cueNameList = [];
}
