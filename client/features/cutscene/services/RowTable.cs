using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>Rows by their key. Of several rows with one key the first stays.</summary>
sealed class RowTable<TKey, TRow>(Func<TRow, TKey> keyOf) where TKey : notnull where TRow : class
{
    readonly Dictionary<TKey, TRow> m_rows = [];

    public bool IsEmpty => m_rows.Count == 0;
    public TRow? this[TKey key] => m_rows.GetValueOrDefault(key);

    public void Add(ICutsceneRows<TRow>? rows)
    {
        foreach (var row in rows?.FilledRows ?? []) m_rows.TryAdd(keyOf(row), row);
    }

    /// <param name="ownerTag">The tag that owns what is made for the rows. The first table's tag replaces it.</param>
    public void Add(ICutsceneRows<TRow>? rows, Tag? tagName, ref Tag ownerTag)
    {
        if (rows != null && IsEmpty) ownerTag = tagName ?? ownerTag;
        Add(rows);
    }

    public void Clear() => m_rows.Clear();
}
