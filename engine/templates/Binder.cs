/*
 * Walks a tree from the leaves up and sets the empty authored members of its components to objects
 * and components found by name or by type. FillMembers sorts each member into list, record or
 * single reference, and calls itself for records, whose members are searched for below the
 * record's own object if there is one. FindNearest does the search by name, and the numbered
 * searches build on it. Paths of required members that stay empty are gathered in one list, which
 * passes through all calls.
 */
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

    static void BindTree(SceneObject thing, SceneObject root, List<string> unbound)
    {
        // Children are finished first, so a component's Bind finds the members below it already
        // filled, but not yet those of its own object.
        for (int i = 0; i < thing.Children.Count; i++) BindTree(thing.Children[i], root, unbound);
        // Goes through a copy, so that a Bind may add or remove components of this object.
        foreach (var component in thing.Components.ToArray()) component.Bind();
        foreach (var component in thing.Components)
            FillMembers(component, thing, $"{PathBelow(root, thing)}: {component.GetType().Name}", unbound);
    }

    /// <summary>Returns an object's path below the root, such as "Window/Title"; "." for the root itself.</summary>
    public static string PathBelow(SceneObject root, SceneObject thing)
    {
        // The root's own name is left out of paths. An object without a parent ends the recursion
        // too.
        if (thing == root || thing.Parent == null) return ".";
        return thing.Parent == root ? thing.Name : $"{PathBelow(root, thing.Parent)}/{thing.Name}";
    }

    static void FillMembers(object owner, SceneObject scope, string ownerPath, List<string> unbound)
    {
        foreach (var member in AuthoredMembers.Of(owner.GetType()))
        {
            // Strings and unmarked structs are left as they are: a struct has to carry the
            // attribute itself to be filled here, although IsRecord accepts it without.
            if (member.Type == typeof(string)
                || member.Type.IsValueType && !member.Type.IsDefined(typeof(AuthoredAttribute), inherit: false))
                continue;
            object? memberValue = member.Get(owner);
            string memberPath = $"{ownerPath}.{member.Name}";
            if (ListValue.ItemTypeOf(member.Type) is { } itemType)
            {
                // A list that already has items is kept whole, and nothing is added to it.
                if (memberValue is ICollection { Count: > 0 } || !HasReferences(itemType)) continue;
                var items = FindItemObjects(scope, WithoutPrefix(member.Name), itemType, memberValue == null)
                    .Select((itemObject, i) => ValueAt(itemObject, itemType, $"{memberPath}[{i}]", unbound)).ToList();
                // An empty list that isn't null counts as filled, so it isn't reported when no
                // items are found.
                if (items.Count > 0) member.Set(owner, CreateList(member.Type, itemType, items));
                else if (memberValue == null && !member.IsOptional) unbound.Add(memberPath);
            }
            else if (AuthoredMembers.IsRecord(member.Type))
            {
                if (!HasReferences(member.Type)) continue;
                var objectOfRecord = FindNearest(scope, WithoutPrefix(member.Name), type: null);
                if (memberValue == null && objectOfRecord == null && member.IsOptional) continue;
                memberValue ??= Activator.CreateInstance(member.Type, nonPublic: true)!;
                // Without an object named after the record, its members are searched for in the
                // owner's scope.
                FillMembers(memberValue, objectOfRecord ?? scope, memberPath, unbound);
                // Needed for structs: FillMembers has changed just a boxed copy.
                member.Set(owner, memberValue);
            }
            else if (memberValue == null)
            {
                // The name goes before the type: a component on the same object is taken only if
                // no object below bears the member's name and has a fitting component.
                if (IsSceneType(member.Type)
                    && FindNearest(scope, WithoutPrefix(member.Name), member.Type) is { } namedObject)
                    member.Set(owner, ValueAt(namedObject, member.Type, memberPath, unbound));
                else if (FindUnnamed(member, scope) is { } component) member.Set(owner, component);
                else if (!member.IsOptional) unbound.Add(memberPath);
            }
        }
    }

    /// <summary>
    /// Optional members stay empty rather than take a component whose name doesn't fit, unless they
    /// carry the Plays attribute.
    /// </summary>
    static Component? FindUnnamed(AuthoredMember member, SceneObject scope)
    {
        if (member.IsOptional && !PlaysAttribute.IsOnMember(member) || !IsSceneType(member.Type)) return null;
        return (member.Type == typeof(Animator) ? PlaysAttribute.FindAnimator(member, scope) : null)
            ?? FindOnly(scope, member.Type);
    }

    /// <summary>
    /// On the object itself the first match wins, even among several. Below it two matches give
    /// null, as neither can be preferred.
    /// </summary>
    static Component? FindOnly(SceneObject scope, Type type)
    {
        foreach (var component in scope.Components) if (type.IsInstanceOfType(component)) return component;
        var matches = scope.FindAll<Component>().FindAll(type.IsInstanceOfType);
        return matches.Count == 1 ? matches[0] : null;
    }

    static string WithoutPrefix(string name) => name.StartsWith("m_", StringComparison.Ordinal) ? name[2..] : name;

    /// <summary>
    /// Interfaces count because components may implement them; the searches test with
    /// IsInstanceOfType.
    /// </summary>
    internal static bool IsSceneType(Type type) =>
        type == typeof(SceneObject) || type.IsInterface || typeof(Component).IsAssignableFrom(type);

    /// <summary>
    /// Looks at a record's direct members only, not into records nested in it.
    /// </summary>
    static bool HasReferences(Type type) =>
        IsSceneType(type)
            || AuthoredMembers.IsRecord(type)
                && AuthoredMembers.Of(type)
                    .Any(member => IsSceneType(member.Type)
                        || ListValue.ItemTypeOf(member.Type) is { } item && IsSceneType(item));

    /// <summary>
    /// A record is made anew and filled from below the given object, so each item of a list gets
    /// its own.
    /// </summary>
    static object? ValueAt(SceneObject thing, Type type, string path, List<string> unbound)
    {
        if (type == typeof(SceneObject)) return thing;
        if (!AuthoredMembers.IsRecord(type)) return Find(thing, type);
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        FillMembers(record, thing, path, unbound);
        return record;
    }

    static object CreateList(Type type, Type itemType, List<object?> items)
    {
        // Arrays have a fixed size and are set by index; other lists need a constructor without
        // parameters and grow by Add.
        IList list = type.IsArray
            ? Array.CreateInstance(itemType, items.Count)
            : (IList)Activator.CreateInstance(type)!;
        for (int i = 0; i < items.Count; i++)
            if (type.IsArray) list[i] = items[i];
            else list.Add(items[i]);
        return list;
    }

    /// <summary>A component of the type on the object, or else the first one below it.</summary>
    static Component? Find(SceneObject thing, Type type)
    {
        foreach (var component in thing.Components) if (type.IsInstanceOfType(component)) return component;
        foreach (var child in thing.Children) if (Find(child, type) is { } match) return match;
        return null;
    }

    /// <summary>
    /// Finds the highest object of this name below the scope, with such a component when a type is given.
    /// </summary>
    static SceneObject? FindNearest(SceneObject scope, string name, Type? type)
    {
        var candidates = new List<SceneObject>(scope.Children);
        // Goes down level by level, so a higher object wins over a deeper one, and the scope
        // itself is no candidate. An object with the right name but without the component is
        // passed over, and the search goes on.
        while (candidates.Count > 0)
        {
            foreach (var candidate in candidates)
                if (WithoutPrefix(candidate.Name).Equals(name, StringComparison.OrdinalIgnoreCase)
                    && (type == null || type == typeof(SceneObject) || AuthoredMembers.IsRecord(type)
                        || Find(candidate, type) != null))
                    return candidate;
            candidates = [.. candidates.SelectMany(static parent => parent.Children)];
        }
        return null;
    }

    static List<SceneObject> FindItemObjects(SceneObject scope, string name, Type itemType, bool isRequired)
    {
        // The first way that finds anything wins. For "Rows" these are "Rows1", then "Row1", then
        // the children of "Rows" that have the component, and last, if required, bare numbers such
        // as "1" or "01".
        var items = FindNumbered(scope, name, itemType);
        if (items.Count == 0 && name.EndsWith('s')) items = FindNumbered(scope, name[..^1], itemType);
        if (items.Count == 0 && FindNearest(scope, name, type: null) is { } holder)
            items = [.. holder.Children.Where(child => itemType == typeof(SceneObject)
                || AuthoredMembers.IsRecord(itemType) || Find(child, itemType) != null)];
        return items.Count == 0 && isRequired ? FindNumbered(scope, namePrefix: "", itemType) : items;
    }

    static List<SceneObject> FindNumbered(SceneObject scope, string namePrefix, Type itemType)
    {
        // One format has to fit the whole row: "Row1" and "Row_2" aren't joined. "00" also covers
        // "Row10", as it only sets the least number of digits.
        foreach (string numberFormat in (string[])["0", "00", "_0", "_00"])
        {
            var numberedObjects = new List<SceneObject>();
            // Number 0 may be missing, so rows can start at 1. Any later gap ends the row: "Row1",
            // "Row2", "Row4" gives two objects, and "Row2" alone gives none.
            for (int i = 0; ; i++)
            {
                string number = i.ToString(numberFormat.Replace("_", "\\_"), CultureInfo.InvariantCulture);
                var numberedObject = FindNearest(scope, namePrefix + number, itemType);
                if (numberedObject != null) numberedObjects.Add(numberedObject);
                else if (i > 0) break;
            }
            if (numberedObjects.Count > 0) return numberedObjects;
        }
        return [];
    }
}
