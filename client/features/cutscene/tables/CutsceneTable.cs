namespace Quorel.Features.Cutscene.Tables;

/// <summary>The rows of a table that are there. Tables of timelines can stand for those of sequences.</summary>
public interface ICutsceneRows<out TRow>
{
    IEnumerable<TRow> Filled { get; }
}

/// <summary>Rows that sequences refer to, authored beside them.</summary>
public abstract class CutsceneTable<TRow> : ICutsceneRows<TRow> where TRow : class
{
    protected abstract TRow?[]? Rows { get; set; }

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
