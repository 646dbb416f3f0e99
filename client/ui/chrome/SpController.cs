namespace Quorel.Ui.Chrome;

/// <summary>Stamina for shows.</summary>
public sealed class SpController : ControllerBase
{
    public override void OnUpdate()
    {
        int rest = (int)AppUser.Sp_remainingTime;
        setTime(rest / 60, rest % 60);
        setGauge(AppUser.Sp, AppUser.SpMax);
    }
}
