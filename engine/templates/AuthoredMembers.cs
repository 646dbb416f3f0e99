/*
 * Lists by reflection which fields and properties of a type are authored, and reads and writes
 * them. AuthoredMembers.Of walks from a type up to its base classes once, wraps what it finds in
 * AuthoredMember objects and caches the array for later calls. IsRecord decides for each class on
 * the way whether all its plain members count or just the marked ones. Callers then go through Get
 * and Set, whether a field or a property is behind them.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Quorel.Engine.Templates;

/// <summary>One authored field or property of a class, with quick access to it.</summary>
public sealed class AuthoredMember
{
    /// <summary>
    /// Null for a property; then both invokers below are set.
    /// </summary>
    readonly FieldInfo? m_field;
    readonly MethodInvoker? m_get, m_set;

    internal AuthoredMember(MemberInfo member)
    {
        Info = member;
        Name = member.Name;
        if (member is FieldInfo field)
        {
            m_field = field;
            Type = field.FieldType;
        }
        else
        {
            var property = (PropertyInfo)member;
            // Thrown while the list of the type is built, so one such property makes Of fail for
            // the whole type.
            if (property.GetMethod == null || property.SetMethod == null)
                throw new InvalidOperationException(
                    $"{member.DeclaringType!.Name}.{Name} is authored and needs both get and set");
            (m_get, m_set, Type) = (MethodInvoker.Create(property.GetMethod),
                MethodInvoker.Create(property.SetMethod), property.PropertyType);
        }
    }

    internal MemberInfo Info { get; }
    public string Name { get; }
    public Type Type { get; }

    /// <summary>Whether the member may stay empty. Slow to find out: asked for only when templates are made.</summary>
    public bool IsOptional => (m_field != null ? new NullabilityInfoContext().Create(m_field)
        : new NullabilityInfoContext().Create((PropertyInfo)Info)).ReadState == NullabilityState.Nullable;

    /// <summary>
    /// A struct comes back boxed, as a copy: changes to it reach the owner only through Set.
    /// </summary>
    public object? Get(object owner) => m_field != null ? m_field.GetValue(owner) : m_get!.Invoke(owner);

    public void Set(object owner, object? value)
    {
        if (m_field != null) m_field.SetValue(owner, value);
        else m_set!.Invoke(owner, value);
    }
}

/// <summary>The authored members of each class, the base classes' first.</summary>
public static class AuthoredMembers
{
    /// <summary>
    /// Private members of a base class don't show up on a derived type, so Of asks each class for
    /// its own.
    /// </summary>
    const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly;
    static readonly ConcurrentDictionary<Type, AuthoredMember[]> s_membersByType = [];
    /// <summary>
    /// Structs that count as single values, not as records with members to fill.
    /// </summary>
    static readonly HashSet<Type> s_plainTypes = [typeof(Colour), typeof(Vector2), typeof(Vector3), typeof(Vector4)];

    public static IReadOnlyList<AuthoredMember> Of(Type type) => s_membersByType.GetOrAdd(type, static type =>
    {
        var members = new List<AuthoredMember>();
        for (var declaringType = type; declaringType != null && declaringType != typeof(object);
            declaringType = declaringType.BaseType)
        {
            bool isWholeTypeAuthored = IsRecord(declaringType);
            // Base classes come up later in the walk, so theirs go in front. GetMembers promises
            // no order; sorting by token gives a stable one, with fields before properties.
            members.InsertRange(0,
                declaringType.GetMembers(OwnMembers)
                    .Where(member => member is FieldInfo or PropertyInfo
                        && (isWholeTypeAuthored && IsPlain(member)
                            || member.IsDefined(typeof(AuthoredAttribute), inherit: false)))
                    .OrderBy(member => member.MetadataToken).Select(member => new AuthoredMember(member)));
        }
        // Of members with the same name the first stays, which is the base class's.
        return [.. members.DistinctBy(member => member.Name)];
    });

    public static AuthoredMember? Of(Type type, string name)
    {
        // The cast holds because the cache stores arrays; it would fail if Of returned a wrapper.
        foreach (var member in (AuthoredMember[])Of(type)) if (member.Name == name) return member;
        return null;
    }

    /// <summary>
    /// Whether the type is a class marked as authored, or a struct with members, whose values belong to a component.
    /// </summary>
    public static bool IsRecord(Type type) => type.IsValueType
        ? !type.IsPrimitive && !type.IsEnum && Nullable.GetUnderlyingType(type) == null && !s_plainTypes.Contains(type)
        : type.IsDefined(typeof(AuthoredAttribute), inherit: false) && !typeof(Component).IsAssignableFrom(type);

    /// <summary>
    /// Leaves out readonly fields, indexers and the backing fields of auto-properties, whose names
    /// start with '&lt;', so that such a property is listed once. Marked members aren't tested
    /// here.
    /// </summary>
    static bool IsPlain(MemberInfo member) => member switch
    {
        FieldInfo field => !field.IsInitOnly && !field.Name.StartsWith('<'),
        PropertyInfo property =>
            property is { CanRead: true, CanWrite: true } && property.GetIndexParameters().Length == 0,
        _ => false,
    };
}
