namespace Quorel.Features.Menu;

/// <summary>Types a sentence again and again, as fast as stories will with the chosen speed.</summary>
public sealed class TextSample : Component
{
    /// <summary>A letter takes so many seconds, divided by the speed.</summary>
    const float Letter = 0.5f;

    const float AtOnce = (float)SysOption.OptionTextSpeed.Bulk;

    /// <summary>The finished sentence stands for so many seconds.</summary>
    const float Rest = 1;

    [Authored] Label m_label = null!;
    string m_text = "";
    float m_speed, m_time;
    int m_shown = -1;

    public void Play(float speed)
    {
        m_text = Op_SampleText.Text().Replace('\n', ' ');
        (m_speed, m_time) = (speed, 0);
        Write();
    }

    protected override void Tick(float step)
    {
        if (m_speed <= 0) return;
        m_time += step;
        float length = m_speed >= AtOnce ? 0 : m_text.Length * Letter / m_speed;
        if (m_time > length + Rest) m_time = 0;
        Write();
    }

    void Write()
    {
        int letters = m_speed >= AtOnce ? m_text.Length : Math.Min((int)(m_time * m_speed / Letter), m_text.Length);
        if (letters == m_shown) return;
        m_shown = letters;
        m_label.Text = m_text[..letters];
    }
}
