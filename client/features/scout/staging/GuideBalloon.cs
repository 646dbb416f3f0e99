using Words = Quorel.Text.FixedStringAppStringScoutMain.ID;

namespace Quorel.Features.Scout.Staging;

/// <summary>The balloon in which the guide Hester comments on the arrival of drawn cards.</summary>
public sealed class GuideBalloon : Component
{
    static readonly (Words First, Words Last) s_tenSentences = (Scm_Ten01, Scm_Ten12),
        s_singleSentences = (Scm_One01, Scm_One08), s_friendSentences = (Scm_Friend01, Scm_Friend06);

    /// <summary>
    /// How far the balloon moves when a single card arrives, whose figure is larger than those of ten.
    /// </summary>
    static readonly Vector3 s_singleOffset = new(16, 48, 0);

    /// <summary>The balloon's height for one line, and what a second line adds.</summary>
    const float OneLineHeight = 70, SecondLineHeight = 34;

    [Authored] SceneObject m_balloon = null!;
    [Authored] Sprite m_paper = null!;
    [Authored] Label m_text = null!;
    Words m_sentence = Scm_Ten01;
    Vector3? m_balloonPosition;

    /// <summary>The value of <see cref="Line"/> for "Lights, please."</summary>
    const int LightsPleaseLine = 2;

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
            if (value > 0) UpdateText();
        }
    }

    /// <summary>Draws a sentence from those for this kind of arrival.</summary>
    public void ChooseSentence(bool isFriendDraw, bool isSingle, Random random)
    {
        var (firstSentence, lastSentence) = (isFriendDraw, isSingle) switch
        {
            (isFriendDraw: true, _) => s_friendSentences,
            (_, isSingle: true) => s_singleSentences,
            _ => s_tenSentences,
        };
        m_balloonPosition ??= m_balloon.Position;
        m_balloon.Position = m_balloonPosition.Value + (isSingle && !WindowFit.IsUpright ? s_singleOffset : default);
        m_sentence = (Words)random.Next((int)firstSentence, (int)lastSentence + 1);
        UpdateText();
    }

    void UpdateText()
    {
        if (m_text == null) return;
        bool saysLightsPlease = Line == LightsPleaseLine;
        m_text.Text = SysString.GetScoutMain(saysLightsPlease ? Scm_Lights : m_sentence) ?? "";
        m_paper.Height = saysLightsPlease ? OneLineHeight : OneLineHeight + SecondLineHeight;
        m_paper.Object.Position = new(0, saysLightsPlease ? SecondLineHeight / 2 : 0, 0);
    }
}
