using Quorel.Engine.Text;

namespace Quorel.Ui.Core;

/// <summary>
/// Makes objects from templates: on a layer, under a parent or at a screen edge, tagged with their owner.
/// </summary>
public sealed partial class AppUIManager : SingletonComponent<AppUIManager>
{
    [Authored] public SceneObject? Freemium { get; set; }

    /// <summary>The picture that covers the screen until the fixed texts are there.</summary>
    public SceneObject? LastSplashPicture
    {
        get => Freemium;
        set => Freemium = value;
    }

    /// <summary>The object that shows a fatal error; null without one.</summary>
    public SceneObject? Fatal { get; set; }

    public static Font Font => Font.Of(FontWeight.SemiBold);

    /// <summary>The engine's number for a layer of the interface. 0 belongs to no such layer.</summary>
    public static int GetLayer(App.UI type)
    {
        if (Enum.IsDefined(type)) return (int)type + 1;
        App.AssertFatal("AppUIManager GetLayer:" + type);
        return 0;
    }

    public static App.UI GetUI(int layerID)
    {
        if (Enum.IsDefined((App.UI)(layerID - 1))) return (App.UI)(layerID - 1);
        App.AssertFatal("AppUIManager GetUI:" + layerID);
        return App.UI.Back;
    }

    public static App.UI GetUI(SceneObject layerObject) => GetUI(layerObject.Layer);

    [ForPatches] public static App.UI GetUpperLayer(App.UI layer)
    {
        if (Enum.IsDefined(layer + 1)) return layer + 1;
        App.AssertFatal("AppUIManager GetNextLayer:" + layer);
        return App.UI.Back;
    }

    public static Panel GetPanel(App.UI ui) => AppPanelManager.GetPanel(ui);
    public static Panel GetPanel(SceneObject obj) => GetPanel(GetUI(obj));
    public static Camera GetCamera(App.UI ui) => AppCameraManager.GetCamera(ui);
    public static Camera GetCamera(SceneObject obj) => GetCamera(GetUI(obj));

    /// <summary>Creates an object that keeps to an edge or corner of the parent.</summary>
    public static SceneObject CreateAnchor(SceneObject parent, UIAnchor.Side side)
    {
        var anchorObject = new SceneObject(UIAnchor.NameOf(side), parent) { Position = Vector3.One };
        var anchor = anchorObject.Add<UIAnchor>();
        anchor.side = side;
        anchor.container = parent;
        anchor.uiCamera = Camera.FindForLayer(parent.Layer);
        return anchorObject;
    }

    public static SceneObject CreateAnchor(SceneObject parent, UIAnchor.Side side, Tag? tagName)
    {
        var anchor = CreateAnchor(parent, side);
        AppTagManager.Attach(anchor, GetTagOrCurrent(tagName) ?? default);
        return anchor;
    }

    static Tag? GetTagOrCurrent(Tag? tagName) => tagName ?? AppTagManager.Tag;

    static Template? load(string path, Tag? tagName)
    {
        var template = AppResourceManager.Load<Template>(
            AppResourceManager.WithExtension(path), GetTagOrCurrent(tagName));
        App.Assert(template != null,
            $"There is no template {path}. Is it written, and has the screen asked for it in DownloadResource?");
        return template;
    }

    static SceneObject createInstance(Template? template, SceneObject parent, Tag? tagName)
    {
        var instance = template.Copy(parent, NewPlace.OfParent, parent.Layer);
        var owner = GetTagOrCurrent(tagName) ?? default;
        AppTagManager.Attach(instance, owner);
        AppAndroidBackManager.OnCreateInstance(instance, owner);
        return instance;
    }
}
