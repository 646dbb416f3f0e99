using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Core;

[Collection("scene")]
public sealed class BaseTests : IDisposable
{
    readonly TestScene m_stage = new();

    public void Dispose() => m_stage.Dispose();

    sealed class Manager : SingletonComponent<Manager>
    {
        public static readonly List<string> Heard = [];
        protected override void onAwake() => Heard.Add($"awake {Object.Name}");
        protected override void onDestroy() => Heard.Add($"destroy {Object.Name} {Instance == null}");
    }

    [Fact]
    public void One_manager_lives_at_a_time_and_a_successor_may_come_in_the_same_frame()
    {
        Manager.Heard.Clear();
        var first = new SceneObject("a").Add<Manager>();
        var second = new SceneObject("b");
        second.Add<Manager>();
        Assert.True(second.IsDiscarded);
        Assert.Same(first, Manager.Instance);

        first.Object.Discard();
        Assert.Null(Manager.Instance);
        var third = new SceneObject("c").Add<Manager>();
        m_stage.Scene.RunFrame();
        Assert.Same(third, Manager.Instance);
        Assert.Equal(["awake a", "destroy a True", "awake c"], Manager.Heard);
    }

    [Fact]
    public void A_step_names_its_successor()
    {
        var heard = new List<string>();
        var procedure = new Procedure();
        procedure.FuncUpdate = () => { procedure.Func = () => heard.Add("second"); heard.Add("first"); };
        Assert.Equal(["first"], heard);
        procedure.Update();
        Assert.Equal(["first", "second"], heard);
    }

    sealed class Part : Component;

    sealed class Finder : AutoHierarchy
    {
        public string Found = "";

        protected override void Reset()
        {
            setHierarchy(out Part? own);
            setHierarchy(out Part? exact, "Btn");
            setHierarchy(out Part? contained, "Btn", false);
            setHierarchy("x/y", out Part? byPath, "Btn");
            setHierarchy("y", out Part? noPath, "Btn");
            setHierarchyArray(out Part[] all);
            setHierarchyArray("off", out Part[]? hidden);
            setHierarchyArray("y", out Part[]? below);
            setHierarchy(out SceneObject? thing, "off");
            Found = string.Join(",", own?.Object.Name, exact?.Object.SiblingIndex, contained?.Object.Name,
                byPath?.Object.Parent?.Name, noPath == null, all.Length, hidden == null, below?.Length, thing?.Name);
        }

        public void Find() => Bind();
    }

    [Fact]
    public void A_widget_part_finds_its_children_by_name()
    {
        var top = new SceneObject("top");
        var x = new SceneObject("x", top);
        new SceneObject("Btn_1", x).Add<Part>();
        new SceneObject("Btn", new SceneObject("y", x)).Add<Part>();
        new SceneObject("Btn", top).Add<Part>();
        new SceneObject("off", top) { Active = false }.Add<Part>();
        var finder = top.Add<Finder>();
        finder.Find();
        Assert.Equal("Btn_1,0,Btn_1,y,True,4,True,1,off", finder.Found);
    }

    [Fact]
    public void Values_know_whether_they_changed()
    {
        var values = new AppValue();
        (Action Do, bool Changes)[] steps =
        [
            (() => values.SetFloat("a", 0.5004f), true), (() => values.SetFloat("a", 0.5f), false),
            (() => values.SetFloat("a", -0.5f), true),
            (() => values.SetInt("a", 3), true), (() => values.SetInt("a", 3), false),
            (() => values.SetString("a", null), true),
            (() => values.SetString("a", null), false), (() => values.SetObject("a", "x1"), true),
            (() => values.SetObject("a", "x" + 1), true),
            (() => values.DeleteInt("b"), false), (() => values.DeleteInt("a"), true),
        ];
        foreach (var (step, changes) in steps)
        {
            values.IsRenew = false;
            step();
            Assert.Equal(changes, values.IsRenew);
        }
        Assert.Equal(7, values.GetInt("a", 7));
        var other = new AppValue();
        other.SetString("a", "other");
        other.SetString("b", "other");
        values.Merge(other);
        Assert.Equal((null, "other"), (values.GetString("a", ""), values.GetString("b", "")));
    }
}
