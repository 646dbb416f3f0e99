using System.Numerics;
using Quorel.Engine.Layout;
using Quorel.Ui.Dialog;

namespace Quorel.Content.Templates.Dialogs;

/// <summary>
/// Dialogs that are high and narrow in upright windows, where their letters are then as large as in wide ones.
/// </summary>
public static class UprightDialogs
{
    const float Width = 640;

    /// <summary>Of a row, and how high a window is that holds a list.</summary>
    public const float RowWidth = 576, Height = 980;

    /// <summary>The height of all rows that stand in the long list which many dialogs share.</summary>
    public const float SharedRow = 124;

    extension(TemplateMaker t)
    {
        /// <summary>
        /// The window around this content. Free in it are 576 units from side to side, and all but 44 above and 96
        /// below.
        /// </summary>
        /// <param name="leastRows">It ends below the last row of its list, which has at least so much room.</param>
        public TemplateMaker UprightWindow(float height = Height, float leastRows = 0) =>
            t.Add<UprightContent>(content => (content.m_window, content.m_leastRows) = (new(Width, height), leastRows));

        /// <summary>A list that reaches from one height to another there, with rows or cells of another size.</summary>
        public TemplateMaker UprightList(float top, float bottom, float rowHeight, int perLine = 1)
        {
            var window = t.Object.Child("Window")!;
            t.UprightAt(0, (top + bottom) / 2);
            t.Inside("Window").UprightSize(RowWidth, top - bottom);
            t.UprightCells(RowWidth, rowHeight, perLine);
            t.Inside("Bar").UprightAt(RowWidth / 2 + 14, t.Object.Child("Bar")!.Place.Y);
            t.Inside("Bar/Track")
                .Add<EdgeAnchors>(edges => (edges.Top, edges.Bottom) = (new(window, 1, -6), new(window, 0, 12)));
            return t;
        }

        /// <summary>Such a row, and the paper on which it stands.</summary>
        public TemplateMaker UprightRow(TemplateMaker paper, float height, float margin = 8)
        {
            paper.UprightSize(RowWidth - 6, height - margin);
            return t.UprightSize(RowWidth, height);
        }
    }
}
