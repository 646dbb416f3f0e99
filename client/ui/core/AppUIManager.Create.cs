/*
 * Turns a template, or the path to one, into a tagged object of the interface, at once or when a
 * load finishes. The direct overloads reduce their arguments step by step: a path goes through
 * load, a layer through GetPanel and a side through CreateAnchor, until createInstance makes the
 * copy. The Async and Request methods wrap the same steps in a function for loader, which runs it
 * when the template arrives and then calls onCreated. The Panel variants read the layer from the
 * template, so they can choose the parent only after loading.
 */
using Request = Quorel.Assets.AppResourceManager.Request;

namespace Quorel.Ui.Core;

// All overloads of CreateInstance copy a template, give the copy the template's name and put it with all its children
// on the parent's layer. Without a tag the copy gets the tag whose scope is open. A path that leads to no template
// gives an empty object.
public sealed partial class AppUIManager
{
    public static SceneObject CreateInstance(string path, App.UI ui, Tag? tagName) =>
        CreateInstance(path, GetPanel(ui).Object, tagName);
    public static SceneObject CreateInstance(string path, SceneObject parent, Tag? tagName) =>
        createInstance(load(path, tagName), parent, tagName);
    /// <summary>
    /// Loads nothing, so a null template skips the assertion in load and goes straight to
    /// createInstance.
    /// </summary>
    public static SceneObject CreateInstance(Template? template, SceneObject parent, Tag? tagName) =>
        createInstance(template, parent, tagName);

    /// <summary>Copies a template and returns the copy's first component of a type.</summary>
    public static T CreateInstance<T>(string path, App.UI ui, Tag? tagName) where T : class =>
        CreateInstance(path, ui, tagName).FindFirst<T>()!;
    public static T CreateInstance<T>(string path, SceneObject parent, Tag? tagName) where T : class =>
        CreateInstance(path, parent, tagName).FindFirst<T>()!;

    /// <summary>Creates an empty object on a layer.</summary>
    public static SceneObject CreateInstance(App.UI ui, Tag? tagName) =>
        createInstance(template: null, GetPanel(ui).Object, tagName);

    /// <summary>
    /// The anchor becomes a child of the parent and the copy a child of the anchor, so the copy
    /// keeps to the edge through the object above it. The result is the copy, and its direct parent
    /// is the anchor, not the parent passed in.
    /// </summary>
    public static SceneObject CreateInstance(Template? template, SceneObject parent, UIAnchor.Side side,
        Tag? tagName) => createInstance(template, CreateAnchor(parent, side, tagName), tagName);

    public static SceneObject CreateInstance(string path, SceneObject parent, UIAnchor.Side side, Tag? tagName) =>
        CreateInstance(load(path, tagName), parent, side, tagName);

    [ForPatches] public static SceneObject CreateInstance(string path, App.UI ui, UIAnchor.Side side, Tag? tagName) =>
        CreateInstance(path, GetPanel(ui).Object, side, tagName);

    /// <summary>Copies a template onto the layer for which it was written.</summary>
    public static SceneObject CreateInstancePanel(string path, Tag? tagName) =>
        createInstancePanel(load(path, tagName), tagName);

    [ForPatches] public static SceneObject CreateInstancePanel(string path, UIAnchor.Side side, Tag? tagName) =>
        createInstancePanel(load(path, tagName), side, tagName);

    // Methods with Async load beside all other requests, methods with Request when their turn comes.

    public static Request CreateInstanceAsync(Action<SceneObject>? onCreated,
        string path, SceneObject parent, Tag? tagName) =>
        loader(isAsync: true, template => createInstance(template, parent, tagName), onCreated, path, tagName);

    /// <summary>
    /// The anchor is made inside the function, so the parent gets no new child before the template
    /// arrives.
    /// </summary>
    public static Request CreateInstanceAsync(Action<SceneObject>? onCreated, string path, SceneObject parent,
        UIAnchor.Side side, Tag? tagName) =>
            loader(isAsync: true, template => CreateInstance(template, parent, side, tagName),
                onCreated, path, tagName);

    /// <summary>
    /// GetPanel runs at the call, not after the load, so AppPanelManager must have its Instance by
    /// then.
    /// </summary>
    [ForPatches]
    public static Request CreateInstanceAsync(Action<SceneObject>? onCreated, string path, App.UI ui, Tag? tagName) =>
        CreateInstanceAsync(onCreated, path, GetPanel(ui).Object, tagName);

