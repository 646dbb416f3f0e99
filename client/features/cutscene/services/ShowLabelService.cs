using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>A kind of label and its text. Sizes of 0 are those of the kind.</summary>
[Authored]
public sealed class FShowLabelData
{
    public int m_labelId, m_textId, m_fontSize, m_width, m_height;
}

public sealed class ShowLabelScript : Component
{
    [Authored] public Label label = null!;
    [Authored] public Widget widget = null!;
}

/// <summary>Puts signs, captions and names on the stage.</summary>
public abstract class ShowLabelService(string tagName) : Component
{
    readonly RowTable<int, ReelShowLabelInfoLabel> m_labelInfo = new(static row => row.id);
    readonly RowTable<int, ReelShowLabelData> m_textData = new(static row => row.id);
    ObjectPool<int>? m_pool;
    string m_tagName = tagName;

    ObjectPool<int> Pool => m_pool ??= new(Object);

    public void AddInfo<TRow>(CutsceneTable<TRow>? rows, string? tag = null) where TRow : ReelShowLabelInfoLabel
    {
        if (rows != null && m_labelInfo.IsEmpty) m_tagName = tag ?? m_tagName;
        m_labelInfo.Add(rows);
    }

    public void AddData<TRow>(CutsceneTable<TRow>? rows, string? tag = null) where TRow : ReelShowLabelData
    {
        if (rows != null && m_textData.IsEmpty) m_tagName = tag ?? m_tagName;
        m_textData.Add(rows);
    }

    /// <summary>A label on the parent, or null for an unknown kind.</summary>
    public SceneObject? GetObject(FShowLabelData order, SceneObject? parent)
    {
        if (!parent.IsLive() || m_labelInfo[order.m_labelId] is not { } info) return null;
        var shown = Pool.Take(order.m_labelId, info.filePath, m_tagName);
        shown.PutUnder(parent, Keep.Nothing);
        shown.Size = parent.Size;
        if (shown.Get<ShowLabelScript>() is not { } script)
        {
            Pool.Return(shown);
            return null;
        }
        script.label.Text = m_textData[order.m_textId]?.text ?? "";
        script.label.FontSize = order.m_fontSize > 0 ? order.m_fontSize : info.fontSize;
        script.widget.Width = order.m_width > 0 ? order.m_width : info.width;
        script.widget.Height = order.m_height > 0 ? order.m_height : info.height;
        return shown;
    }

    public void Remove(SceneObject? shown) => Pool.Return(shown);

    public void Dispose()
    {
        m_labelInfo.Clear();
        m_textData.Clear();
        m_pool?.Clear();
    }
}

public sealed class ReelShowLabelManager() : ShowLabelService("Reel");
public sealed class TimelineShowLabelManager() : ShowLabelService("Timeline");
