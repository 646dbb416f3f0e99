namespace Quorel.Features.Casting;

/// <summary>Asks for other guests, and rests a while after that.</summary>
public sealed class DigestUnitSelCtrlUpdateBtn : CommonButton
{
    const float Rest = 5;

    public void OnAwake(Action onClick)
    {
        SetTimer(Rest);
        SetDelegate(_ => onClick());
    }
}
