using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Core;

[Collection("scene")]
public sealed class BaseTests : IDisposable
{
    readonly TestScene m_testScene = new();

    public void Dispose() => m_testScene.Dispose();

    sealed class Manager : SingletonComponent<Manager>
    {
        public static readonly List<string> Log = [];
        protected override void onAwake() => Log.Add($"awake {Object.Name}");
        protected override void onDestroy() => Log.Add($"destroy {Object.Name} {Instance == null}");
    }

    [Fact]
    public void One_manager_lives_at_a_time_and_a_successor_may_come_in_the_same_frame()
    {
        Manager.Log.Clear();
        var firstManager = new SceneObject("a").Add<Manager>();
        var secondObject = new SceneObject("b");
        secondObject.Add<Manager>();
        Assert.True(secondObject.IsDiscarded);
        Assert.Same(firstManager, Manager.Instance);

        firstManager.Object.Discard();
        Assert.Null(Manager.Instance);
        var thirdManager = new SceneObject("c").Add<Manager>();
        m_testScene.Scene.RunFrame();
        Assert.Same(thirdManager, Manager.Instance);
        Assert.Equal(["awake a", "destroy a True", "awake c"], Manager.Log);
    }

    [Fact]
    public void A_step_names_its_successor()
    {
        var log = new List<string>();
        var procedure = new Procedure();
        procedure.FuncUpdate = () => { procedure.Func = () => log.Add("second"); log.Add("first"); };
        Assert.Equal(["first"], log);
        procedure.Update();
        Assert.Equal(["first", "second"], log);
    }

    sealed class Part : Component;

    sealed class Finder : AutoHierarchy
    {
        public string Summary = "";

        protected override void Reset()
        {
            setHierarchy(out Part? ownPart);
            setHierarchy(out Part? exactMatch, "Btn");
            setHierarchy(out Part? partialMatch, "Btn", isMatch: false);
            setHierarchy("x/y", out Part? partByPath, "Btn");
            setHierarchy("y", out Part? partByWrongPath, "Btn");
            setHierarchyArray(out Part[] allParts);
            setHierarchyArray("off", out Part[]? hiddenParts);
            setHierarchyArray("y", out Part[]? innerParts);
            setHierarchy(out SceneObject? hiddenObject, "off");
            Summary = $"""
                own: {ownPart?.Object.Name}
                exact match: number {exactMatch?.Object.SiblingIndex}
                partial match: {partialMatch?.Object.Name}
                by path: in {partByPath?.Object.Parent?.Name}
                by a wrong path: {partByWrongPath?.Object.Name ?? "none"}
                all: {allParts.Length}
                hidden: {hiddenParts?.Length.ToString() ?? "none"}
                inner: {innerParts?.Length}
                hidden object: {hiddenObject?.Name}
                """;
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
        Assert.Equal("""
            own: Btn_1
            exact match: number 0
            partial match: Btn_1
            by path: in y
            by a wrong path: none
            all: 4
            hidden: none
            inner: 1
            hidden object: off
            """, finder.Summary);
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
        var otherValues = new AppValue();
        otherValues.SetString("a", "other");
        otherValues.SetString("b", "other");
        values.Merge(otherValues);
        Assert.Equal((null, "other"), (values.GetString("a", ""), values.GetString("b", "")));
    }
}
