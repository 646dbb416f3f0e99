namespace Quorel.Ui.Chrome;

/// <summary>Stamina for lessons.</summary>
public sealed class LpController : ControllerBase
{
    public override void OnUpdate()
    {
        int rest = (int)AppUser.Lp_remainingTime;
        setTime(rest / 60, rest % 60);
        setGauge(AppUser.Lp, AppUser.LpMax);
    }
}
