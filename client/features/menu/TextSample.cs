namespace Quorel.Features.Menu;

/// <summary>Types a sentence again and again, as fast as stories will with the chosen speed.</summary>
public sealed class TextSample : Component
{
    /// <summary>The seconds that a letter takes at speed 1.</summary>
    const float LetterDuration = 0.5f;

    const float AtOnceSpeed = (float)SysOption.OptionTextSpeed.Bulk;

    /// <summary>The seconds for which the finished sentence stands.</summary>
    const float PauseDuration = 1;

    [Authored] Label m_label = null!;
    string m_text = "";
    float m_speed, m_time;
    int m_shownLetterCount = -1;

    public void Play(float speed)
    {
        m_text = Op_SampleText.Text().Replace('\n', ' ');
        m_speed = speed;
        m_time = 0;
        ShowLetters();
    }

    protected override void Tick(float step)
    {
        if (m_speed <= 0) return;
        m_time += step;
        float typingDuration = m_speed >= AtOnceSpeed ? 0 : m_text.Length * LetterDuration / m_speed;
        if (m_time > typingDuration + PauseDuration) m_time = 0;
        ShowLetters();
    }

    void ShowLetters()
    {
        int letterCount = m_speed >= AtOnceSpeed
            ? m_text.Length
            : Math.Min((int)(m_time * m_speed / LetterDuration), m_text.Length);
        if (letterCount == m_shownLetterCount) return;
        m_shownLetterCount = letterCount;
        m_label.Text = m_text[..letterCount];
    }
}
