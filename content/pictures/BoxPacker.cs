namespace Quorel.Content.Pictures;

/// <summary>Places boxes on a sheet of a fixed width, each as high up as it fits.</summary>
public sealed class BoxPacker(int width)
{
    readonly List<(int X, int Y, int Width)> m_steps = [(0, 0, width)];

    public int Height { get; private set; }

    public (int X, int Y) PlaceBox(int boxWidth, int boxHeight)
    {
        int bestIndex = -1, bestY = int.MaxValue;
        for (int i = 0; i < m_steps.Count; i++)
        {
            int y = GetBoxY(i, boxWidth);
            if (y < bestY) (bestIndex, bestY) = (i, y);
        }
        if (bestIndex < 0) throw new ArgumentException($"A box of {boxWidth} doesn't fit on a sheet of {width}.");

        int left = m_steps[bestIndex].X, right = left + boxWidth;
        m_steps.Insert(bestIndex, (left, bestY + boxHeight, boxWidth));
        // The steps under the box are gone, and the last one may be left in part.
        int nextIndex = bestIndex + 1;
        while (nextIndex < m_steps.Count && m_steps[nextIndex].X < right)
        {
            var step = m_steps[nextIndex];
            int widthLeft = step.X + step.Width - right;
            if (widthLeft > 0)
            {
                m_steps[nextIndex] = (right, step.Y, widthLeft);
                break;
            }
            m_steps.RemoveAt(nextIndex);
        }
        Height = Math.Max(Height, bestY + boxHeight);
        return (left, bestY);
    }

    /// <summary>Returns how far down a box lies whose left edge is at the beginning of a step.</summary>
    int GetBoxY(int firstStep, int boxWidth)
    {
        int right = m_steps[firstStep].X + boxWidth, y = 0;
        bool isTooWide = right > width;
        if (isTooWide) return int.MaxValue;
        for (int i = firstStep; i < m_steps.Count && m_steps[i].X < right; i++) y = Math.Max(y, m_steps[i].Y);
        return y;
    }
}
