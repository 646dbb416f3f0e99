namespace Quorel.Features.Story;

// Fingers, keys and the wheel on the stage: a tap or Enter reads on, and the wheel leads back into the log.
public sealed partial class StoryUIManager
{
    /// <summary>How far a step of the wheel scrolls the messenger, in window pixels.</summary>
    const float WheelDistance = 60;

    /// <summary>
    /// The least seconds between two steps of the wheel. Steps in between are ignored, since a touchpad sends many of
    /// them for one stroke.
    /// </summary>
    const float WheelStepDelay = 0.3f;

    double m_nextWheelTime;

    void ListenToStage()
    {
        var stage = TouchEvents.Of(Engine.storyTapAreaMain.tapArea);
        stage.Click = _ => OnStageTap();
        stage.Drag = static (_, movement) =>
        {
            // A drag that scrolls through messages or photos isn't a tap to go on.
            if (Engine.storyZoreMain.Scroll(movement) || Engine.storyDuzurMain.Scroll(movement))
                TouchSystem.Instance.CurrentFinger.ClickRule = ClickRule.WhenStill;
        };
        stage.DragEnd = static _ => Engine.storyDuzurMain.CenterNearest();
        stage.Scroll = (_, steps) => OnWheel(steps);
        AppAndroidBackManager.SetEnterAction(OnStageTap);
    }

    void OnStageTap()
    {
        if (isFullScreen) FullScreenOff();
        else onTouch?.Invoke(); // the story goes on
    }

    void OnWheel(float steps)
    {
        bool hasScrolledMessages = Engine.storyZoreMain.Scroll(new(0, -steps * WheelDistance));
        if (hasScrolledMessages || isFullScreen || Time.RealNow < m_nextWheelTime) return;
        m_nextWheelTime = Time.RealNow + WheelStepDelay;
        bool isUpwards = steps > 0;
        bool hasTurnedPhotos = Engine.storyDuzurMain.TurnPhotos(isUpwards ? -1 : 1);
        if (hasTurnedPhotos) return;
        if (isUpwards) makeHistoryIn();
        else onTouch?.Invoke();
    }

    protected override void Tick(float step)
    {
        // An animation that is hidden on its way ends only when it is seen again, and would keep touches off until
        // then.
        if (m_movingAnimators.Count == 0) return;
        var stoppedAnimator = m_movingAnimators.FirstOrDefault(static animator => !AnimatorHelper.Get(animator).IsPlay);
        if (stoppedAnimator != null) AllowTouchesAfter(stoppedAnimator);
    }
}
