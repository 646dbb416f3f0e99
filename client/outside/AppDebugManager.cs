namespace Quorel.Outside;

/// <summary>A board over the game for developers: a list of entries that do something when they are tapped.</summary>
public sealed class AppDebugManager : SingletonComponent<AppDebugManager>
{
    SceneObject m_scrollView = null!, m_scrollItem = null!;

    /// <param name="scrollView">The list that the entries go into.</param>
    /// <param name="scrollItem">The pattern of an entry, with a label and something to touch.</param>
    public static AppDebugManager Create(SceneObject scrollView, SceneObject scrollItem)
    {
        var panel = AppUIManager.GetPanel(App.UI.System).Object;
        var debug = new SceneObject("Debug", panel) { Position = Vector3.One };
        debug.SetLayerChildren(panel, includeInactive: false);
        var debugManager = debug.Add<AppDebugManager>();
        debugManager.init(scrollView, scrollItem);
        return debugManager;
    }

    /// <summary>The list on the board, for <see cref="addScrollItem"/>.</summary>
    public SceneObject ScrollView => m_scrollView;

    public void init(SceneObject scrollView, SceneObject scrollItem)
    {
        AppUIManager.CreateInstance("Prefab/UI/Dialog/DialogBtnS_Po.prefab",
            Object, UIAnchor.Side.TopRight, AppTag.Static);
        (m_scrollView, m_scrollItem) = (scrollView, scrollItem);
    }

    public SceneObject addScrollItem(SceneObject parent, string text, Action onTap)
    {
        var item = Template.Of(m_scrollItem).Copy(parent, NewPlace.OfParent, parent.Layer);
        item.Active = true;
        item.FindFirst<Label>()!.Text = text;
        TouchEvents.Of(item.FindFirst<TouchArea>()!).Click += _ => onTap();
        return item;
    }
}
