using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates.Chrome;

/// <summary>Adds what all pages with a guide share: the guide, a sheet of paper, and its rows.</summary>
public static class GuidedPages
{
    /// <summary>The size of the guide's picture. The neck is 400 units below the upper edge.</summary>
    const float PictureWidth = 800, PictureHeight = 1000;

    /// <summary>The scale of the guide's picture in wide and in upright windows.</summary>
    const float FigureScale = 0.86f, UprightFigureScale = 0.72f;

    /// <summary>The width of a row, and of the paper below it, in upright windows.</summary>
    public const float RowWidth = 606, PaperWidth = 636;

    /// <summary>The least height of a sheet with few rows, which must hide the lower part of the guide.</summary>
    const float MinSheetHeight = 430;

    extension(TemplateMaker t)
    {
        /// <summary>Adds the guide and a balloon with a line, at the left edge and behind all the rest.</summary>
        /// <param name="x">The middle of the column beside the guide.</param>
        /// <param name="roomAbove">The room above the column in upright windows, where the guide looks over it.</param>
        /// <param name="balloonHeight">The height of the balloon, which usually has room for two lines.</param>
        public TemplateMaker Guide(string line, float x = 176, float roomAbove = 0, float balloonHeight = 104)
        {
            const float figureX = 206;
            t.Add<GuidedColumn>(column => (column.m_x, column.HeightAbove) = (x, roomAbove));
            var guide = t.Edge(UIAnchor.Side.BottomLeft).Group("Guide").Add<CommonAnimatorObject>()
                .Animate(Moves.FromLeft);
            // The figure is mirrored, so that it looks at the balloon.
            guide.Picture("Figure", w: PictureWidth * FigureScale, h: PictureHeight * FigureScale, x: figureX, y: 230)
                .UprightAt(156, -316, w: PictureWidth * UprightFigureScale, h: PictureHeight * UprightFigureScale)
                .Object.Scale = new(-1, 1, 1);
            var balloon = guide.Balloon("Paper", line, w: 344, balloonHeight, "Hester", Paint.Night, x: 192,
                y: 162, hasTail: false).UprightAt(462, -84, w: 330).BringForward(10);
            balloon.Object.FindChild("Text")!.Name = "Line";
            var plate = balloon.Object.FindChild("Speaker")!;
            (plate.Name, plate.FindChild("Label")!.Name) = ("Plate", "Speaker");
            return guide;
        }

        /// <summary>Adds a sheet of paper from the title to the footer, which comes in from the right.</summary>
        /// <param name="top">Units from the screen's upper edge, and <paramref name="bottom"/> from the lower
        /// one.</param>
        /// <param name="endsBelowLastRow">Whether the sheet is only as long as the list on it in high windows.</param>
        public TemplateMaker Sheet(
            string name, float w, float x, float top, float bottom, bool endsBelowLastRow = false)
        {
            var panel = t.Group(name).Add<CommonAnimatorObject>().Animate(Moves.FromRight);
            SceneObject upperEdge = panel.Edge(UIAnchor.Side.Top).Object.Parent!,
                lowerEdge = panel.Edge(UIAnchor.Side.Bottom).Object.Parent!;
            float paperHeight = UiRoot.DesignHeight - top - bottom;
            var paper = panel.Board("Paper", w, h: paperHeight, x, y: (bottom - top) / 2)
                .Add<EdgeAnchors>(edges =>
                {
                    edges.Top = EdgeAnchor.ToPoint(upperEdge, offset: -top);
                    edges.Bottom = EdgeAnchor.ToPoint(lowerEdge, offset: bottom);
                });
            bool isBesideGuide = x != 0;
            if (isBesideGuide) paper.UprightSize(PaperWidth);
            float minHeight = Math.Max(MinSheetHeight, paperHeight);
            if (endsBelowLastRow) paper.Add<SheetEnd>(sheet => sheet.m_shortest = minHeight);
            return panel;
        }

        /// <summary>Lets a page without a guide grow in upright windows like those with one.</summary>
        /// <param name="roomAbove">The room above the page's column in upright windows.</param>
        /// <param name="height">The height that fills upright windows, usually that of column and guide.</param>
        public TemplateMaker GrowLikeGuidedPage(float roomAbove = 0, float width = 640, float height = 820) =>
            t.Add<GuidedColumn>(column =>
            {
                column.HeightAbove = roomAbove - GuidedColumn.GuideHeight;
                (column.m_width, column.m_height) = (width, height);
            });

        /// <summary>Adds a place on a sheet, which comes in together with the sheet.</summary>
        /// <param name="distanceFromTop">Units from the screen's upper edge.</param>
        public TemplateMaker AddPlaceOnSheet(string name, float x, float distanceFromTop)
        {
            var windowTop = t.Object.FindChild(UIAnchor.NameOf(UIAnchor.Side.Top));
            return t.Group(name, x).Add<Widget>(static place => place.Height = 0)
                .Add<EdgeAnchors>(place => place.Top = EdgeAnchor.ToPoint(windowTop, offset: -distanceFromTop));
        }

        /// <summary>Adds what an empty sheet says, in the middle between its edges.</summary>
        public TemplateMaker AddEmptyText(float x, float top, float bottom) =>
            t.AddPlaceOnSheet("Empty", x, distanceFromTop: (UiRoot.DesignHeight + top - bottom) / 2)
                .Label("Blank", "", Letters.Question, 0, 0, w: 560, h: 120).BringForward(2);

        /// <summary>Makes the rows of a list as wide as upright windows, and higher there.</summary>
        public TemplateMaker GuidedRows(float height, int perLine = 1)
        {
            t.FindChild("Window").UprightSize(RowWidth);
            t.UprightCells(width: RowWidth, height, perLine);
            t.FindChild("Bar").UprightAt(RowWidth / 2 + 12, t.Object.FindChild("Bar")!.Position.Y);
            return t;
        }

        /// <summary>Gives a row and its paper the size that rows of guided lists have in upright windows.</summary>
        public TemplateMaker SizeLikeGuidedRow(TemplateMaker paper, float height, int perLine = 1)
        {
            paper.UprightSize(w: RowWidth / perLine - 8, h: height - 8);
            return t.UprightSize(w: RowWidth / perLine, h: height);
        }
    }
}
