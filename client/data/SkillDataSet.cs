namespace Quorel.Data;

/// <summary>The base of the data assets about skills: lists of records, each list for one kind.</summary>
public abstract class SkillDataSet
{
    protected abstract IList[] Lists { get; }

    [ForPatches] public void Clear()
    {
        foreach (var list in Lists) list.Clear();
    }

    /// <summary>Adds a record to the list of its kind. A record of an unknown kind is ignored.</summary>
    [ForPatches] public void Add<T>(T data)
    {
        foreach (var list in Lists) (list as List<T>)?.Add(data);
    }
}
