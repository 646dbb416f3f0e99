using System.Numerics;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates.Chrome;

/// <summary>What all pages have on which somebody helps.</summary>
public static class GuidedPages
{
    /// <summary>The figure's picture is 800 x 1000 units, with the neck 400 from above.</summary>
    const float Figure = 0.86f;

    extension(TemplateMaker t)
    {
        /// <summary>Whoever helps, and what is said: at the left edge, behind all the rest.</summary>
        /// <param name="column">The size of the page's column, if it has one in upright windows: the guide then stands below it, and is as large.</param>
        public TemplateMaker Guide(string line, Vector2 column = default)
        {
            const float x = 206, footer = 57;
            t.Add<GuidedPage>();
            var place = column == default ? t.Edge(UIAnchor.Side.BottomLeft) : t.Group("GuidePlace", -UiRoot.DesignWidth / 2).Add<ColumnPart>(part =>
                (part.m_edge, part.m_column, part.m_place) = (-1, column, new(-x, -column.Y / 2 - footer)));
            var guide = place.Group("Guide").Add<CommonAnimatorObject>().Moves(Moves.FromLeft);
            // Looks at what is said beside it.
            guide.Picture("Figure", 800 * Figure, 1000 * Figure, x, 230).Object.Size = new(-1, 1, 1);
            var balloon = guide.Balloon("Paper", line, 344, 104, "Hester", Paint.Night, 192, 162, tail: false).Front(10);
            balloon.Object.Child("Text")!.Name = "Line";
            var plate = balloon.Object.Child("Speaker")!;
            (plate.Name, plate.Child("Label")!.Name) = ("Plate", "Speaker");
            return guide;
        }

        /// <summary>A sheet of paper from the title to the footer, on every shape of screen, which comes in from the right.</summary>
        /// <param name="top">Units from the screen's upper edge, and <paramref name="bottom"/> from the lower one.</param>
        /// <param name="endsWithRows">In high windows it is only as long as the list on it.</param>
        public TemplateMaker Sheet(string name, float w, float x, float top, float bottom, bool endsWithRows = false)
        {
            var panel = t.Group(name).Add<CommonAnimatorObject>().Moves(Moves.FromRight);
            SceneObject upper = panel.Edge(UIAnchor.Side.Top).Object.Parent!, lower = panel.Edge(UIAnchor.Side.Bottom).Object.Parent!;
            var paper = panel.Board("Paper", w, 640 - top - bottom, x, (bottom - top) / 2).Add<EdgeAnchors>(edges =>
                (edges.Top, edges.Bottom) = (new(upper, 0, -top), new(lower, 0, bottom)));
            if (endsWithRows) paper.Add<SheetEnd>(end => end.m_shortest = 640 - top - bottom);
            return panel;
        }
    }
}
