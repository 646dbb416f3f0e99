using Quorel.Engine.Scripts;

namespace Quorel.Platform;

/// <summary>
/// Lets a downloaded script react to what happens to an object. The script returns a table with functions, which are
/// called by the names of the events: Made, Shown, Begin, FixedTick, Tick, AfterTick, Hidden, Gone.
/// </summary>
public sealed class ScriptBehaviour : Component
{
    [Authored]
    public sealed class Injection
    {
        public SceneObject? obj;
    }

    const float GCInterval = 1;
    static float lastGCTime;

    [Authored] public LuaAsset luaScript = new();

    /// <summary>Objects that the script knows by their names.</summary>
    [Authored] public Injection[] injections = [];

    ScriptFunction? fnCreate, fnEnable, fnDisable, fnFirstFrame, fnPhysicsStep, fnFrame, fnAfterFrame, fnDestroy;

    public ScriptTable? luaTable { get; private set; }
    public bool Inited { get; private set; }

    public bool Init()
    {
        if (luaScript.path == "") return false;
        try { luaTable = LuaSys.GetLuaTable(luaScript.path, this, luaScript.path); }
        catch (ScriptException e)
        {
            App.LogException(e);
            luaTable = null;
        }
        if (luaTable == null) return false;
        fnCreate = Find("Made");
        fnEnable = Find("Shown");
        fnFirstFrame = Find("Begin");
        fnPhysicsStep = Find("FixedTick");
        fnFrame = Find("Tick");
        fnAfterFrame = Find("AfterTick");
        fnDisable = Find("Hidden");
        fnDestroy = Find("Gone");
        Inited = true;
        Call(fnCreate);
        return true;
    }

    ScriptFunction? Find(string name) => LuaExtension.GetLuaFunc(luaTable!, name);

    static void Call(ScriptFunction? function, params ReadOnlySpan<object?> arguments)
    {
        try { function?.Call(arguments); }
        catch (ScriptException e) { App.LogException(e); }
    }

    [ForPatches] public void SetLua(string path)
    {
        CleanLua();
        luaScript.path = path;
        Init();
    }

    public void CleanLua()
    {
        if (Inited) Call(fnDestroy);
        luaTable = null;
        injections = [];
        Inited = false;
        fnCreate = fnEnable = fnDisable = fnFirstFrame = fnPhysicsStep = fnFrame = fnAfterFrame = fnDestroy = null;
    }

    /// <param name="wait">Steps, or anything else that a routine can wait for.</param>
    public void YieldAndCallback(object wait, ScriptFunction callback)
    {
        Run(Steps());

        IEnumerator Steps()
        {
            yield return wait;
            Call(callback);
        }
    }

    public IEnumerator WaitForSeconds(float seconds)
    {
        yield return Wait.Seconds(seconds);
    }

    protected override void Made() => Init();

    protected override void Shown()
    {
        if (!Inited) Init();
        Call(fnEnable);
    }

    protected override void Begin() => Call(fnFirstFrame);
    protected override void FixedTick(float step) => Call(fnPhysicsStep, step);

    protected override void Tick(float step)
    {
        Call(fnFrame, step);
        // All behaviours share the script environment, so only one of them ticks it in each interval.
        if (Math.Abs((float)Time.Now - lastGCTime) <= GCInterval) return;
        LuaSys.GlobalEnv.Tick();
        lastGCTime = (float)Time.Now;
    }

    protected override void AfterTick(float step) => Call(fnAfterFrame, step);

    protected override void Hidden()
    {
        if (fnDisable == null) return;
        Call(fnDisable);
        // When the object is shown again, the script runs from its beginning.
        Inited = false;
    }

    protected override void Gone() => CleanLua();
}
