namespace Quorel.Features.Cutscene.Acting;

/// <summary>All moves of small figures, found by name. The book comes with the program and isn't downloaded.</summary>
public sealed class MoveBook
{
    public const string Path = "Staging/Moves.asset";

    readonly Dictionary<(string Name, int CharacterId), Move?> m_cache = [];

    public Move[] Moves { get; init; } = [];

    public static MoveBook Current => Scene.Current.Assets.Get<MoveBook>(Path) ?? new();

    /// <summary>
    /// Finds a move: the character's own version if there is one, else the one for all characters, else the first in
    /// the book.
    /// </summary>
    /// <param name="characterId">The character's number, or 0 for no particular one.</param>
    public Move? Find(string name, int characterId = 0) =>
        m_cache.TryGetValue((name, characterId), out var cachedMove)
            ? cachedMove
            : m_cache[(name, characterId)] = FindVersion(name, characterId);

    Move? FindVersion(string name, int characterId)
    {
        var versions = Array.FindAll(Moves, move => move.IsCalled(name));
        return Array.Find(versions, move => move.Who.Contains(characterId))
            ?? Array.Find(versions, static move => move.Who.Length == 0) ?? versions.FirstOrDefault();
    }
}
