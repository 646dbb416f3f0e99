/*
 * Checks what Lua scripts can reach in the script environment and what is kept from them. The
 * constructor registers two members of Boat, a global that throws and a loader that knows one
 * module. The tests then run short scripts through Run and compare the first result or the error
 * message.
 */
using System.Text;
using Quorel.Engine.Scripts;

namespace Quorel.Tests.Engine;

public sealed class ScriptTests : IDisposable
{
    sealed class Boat
    {
        public string Name { get; set; } = "Early Boat";
        public string MemberThatScriptsMustNotSee => "rust";
    }

    readonly ScriptEnvironment m_scripts = new();

    public ScriptTests()
    {
        // Scripts see the names registered here, not the C# members: "name" reads and writes the
        // property, while "sail" can just be called.
        m_scripts.Allow<Boat>().Value("name", boat => boat.Name, (boat, value) => boat.Name = (string)value!)
            .Method("sail", (boat, arguments) => $"{boat.Name} to {arguments[0]}");
        m_scripts.Globals["boat"] = new Boat();
        m_scripts.Globals["fail"] = (ScriptCall)(_ => throw new InvalidOperationException("the tide is out"));
        // Returning null tells require that there is no such module, which becomes the "not found"
        // error.
        m_scripts.Loader = name => name == "tide" ? "return { high = 12 }"u8.ToArray() : null;
    }

    public void Dispose() => m_scripts.Dispose();

    /// <summary>
    /// Null means either that the script returned nothing or that its first result was nil.
    /// </summary>
    object? Run(string text, ScriptTable? environment = null) =>
        m_scripts.Run(Encoding.UTF8.GetBytes(text), "test", environment) is [var firstResult, ..] ? firstResult : null;

    /// <summary>
    /// Whole numbers come back as long, hence 3L. In pcall the message arrives without a position.
    /// getmetatable gives "false" rather than "nil", so the boat has a metatable but scripts can't
    /// get hold of it.
    /// </summary>
    [Theory]
    [InlineData("return 1 + 2", 3L)]
    [InlineData("return 'ハバー' .. 1.5", "ハバー1.5")]
    [InlineData("boat.name = 'Late Boat' return boat:sail('sea')", "Late Boat to sea")]
    [InlineData("return boat == boat and boat.name", "Early Boat")]
    [InlineData("return require('tide').high + require('tide').high", 24L)]
    [InlineData("return select(2, pcall(fail))", "the tide is out")]
    [InlineData("return coroutine.wrap(function() return boat.name end)()", "Early Boat")]
    [InlineData("return type(os.time()) .. type(os.execute)", "numbernil")]
    [InlineData("return tostring(io) .. tostring(package) .. tostring(debug) .. tostring(dofile) "
        + ".. tostring(string.dump)",
        "nilnilnilnilnil")]
    [InlineData("return tostring(getmetatable(boat))", "false")]
    public void Scripts_reach_what_they_were_given(string text, object expected) => Assert.Equal(expected, Run(text));

    [Theory]
    [InlineData("return boat.Secret", "Boat has no Secret")]
    [InlineData("return boat:GetType()", "Boat has no GetType")]
    [InlineData("boat.sail = 1", "sail of Boat can't be changed")]
    [InlineData("return load('\\27Lua')", null)]
    [InlineData("fail()", "test:1: the tide is out")]
    [InlineData("return require('moon')", "module 'moon' not found")]
    [InlineData("this is no lua", "syntax error")]
    public void Scripts_reach_nothing_else(string text, string? failure)
    {
        // A null failure marks a script that ends normally with nil: load refuses text that begins
        // like a precompiled chunk without raising an error.
        if (failure == null) Assert.Null(Run(text));
        else Assert.Contains(failure, Assert.Throws<ScriptException>(() => Run(text)).Message);
    }

    [Fact]
    public void An_environment_keeps_its_writes()
    {
        var environment = m_scripts.NewEnvironment();
        Run("x = 1 y = boat.name", environment);
        // The write to x stays in the environment, while the read of boat still finds the global.
        Assert.Equal(1L, environment["x"]);
        Assert.Equal("Early Boat", environment["y"]);
        Assert.Null(m_scripts.Globals["x"]);
        var steps = (ScriptTable)Run("return { events = { go = function(a, b) return b, a end } }")!;
        // The int 2 goes in and comes back as a long.
        Assert.Equal([2L, "a"], ((ScriptFunction)steps.At("events.go")!).Call("a", 2));
        // A path that breaks off halfway gives null instead of throwing.
        Assert.Null(steps.At("events.stop.now"));
        m_scripts.Tick();
    }
}
