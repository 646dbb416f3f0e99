namespace Quorel.Features.Casting;

/// <summary>The button that asks for other guests. It is disabled for a few seconds after each press.</summary>
public sealed class DigestUnitSelCtrlUpdateBtn : CommonButton
{
    const float CooldownSeconds = 5;

    public void OnAwake(Action onClick)
    {
        SetTimer(CooldownSeconds);
        SetDelegate(_ => onClick());
    }
}
