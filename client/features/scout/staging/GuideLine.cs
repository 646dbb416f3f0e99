using Words = Quorel.Text.FixedStringAppStringScoutMain.ID;

namespace Quorel.Features.Scout.Staging;

/// <summary>The balloon in which Hester comments on an arrival.</summary>
public sealed class GuideLine : Component
{
    static readonly (Words First, Words Last) s_ten = (Scm_Ten01, Scm_Ten12),
        s_one = (Scm_One01, Scm_One08), s_friend = (Scm_Friend01, Scm_Friend06);

    /// <summary>
    /// How far the balloon moves when a single card arrives, whose figure is larger than those of ten.
    /// </summary>
    static readonly Vector3 s_overOne = new(16, 48, 0);

    /// <summary>The balloon's height for one line, and what a second line adds.</summary>
    const float OneLine = 70, Second = 34;

    [Authored] SceneObject m_balloon = null!;
    [Authored] Sprite m_paper = null!;
    [Authored] Label m_text = null!;
    Words m_sentence = Scm_Ten01;
    Vector3? m_place;

    /// <summary>
    /// 1 for a sentence about the arrival, 2 for "Lights, please.", 0 while the balloon only fades. Set by clips.
    /// </summary>
    [Authored]
    public int Line
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value > 0) Write();
        }
    }

    /// <summary>Draws a sentence from those for this kind of arrival.</summary>
    public void Choose(bool friends, bool one, Random random)
    {
        var (first, last) = friends ? s_friend : one ? s_one : s_ten;
        m_place ??= m_balloon.Place;
        m_balloon.Place = m_place.Value + (one && !WindowFit.IsUpright ? s_overOne : default);
        m_sentence = (Words)random.Next((int)first, (int)last + 1);
        Write();
    }

    void Write()
    {
        if (m_text == null) return;
        bool lights = Line == 2;
        m_text.Text = SysString.GetScoutMain(lights ? Scm_Lights : m_sentence) ?? "";
        m_paper.Height = lights ? OneLine : OneLine + Second;
        m_paper.Object.Place = new(0, lights ? Second / 2 : 0, 0);
    }
}
