namespace Quorel.Ui.Widgets;

/// <summary>
/// A titled row of choices. Upright windows have fewer of them in a line, and as many lines as those that are there
/// need.
/// </summary>
public sealed class ChoiceLines : WindowFit
{
    /// <summary>The height of a line, and of the title above the first.</summary>
    public const float Line = 52, Heading = 32;

    [Authored] Widget m_room = null!;
    [Authored] SceneObject m_title = null!;
    [Authored] SceneObject[] m_choice = [];

    /// <summary>In a line, and how wide all of them are together.</summary>
    [Authored] public int m_perLine, m_uprightLine;
    [Authored] public float m_width, m_uprightWidth;

    public float UprightHeight =>
        Heading
            + Line * Math.Max(1, (m_choice.Count(static choice => choice.Active) + m_uprightLine - 1) / m_uprightLine);

    /// <summary>Other choices are there.</summary>
    public void Arrange() => Follow();

    protected override void Fit(float width, float height)
    {
        bool upright = height > Upright;
        var (perLine, wide) = upright ? (m_uprightLine, m_uprightWidth) : (m_perLine, m_width);
        float high = upright ? UprightHeight : Heading + Line * ((m_choice.Length + perLine - 1) / perLine),
            step = wide / perLine;
        (m_room.Width, m_room.Height) = (wide, high);
        m_title.Place = new(-wide / 2 + 8, high / 2 - 12, 0);
        int at = 0;
        foreach (var choice in m_choice)
        {
            // Gaps that line things up in wide windows have no meaning in others.
            if (upright && !choice.Active) continue;
            choice.Place = new(-wide / 2 + step * (at % perLine + 0.5f),
                high / 2 - Heading - Line * (at / perLine + 0.5f), 0);
            at++;
        }
        Object.Above<Table>()?.ArrangeSoon();
    }
}
