using Quorel.Ui.Dialog;

namespace Quorel.Content.Templates.Dialogs;

/// <summary>Makes dialogs high and narrow in upright windows, with letters as large as in wide ones.</summary>
public static class UprightDialogs
{
    const float DialogWidth = 640;

    public const float RowWidth = 576;

    /// <summary>The height of a dialog that holds a list.</summary>
    public const float DialogHeight = 980;

    /// <summary>The height of all rows that stand in the long list which many dialogs share.</summary>
    public const float LongListRowHeight = 124;

    extension(TemplateMaker t)
    {
        /// <summary>
        /// Sets the height of the dialog around this content in upright windows. The content may fill 576 units
        /// of the width, and all of the height but 44 units above and 96 below.
        /// </summary>
        /// <param name="minRowsHeight">The least room for the rows of a list, below whose last row the dialog ends. If
        /// it is 0, the dialog keeps its height.</param>
        public TemplateMaker UprightWindow(float height = DialogHeight, float minRowsHeight = 0) =>
            t.Add<UprightContent>(content =>
                (content.DialogSize, content.MinRowsHeight) = (new(DialogWidth, height), minRowsHeight));

        /// <summary>
        /// Lets a list reach between two heights in upright windows. Its rows keep their own heights unless another is
        /// given.
        /// </summary>
        public TemplateMaker UprightList(float top, float bottom, float rowHeight = 0, int perLine = 1)
        {
            t.UprightAt(0, (top + bottom) / 2);
            t.FindChild("Window").UprightSize(RowWidth, h: top - bottom);
            t.UprightCells(width: RowWidth, height: rowHeight, perLine);
            t.FindChild("Bar").UprightAt(RowWidth / 2 + 14, t.Object.FindChild("Bar")!.Position.Y);
            t.StretchBar();
            return t;
        }

        /// <summary>Gives a row and its paper the size that rows of dialogs have in upright windows.</summary>
        public TemplateMaker UprightRow(TemplateMaker paper, float height, float margin = 8)
        {
            paper.UprightSize(w: RowWidth - 6, h: height - margin);
            return t.UprightSize(RowWidth, h: height);
        }
    }
}
