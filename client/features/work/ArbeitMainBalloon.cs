namespace Quorel.Features.Work;

/// <summary>
/// The speech balloons of the two actors, left and right. In upright windows the answer stands below the first line.
/// </summary>
public sealed class ArbeitMainBalloon : WindowFit
{
    /// <summary>
    /// Half the height that an upright window needs for both balloons and, below them, the arrow that asks for a tap.
    /// </summary>
    const float NeededHalfHeight = 912;

    /// <summary>How far the second balloon stands below the first one in upright windows.</summary>
    public const float UprightDistance = 220;

    public sealed class Balloon : CommonAnimatorObject
    {
        [Authored] Label m_text = null!, m_speaker = null!;

        public void Set(int charaId, string text) =>
            (m_speaker.Text, m_text.Text) = (SysString.GetCharaFirstName(charaId), text);

        public void Say()
        {
            Object.Active = true;
            In(finishDel: null, thenAllowsTouches: true);
        }

        public void Leave()
        {
            if (Object.Active) Out(() => Object.Active = false, thenAllowsTouches: true);
        }
    }

    [Authored] Balloon[] m_balloon = [];
    [Authored] public SceneObject[] m_layers = [];

    bool m_isLeftFirst = true;

    public Balloon this[int figureIndex] => m_balloon[figureIndex];

    protected override void Fit(float width, float height)
    {
        // In an upright window that isn't high enough, the balloons move up to make room for the arrow.
        float missingHeight = Math.Max(0, NeededHalfHeight - height / 2);
        bool isUpright = height > MinUprightHeight;
        float offsetY = isUpright ? missingHeight : 0;
        // The right balloon is made to stand below. When the right actor begins, the two change places.
        float exchangeOffset = isUpright && !m_isLeftFirst ? UprightDistance : 0;
        m_layers[0].Position = m_layers[0].Position with { Y = offsetY - exchangeOffset };
        m_layers[1].Position = m_layers[1].Position with { Y = offsetY + exchangeOffset };
    }

    public void Off()
    {
        foreach (var balloon in m_balloon) balloon.Object.Active = false;
    }

    public void SetTalkStart(ArbeitDataChara pair) =>
        Set(pair, pair.Talk.LeftBeginsFirstTalk, pair.Talk.StartLeftTalk, pair.Talk.StartRightTalk);

    public void SetTalkEnd(ArbeitDataChara pair) =>
        Set(pair, pair.Talk.LeftBeginsLastTalk, pair.Talk.EndLeftTalk, pair.Talk.EndRightTalk);

    public void Out()
    {
        foreach (var balloon in m_balloon) balloon.Leave();
    }

    void Set(ArbeitDataChara pair, bool isLeftFirst, params string[] texts)
    {
        for (int i = 0; i < texts.Length; i++) m_balloon[i].Set(pair.CharaIds[i], texts[i]);
        m_isLeftFirst = isLeftFirst;
        FitToWindow();
    }
}
