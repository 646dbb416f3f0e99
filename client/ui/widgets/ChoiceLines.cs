namespace Quorel.Ui.Widgets;

/// <summary>
/// A titled row of choices. In upright windows fewer choices stand in a line, and there are only as many lines as the
/// visible choices need.
/// </summary>
public sealed class ChoiceLines : WindowFit
{
    /// <summary>The height of a line, and of the title above the first.</summary>
    public const float Line = 52, Heading = 32;

    [Authored] Widget m_room = null!;
    [Authored] SceneObject m_title = null!;
    [Authored] SceneObject[] m_choice = [];

    /// <summary>
    /// The number of choices in a line, in wide and in upright windows. Such a line is as wide as <see cref="m_width"/>
    /// and <see cref="m_uprightWidth"/> say.
    /// </summary>
    [Authored] public int m_perLine, m_uprightLine;
    [Authored] public float m_width, m_uprightWidth;

    public float UprightHeight =>
        Heading
            + Line * Math.Max(1, (m_choice.Count(static choice => choice.Active) + m_uprightLine - 1) / m_uprightLine);

    /// <summary>Arranges the choices anew after some of them were shown or hidden.</summary>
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
            // Hidden choices leave gaps in wide windows, where the rows line up, but not in upright ones.
            if (upright && !choice.Active) continue;
            choice.Place = new(-wide / 2 + step * (at % perLine + 0.5f),
                high / 2 - Heading - Line * (at / perLine + 0.5f), 0);
            at++;
        }
        Object.Above<Table>()?.ArrangeSoon();
    }
}
