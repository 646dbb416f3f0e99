using System.Runtime.InteropServices;
using System.Text;
using KeraLua;

namespace Quorel.Engine.Scripts;

// Converts values between the program and Lua, to which an object of the program is only a number.
public sealed partial class ScriptEnvironment
{
    readonly List<IScriptClass> m_classes = [];
    readonly Dictionary<int, object> m_objectsByNumber = [];
    readonly Dictionary<ScriptCall, int> m_calls = [];
    int m_lastObjectNumber;

    /// <summary>
    /// Lets scripts use objects of a class, through the members that are added to the result. Of several classes that
    /// fit an object, the first one counts.
    /// </summary>
    public ScriptClass<T> Allow<T>() where T : class
    {
        var scriptClass = new ScriptClass<T>();
        m_classes.Add(scriptClass);
        return scriptClass;
    }

    void Push(Lua lua, object? value)
    {
        switch (value)
        {
            case null: lua.PushNil(); break;
            case bool isTrue: lua.PushBoolean(isTrue); break;
            case string text: lua.PushString(text); break;
            case int or long or short or byte or uint: lua.PushInteger(Convert.ToInt64(value)); break;
            case float or double or decimal or ulong: lua.PushNumber(Convert.ToDouble(value)); break;
            case ScriptValue scriptValue when scriptValue.Environment == this:
                lua.RawGetInteger(LuaRegistry.Index, scriptValue.Reference);
                break;
            case ScriptCall call: lua.RawGetInteger(LuaRegistry.Index, ReferenceOf(call)); break;
            default:
                if (!m_classes.Exists(scriptClass => scriptClass.Matches(value)))
                    throw new ArgumentException($"Scripts may not reach a {value.GetType().Name}");
                Marshal.WriteInt32(lua.NewUserData(sizeof(int)), ++m_lastObjectNumber);
                m_objectsByNumber[m_lastObjectNumber] = value;
                lua.RawGetInteger(LuaRegistry.Index, m_metatableReference);
                lua.SetMetaTable(SecondFromTop);
                break;
        }
    }

    /// <summary>The Lua reference of a function of the program, made once and kept as long as Lua lives.</summary>
    int ReferenceOf(ScriptCall call)
    {
        if (m_calls.TryGetValue(call, out int reference)) return reference;
        LuaFunction function = state => RunForLua(LuaOf(state), (lua, argumentCount) =>
        {
            var arguments = new object?[argumentCount];
            for (int i = 0; i < argumentCount; i++) arguments[i] = Read(lua, i + 1);
            return call(arguments);
        });
        m_functions.Add(function);
        m_lua.RawGetInteger(LuaRegistry.Index, m_wrapFunctionReference);
        m_lua.PushCFunction(function);
        m_lua.Call(arguments: 1, results: 1);
        return m_calls[call] = m_lua.Ref(LuaRegistry.Index);
    }

    /// <summary>The Lua state that made a call: the main one or that of a coroutine.</summary>
    static Lua LuaOf(nint state)
    {
        var lua = Lua.FromIntPtr(state);
        lua.Encoding = Encoding.UTF8;
        return lua;
    }

    object? Read(Lua lua, int index)
    {
        switch (lua.Type(index))
        {
            case LuaType.Boolean: return lua.ToBoolean(index);
            case LuaType.Number: return lua.IsInteger(index) ? (object)lua.ToInteger(index) : lua.ToNumber(index);
            case LuaType.String: return lua.ToString(index);
            case LuaType.Table:
                lua.PushCopy(index);
                return new ScriptTable(this, lua.Ref(LuaRegistry.Index));
            case LuaType.Function:
                lua.PushCopy(index);
                return new ScriptFunction(this, lua.Ref(LuaRegistry.Index));
            case LuaType.UserData:
                int objectNumber = Marshal.ReadInt32(lua.ToUserData(index));
                return m_objectsByNumber.GetValueOrDefault(objectNumber);
            default: return null;
        }
    }

    object? Pop(Lua lua)
    {
        var value = Read(lua, Top);
        lua.Pop(1);
        return value;
    }

    internal object? Get(ScriptTable table, object key)
    {
        Push(m_lua, table);
        Push(m_lua, key);
        m_lua.RawGet(SecondFromTop);
        var value = Pop(m_lua);
        m_lua.Pop(1); // the table
        return value;
    }

    internal void Set(ScriptTable table, object key, object? value)
    {
        Push(m_lua, table);
        Push(m_lua, key);
        Push(m_lua, value);
        m_lua.RawSet(ThirdFromTop);
        m_lua.Pop(1); // the table
    }

    internal IReadOnlyList<(object, object?)> Entries(ScriptTable table)
    {
        var entries = new List<(object Key, object? Value)>();
        Push(m_lua, table);
        for (m_lua.PushNil(); m_lua.Next(SecondFromTop); m_lua.Pop(1))
            entries.Add((Read(m_lua, SecondFromTop)!, Read(m_lua, Top)));
        m_lua.Pop(1); // the table
        return [.. entries.OrderBy(entry => entry.Key is long number ? number : long.MaxValue)];
    }

    /// <summary>
    /// Runs a function of the program for Lua. An exception is caught here and returned to Lua as a message.
    /// </summary>
    /// <param name="call">Runs the function, given the number of its arguments, and returns its result.</param>
    int RunForLua(Lua lua, Func<Lua, int, object?> call)
    {
        try
        {
            var returnedValue = call(lua, lua.GetTop());
            lua.SetTop(0); // empties the stack
            lua.PushBoolean(true);
            Push(lua, returnedValue);
        }
        catch (Exception e)
        {
            lua.SetTop(0); // empties the stack
            lua.PushBoolean(false);
            lua.PushString(e.Message);
        }
        const int resultCount = 2;
        return resultCount;
    }

    int ReadMember(nint state) =>
        RunForLua(LuaOf(state),
            (lua, _) => Read(lua, index: 1) is { } thing && Read(lua, index: 2) is string name
                ? ClassOf(thing).Read(thing, name)
                : null);

    int WriteMember(nint state) => RunForLua(LuaOf(state), (lua, _) =>
    {
        if (Read(lua, index: 1) is { } thing && Read(lua, index: 2) is string name)
            ClassOf(thing).Write(thing, name, Read(lua, index: 3));
        return null;
    });

    IScriptClass ClassOf(object thing) => m_classes.Find(scriptClass => scriptClass.Matches(thing))!;

    int ForgetObject(nint state)
    {
        int objectNumber = Marshal.ReadInt32(Lua.FromIntPtr(state).ToUserData(index: 1));
        m_objectsByNumber.Remove(objectNumber);
        return 0;
    }

    int IsSameObject(nint state)
    {
        var lua = LuaOf(state);
        lua.PushBoolean(ReferenceEquals(Read(lua, index: 1), Read(lua, 2)));
        return 1;
    }

    int FindModule(nint state) => RunForLua(LuaOf(state), (lua, _) =>
    {
        var name = lua.ToString(1) ?? "";
        var text = Loader?.Invoke(name) ?? throw new ArgumentException($"module '{name}' not found");
        if (m_lua.LoadBuffer(text, "=" + name, "t") != LuaStatus.OK) throw TakeError();
        return Pop(m_lua);
    });
}
