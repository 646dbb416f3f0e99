namespace Quorel.Ui.List;

/// <summary>The list that templates carry, with a scroll bar and page dots where the template has them.</summary>
public class UIScrollViewCamera : UIScrollViewCameraBase
{
    /// <summary>Called with the number of the new page, from 1, in lists with arrows.</summary>
    public event Action<int>? pageChangeCallBack;

    [Authored] public UIScrollViewCameraBar? m_scrollBar;
    [Authored] public ScrollRadioButton? m_radioButton;

    /// <summary>Whether the list lies in a dialog, so that its camera draws just above the dialog's layer.</summary>
    [Authored] public bool m_isDialogItem;

    /// <summary>
    /// The hidden objects under which the page dots that aren't needed now are kept, and the lit and the unlit dot from
    /// which others are copied.
    /// </summary>
    SceneObject? m_radioButtonCache, m_radioButtonResource;

    /// <summary>The dots that stand for a list's pages. The present page has a lit one.</summary>
    [Authored]
    public sealed class ScrollRadioButton
    {
        public Grid? table;
        public SceneObject? onSprite, offSprite;
    }

    bool HasPageDots => isRadioButton;
    bool isRadioButton => m_radioButton is { table: not null, onSprite: not null, offSprite: not null };

    protected override void Made()
    {
        onAwake();
        if (IsSideScroll) m_draggableCamera.scale.X = IsArrow ? ArrowScrollViewScale : ScrollViewScale;
        else m_draggableCamera.scale.Y = IsArrow ? ArrowScrollViewScale : ScrollViewScale;
        if (HasPageDots) m_radioButton!.table!.Enabled = false;
    }

    protected override void Shown()
    {
        if (HasPageDots) ArrangeDots();
        Object.Get<UIViewport>()?.Init();
    }

    protected override void Begin()
    {
        onStart();
        setupDialog();
        if (m_scrollBar != null) setupScrollBar(m_scrollBar);
        if (HasPageDots)
        {
            m_radioButtonResource = new SceneObject("ScrollRadioButtonResource", Object);
            m_radioButtonCache = new SceneObject("ScrollRadioButton", Object);
        }
        Refresh(resetPos: true);
        Arrangement? layout = m_table != null ? m_table : m_grid;
        if (layout == null) return;
        layout.SkipsHidden = true;
        layout.Arranged += () => Refresh(ResetPos);
    }

    protected override void Tick(float step) => m_proc.Update();

    /// <summary>Keeps the camera from measuring the items' bounds while it moves.</summary>
    public void FastScrollView() => m_draggableCamera.FastScrollView = true;

    /// <summary>Tells the list's handlers about all items in view, as if each had just come into view.</summary>
    [ForPatches] public void ReCallBackInDisplay()
    {
        if (m_itemList.Count == 0) return;
        foreach (var item in m_itemList) if (item.Object.Active) item.IsInside = false;
        checkInCamera();
    }

    /// <summary>Puts the list's camera just above that of the layer on which its dialog lies.</summary>
    public void setupDialog()
    {
        if (!m_isDialogItem || Object.Get<Camera>() is not { } camera || m_topLeft == null
            || Camera.FindForLayer(m_topLeft.Object.Layer) is not { } layerCamera)
            return;
        foreach (var ui in (ReadOnlySpan<App.UI>)[App.UI.Front, App.UI.Fore, App.UI.Overlay])
        {
            if (layerCamera != AppUIManager.GetCamera(ui)) continue;
            camera.Depth = layerCamera.Depth + 1;
            return;
        }
    }

    void setupScrollBar(UIScrollViewCameraBar bar)
    {
        bar.DisplayCallBack += EnabledDraggableCamera;
        bar.HideCallBack += DisabledDraggableCamera;
        m_draggableCamera.OnCameraDrag += setBarValue;
        bar.OnValueChange(barMoveCamera);
        foreach (var part in (Widget[])[bar.m_scrollBar.Track!, bar.m_scrollBar.Thumb!])
            TouchEvents.Of(part).Scroll += (_, delta) => m_draggableCamera.Scroll(delta);
    }

    protected override void refresh(int pageNum)
    {
        if (m_draggableCamera == null) return;
        base.refresh(pageNum);
        if (m_scrollBar != null)
        {
            m_scrollBar.Refresh(m_allBounds, m_cameraBounds, IsSideScroll);
            setBarValue();
        }
        if (HasPageDots) instantiateRadioButton();
    }

