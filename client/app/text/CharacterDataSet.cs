namespace Quorel.Text;

/// <summary>The letters that a player may type; a data asset.</summary>
public sealed class CharacterDataSet
{
    /// <summary>The letters as UTF-16 code units, ascending.</summary>
    public List<ushort> charaList { get; set; } = [];

    [ForPatches] public void Add(List<ushort> data_) => charaList = data_;
    [ForPatches] public void Clear() => charaList = [];
    public static ushort ConvertCharacter(char char_) => char_;
}
