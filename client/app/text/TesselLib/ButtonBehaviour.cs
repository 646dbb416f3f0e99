using TesselLib.DelegateMethodType;

namespace TesselLib;

/// <summary>Calls all functions of its callback when its object is tapped.</summary>
public sealed class ButtonBehaviour : Component, ITouchReceiver
{
    public DelegateCallback_NoReturnArg0? onClickEvent;

    [ForPatches] public void SetClickEvent(DelegateCallback_NoReturnArg0? clickEvent) => onClickEvent = clickEvent;
    public void OnClick() => onClickEvent?.Invoke();
}
