using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>A kind of label and its text. A size of 0 stands for the usual size of that kind.</summary>
[Authored]
public sealed class FShowLabelData
{
    public int m_labelId, m_textId, m_fontSize, m_width, m_height;
}

public sealed class ShowLabelScript : Component
{
    [Authored] public Label label = null!;
    [Authored] public Widget widget = null!;
    [Authored, Plays("In", "Out")] public Animator m_all = null!;

    /// <summary>The space between the label and the window's edge.</summary>
    const float SideMargin = 10;

    /// <summary>
    /// Whether the label moves aside to be wholly in the window, as the name of a figure at the very edge does.
    /// </summary>
    [Authored] public bool StaysInWindow { get; set; }

    protected override void AfterTick(float step)
    {
        if (!StaysInWindow || Camera.FindForLayer(Object.Layer) is not { } camera) return;
        var screenPosition = camera.SceneToScreen(Object.ScenePosition);
        var rightEnd = new Vector3(widget.Width / 2 * widget.Object.Scale.X + SideMargin, 0, 0);
        float halfWidth = MathF.Abs(camera.SceneToScreen(Object.ToScenePoint(rightEnd)).X - screenPosition.X);
        float minX = camera.PixelArea.X + halfWidth;
        float maxX = camera.PixelArea.Right - halfWidth;
        float x = minX < maxX ? Math.Clamp(screenPosition.X, minX, maxX) : (minX + maxX) / 2;
        float offsetX = x == screenPosition.X
            ? 0
            : Object.FromScenePoint(camera.ScreenToScene(screenPosition with { X = x })).X;
        foreach (var part in (ReadOnlySpan<SceneObject>)[widget.Object, label.Object])
            part.Position = part.Position with { X = offsetX };
    }
}

/// <summary>Puts signs, captions and names on the stage.</summary>
public abstract class ShowLabelService(Tag tagName) : PooledObjectService(tagName)
{
    readonly RowTable<int, ReelShowLabelInfoLabel> m_labelInfo = new(static row => row.id);
    readonly RowTable<int, ReelShowLabelData> m_textData = new(static row => row.id);

    public void AddInfoFromAsset(ICutsceneRows<ReelShowLabelInfoLabel>? rows, Tag? tagName = null) =>
        m_labelInfo.Add(rows, tagName, ref m_tagName);
    public void AddInfoFromPath<T>(string path, Tag tagName)
        where T : class, ICutsceneRows<ReelShowLabelInfoLabel> =>
            AddInfoFromAsset(AppResourceManager.Load<T>(path, tagName), tagName);
    public void AddDataFromAsset(ICutsceneRows<ReelShowLabelData>? rows, Tag? tagName = null) =>
        m_textData.Add(rows, tagName, ref m_tagName);
    public void AddDataFromPath<T>(string path, Tag tagName) where T : class, ICutsceneRows<ReelShowLabelData> =>
        AddDataFromAsset(AppResourceManager.Load<T>(path, tagName), tagName);

    /// <summary>Puts a label on the parent and returns it; null for an unknown kind.</summary>
    public SceneObject? GetObject(FShowLabelData labelData, SceneObject? parent)
    {
        if (!parent.IsLive() || m_labelInfo[labelData.m_labelId] is not { } info
            || GetOrReturnToPool<ShowLabelScript>(TakeFromPool(info.filePath)) is not { } script)
            return null;
        var labelObject = script.Object;
        labelObject.PutUnder(parent, NewPlace.OfParent);
        labelObject.Scale = parent.Scale;
        script.label.Text = getText(labelData.m_textId);
        script.label.FontSize = labelData.m_fontSize > 0 ? labelData.m_fontSize : info.fontSize;
        script.widget.Width = labelData.m_width > 0 ? labelData.m_width : info.width;
        script.widget.Height = labelData.m_height > 0 ? labelData.m_height : info.height;
        script.m_all.Restart("In");
        return labelObject;
    }

    /// <summary>
    /// The signs over the stage that are shown now, and that balloons leave free. Names at the feet of figures don't
    /// count.
    /// </summary>
    internal IEnumerable<Widget> Signs => ObjectsInUse.Select(static shown => shown.Get<ShowLabelScript>()!)
        .Where(static script => !script.StaysInWindow).Select(static script => script.widget);

    internal Appearance? Show(FShowLabelData labelData, SceneObject? parent) =>
        GetObject(labelData, parent) is { } labelObject
            ? new(this, labelObject.Get<ShowLabelScript>()!.m_all, labelObject, "In", "", "Out")
            : null;

    public override void Dispose()
    {
        m_labelInfo.Clear();
        m_textData.Clear();
        base.Dispose();
    }

    string getText(int textId) => m_textData[textId]?.text ?? "";
}

public sealed class ReelShowLabelManager() : ShowLabelService(new("Reel"));
public sealed class TimelineShowLabelManager() : ShowLabelService(new("Timeline"));
