/*
 * Joins a ring of pages to its two arrows and its row of dots. Made wires the touch area and
 * arrows to the ring, and the ring's Turned event back to the dots, so a turn from any of these
 * repaints them. Fill hands over the pages and lays out the dots; Made must have run before,
 * because it puts the authored dot first in the list.
 */
namespace Quorel.Ui.Widgets;

/// <summary>
/// The arrows at both sides of a <see cref="Carousel"/>, and a dot for each of its pages. A ring of one page has
/// neither.
/// </summary>
public sealed class CarouselFrame : Component
{
    const float DotStep = 22;

    [Authored] Carousel m_ring = null!;
    [Authored] TouchArea m_ringArea = null!, m_arrowL = null!, m_arrowR = null!;
    [Authored] Sprite m_pageMark = null!;

    [Authored] public Colour m_unlitDotColour = Colour.White;
    readonly List<Sprite> m_marks = [];

    public Carousel Ring => m_ring;

    protected override void Made()
    {
        m_marks.Add(m_pageMark);
        m_ring.LetTouchesTurn(m_ringArea);
        AppClickSoundEventClick.Get(m_arrowL.Object).Click += _ => m_ring.Turn(pageStep: -1);
        AppClickSoundEventClick.Get(m_arrowR.Object).Click += _ => m_ring.Turn(pageStep: 1);
        m_ring.Turned += _ => ShowMarks();
    }

    /// <param name="pageDistance">The distance from one page to the next.</param>
    public void Fill(IReadOnlyList<SceneObject> pages, float pageDistance, int firstPage = 0)
    {
        m_ring.Fill(pages, pageDistance, firstPage);
        // Only missing dots are copied. Dots left over from a longer filling stay in the list,
        // hidden below, for later use.
        while (m_marks.Count < pages.Count)
            m_marks.Add(
                Template.Of(m_pageMark.Object).Copy(m_pageMark.Object.Parent!, NewPlace.OfParent).Get<Sprite>()!);
        // Centres the row: four pages give 1.5, so the dots stand at -33, -11, 11 and 33.
        float middleIndex = (pages.Count - 1) / 2f;
        for (int i = 0; i < m_marks.Count; i++)
        {
            m_marks[i].Object.Position = new((i - middleIndex) * DotStep, 0, 0);
            m_marks[i].Object.Active = pages.Count > 1 && i < pages.Count;
        }
        m_arrowL.Object.Active = m_arrowR.Object.Active = pages.Count > 1;
        // Filling the ring sets its page without raising Turned, so the dots must be painted here.
        ShowMarks();
    }

    void ShowMarks()
    {
        for (int i = 0; i < m_marks.Count; i++)
        {
            bool isLit = i == m_ring.Page;
            m_marks[i].Name = isLit ? SpriteNames.LitDot : SpriteNames.UnlitDot;
            m_marks[i].Tint = isLit ? Colour.White : m_unlitDotColour;
        }
    }
}
