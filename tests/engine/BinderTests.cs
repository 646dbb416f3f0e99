/*
 * Checks that Binder.Bind fills the authored fields of a component from the objects below it. The
 * test builds a tree from paths, puts a Mark on the last object of each, binds once, and compares
 * both the returned complaints and the values bound.
 */
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Templates;

namespace Quorel.Tests.Engine;

[Collection("scene")]
public sealed class BinderTests : IDisposable
{
    readonly Scene m_scene = new(new ManualClock(), new SilentPainter(), new ManualTouches());

    public void Dispose() => m_scene.Dispose();

    sealed class Mark : Component;
    sealed class Note : Component;

    [Authored]
    sealed class Choice
    {
        public Mark Label = null!;
        public SceneObject? Star;
    }

    sealed class Board : Component
    {
        [Authored] Mark m_title = null!;
        [Authored] public SceneObject m_missing = null!;
        [Authored] SceneObject? m_optional;
        [Authored] Mark[] m_rows = [];
        [Authored] List<Mark> m_pages = [];
        [Authored] Choice[] m_choices = [];
        [Authored] public Choice m_first = null!;
        [Authored] Mark m_foundByCode = null!;
        [Authored] public Note FieldWithoutPrefix = null!;
        /// <summary>
        /// No child is named after this field. It is filled here by code, and the binder must not
        /// report it as missing.
        /// </summary>
        protected override void Bind() => m_foundByCode = Object.FindFirst<Mark>("Row2")!;
        public object?[] BoundValues =>
            [m_title.Object.Parent!.Name, m_optional, m_rows.Length, m_pages.Count, m_choices.Length,
                m_choices[1].Star?.Name, m_foundByCode.Object.Name];
    }

    [Fact]
    public void Fields_take_the_children_that_bear_their_names()
    {
        var root = new SceneObject("Root");
        var board = root.Add<Board>();
        // The title must come from the child "m_title" right under the root, not from
        // "Deep/Title". Arrays and lists gather numbered names: Row1 to Row3, the children 01 and
        // 02 of Pages, Choice_00 and Choice_01.
        string[] paths = ["Deep/Title", "m_title", "Row1", "Row2", "Row3", "Pages/01", "Pages/02", "Choice_00/Label",
            "Choice_01/Label", "Choice_01/Star", "First"];
        foreach (string path in paths)
        {
            var parent = root;
            foreach (string name in path.Split('/')) parent = parent.FindChild(name) ?? new SceneObject(name, parent);
            parent.Add<Mark>();
        }

        // The name "Deep" has nothing in common with the field, which must still get this only
        // Note in the tree.
        var note = root.FindChild("Deep")!.Add<Note>();

        // Only the field that may not be null is reported; m_optional stays null without
        // complaint.
        Assert.Equal([".: Board.m_missing"], Binder.Bind(root));
        Assert.Same(note, board.FieldWithoutPrefix);
        Assert.Equal(["Root", null, 3, 2, 2, "Star", "Row2"], board.BoundValues);
    }
}
