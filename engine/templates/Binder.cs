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
        Walk(root, root, unbound);
        return unbound;
    }

    static void Walk(SceneObject at, SceneObject root, List<string> unbound)
    {
        for (int i = 0; i < at.Children.Count; i++) Walk(at.Children[i], root, unbound);
        foreach (var component in at.Components.ToArray()) component.Bind();
        foreach (var component in at.Components)
            Fill(component, at, $"{PathBelow(root, at)}: {component.GetType().Name}", unbound);
    }

    public static string PathBelow(SceneObject root, SceneObject at) =>
        at == root || at.Parent == null ? "." : at.Parent == root ? at.Name : $"{PathBelow(root, at.Parent)}/{at.Name}";

    static void Fill(object owner, SceneObject scope, string where, List<string> unbound)
    {
        foreach (var member in AuthoredMembers.Of(owner.GetType()))
        {
            if (member.Type == typeof(string)
                || member.Type.IsValueType && !member.Type.IsDefined(typeof(AuthoredAttribute), false))
                continue;
            object? value = member.Get(owner);
            string here = $"{where}.{member.Name}";
            if (ManyValue.ItemOf(member.Type) is { } item)
            {
                if (value is ICollection { Count: > 0 } || !Refers(item)) continue;
                var found = Series(scope, Bare(member.Name), item, value == null)
                    .Select((one, i) => One(one, item, $"{here}[{i}]", unbound)).ToList();
                if (found.Count > 0) member.Set(owner, Gather(member.Type, item, found));
                else if (value == null && !member.IsOptional) unbound.Add(here);
            }
            else if (AuthoredMembers.IsRecord(member.Type))
            {
                if (!Refers(member.Type)) continue;
                var place = Nearest(scope, Bare(member.Name), null);
                if (value == null && place == null && member.IsOptional) continue;
                value ??= Activator.CreateInstance(member.Type, nonPublic: true)!;
                Fill(value, place ?? scope, here, unbound);
                member.Set(owner, value);
            }
            else if (value == null)
            {
                if (IsInside(member.Type) && Nearest(scope, Bare(member.Name), member.Type) is { } named)
                    member.Set(owner, One(named, member.Type, here, unbound));
                else if (Unnamed(member, scope) is { } unnamed) member.Set(owner, unnamed);
                else if (!member.IsOptional) unbound.Add(here);
            }
        }
    }

    static Component? Unnamed(AuthoredMember member, SceneObject scope)
    {
        if (member.IsOptional && !PlaysAttribute.IsOn(member) || !IsInside(member.Type)) return null;
        return (member.Type == typeof(Animator) ? PlaysAttribute.Choose(member, scope) : null)
            ?? Only(scope, member.Type);
    }

    static Component? Only(SceneObject scope, Type type)
    {
        foreach (var component in scope.Components) if (type.IsInstanceOfType(component)) return component;
        var all = scope.All<Component>().FindAll(type.IsInstanceOfType);
        return all.Count == 1 ? all[0] : null;
    }

    static string Bare(string name) => name.StartsWith("m_", StringComparison.Ordinal) ? name[2..] : name;

    internal static bool IsInside(Type type) =>
        type == typeof(SceneObject) || type.IsInterface || typeof(Component).IsAssignableFrom(type);

    static bool Refers(Type type) =>
        IsInside(type)
            || AuthoredMembers.IsRecord(type)
                && AuthoredMembers.Of(type)
                    .Any(member => IsInside(member.Type)
                        || ManyValue.ItemOf(member.Type) is { } item && IsInside(item));

    static object? One(SceneObject at, Type type, string where, List<string> unbound)
    {
        if (type == typeof(SceneObject)) return at;
        if (!AuthoredMembers.IsRecord(type)) return Find(at, type);
        object record = Activator.CreateInstance(type, nonPublic: true)!;
        Fill(record, at, where, unbound);
        return record;
    }

    static object Gather(Type type, Type item, List<object?> found)
    {
        IList list = type.IsArray ? Array.CreateInstance(item, found.Count) : (IList)Activator.CreateInstance(type)!;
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
    static SceneObject? Nearest(SceneObject scope, string name, Type? type)
    {
        var level = new List<SceneObject>(scope.Children);
        while (level.Count > 0)
        {
            foreach (var one in level)
                if (Bare(one.Name).Equals(name, StringComparison.OrdinalIgnoreCase)
                    && (type == null || type == typeof(SceneObject) || AuthoredMembers.IsRecord(type)
                        || Find(one, type) != null))
                    return one;
            level = [.. level.SelectMany(static one => one.Children)];
        }
        return null;
    }

    static List<SceneObject> Series(SceneObject scope, string name, Type item, bool needed)
    {
        var found = Numbered(scope, name, item);
        if (found.Count == 0 && name.EndsWith('s')) found = Numbered(scope, name[..^1], item);
        if (found.Count == 0 && Nearest(scope, name, null) is { } holder)
            found = [.. holder.Children.Where(child => item == typeof(SceneObject) || AuthoredMembers.IsRecord(item)
                || Find(child, item) != null)];
        return found.Count == 0 && needed ? Numbered(scope, "", item) : found;
    }

    static List<SceneObject> Numbered(SceneObject scope, string stem, Type item)
    {
        foreach (string form in (string[])["0", "00", "_0", "_00"])
        {
            var found = new List<SceneObject>();
            for (int i = 0; ; i++)
            {
                var one = Nearest(scope, stem + i.ToString(form.Replace("_", "\\_"), CultureInfo.InvariantCulture),
                    item);
                if (one != null) found.Add(one);
                else if (i > 0) break;
            }
            if (found.Count > 0) return found;
        }
        return [];
    }
}
