using System.Collections.Concurrent;
using System.Text;
using KeraLua;

namespace Quorel.Engine.Scripts;

/// <summary>
/// Runs Lua. Scripts have the plain parts of the language: no files, no other programs, no network, no compiled code.
/// Of the program they reach only the objects that were given to them, and of those only the allowed members. Use it on
/// the main thread only.
/// </summary>
public sealed partial class ScriptEnvironment : IDisposable
{
    /// <summary>
    /// Prepares Lua for scripts. An exception must not travel through Lua, so functions of the program return whether
    /// they succeeded, and this text turns a failure into a Lua error.
    /// </summary>
    const string Prelude = """
        local error, load, type, setmetatable = error, load, type, setmetatable
        local readMember, writeMember, forgetObject, isSameObject, findModule = ...
        local function check(ok, ...) if ok then return ... end error((...), 3) end
        local function wrap(call) return function(...) return (check(call(...))) end end
        local objectMetatable = { __index = wrap(readMember), __newindex = wrap(writeMember),
            __gc = forgetObject, __eq = isSameObject, __metatable = false }
        local loaded = {}
        function require(name)
            if loaded[name] == nil then
                local chunk = wrap(findModule)(name)
                local value = chunk(name)
                loaded[name] = value == nil and true or value
            end
            return loaded[name]
        end
        _G.load = function(text, name, _, environment)
            if environment == nil then return load(text, name, "t") end
            return load(text, name, "t", environment)
        end
        os = { time = os.time, date = os.date, clock = os.clock, difftime = os.difftime }
        io, package, debug, dofile, loadfile, string.dump = nil
        return wrap, objectMetatable
        """;

    /// <summary>Places on Lua's stack, on which its functions find and leave their values.</summary>
    const int Top = -1, SecondFromTop = -2, ThirdFromTop = -3;

    /// <summary>Given to Lua in place of the number of results, to get as many as a function returns.</summary>
    const int AllResults = -1;
    readonly Lua m_lua = new();
    readonly List<LuaFunction> m_functions = [];
    readonly ConcurrentQueue<int> m_forgottenReferences = [];
    readonly int m_wrapFunctionReference, m_metatableReference;

    public ScriptEnvironment()
    {
        m_lua.Encoding = Encoding.UTF8;
        if (m_lua.LoadString(Prelude, "prelude") != LuaStatus.OK) throw TakeError();
        foreach (var call in (LuaFunction[])[ReadMember, WriteMember, ForgetObject, IsSameObject, FindModule])
        {
            m_functions.Add(call);
            m_lua.PushCFunction(call);
        }
        if (m_lua.PCall(arguments: m_functions.Count, results: 2, errorFunctionIndex: 0) != LuaStatus.OK)
            throw TakeError();
        m_metatableReference = m_lua.Ref(LuaRegistry.Index);
        m_wrapFunctionReference = m_lua.Ref(LuaRegistry.Index);
        m_lua.PushGlobalTable();
        Globals = new(this, m_lua.Ref(LuaRegistry.Index));
    }

    public ScriptTable Globals { get; }

    /// <summary>Gives the text of a module by the name that a script asks for; null when there is none.</summary>
    public Func<string, byte[]?>? Loader { get; set; }

    /// <summary>Makes a table that reads what it lacks from the globals, so that no script can change them.</summary>
    public ScriptTable NewEnvironment()
    {
        m_lua.NewTable();
        m_lua.NewTable();
        Push(m_lua, Globals);
        m_lua.SetField(SecondFromTop, "__index");
        m_lua.SetMetaTable(SecondFromTop);
        return (ScriptTable)Pop(m_lua)!;
    }

    /// <summary>Runs a text and gives what it returns.</summary>
    /// <param name="name">The script's name in messages about failures.</param>
    /// <exception cref="ScriptException">The text isn't Lua, or has failed.</exception>
    public object?[] Run(byte[] text, string name, ScriptTable? environment = null)
    {
        int stackTop = m_lua.GetTop();
        if (m_lua.LoadBuffer(text, "=" + name, "t") != LuaStatus.OK) throw TakeError();
        if (environment != null)
        {
            Push(m_lua, environment);
            const int indexOfEnvironment = 1;
            m_lua.SetUpValue(SecondFromTop, indexOfEnvironment);
        }
        return Call(stackTop, argumentCount: 0);
    }

    /// <summary>Frees the Lua values that neither scripts nor the program hold any more.</summary>
    public void Tick()
    {
        while (m_forgottenReferences.TryDequeue(out int reference)) m_lua.Unref(LuaRegistry.Index, reference);
        m_lua.GarbageCollector(LuaGC.Step, 0);
    }

    internal void Forget(int reference) => m_forgottenReferences.Enqueue(reference);

    internal object?[] Call(ScriptFunction function, ReadOnlySpan<object?> arguments)
    {
        int stackTop = m_lua.GetTop();
        Push(m_lua, function);
        foreach (var argument in arguments) Push(m_lua, argument);
        return Call(stackTop, arguments.Length);
    }

    object?[] Call(int stackTop, int argumentCount)
    {
        if (m_lua.PCall(argumentCount, AllResults, errorFunctionIndex: 0) != LuaStatus.OK) throw TakeError();
        var results = new object?[m_lua.GetTop() - stackTop];
        for (int i = 0; i < results.Length; i++) results[i] = Read(m_lua, stackTop + 1 + i);
        m_lua.SetTop(stackTop);
        return results;
    }

    ScriptException TakeError()
    {
        var message = m_lua.ToString(Top) ?? "unknown";
        m_lua.Pop(1);
        return new(message);
    }

    public void Dispose() => m_lua.Dispose();
}
