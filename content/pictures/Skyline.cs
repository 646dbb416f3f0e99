namespace Quorel.Content.Pictures;

/// <summary>Places boxes on a sheet of a fixed width, each as high up as it fits.</summary>
public sealed class Skyline(int width)
{
    readonly List<(int X, int Y, int Width)> m_steps = [(0, 0, width)];

    public int Height { get; private set; }

    public (int X, int Y) Add(int boxWidth, int boxHeight)
    {
        int bestIndex = -1, bestY = int.MaxValue;
        for (int i = 0; i < m_steps.Count; i++)
            if (GetBoxY(i, boxWidth) is var y && y < bestY) (bestIndex, bestY) = (i, y);
        if (bestIndex < 0) throw new ArgumentException($"A box of {boxWidth} doesn't fit on a sheet of {width}.");

        int x = m_steps[bestIndex].X, end = x + boxWidth;
        m_steps.Insert(bestIndex, (x, bestY + boxHeight, boxWidth));
        for (int i = bestIndex + 1; i < m_steps.Count && m_steps[i].X < end;)
        {
            var step = m_steps[i];
            if (step.X + step.Width <= end) { m_steps.RemoveAt(i); continue; }
            m_steps[i] = (end, step.Y, step.X + step.Width - end);
            break;
        }
        Height = Math.Max(Height, bestY + boxHeight);
        return (x, bestY);
    }

    /// <summary>Returns how far down a box lies whose left edge is at the beginning of a step.</summary>
    int GetBoxY(int firstStep, int boxWidth)
    {
        int end = m_steps[firstStep].X + boxWidth, y = 0;
        if (end > width) return int.MaxValue;
        for (int i = firstStep; i < m_steps.Count && m_steps[i].X < end; i++) y = Math.Max(y, m_steps[i].Y);
        return y;
    }
}