    protected virtual void setBarValue()
    {
        var position = Object.ScenePosition;
        float scrollLength = IsSideScroll
            ? m_allBounds.Width - m_cameraBounds.X
            : m_allBounds.Height - m_cameraBounds.Y;
        float scrolledLength = IsSideScroll
            ? position.X - m_allBounds.X - m_cameraBounds.X / 2
            : m_allBounds.Top - position.Y - m_cameraBounds.Y / 2;
        m_scrollBar!.BarValue = scrollLength > 0 ? scrolledLength / scrollLength : 0;
    }

    void barMoveCamera()
    {
        if (!m_scrollBar!.IsPress) return;
        m_draggableCamera.StopCamera();
        // The dialog may have grown since the bounds were measured.
        var allBounds = m_draggableCamera.SetBounds();
        var position = Object.ScenePosition;
        float barValue = m_scrollBar.BarValue;
        if (IsSideScroll)
            position.X = allBounds.X + m_cameraBounds.X / 2 + barValue * (allBounds.Width - m_cameraBounds.X);
        else
        {
            float scrollLength = allBounds.Height - m_cameraBounds.Y;
            position.Y = allBounds.Top - m_cameraBounds.Y / 2 - barValue * scrollLength;
        }
        Object.ScenePosition = position with { Z = 0 };
        checkInCamera();
    }

    protected override void onPageChange(UIScrollViewItem nearItem)
    {
        base.onPageChange(nearItem);
        if (HasPageDots) LightPageDot(isFirstTime: false);
        pageChangeCallBack?.Invoke(OpenPageNumber);
    }

    void instantiateRadioButton()
    {
        if (m_radioButtonResource == null) return;
        var table = m_radioButton!.table!.Object;
        var litDot = m_radioButton.onSprite!;
        var unlitDot = m_radioButton.offSprite!;
        foreach (var pattern in (SceneObject[])[litDot, unlitDot])
        {
            pattern.PutUnder(m_radioButtonResource, NewPlace.OfParent);
            pattern.Active = false;
        }
        int pageCount = m_itemList.Count;
        while (table.Children.Count < pageCount)
        {
            if (m_radioButtonCache!.Children.Count > 0)
                m_radioButtonCache.Children[0].PutUnder(table, NewPlace.OfParent);
            else Template.Of(unlitDot).Copy(table, NewPlace.OfParent);
        }
        while (table.Children.Count > pageCount) KeepDotForLater(table.Children[^1]);
        foreach (var dot in table.Children) dot.Active = true;
        ArrangeDots();
        if (pageCount > 0) LightPageDot(isFirstTime: true);
    }

    void KeepDotForLater(SceneObject dot)
    {
        dot.Active = false;
        dot.PutUnder(m_radioButtonCache, NewPlace.OfParent);
    }

    void ArrangeDots()
    {
        var grid = m_radioButton!.table!;
        grid.Arrange();
        for (int i = 0; i < m_itemList.Count && i < grid.Object.Children.Count; i++)
        {
            var dot = grid.Object.Children[i];
            dot.Position = new(dot.Position.X - grid.CellWidth, dot.Position.Y, 0);
        }
    }

    /// <summary>
    /// Shows which page is open: the lit dot changes places with the dot that stands for this page.
    /// </summary>
    /// <param name="isFirstTime">Whether the lit dot isn't in the row yet, and replaces the page's dot there.</param>
    void LightPageDot(bool isFirstTime) => changeOnSprite(isFirstTime);

    void changeOnSprite(bool isInit)
    {
        var table = m_radioButton!.table!.Object;
        var litDot = m_radioButton.onSprite!;
        int pageIndex = Math.Clamp(OpenPageNumber - 1, 0, m_itemList.Count - 1);
        if (isInit)
        {
            litDot.Active = true;
            litDot.PutUnder(table, NewPlace.OfParent);
        }
        var pageDot = table.Children[pageIndex];
        if (pageDot == litDot) return;
        int litIndex = litDot.SiblingIndex;
        (litDot.Position, pageDot.Position) = (pageDot.Position, litDot.Position);
        if (isInit) KeepDotForLater(pageDot);
        else pageDot.SiblingIndex = litIndex;
        litDot.SiblingIndex = pageIndex;
    }
}
