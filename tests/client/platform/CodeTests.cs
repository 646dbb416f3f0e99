/*
 * Checks that delivered scripts and patches take effect only with a good signature, and what they
 * can do once they run; it also checks the cipher and the developers' time format. The constructor
 * writes the keys and puts a proxy in the asset manager's place. DeliverFile then lays a file
 * where the game looks for downloads and signs its bytes, and DeliverScript enciphers a text
 * before that. Failures are read from m_log, which takes the game's log for the length of a test.
 */
using System.Reflection;
using System.Text;
using Quorel.Assets;
using Quorel.Content.Delivery;
using Quorel.Content.Scripts;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Platform;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class CodeTests : IDisposable
{
    /// <summary>An asset manager that only knows signatures, and reports every download as done.</summary>
    public class SignedAssets : DispatchProxy
    {
        public Dictionary<string, byte[]> Signatures { get; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            if (method!.Name == nameof(IAppAssetManager.GetSignature))
                return Signatures.GetValueOrDefault((string)arguments![0]!);
            if (method.Name == nameof(IAppAssetManager.Download))
            {
                // The callback runs before Download returns, and it gets the path in small
                // letters.
                var (path, onDownloaded) = ((string)arguments![0]!, (Action<string>)arguments[2]!);
                onDownloaded(path.ToLowerInvariant());
            }
            // A null can't be unboxed to a plain value type, so such methods return their default.
            // Void counts as a value type too, but no instance of it can be made.
            return method.ReturnType.IsValueType && method.ReturnType != typeof(void)
                ? Activator.CreateInstance(method.ReturnType)
                : null;
        }
    }

    readonly TestScene m_testScene = new();
    readonly SignedAssets m_assets;
    readonly StringWriter m_log = new();

    public CodeTests()
    {
        App.Logger = m_log;
        File.WriteAllBytes(AppPath.Root + "code.key", CodeKey.PublicHalf);
        File.WriteAllText(AppPath.Root + "scripts.key", ScriptKey);
        new SceneObject("Resource").Add<AppResourceManager>();
        // The proxy is one object seen through two types: the game calls the interface, and the
        // tests fill Signatures.
        var manager = DispatchProxy.Create<IAppAssetManager, SignedAssets>();
        m_assets = (SignedAssets)(object)manager;
        AppResourceManager.AssetManager = manager;
    }

    public void Dispose()
    {
        // A patch changes a method for the whole process, so it would reach later tests if it
        // stayed.
        HotPatch.Remove();
        m_testScene.Dispose();
        App.Logger = Console.Error;
    }

    void DeliverFile(string name, byte[] code, bool isSigned = true)
    {
        var path = AppPath.Private + "Asset/resource/" + name;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, code);
        // The signature covers the bytes as they lie on disk, which for a script are the
        // enciphered ones.
        if (isSigned) m_assets.Signatures[name] = CodeKey.Sign(code);
    }

    /// <summary>The key with which scripts are enciphered.</summary>
    const string ScriptKey = "seaside";

    void DeliverScript(string name, string text, bool isSigned = true) =>
        DeliverFile($"lua/{name}.lua", Xxtea.Encrypt(Encoding.UTF8.GetBytes(text), ScriptKey), isSigned);

    /// <summary>
    /// The texts have 1, 4 and 22 bytes, as é takes two. XXTEA works on words of four bytes, so
    /// these are less than a word, just one, and five with two bytes over, and the exact length
    /// must come back each time. A wrong key or a missing first byte must give null, not an
    /// exception.
    /// </summary>
    [Theory]
    [InlineData("x")]
    [InlineData("four")]
    [InlineData("Twenty-one letters, é")]
    public void Enciphered_texts_come_back(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var encryptedBytes = Xxtea.Encrypt(bytes, ScriptKey);
        Assert.Equal(bytes, Xxtea.Decrypt(encryptedBytes, ScriptKey));
        Assert.Null(Xxtea.Decrypt(encryptedBytes, "seabed"));
        Assert.Null(Xxtea.Decrypt(encryptedBytes.AsSpan(1), ScriptKey));
    }

    [Fact]
    public void Scripts_run_by_their_signature()
    {
        // ReadList has to cope with the byte order mark and leave out the named entry x.
        DeliverScript("good", "\uFEFFreturn { 'one', 'two', x = 3 }");
        DeliverScript("unsigned", "return {}", isSigned: false);
        DeliverScript("changed", "return {}");
        // The file changes after it was signed, so its stored signature no longer fits.
        File.AppendAllText(AppPath.Private + "Asset/resource/lua/changed.lua", "1234");
        foreach (var name in (string[])["Lua.good", "Lua/good", "Lua/good.lua"])
            Assert.Equal(["one", "two"], LuaSys.ReadList(name));
        Assert.Null(LuaSys.GetLuaTable("Lua/unsigned.lua"));
        Assert.Null(LuaSys.GetLuaTable("Lua/changed.lua"));
        Assert.Null(LuaSys.GetLuaTable("Lua/nowhere.lua"));
        Assert.Contains("lua/unsigned.lua has no good signature", m_log.ToString());
    }

    [Fact]
    public void A_behaviour_lets_its_script_hear_of_its_object()
    {
        DeliverScript("door", """
            local steps = 0
            return {
                Made = function() print("made " .. mono.object.name .. " with " .. Lamp.name) end,
                Shown = function() print("shown") end,
                Tick = function(step) steps = steps + 1 if steps == 2 then error("stuck") end end,
                Hidden = function() print("hidden") end,
            }
            """);
        // The object stays inactive until the path and the injection are set, because activation
        // runs Made, which already needs Lamp.
        var doorObject = new SceneObject("Door") { Active = false };
        var behaviour = doorObject.Add<ScriptBehaviour>();
        behaviour.luaScript.path = "Lua/door.lua";
        behaviour.injections = [new() { obj = new SceneObject("Lamp") }];
        doorObject.Active = true;
        // The second of these frames raises the error, on the fifth line of the script. Hiding
        // must still reach the script afterwards, and showing it again must run Made and Shown a
        // second time.
        m_testScene.RunFrames(3, frameSeconds: 0.1);
        doorObject.Active = false;
        doorObject.Active = true;
        Assert.Equal(2, CountInLog("made Door with Lamp"));
        Assert.Equal(2, CountInLog("shown"));
        Assert.Equal(1, CountInLog("hidden"));
        Assert.Equal(1, CountInLog("Lua/door.lua:5: stuck"));

        // A text that occurs n times splits the log into n + 1 parts.
        int CountInLog(string text) => m_log.ToString().Split(text).Length - 1;
    }

    [Fact]
    public void A_patch_replaces_what_is_shown_if_its_makers_signed_it()
    {
        // The patch is a Harmony postfix that overwrites the result of checkTimeFormat. Unpatched,
        // the method returns an empty text for the valid time used below, so any other text must
        // come from a patch.
        static byte[] CompilePatch(string answer) => ScriptJobs.Compile([$$"""
            using HarmonyLib;
            [HarmonyPatch(typeof(Quorel.Platform.GMToolPanel), "checkTimeFormat")]
            static class Answer { static void Postfix(ref string __result) => __result = "{{answer}}"; }
            """]);
        DeliverFile("patch/bad.dll", CompilePatch("from a stranger"), isSigned: false);
        DeliverFile("patch/good.dll", CompilePatch("patched"));
        DeliverFile("patch/newer.dll", CompilePatch("patched again"));
        DeliverFile("patch/broken.dll", [1, 2, 3]);
        string CallPatchedMethod() => GMToolPanel.checkTimeFormat("2018-01-01 00:00:00");

        HotPatch.ApplyDownloaded("patch/bad.dll");
        Assert.Equal("", CallPatchedMethod());
        HotPatch.ApplyDownloaded("patch/good.dll");
        Assert.Equal("patched", CallPatchedMethod());
        HotPatch.ApplyDownloaded("patch/newer.dll");
        Assert.Equal("patched again", CallPatchedMethod());
        // This file is signed, but its three bytes are no assembly. The previous patch must be
        // gone all the same, so the plain method answers again.
        HotPatch.ApplyDownloaded("patch/broken.dll");
        Assert.Equal("", CallPatchedMethod());
    }

    /// <summary>
    /// The first time passes although its hour is 24 and its minute and second are 60, so those
    /// bounds are inclusive.
    /// </summary>
    [Theory]
    [InlineData("2050-12-31 24:60:60", "")]
    [InlineData("2017-12-31 10:00:00", "{年}")]
    [InlineData("2018-1-01 10:00:00", "年月日的位数")]
    [InlineData("2018-01-01  10:00:00", "空格")]
    [InlineData("2018-01-01 10:0x:00", "时{分}秒")]
    public void Developers_hear_what_is_wrong_with_a_time(string time, string fault)
    {
        // Every text contains the empty one, so a valid time needs the stricter comparison.
        if (fault == "") Assert.Equal("", GMToolPanel.checkTimeFormat(time));
        else Assert.Contains(fault, GMToolPanel.checkTimeFormat(time));
    }
}
