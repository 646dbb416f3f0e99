namespace Quorel.Features.Cutscene.Tables;

/// <summary>
/// The rows of a cut-scene's table, without its empty slots. Tables for timelines can be used where those for sequences
/// are expected.
/// </summary>
public interface ICutsceneRows<out TRow>
{
    IEnumerable<TRow> FilledRows { get; }
}

/// <summary>An authored table of rows to which sequences refer.</summary>
public abstract class CutsceneTable<TRow> : ICutsceneRows<TRow> where TRow : class
{
    protected abstract TRow?[]? Rows { get; set; }

    public IEnumerable<TRow> FilledRows => Rows?.OfType<TRow>() ?? [];

    /// <summary>Puts a row into the last slot when that is empty, else into a new one.</summary>
    public void Add(TRow row)
    {
        if (Rows is not { } rows) return;
        if (rows is [.., null]) rows[^1] = row;
        else Rows = [.. rows, row];
    }

    /// <summary>Removes all rows, and leaves one empty slot.</summary>
    [ForPatches] public void Clear() => Rows = new TRow?[1];
}

/// <summary>A table that keeps its rows under the usual name.</summary>
public abstract class CutsceneList<TRow> : CutsceneTable<TRow> where TRow : class
{
    public TRow?[]? dataList = [];

    protected override TRow?[]? Rows { get => dataList; set => dataList = value; }
}
