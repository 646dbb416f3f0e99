namespace Quorel.Core;

/// <summary>Texts of buttons that close a dialog, by the kind of screen on which they do.</summary>
public sealed class KeywordCloseDialogAsset
{
    /// <summary>A button's text, named by its category and number, and the kind of screen where it counts.</summary>
    public sealed record KeySet(string SceneType, string Category, int ID);

    public List<KeySet> list = [];

    [ForPatches] public void Add(KeySet data) => list.Add(data);
    [ForPatches] public void Clear() => list = [];
}
