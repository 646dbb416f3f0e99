using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;

namespace Quorel.Engine.Motion;

/// <summary>Reads and writes one member of a class as clips do: by name, without boxing.</summary>
abstract class MemberAccess
{
    // The content tool looks members up from several threads.
    static readonly ConcurrentDictionary<(Type, string), MemberAccess?> s_known = new()
    {
        [(typeof(SceneObject), "Place")] = Of(static o => o.Place, static (o, v) => o.Place = v),
        [(typeof(SceneObject), "Turn")] = Of(static o => o.TurnDegrees, static (o, v) => o.TurnDegrees = v),
        [(typeof(SceneObject), "Scale")] = Of(static o => o.Scale, static (o, v) => o.Scale = v),
        [(typeof(SceneObject), "Active")] = new MemberAccess<bool>(static o => ((SceneObject)o).Active,
            static (o, v) => ((SceneObject)o).Active = v, static v => v, static v => v.Numbers.X > 0.5f),
    };

    public abstract ClipValue Get(object owner);
    public abstract void Set(object owner, in ClipValue value);

    public static MemberAccess? Find(Type type, string name) =>
        s_known.GetOrAdd((type, name),
            static key => typeof(Component).IsAssignableFrom(key.Item1) ? Make(key.Item1, key.Item2) : null);

    static MemberAccess<Vector3> Of(Func<SceneObject, Vector3> get, Action<SceneObject, Vector3> set) =>
        new(o => get((SceneObject)o), (o, v) => set((SceneObject)o, v), static v => v,
            static v => v.Numbers.AsVector3());

    static MemberAccess? Make(Type type, string name)
    {
        if (AuthoredMembers.Of(type, name) is not { } member) return null;
        var of = member.Type;
        if (of == typeof(float)) return Typed<float>(member.Info, static v => v, static v => v.Numbers.X);
        if (of == typeof(bool)) return Typed<bool>(member.Info, static v => v, static v => v.Numbers.X > 0.5f);
        if (of == typeof(int) || of.IsEnum)
            return Typed<int>(member.Info, static v => v, static v => (int)MathF.Round(v.Numbers.X));
        if (of == typeof(Vector2))
            return Typed<Vector2>(member.Info, static v => new(v.X, v.Y), static v => v.Numbers.AsVector2());
        if (of == typeof(Vector3)) return Typed<Vector3>(member.Info, static v => v, static v => v.Numbers.AsVector3());
        if (of == typeof(Vector4)) return Typed<Vector4>(member.Info, static v => new(v), static v => v.Numbers);
        if (of == typeof(string)) return Typed<string>(member.Info, static v => v ?? "", static v => v.Text ?? "");
        if (of == typeof(Colour)) return Typed<Colour>(member.Info, static v => v, static v =>
        {
            var bytes = Vector4.Clamp(v.Numbers, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
            return new((byte)bytes.X, (byte)bytes.Y, (byte)bytes.Z, (byte)bytes.W);
        });
        throw new InvalidOperationException($"Clips can't move {type.Name}.{name}, a {of.Name}");
    }

    static MemberAccess<T> Typed<T>(MemberInfo member, Func<T, ClipValue> toClip, Func<ClipValue, T> fromClip)
    {
        var owner = member.DeclaringType!;
        var get = new DynamicMethod("get", typeof(T), [typeof(object)], owner, true);
        var set = new DynamicMethod("set", null, [typeof(object), typeof(T)], owner, true);
        var (read, write) = (get.GetILGenerator(), set.GetILGenerator());
        read.Emit(OpCodes.Ldarg_0);
        read.Emit(OpCodes.Castclass, owner);
        write.Emit(OpCodes.Ldarg_0);
        write.Emit(OpCodes.Castclass, owner);
        write.Emit(OpCodes.Ldarg_1);
        if (member is FieldInfo field)
        {
            read.Emit(OpCodes.Ldfld, field);
            write.Emit(OpCodes.Stfld, field);
        }
        else
        {
            read.Emit(OpCodes.Callvirt, ((PropertyInfo)member).GetMethod!);
            write.Emit(OpCodes.Callvirt, ((PropertyInfo)member).SetMethod!);
        }
        read.Emit(OpCodes.Ret);
        write.Emit(OpCodes.Ret);
        return new(get.CreateDelegate<Func<object, T>>(), set.CreateDelegate<Action<object, T>>(), toClip, fromClip);
    }
}

sealed class MemberAccess<T>(Func<object, T> get, Action<object, T> set, Func<T, ClipValue> toClip,
    Func<ClipValue, T> fromClip) : MemberAccess
{
    public override ClipValue Get(object owner) => toClip(get(owner));
    public override void Set(object owner, in ClipValue value) => set(owner, fromClip(value));
}
