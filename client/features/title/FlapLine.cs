namespace Quorel.Features.Title;

/// <summary>
/// Shows a name on flaps, as an old timetable does. Flaps with a new letter turn over one after another.
/// </summary>
public sealed class FlapLine : Component
{
    const float TurnDuration = 0.2f, LetterDelay = 0.05f, BlinkInterval = 0.5f;

    /// <summary>An invisible label with the text that the flaps show letter by letter: the player's name.</summary>
    [Authored] Label m_label = null!;
    [Authored] Label m_labelCount = null!;
    [Authored] Label[] m_letter = [];

    /// <summary>A sentence in which a character calls the player by the typed name, and its balloon.</summary>
    [Authored] Label? m_sentenceWithName;
    [Authored] SceneObject? m_balloonWithName;

    string m_previousName = "", m_name = "";
    float m_time;

    protected override void Begin() => ShowName("");

    protected override void Tick(float step)
    {
        if (m_label.Text != m_name) ShowName(m_label.Text);
        if (m_time > m_letter.Length * LetterDelay + TurnDuration)
        {
            // A cursor blinks in an empty line.
            bool isCursorOn = Time.RealNow % (2 * BlinkInterval) < BlinkInterval;
            if (m_name == "") m_letter[0].Text = isCursorOn ? "_" : " ";
            return;
        }
        m_time += step;
        for (int i = 0; i < m_letter.Length; i++)
        {
            char oldLetter = GetLetter(m_previousName, i), newLetter = GetLetter(m_name, i);
            float turnTime = m_time - i * LetterDelay;
            float progress = oldLetter == newLetter ? 1 : Math.Clamp(turnTime / TurnDuration, 0, 1);
            m_letter[i].Text = (progress < 0.5f ? oldLetter : newLetter).ToString();
            float flapHeight = MathF.Abs(1 - 2 * progress);
            m_letter[i].Object.Parent!.Scale = new(1, flapHeight, 1);
        }
    }

    void ShowName(string name)
    {
        m_previousName = m_name;
        m_name = name;
        m_time = 0;
        m_labelCount.Text = Sys.GetFixedString(m_labelCount, name.Length, m_letter.Length) ?? "";
        if (m_sentenceWithName == null) return;
        m_balloonWithName!.Active = !string.IsNullOrWhiteSpace(name);
        m_sentenceWithName.Text = Sys.GetFixedString(m_sentenceWithName, name) ?? "";
    }

    static char GetLetter(string name, int index) => index < name.Length ? name[index] : ' ';
}
