namespace Quorel.Features.Menu;

/// <summary>
/// The data asset with voice lines. One of them plays when the player has changed the volume of voices.
/// </summary>
public sealed class VolumeDataSet
{
    public const string AssetPath = "DataAsset/Menu/Option/Volume.asset";
    public List<string> cueNameList = [];
}
