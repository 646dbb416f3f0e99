namespace Quorel.Features.Cutscene.Tables;

/// <summary>Rows that sequences refer to, authored beside them.</summary>
public abstract class CutsceneTable<TRow> where TRow : class
{
    protected abstract TRow?[]? Rows { get; set; }

    /// <summary>The rows that are there.</summary>
    public IEnumerable<TRow> Filled => Rows?.OfType<TRow>() ?? [];

    /// <summary>Takes the last slot when that is empty, else a new one.</summary>
    public void Add(TRow row)
    {
        if (Rows is not { } rows) return;
        if (rows is [.., null]) rows[^1] = row;
        else Rows = [.. rows, row];
    }

    /// <summary>One empty slot is left.</summary>
    public void Clear() => Rows = new TRow?[1];
}

/// <summary>Most tables keep their rows under this name.</summary>
public abstract class CutsceneList<TRow> : CutsceneTable<TRow> where TRow : class
{
    public TRow?[]? dataList = [];

    protected override TRow?[]? Rows { get => dataList; set => dataList = value; }
}
