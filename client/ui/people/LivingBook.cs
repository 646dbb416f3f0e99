namespace Quorel.Ui.People;

/// <summary>How large figures live: what they do, and with which faces. It comes with the program.</summary>
public sealed class LivingBook
{
    public const string Path = "Staging/Living.asset";

    public sealed record Face(string Eyes, string Brows, string Mouth);

    public Motion<Limb>[] Moves { get; init; } = [];
    public Dictionary<string, Face> Faces { get; init; } = [];

    /// <summary>
    /// What somebody does when nobody asks for anything, and the face of somebody who is tickled, by character.
    /// </summary>
    public Dictionary<int, string> Habits { get; init; } = [];
    public Dictionary<int, string> Tickled { get; init; } = [];

    /// <summary>How fast somebody speaks: 1 is usual.</summary>
    public Dictionary<int, float> Paces { get; init; } = [];

    /// <summary>The face that goes with each line of the home page.</summary>
    public Dictionary<int, string> AtHome { get; init; } = [];

    public static LivingBook Current => Scene.Current.Assets.Get<LivingBook>(Path) ?? new();

    public Motion<Limb>? Find(string name) => Array.Find(Moves, move => move.Name == name);
}
