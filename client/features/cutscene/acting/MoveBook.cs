namespace Quorel.Features.Cutscene.Acting;

/// <summary>All that small figures can do, by name. It comes with the program.</summary>
public sealed class MoveBook
{
    public const string Path = "Staging/Moves.asset";

    readonly Dictionary<(string, int), Move?> m_found = [];

    public Move[] Moves { get; init; } = [];

    public static MoveBook Current => Scene.Current.Assets.Get<MoveBook>(Path) ?? new();

    /// <summary>
    /// As only this person does it, if there is such a way; else as everybody does it, or as the first one in the book.
    /// </summary>
    /// <param name="who">The character's number; 0 is nobody in particular.</param>
    public Move? Find(string name, int who = 0) =>
        m_found.TryGetValue((name, who), out var known) ? known : m_found[(name, who)] = LookFor(name, who);

    Move? LookFor(string name, int who)
    {
        var all = Array.FindAll(Moves, move => move.Name == name || move.Also.Contains(name));
        return Array.Find(all, move => move.Who.Contains(who))
            ?? Array.Find(all, static move => move.Who.Length == 0) ?? all.FirstOrDefault();
    }
}
