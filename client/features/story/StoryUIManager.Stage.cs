namespace Quorel.Features.Story;

// Fingers, keys and the wheel on the stage: a tap or Enter reads on, and the wheel leads back into the log.
public sealed partial class StoryUIManager
{
    /// <summary>How far a step of the wheel leads through messages, in window pixels.</summary>
    const float WheelWay = 60;

    /// <summary>
    /// Seconds between two steps of the wheel that count. A touchpad sends many steps for one stroke.
    /// </summary>
    const float BetweenSteps = 0.3f;

    double m_nextStep;

    void TakeStage()
    {
        var stage = TouchEvents.Of(Engine.storyTapAreaMain.tapArea);
        stage.Click = _ => Tapped();
        stage.Drag = static (_, way) =>
        {
            // A drag that scrolls through messages or photos isn't a tap to go on.
            if (Engine.storyZoreMain.Leaf(way) || Engine.storyDuzurMain.Leaf(way))
                TouchSystem.Instance.Current.Click = ClickRule.WhenStill;
        };
        stage.DragEnd = static _ => Engine.storyDuzurMain.Settle();
        stage.Scroll = (_, steps) => Turn(steps);
        AppAndroidBackManager.SetEnter(Tapped);
    }

    void Tapped()
    {
        if (isFullScreen) FullScreenOff();
        else onTouch?.Invoke();
    }

    void Turn(float steps)
    {
        if (Engine.storyZoreMain.Leaf(new(0, -steps * WheelWay)) || isFullScreen || Time.Real < m_nextStep) return;
        m_nextStep = Time.Real + BetweenSteps;
        if (Engine.storyDuzurMain.Turn(steps > 0 ? -1 : 1)) return;
        if (steps > 0) makeHistoryIn();
        else onTouch?.Invoke();
    }

    protected override void Tick(float step)
    {
        // An animation that is hidden on its way ends only when it is seen again, and would keep touches off until
        // then.
        if (m_moving.Count > 0 && m_moving.FirstOrDefault(static one => !AnimatorHelper.Get(one).IsPlay) is { } hidden)
            Release(hidden);
    }
}
