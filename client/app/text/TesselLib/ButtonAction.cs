namespace TesselLib;

/// <summary>Runs an action when its object is tapped.</summary>
public sealed class ButtonAction : Component, ITouchReceiver
{
    Action? m_onClickEvent;

    public void SetClickEvent(Action? clickEvent) => m_onClickEvent = clickEvent;
    public void OnClick() => m_onClickEvent?.Invoke();
}
