namespace Quorel.Content.Pictures;

/// <summary>Places boxes on a sheet of a fixed width, each as high up as it fits.</summary>
public sealed class BoxPacker(int width)
{
    /// <summary>The steps that the lower edges of the boxes make, from left to right.</summary>
    readonly List<(int X, int Y, int Width)> m_skyline = [(0, 0, width)];

    public int Height { get; private set; }

    public (int X, int Y) PlaceBox(int boxWidth, int boxHeight)
    {
        int bestIndex = -1, bestY = int.MaxValue;
        for (int i = 0; i < m_skyline.Count; i++)
        {
            int y = GetBoxY(i, boxWidth);
            if (y < bestY) (bestIndex, bestY) = (i, y);
        }
        if (bestIndex < 0) throw new ArgumentException($"A box of {boxWidth} doesn't fit on a sheet of {width}.");

        int left = m_skyline[bestIndex].X, right = left + boxWidth;
        m_skyline.Insert(bestIndex, (left, bestY + boxHeight, boxWidth));
        // The steps under the box are gone, and the last one may be left in part.
        int nextIndex = bestIndex + 1;
        while (nextIndex < m_skyline.Count && m_skyline[nextIndex].X < right)
        {
            var skylineStep = m_skyline[nextIndex];
            int widthLeft = skylineStep.X + skylineStep.Width - right;
            if (widthLeft > 0)
            {
                m_skyline[nextIndex] = (right, skylineStep.Y, widthLeft);
                break;
            }
            m_skyline.RemoveAt(nextIndex);
        }
        Height = Math.Max(Height, bestY + boxHeight);
        return (left, bestY);
    }

    /// <summary>Returns how far down a box lies whose left edge is at the beginning of a step.</summary>
    int GetBoxY(int firstStepIndex, int boxWidth)
    {
        int right = m_skyline[firstStepIndex].X + boxWidth, y = 0;
        if (right > width) return int.MaxValue;
        for (int i = firstStepIndex; i < m_skyline.Count && m_skyline[i].X < right; i++)
            y = Math.Max(y, m_skyline[i].Y);
        return y;
    }
}
