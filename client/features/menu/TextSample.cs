namespace Quorel.Features.Menu;

/// <summary>Types a sentence again and again, as fast as stories will with the chosen speed.</summary>
public sealed class TextSample : Component
{
    /// <summary>A letter takes so many seconds, divided by the speed.</summary>
    const float LetterDuration = 0.5f;

    const float AtOnceSpeed = (float)SysOption.OptionTextSpeed.Bulk;

    /// <summary>The finished sentence stands for so many seconds.</summary>
    const float PauseDuration = 1;

    [Authored] Label m_label = null!;
    string m_text = "";
    float m_speed, m_time;
    int m_shownLetters = -1;

    public void Play(float speed)
    {
        m_text = Op_SampleText.Text().Replace('\n', ' ');
        (m_speed, m_time) = (speed, 0);
        ShowLetters();
    }

    protected override void Tick(float step)
    {
        if (m_speed <= 0) return;
        m_time += step;
        float length = m_speed >= AtOnceSpeed ? 0 : m_text.Length * LetterDuration / m_speed;
        if (m_time > length + PauseDuration) m_time = 0;
        ShowLetters();
    }

    void ShowLetters()
    {
        int letters = m_speed >= AtOnceSpeed
            ? m_text.Length
            : Math.Min((int)(m_time * m_speed / LetterDuration), m_text.Length);
        if (letters == m_shownLetters) return;
        m_shownLetters = letters;
        m_label.Text = m_text[..letters];
    }
}
