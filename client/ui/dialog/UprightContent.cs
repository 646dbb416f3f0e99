namespace Quorel.Ui.Dialog;

/// <summary>The content of a dialog that is high and narrow in upright windows.</summary>
public sealed class UprightContent : Component
{
    [Authored] public Vector2 DialogSize { get; set; }

    /// <summary>
    /// The least height of the content's list. The dialog ends below the last row, but not above this height; 0 keeps
    /// the dialog as high as it is.
    /// </summary>
    [Authored] public float MinRowsHeight { get; set; }

    DialogFit? m_dialogFit;
    List<UIScrollViewCameraBase> m_lists = [];
    float m_spareHeight;

    protected override void Begin()
    {
        m_dialogFit = Object.FindAbove<UIDialogWindow>()?.Object.Get<DialogFit>();
        if (m_dialogFit != null) m_dialogFit.UprightSize = DialogSize;
        if (MinRowsHeight > 0) m_lists = [.. Object.FindAll<UIScrollViewCameraBase>()];
    }

    protected override void AfterTick(float step)
    {
        if (m_lists.Count == 0 || m_dialogFit == null) return;
        float spareHeight = WindowFit.IsUpright ? MeasureSpareHeight() : 0;
        if (spareHeight == m_spareHeight) return;
        // The content hangs from the dialog's upper edge and moves with it.
        float addedDialogHeight = m_spareHeight - spareHeight;
        Object.Position += new Vector3(0, addedDialogHeight / 2, 0);
        m_spareHeight = spareHeight;
        m_dialogFit.SpareHeight = spareHeight;
    }

    float MeasureSpareHeight()
    {
        float spareHeight = float.MaxValue;
        foreach (var list in m_lists)
            if (list.Object.ActiveInScene)
                // A list without measured lines may need its whole height.
                spareHeight = list.LinesHeight is { } linesHeight
                    ? Math.Min(spareHeight, list.Window.Y - Math.Max(MinRowsHeight, linesHeight))
                    : 0;
        bool isNoListVisible = spareHeight == float.MaxValue;
        return isNoListVisible ? m_spareHeight : Math.Max(0, spareHeight);
    }
}
