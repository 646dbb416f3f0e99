using System.Diagnostics.CodeAnalysis;

namespace Quorel.Core;

/// <summary>Extensions that find an object's parents and children, and one that checks texts.</summary>
public static class CommonExtensions
{
    /// <summary>Returns the nearest T above the object, without the object itself.</summary>
    [ForPatches]
    public static T? GetComponentInParent<T>(this SceneObject obj) where T : class => obj.Parent?.FindAbove<T>();

    /// <summary>Returns the first active object of this name: the object itself or one below it.</summary>
    public static SceneObject? FindObject(this SceneObject obj, string name)
    {
        if (obj.IsDiscarded || !obj.ActiveInScene) return null;
        if (obj.Name == name) return obj;
        foreach (var child in obj.Children)
            if (child.FindObject(name) is { } foundObject) return foundObject;
        return null;
    }

    [ForPatches] public static SceneObject? GetParentObject(this SceneObject obj) => obj.Parent;

    /// <summary>Returns the object and all below it, or null when there is none.</summary>
    public static SceneObject[]? GetObjectsInChildren(this SceneObject obj, bool includeInactive)
    {
        var objects = new List<SceneObject>();
        Collect(obj);
        return objects.Count == 0 ? null : [.. objects];

        void Collect(SceneObject thing)
        {
            if (thing.IsDiscarded || !includeInactive && !thing.ActiveInScene) return;
            objects.Add(thing);
            foreach (var child in thing.Children) Collect(child);
        }
    }

    public static void SetLayerChildren(this SceneObject obj, int layer, bool includeInactive)
    {
        foreach (var thing in obj.GetObjectsInChildren(includeInactive) ?? []) thing.Layer = layer;
    }

    public static void SetLayerChildren(this SceneObject obj, SceneObject? target, bool includeInactive)
    {
        if (target.IsLive()) obj.SetLayerChildren(target.Layer, includeInactive);
    }

    [ForPatches] public static void SetParentActive(this SceneObject obj, bool active)
    {
        if (obj.Parent is { } parent) parent.Active = active;
    }

    /// <summary>Calls the predicate with every T of the object and below it, until it returns false.</summary>
    [ForPatches]
    public static void SetComponentsInChildren<T>(this SceneObject obj, bool includeInactive, Func<T, bool>? predicate)
        where T : class
    {
        if (predicate == null) return;
        foreach (var component in obj.FindAll<T>(includeInactive))
            if (!predicate(component)) return;
    }

    public static bool IsNullOrWhiteSpace([NotNullWhen(false)] this string? text) => string.IsNullOrWhiteSpace(text);

    [ForPatches] public static string? GetParentName(this SceneObject obj) => obj.Parent?.Name;

    /// <summary>Returns the names from the object up, each followed by " / ".</summary>
    [ForPatches] public static string GetAllParentName(this SceneObject obj)
    {
        string names = "";
        for (var thing = obj; thing != null && thing != Scene.Current.Root; thing = thing.Parent)
            names += thing.Name + " / ";
        return names;
    }

    /// <summary>Returns the names from the top down to the object, joined by "/", or "" for no object.</summary>
    public static string GetTransformPath(this SceneObject? obj)
    {
        if (obj == null || obj == Scene.Current.Root) return "";
        string parentPath = obj.Parent.GetTransformPath();
        return parentPath == "" ? obj.Name : $"{parentPath}/{obj.Name}";
    }
}
