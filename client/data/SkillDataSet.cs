namespace Quorel.Data;

/// <summary>Lists of records about skills, each list for one kind; a data asset.</summary>
public abstract class SkillDataSet
{
    protected abstract IList[] Lists { get; }

    public void Clear()
    {
        foreach (var list in Lists) list.Clear();
    }

    /// <summary>A record of a kind that the set doesn't hold adds nothing.</summary>
    public void Add<T>(T data)
    {
        foreach (var list in Lists) (list as List<T>)?.Add(data);
    }
}
