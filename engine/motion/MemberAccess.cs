/*
 * Lets ClipTarget read and write a member whose type is known only at run time. Find looks in one
 * shared cache, which starts with members of SceneObject and is filled for components on demand.
 * For those, CreateFor picks the conversions between the member's type and ClipValue, and
 * CreateAccess emits a getter and a setter. MemberAccess<T> joins these four delegates, so that
 * callers deal only with ClipValue.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;

namespace Quorel.Engine.Motion;

/// <summary>Reads and writes one member of a class as clips do: by name, without boxing.</summary>
abstract class MemberAccess
{
    // The content tool looks members up from several threads.
    static readonly ConcurrentDictionary<(Type Owner, string Name), MemberAccess?> s_accessByMember = new()
    {
        [(typeof(SceneObject), "Position")] = ForVector(static o => o.Position, static (o, v) => o.Position = v),
        [(typeof(SceneObject), "Rotation")] = ForVector(static o => o.RotationDegrees,
            static (o, v) => o.RotationDegrees = v),
        [(typeof(SceneObject), "Scale")] = ForVector(static o => o.Scale, static (o, v) => o.Scale = v),
        [(typeof(SceneObject), "Active")] = new MemberAccess<bool>(static o => ((SceneObject)o).Active,
            static (o, v) => ((SceneObject)o).Active = v, static v => v, static v => v.Numbers.X > 0.5f),
    };

    public abstract ClipValue Get(object owner);
    public abstract void Set(object owner, in ClipValue value);

    /// <summary>
    /// A null result is kept as well, so a name that a class lacks isn't searched for again;
    /// ClipTarget then tries the next component. Threads that ask at the same moment may each
    /// create an access, but all get the one that was stored.
    /// </summary>
    public static MemberAccess? Find(Type type, string name) =>
        s_accessByMember.GetOrAdd((type, name),
            static key => typeof(Component).IsAssignableFrom(key.Owner) ? CreateFor(key.Owner, key.Name) : null);

    static MemberAccess<Vector3> ForVector(Func<SceneObject, Vector3> get, Action<SceneObject, Vector3> set) =>
        new(o => get((SceneObject)o), (o, v) => set((SceneObject)o, v),
            static v => v, static v => v.Numbers.AsVector3());

    static MemberAccess? CreateFor(Type type, string name)
    {
        if (AuthoredMembers.Of(type, name) is not { } member) return null;
        var memberType = member.Type;
        if (memberType == typeof(float))
            return CreateAccess<float>(member.Info, static v => v, static v => v.Numbers.X);
        if (memberType == typeof(bool))
            return CreateAccess<bool>(member.Info, static v => v, static v => v.Numbers.X > 0.5f);
        // An enum based on int is loaded and stored like the int itself. Halfway from 1 to 2 a
        // blend gives 1.5, which becomes 2; 2.5 also becomes 2, as MathF.Round takes the even
        // neighbour.
        if (memberType == typeof(int) || memberType.IsEnum)
            return CreateAccess<int>(member.Info, static v => v, static v => (int)MathF.Round(v.Numbers.X));
        if (memberType == typeof(Vector2))
            return CreateAccess<Vector2>(member.Info, static v => new(v.X, v.Y), static v => v.Numbers.AsVector2());
        if (memberType == typeof(Vector3))
            return CreateAccess<Vector3>(member.Info, static v => v, static v => v.Numbers.AsVector3());
        if (memberType == typeof(Vector4))
            return CreateAccess<Vector4>(member.Info, static v => new(v), static v => v.Numbers);
        if (memberType == typeof(string))
            return CreateAccess<string>(member.Info, static v => v ?? "", static v => v.Text ?? "");
        if (memberType == typeof(Colour)) return CreateAccess<Colour>(member.Info, static v => v, static v =>
        {
            // The cast to byte cuts off decimals, so a half is added first: 0.5 gives 127.5 and
            // then 128. Clamping comes before that, since Ease.Swing can run past 1 and a byte
            // can't hold more than 255.
            var rounding = new Vector4(0.5f);
            var bytes = Vector4.Clamp(v.Numbers, Vector4.Zero, Vector4.One) * 255 + rounding;
            return new((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W);
        });
        // Unlike an unknown name, which gives null, an authored member of another type stops the
        // lookup with an exception.
        throw new InvalidOperationException($"Clips can't move {type.Name}.{name}, a {memberType.Name}");
    }

    static MemberAccess<T> CreateAccess<T>(MemberInfo member, Func<T, ClipValue> toClip, Func<ClipValue, T> fromClip)
    {
        // The declaring class may be a base of the type that was looked up. As owner of the
        // dynamic methods, with visibility checks skipped, it lets them reach private members too.
        var owner = member.DeclaringType!;
        var get = new DynamicMethod("get", typeof(T), [typeof(object)], owner, skipVisibility: true);
        var set = new DynamicMethod("set", returnType: null, [typeof(object), typeof(T)], owner, skipVisibility: true);
        var (getterCode, setterCode) = (get.GetILGenerator(), set.GetILGenerator());
        getterCode.Emit(OpCodes.Ldarg_0);
        getterCode.Emit(OpCodes.Castclass, owner);
        setterCode.Emit(OpCodes.Ldarg_0);
        setterCode.Emit(OpCodes.Castclass, owner);
        setterCode.Emit(OpCodes.Ldarg_1);
        if (member is FieldInfo field)
        {
            getterCode.Emit(OpCodes.Ldfld, field);
            setterCode.Emit(OpCodes.Stfld, field);
        }
        else
        {
            // Callvirt runs the override of a derived class. The property needs both a getter and
            // a setter.
            getterCode.Emit(OpCodes.Callvirt, ((PropertyInfo)member).GetMethod!);
            setterCode.Emit(OpCodes.Callvirt, ((PropertyInfo)member).SetMethod!);
        }
        getterCode.Emit(OpCodes.Ret);
        setterCode.Emit(OpCodes.Ret);
        return new(get.CreateDelegate<Func<object, T>>(), set.CreateDelegate<Action<object, T>>(), toClip, fromClip);
    }
}

sealed class MemberAccess<T>(Func<object, T> get, Action<object, T> set,
    Func<T, ClipValue> toClip, Func<ClipValue, T> fromClip) : MemberAccess
{
    public override ClipValue Get(object owner) => toClip(get(owner));
    public override void Set(object owner, in ClipValue value) => set(owner, fromClip(value));
}