    [ForPatches] public static Request CreateInstanceAsync(Action<SceneObject>? onCreated, string path, App.UI ui,
        UIAnchor.Side side, Tag? tagName) =>
            CreateInstanceAsync(onCreated, path, GetPanel(ui).Object, side, tagName);

    /// <summary>
    /// The panel is looked up only after the load, because LayerOf needs the template.
    /// </summary>
    [ForPatches]
    public static Request CreateInstancePanelAsync(Action<SceneObject>? onCreated, string path, Tag? tagName) =>
        loader(isAsync: true, template => createInstancePanel(template, tagName), onCreated, path, tagName);

    [ForPatches] public static Request CreateInstancePanelAsync(Action<SceneObject>? onCreated,
        string path, UIAnchor.Side side, Tag? tagName) =>
            loader(isAsync: true, template => createInstancePanel(template, side, tagName), onCreated, path, tagName);

    /// <summary>
    /// Differs from CreateInstanceAsync only in isAsync, which makes loader choose LoadRequest.
    /// </summary>
    public static Request CreateInstanceRequest(Action<SceneObject>? onCreated,
        string path, SceneObject parent, Tag? tagName) =>
        loader(isAsync: false, template => createInstance(template, parent, tagName), onCreated, path, tagName);

    public static Request CreateInstanceRequest(Action<SceneObject>? onCreated, string path, SceneObject parent,
        UIAnchor.Side side, Tag? tagName) =>
            loader(isAsync: false, template => CreateInstance(template, parent, side, tagName),
                onCreated, path, tagName);

    [ForPatches]
    public static Request CreateInstanceRequest(Action<SceneObject>? onCreated, string path, App.UI ui, Tag? tagName) =>
        CreateInstanceRequest(onCreated, path, GetPanel(ui).Object, tagName);

    [ForPatches] public static Request CreateInstanceRequest(Action<SceneObject>? onCreated, string path, App.UI ui,
        UIAnchor.Side side, Tag? tagName) =>
            CreateInstanceRequest(onCreated, path, GetPanel(ui).Object, side, tagName);

    [ForPatches]
    public static Request CreateInstancePanelRequest(Action<SceneObject>? onCreated, string path, Tag? tagName) =>
        loader(isAsync: false, template => createInstancePanel(template, tagName), onCreated, path, tagName);

    /// <summary>
    /// Panel and anchor both wait for the template: its layer decides under which panel the anchor
    /// is made.
    /// </summary>
    [ForPatches] public static Request CreateInstancePanelRequest(Action<SceneObject>? onCreated,
        string path, UIAnchor.Side side, Tag? tagName) =>
            loader(isAsync: false, template => createInstancePanel(template, side, tagName), onCreated, path, tagName);

    // Without a template the layer is unknown, and the empty object lies on Main.
    static App.UI LayerOf(Template? template) => template == null ? App.UI.Main : GetUI(template.Layer);

    /// <summary>
    /// Template.Layer is the engine's number, one more than the App.UI value: a template on layer 3
    /// goes to the panel at index 2. A number that fits no App.UI value raises the fatal assertion
    /// in GetUI, which then falls back to Back.
    /// </summary>
    static SceneObject createInstancePanel(Template? template, Tag? tagName) =>
        createInstance(template, GetPanel(LayerOf(template)).Object, tagName);

    static SceneObject createInstancePanel(Template? template, UIAnchor.Side side, Tag? tagName) =>
        CreateInstance(template, GetPanel(LayerOf(template)).Object, side, tagName);

    static Request loader(bool isAsync, Func<Template?, SceneObject> create, Action<SceneObject>? onCreated,
        string path, Tag? tagName)
    {
        // The copy has its parent and tag before onCreated sees it. A null onCreated drops only
        // the notice; the object is made all the same.
        void OnLoaded(Template? template)
        {
            var instance = create(template);
            onCreated?.Invoke(instance);
        }
        path = AppResourceManager.WithExtension(path);
        // A null tag is resolved here for the load, and again in createInstance for the copy, from
        // the scope that is open at that moment.
        return isAsync ? AppResourceManager.LoadAsync<Template>(OnLoaded, path, GetTagOrCurrent(tagName))
            : AppResourceManager.LoadRequest<Template>(OnLoaded, path, GetTagOrCurrent(tagName));
    }
}
