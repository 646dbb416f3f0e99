namespace Quorel.Features.Outing;

/// <summary>Catches the next tap, wherever it goes.</summary>
public sealed class OutingMainTapArea : Component
{
    [Authored] TouchArea m_tapArea = null!;

    /// <summary>It stays until somebody takes it away.</summary>
    public void Enable(Action tap)
    {
        Object.Active = true;
        TouchEvents.Of(m_tapArea).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            tap();
        };
    }

    public void Disable() => Object.Active = false;
}
