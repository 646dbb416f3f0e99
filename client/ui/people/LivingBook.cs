namespace Quorel.Ui.People;

/// <summary>The moves and faces of large figures: a data asset that comes with the program.</summary>
public sealed class LivingBook
{
    public const string Path = "Staging/Living.asset";

    public sealed record Face(string Eyes, string Brows, string Mouth);

    public Motion<Limb>[] Moves { get; init; } = [];
    public Dictionary<string, Face> Faces { get; init; } = [];

    /// <summary>
    /// The move that each character does when nothing happens. <see cref="Tickled"/> has the face of each one who is
    /// tickled.
    /// </summary>
    public Dictionary<int, string> Habits { get; init; } = [];
    public Dictionary<int, string> Tickled { get; init; } = [];

    /// <summary>How fast a character speaks, by character; 1 is usual.</summary>
    public Dictionary<int, float> Paces { get; init; } = [];

    /// <summary>The face for each line that is spoken on the home page.</summary>
    public Dictionary<int, string> FacesOnHomePage { get; init; } = [];

    public static LivingBook Current => Scene.Current.Assets.Get<LivingBook>(Path) ?? new();

    public Motion<Limb>? FindMove(string name) => Array.Find(Moves, move => move.Name == name);
}
