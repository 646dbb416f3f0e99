namespace Quorel.Ui.Widgets;

/// <summary>
/// A titled row of choices. In upright windows fewer choices stand in a line, and there are only as many lines as the
/// visible choices need.
/// </summary>
public sealed class ChoiceLines : WindowFit
{
    /// <summary>The height of a line, and of the title above the first.</summary>
    public const float LineHeight = 52, HeadingHeight = 32;

    /// <summary>The title's place, from the upper left corner.</summary>
    static readonly Vector3 s_titleOffset = new(8, -12, 0);

    [Authored] Widget m_room = null!;
    [Authored] SceneObject m_title = null!;
    [Authored] SceneObject[] m_choice = [];

    /// <summary>
    /// The number of choices in a line, in wide and in upright windows. Such a line is as wide as <see cref="m_width"/>
    /// and <see cref="m_uprightWidth"/> say.
    /// </summary>
    [Authored] public int WideChoicesPerLine { get; set; }
    [Authored] public int UprightChoicesPerLine { get; set; }
    [Authored] public float m_width, m_uprightWidth;

    public float UprightHeight =>
        HeadingHeight + LineHeight * Math.Max(1, CountLines(VisibleChoiceCount, perLine: UprightChoicesPerLine));

    int VisibleChoiceCount => m_choice.Count(static choice => choice.Active);

    static int CountLines(int choiceCount, int perLine) => (choiceCount + perLine - 1) / perLine;

    /// <summary>Arranges the choices anew after some of them were shown or hidden.</summary>
    public void Arrange() => FitToWindow();

    protected override void Fit(float width, float height)
    {
        bool isUpright = height > MinUprightHeight;
        int perLine = isUpright ? UprightChoicesPerLine : WideChoicesPerLine;
        float lineWidth = isUpright ? m_uprightWidth : m_width;
        float choiceWidth = lineWidth / perLine;
        float totalHeight = isUpright
            ? UprightHeight
            : HeadingHeight + LineHeight * CountLines(m_choice.Length, perLine);
        (m_room.Width, m_room.Height) = (lineWidth, totalHeight);
        m_title.Position = new Vector3(-lineWidth / 2, totalHeight / 2, 0) + s_titleOffset;
        int choiceIndex = 0;
        foreach (var choice in m_choice)
        {
            // Hidden choices leave gaps in wide windows, where the rows line up, but not in upright ones.
            if (isUpright && !choice.Active) continue;
            int column = choiceIndex % perLine, line = choiceIndex / perLine;
            float x = -lineWidth / 2 + choiceWidth * (column + 0.5f);
            float lineMiddle = LineHeight * (line + 0.5f);
            float y = totalHeight / 2 - HeadingHeight - lineMiddle;
            choice.Position = new(x, y, 0);
            choiceIndex++;
        }
        Object.FindAbove<Table>()?.ArrangeSoon();
    }
}
