namespace Quorel.Features.Outing;

/// <summary>Catches taps anywhere on the screen.</summary>
public sealed class OutingMainTapArea : Component
{
    [Authored] TouchArea m_tapArea = null!;

    /// <summary>Calls the action at every tap until <see cref="Disable"/>.</summary>
    public void Enable(Action onTap)
    {
        Object.Active = true;
        TouchEvents.Of(m_tapArea).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            onTap();
        };
    }

    public void Disable() => Object.Active = false;
}
