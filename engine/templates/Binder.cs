using System.Collections;
using System.Globalization;
using Quorel.Engine.Motion;

namespace Quorel.Engine.Templates;

/// <summary>
/// Fills the references of a finished tree. First every component's own <see cref="Component.Bind"/> runs, children
/// before parents; then each authored member that is still empty takes the nearest object below that bears its name:
/// <c>m_title</c> takes "m_title" or "Title". A member that must not stay empty also takes a component of its own
/// object, or the only one of its kind below. An array takes "Row1", "Row2" (also "Row01", "Row_1", from 0 or 1), or
/// the children of "Rows". An array that starts as null must be filled, and may take "01", "02" too.
/// </summary>
public static class Binder
{
    /// <returns>The members that had to be filled and weren't: "Window/Ok: CommonButton.m_label".</returns>
    public static List<string> Bind(SceneObject root)
    {
        var unbound = new List<string>();
        BindTree(root, root, unbound);
        return unbound;
    }

    static void BindTree(SceneObject at, SceneObject root, List<string> unbound)
    {
        for (int i = 0; i < at.Children.Count; i++) BindTree(at.Children[i], root, unbound);
        foreach (var component in at.Components.ToArray()) component.Bind();
        foreach (var component in at.Components)
            FillMembers(component, at, $"{PathBelow(root, at)}: {component.GetType().Name}", unbound);
    }

    public static string PathBelow(SceneObject root, SceneObject at) =>
        at == root || at.Parent == null ? "." : at.Parent == root ? at.Name : $"{PathBelow(root, at.Parent)}/{at.Name}";

    static void FillMembers(object owner, SceneObject scope, string ownerPath, List<string> unbound)
    {
        foreach (var member in AuthoredMembers.Of(owner.GetType()))
        {
            if (member.Type == typeof(string)
                || member.Type.IsValueType && !member.Type.IsDefined(typeof(AuthoredAttribute), false))
                continue;
            object? value = member.Get(owner);
            string memberPath = $"{ownerPath}.{member.Name}";
            if (ManyValue.ItemTypeOf(member.Type) is { } itemType)
            {
                if (value is ICollection { Count: > 0 } || !HasReferences(itemType)) continue;
                var found = FindSeries(scope, WithoutPrefix(member.Name), itemType, value == null)
                    .Select((one, i) => ValueAt(one, itemType, $"{memberPath}[{i}]", unbound)).ToList();
                if (found.Count > 0) member.Set(owner, CreateList(member.Type, itemType, found));
                else if (value == null && !member.IsOptional) unbound.Add(memberPath);
            }
            else if (AuthoredMembers.IsRecord(member.Type))
            {
                if (!HasReferences(member.Type)) continue;
                var holder = FindNearest(scope, WithoutPrefix(member.Name), null);
                if (value == null && holder == null && member.IsOptional) continue;
                value ??= Activator.CreateInstance(member.Type, nonPublic: true)!;
                FillMembers(value, holder ?? scope, memberPath, unbound);
                member.Set(owner, value);
            }
            else if (value == null)
            {
                if (IsSceneType(member.Type)
                    && FindNearest(scope, WithoutPrefix(member.Name), member.Type) is { } named)
                    member.Set(owner, ValueAt(named, member.Type, memberPath, unbound));
                else if (FindUnnamed(member, scope) is { } unnamed) member.Set(owner, unnamed);
                else if (!member.IsOptional) unbound.Add(memberPath);
            }
        }
    }

    static Component? FindUnnamed(AuthoredMember member, SceneObject scope)
    {
        if (member.IsOptional && !PlaysAttribute.IsOn(member) || !IsSceneType(member.Type)) return null;
        return (member.Type == typeof(Animator) ? PlaysAttribute.FindAnimator(member, scope) : null)
            ?? FindOnly(scope, member.Type);
    }

    static Component? FindOnly(SceneObject scope, Type type)
    {
        foreach (var component in scope.Components) if (type.IsInstanceOfType(component)) return component;
        var all = scope.FindAll<Component>().FindAll(type.IsInstanceOfType);
        return all.Count == 1 ? all[0] : null;
    }

    static string WithoutPrefix(string name) => name.StartsWith("m_", StringComparison.Ordinal) ? name[2..] : name;

    internal static bool IsSceneType(Type type) =>
        type == typeof(SceneObject) || type.IsInterface || typeof(Component).IsAssignableFrom(type);

    static bool HasReferences(Type type) =>
        IsSceneType(type)
            || AuthoredMembers.IsRecord(type)
                && AuthoredMembers.Of(type)
                    .Any(member => IsSceneType(member.Type)
                        || ManyValue.ItemTypeOf(member.Type) is { } item && IsSceneType(item));

    static object? ValueAt(SceneObject at, Type type, string where, List<string> unbound)
    {
        if (type == typeof(SceneObject)) return at;
        if (!AuthoredMembers.IsRecord(type)) return Find(at, type);
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        FillMembers(record, at, where, unbound);
        return record;
    }

    static object CreateList(Type type, Type itemType, List<object?> found)
    {
        IList list = type.IsArray
            ? Array.CreateInstance(itemType, found.Count)
            : (IList)Activator.CreateInstance(type)!;
        for (int i = 0; i < found.Count; i++)
            if (type.IsArray) list[i] = found[i];
            else list.Add(found[i]);
        return list;
    }

    /// <summary>A component of the type on the object, or else the first one below it.</summary>
    static Component? Find(SceneObject at, Type type)
    {
        foreach (var component in at.Components) if (type.IsInstanceOfType(component)) return component;
        foreach (var child in at.Children) if (Find(child, type) is { } found) return found;
        return null;
    }

    /// <summary>
    /// Finds the highest object of this name below the scope, with such a component when a type is given.
    /// </summary>
    static SceneObject? FindNearest(SceneObject scope, string name, Type? type)
    {
        var level = new List<SceneObject>(scope.Children);
        while (level.Count > 0)
        {
            foreach (var one in level)
                if (WithoutPrefix(one.Name).Equals(name, StringComparison.OrdinalIgnoreCase)
                    && (type == null || type == typeof(SceneObject) || AuthoredMembers.IsRecord(type)
                        || Find(one, type) != null))
                    return one;
            level = [.. level.SelectMany(static one => one.Children)];
        }
        return null;
    }

    static List<SceneObject> FindSeries(SceneObject scope, string name, Type itemType, bool isRequired)
    {
        var found = FindNumbered(scope, name, itemType);
        if (found.Count == 0 && name.EndsWith('s')) found = FindNumbered(scope, name[..^1], itemType);
        if (found.Count == 0 && FindNearest(scope, name, null) is { } holder)
            found = [.. holder.Children.Where(child => itemType == typeof(SceneObject)
                || AuthoredMembers.IsRecord(itemType) || Find(child, itemType) != null)];
        return found.Count == 0 && isRequired ? FindNumbered(scope, "", itemType) : found;
    }

    static List<SceneObject> FindNumbered(SceneObject scope, string namePrefix, Type itemType)
    {
        foreach (string form in (string[])["0", "00", "_0", "_00"])
        {
            var found = new List<SceneObject>();
            for (int i = 0; ; i++)
            {
                var one = FindNearest(scope,
                    namePrefix + i.ToString(form.Replace("_", "\\_"), CultureInfo.InvariantCulture), itemType);
                if (one != null) found.Add(one);
                else if (i > 0) break;
            }
            if (found.Count > 0) return found;
        }
        return [];
    }
}
