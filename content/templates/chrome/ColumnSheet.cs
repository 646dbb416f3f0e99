using System.Numerics;
using Quorel.Engine.Layout;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates.Chrome;

/// <summary>
/// A sheet of paper from the title to the footer, which comes in from the right. In upright windows it is part of the
/// page's column: larger there, in the middle, and no higher than what lies on it.
/// </summary>
sealed class ColumnSheet
{
    readonly float m_middleX;

    /// <summary>Where the paper begins and ends, on every shape of screen.</summary>
    readonly SceneObject m_upperEdge, m_lowerEdge;

    /// <summary>The object that comes in from the right, for all that comes in with the paper.</summary>
    public TemplateMaker Panel { get; }

    /// <param name="x">The middle of the paper.</param>
    /// <param name="edges">Where the paper ends in wide windows, in units from the screen's edges.</param>
    /// <param name="columnSize">The size of the page's column in upright windows.</param>
    /// <param name="uprightEdges">Where the paper begins and ends in that column, from its middle.</param>
    public ColumnSheet(TemplateMaker t, string name, float w, float x,
        (float Top, float Bottom) edges, Vector2 columnSize, (float Top, float Bottom) uprightEdges)
    {
        m_middleX = x;
        m_upperEdge = AddEdgeMark("Upper", ColumnPart.UpperEdge, y: -edges.Top, uprightY: uprightEdges.Top);
        m_lowerEdge = AddEdgeMark("Lower", ColumnPart.LowerEdge, y: edges.Bottom, uprightY: uprightEdges.Bottom);
        Panel = t.Group(name).UprightInColumn(-x, 0, columnSize: columnSize)
            .Group("Panel").Add<CommonAnimatorObject>().Animate(Moves.FromRight);
        Panel.Board("Paper", w, h: UiRoot.DesignHeight - edges.Top - edges.Bottom, x, y: (edges.Bottom - edges.Top) / 2)
            .Add<EdgeAnchors>(paper =>
            {
                paper.Top = EdgeAnchor.ToPoint(m_upperEdge);
                paper.Bottom = EdgeAnchor.ToPoint(m_lowerEdge);
            });

        SceneObject AddEdgeMark(string edgeName, float edge, float y, float uprightY) =>
            t.Group(name + edgeName, 0, y)
                .UprightInColumn(0, uprightY, columnSize: columnSize, edge: edge).Object;
    }

    /// <summary>Adds a place that keeps to the paper's upper edge.</summary>
    /// <param name="y">Units up from that edge; <paramref name="x"/> counts from the paper's middle.</param>
    public TemplateMaker AtTop(float y, float x = 0) => TieToEdge("Top", m_upperEdge, x, y);

    /// <summary>Adds a place that keeps to the paper's lower edge.</summary>
    public TemplateMaker AtBottom(float y, float x = 0) => TieToEdge("Bottom", m_lowerEdge, x, y);

    /// <summary>Lets a list reach over the paper, but for some units at each end.</summary>
    public TemplateMaker Fill(TemplateMaker list, float top, float bottom) =>
        list.StretchBetween(upperAnchor: EdgeAnchor.ToPoint(m_upperEdge, offset: -top),
            lowerAnchor: EdgeAnchor.ToPoint(m_lowerEdge, offset: bottom));

    TemplateMaker TieToEdge(string name, SceneObject edge, float x, float y) =>
        Panel.Group(name, m_middleX + x, 0).Add<Widget>(static place => place.Height = 0)
            .Add<EdgeAnchors>(place => place.Bottom = EdgeAnchor.ToPoint(edge, offset: y));
}
