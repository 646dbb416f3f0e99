namespace Quorel.Ui.List;

// How recycling lists begin: their objects are created when the window is known, at once or over several frames.
public abstract partial class UIScrollViewCameraBase
{
    /// <summary>How many objects are created in a frame, when they are created over several frames.</summary>
    const int WaitNum = 10;

    /// <param name="insideCallBack">Called with an entry's index and the object to fill, when the entry comes into
    /// view.</param>
    /// <param name="outsideCallBack">Called with an entry's index and its object, when the entry leaves the
    /// view.</param>
    public void OnStart(string path, int itemNum, Tag tagName, Action<int, SceneObject>? insideCallBack,
        Action<int, SceneObject>? outsideCallBack)
    {
        m_itemPath = path;
        onStart(itemNum, tagName, insideCallBack, outsideCallBack, size: null);
    }

    public void OnStart(SceneObject template, int itemNum, Tag tagName, Action<int, SceneObject>? insideCallBack,
        Action<int, SceneObject>? outsideCallBack)
    {
        FirstItem = template;
        onStart(itemNum, tagName, insideCallBack, outsideCallBack, new(template.Scale.X, template.Scale.Y));
    }

    /// <summary>
    /// As <see cref="OnStart(string, int, Tag, Action{int, SceneObject}, Action{int, SceneObject})"/>, with the objects
    /// made over several frames.
    /// </summary>
    [ForPatches]
    public void OnStartAsync(string path, int itemNum, Tag tagName, Action<int, SceneObject>? insideCallBack,
        Action<int, SceneObject>? outsideCallBack, Action? onStarted)
    {
        m_itemPath = path;
        onStartAsync(itemNum, tagName, insideCallBack, outsideCallBack, onStarted, size: null);
    }

    public void OnStartAsync(SceneObject template, int itemNum, Tag tagName,
        Action<int, SceneObject>? insideCallBack, Action<int, SceneObject>? outsideCallBack, Action? onStarted) =>
            OnStartAsync(template, itemNum, tagName, insideCallBack, outsideCallBack,
                onStarted, new(template.Scale.X, template.Scale.Y));

    public void OnStartAsync(SceneObject template, int itemNum, Tag tagName, Action<int, SceneObject>? insideCallBack,
        Action<int, SceneObject>? outsideCallBack, Action? onStarted, Vector2 size)
    {
        FirstItem = template;
        onStartAsync(itemNum, tagName, insideCallBack, outsideCallBack, onStarted, size);
    }

    void onStart(int itemNum, Tag tagName, Action<int, SceneObject>? insideCallBack,
        Action<int, SceneObject>? outsideCallBack, Vector2? size)
    {
        m_ieRecycle = true;
        start(itemNum, tagName, insideCallBack, outsideCallBack, size, createItem);
    }

    void onStartAsync(int itemNum, Tag tagName, Action<int, SceneObject>? insideCallBack,
        Action<int, SceneObject>? outsideCallBack, Action? onAllCreated, Vector2? size)
    {
        onStarted = onAllCreated;
        start(itemNum, tagName, insideCallBack, outsideCallBack, size, createItemAsync);
    }

    void start(int itemNum, Tag tagName, Action<int, SceneObject>? insideCallBack,
        Action<int, SceneObject>? outsideCallBack, Vector2? size, Action createItems)
    {
        // A grid or a table would also lay out the objects that show no entry at the moment.
        if (m_table != null) m_table.Enabled = false;
        if (m_grid != null) m_grid.Enabled = false;
        m_itemSize = size;
        m_itemNum = itemNum;
        m_tagName = tagName;
        m_onEntryInside = checkReserveRecycle;
        InsideCallBackRecycle = insideCallBack;
        OutsideCallBackRecycle = outsideCallBack;
        if (m_isCameraBoundsSet) createItems();
        else m_createWhenMeasured = createItems;
    }

    void createItem()
    {
        calcViewNum();
        if (FirstItem == null) CreateFirstItem();
        else FirstItem.PutUnder(m_linkItem, NewPlace.OfParent);
        setupItem(FirstItem!);
        for (int i = 1; i < m_createNum; i++) createInstance();
        afterCreateItem();
    }

    void createItemAsync()
    {
        calcViewNum();
        Run(createRecycleItemAsync());
    }

    IEnumerator createRecycleItemAsync()
    {
        if (FirstItem == null) CreateFirstItem();
        else FirstItem.Active = true;
        setupItem(FirstItem!);
        AppLoading.On();
        // The loading sign must also go when the list is discarded before it is full.
        try
        {
            for (int i = 0; i < m_createNum - 1; i++)
            {
                createInstance();
                if (i % WaitNum == 0) yield return null; // the rest follows in later frames
            }
        }
        finally { AppLoading.Off(); }
        afterCreateItem();
    }

    void CreateFirstItem()
    {
        FirstItem = AppUIManager.CreateInstance(m_itemPath!, m_linkItem, m_tagName);
        m_itemSize = new(FirstItem.Scale.X, FirstItem.Scale.Y);
    }

    /// <summary>Computes the number of objects: as many as fill the window, two lines more, and one.</summary>
    void calcViewNum()
    {
        var scale = m_linkItem.SceneScale;
        float cellLength = IsSideScroll ? scale.X * m_grid!.CellWidth : scale.Y * m_grid!.CellHeight;
        float windowLength = IsSideScroll ? m_cameraBounds.X : m_cameraBounds.Y;
        m_cellHeight = m_grid.CellHeight;
        // The quotient is rounded first: a window of exactly six cells has to count as six in spite of the scale.
        int visibleLines = (int)MathF.Ceiling(MathF.Round(windowLength / cellLength, digits: 3));
        const int spareLines = 2, spareObjects = 1;
        m_createNum = PerLine * (visibleLines + spareLines) + spareObjects;
    }

    void createInstance() => setupItem(AppUIManager.CreateInstance(Template.Of(FirstItem!), m_linkItem, m_tagName));

    void afterCreateItem()
    {
        createVirtualData();
        m_draggableCamera.SetupRecycle(this);
        Refresh(resetPos: true);
        onStarted?.Invoke();
    }

    void createVirtualData() => m_virtualItemArray = new VirtualItem?[m_itemNum];

    void setupItem(SceneObject itemObject)
    {
        itemObject.SetLayerChildren(AppUIManager.GetLayer(App.UI.MainScrollView), includeInactive: true);
        setUpItem(itemObject.Get<UIScrollViewItem>()!);
        hide(itemObject);
    }
}
