/*
 * Checks the base classes and stores that other components build on: a singleton component, a
 * procedure of steps, the search for children by name, and values that note their changes. Manager
 * and Finder are small subclasses that record what the base class does with them, in Log and in
 * Summary, and the tests compare these records. Each test runs in its own TestScene, but Log is
 * static and must be cleared before use.
 */
using Quorel.Core;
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
        /// <summary>
        /// Runs when Instance has already been emptied, so the log is expected to say "none left".
        /// </summary>
        protected override void onDestroy() =>
            Log.Add($"destroy {Object.Name}, {(Instance == null ? "none" : "one")} left");
    }

    [Fact]
    public void One_manager_lives_at_a_time_and_a_successor_may_come_in_the_same_frame()
    {
        Manager.Log.Clear();
        var firstManager = new SceneObject("a").Add<Manager>();
        var secondObject = new SceneObject("b");
        // The second manager is refused: its object is discarded at once, and neither its awake
        // nor its destroy shows up in the log.
        secondObject.Add<Manager>();
        Assert.True(secondObject.IsDiscarded);
        Assert.Same(firstManager, Manager.Instance);

        // Discarding empties Instance at once and not at the end of the frame; otherwise the third
        // manager would be refused like the second.
        firstManager.Object.Discard();
        Assert.Null(Manager.Instance);
        var thirdManager = new SceneObject("c").Add<Manager>();
        // The frame lets the discarding of "a" run to its end, which must not remove the new
        // instance.
        m_testScene.Scene.RunFrame();
        Assert.Same(thirdManager, Manager.Instance);
        Assert.Equal(["awake a", "destroy a, none left", "awake c"], Manager.Log);
    }

    [Fact]
    public void A_step_names_its_successor()
    {
        var log = new List<string>();
        var procedure = new Procedure();
        Action secondStep = () => log.Add("second");
        Action firstStep = () =>
        {
            log.Add("first");
            // Naming the successor inside a running step must not start it: the log still holds
            // only "first" until Update is called.
            procedure.Func = secondStep;
        };
        procedure.FuncUpdate = firstStep; // runs it, too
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
            // The top object has no Part itself, so the search goes down depth first and meets
            // Btn_1 in the folder.
            setHierarchy(out Part? ownPart);
            // Btn_1 doesn't match the whole name. The Btn in the subfolder comes before the one
            // directly under top, as its sibling number 0 shows; the other has number 1.
            setHierarchy(out Part? exactMatch, "Btn");
            setHierarchy(out Part? partialMatch, "Btn", matchesWholeName: false);
            setHierarchy("folder/subfolder", out Part? partByPath, "Btn");
            // For a single part the path must start right below the top object, so "subfolder"
            // alone finds nothing.
            setHierarchy("subfolder", out Part? partByWrongPath, "Btn");
            // Counts the part on the inactive object too: Btn_1, two named Btn, and off make 4.
            setHierarchyArray(out Part[] allParts);
            // An inactive folder gives null here, although its part is in the array above and the
            // object itself can be found below.
            setHierarchyArray("off", out Part[]? hiddenParts);
            // Unlike the search for a single part, this one finds the subfolder by its bare name,
            // without the path to it.
            setHierarchyArray("subfolder", out Part[]? partsOfSubfolder);
            setHierarchy(out SceneObject? hiddenObject, "off");
            Summary = $"""
                own: {ownPart?.Object.Name}
                exact match: number {exactMatch?.Object.SiblingIndex}
                partial match: {partialMatch?.Object.Name}
                by path: in {partByPath?.Object.Parent?.Name}
                by a wrong path: {partByWrongPath?.Object.Name ?? "none"}
                number of all parts: {allParts.Length}
                hidden parts: {hiddenParts?.Length.ToString() ?? "none"}
                number of parts in the subfolder: {partsOfSubfolder?.Length}
                hidden object: {hiddenObject?.Name}
                """;
        }

        public void Find() => Bind();
    }

    [Fact]
    public void A_widget_part_finds_its_children_by_name()
    {
        var top = new SceneObject("top");
        var folder = new SceneObject("folder", top);
        // Children are searched in the order in which they are created here, so moving these lines
        // changes the expected summary.
        new SceneObject("Btn_1", folder).Add<Part>();
        new SceneObject("Btn", new SceneObject("subfolder", folder)).Add<Part>();
        new SceneObject("Btn", top).Add<Part>();
        new SceneObject("off", top) { Active = false }.Add<Part>();
        var finder = top.Add<Finder>();
        finder.Find();
        Assert.Equal("""
            own: Btn_1
            exact match: number 0
            partial match: Btn_1
            by path: in subfolder
            by a wrong path: none
            number of all parts: 4
            hidden parts: none
            number of parts in the subfolder: 1
            hidden object: off
            """, finder.Summary);
    }

    [Fact]
    public void Values_know_whether_they_changed()
    {
        // The name "a" is used for a float, an int, a string and an object in turn. Setting a null
        // string counts as a change the first time, because the entry is new, and deleting counts
        // only if there was something to delete.
        var storedValues = new AppValue();
        (Action Do, bool Changes)[] steps =
        [
            (() => storedValues.SetFloat("a", 0.5004f), Changes: true),
            (() => storedValues.SetFloat("a", 0.5f), Changes: false), // nearly the same
            (() => storedValues.SetFloat("a", -0.5f), Changes: true),
            (() => storedValues.SetInt("a", 3), Changes: true),
            (() => storedValues.SetInt("a", 3), Changes: false),
            (() => storedValues.SetString("a", null), Changes: true),
            (() => storedValues.SetString("a", null), Changes: false),
            (() => storedValues.SetObject("a", "x1"), Changes: true),
            (() => storedValues.SetObject("a", "x" + 1), Changes: true), // an equal text, but another object
            (() => storedValues.DeleteInt("b"), Changes: false),
            (() => storedValues.DeleteInt("a"), Changes: true),
        ];
        foreach (var (step, changes) in steps)
        {
            // The flag has to be cleared before each step, or an earlier change would hide that a
            // step made none.
            storedValues.HasChanged = false;
            step();
            Assert.Equal(changes, storedValues.HasChanged);
        }
        Assert.Equal(7, storedValues.GetInt("a", defaultValue: 7));
        var newerValues = new AppValue();
        newerValues.SetString("a", "other");
        newerValues.SetString("b", "other");
        storedValues.Merge(newerValues);
        // Merge only fills gaps: "a" keeps its stored null, which also wins over the default, and
        // only the missing "b" is taken over.
        Assert.Equal((null, "other"), (storedValues.GetString("a", ""), storedValues.GetString("b", "")));
    }
}
