namespace Quorel.Ui.Chrome;

/// <summary>Stamina for lessons.</summary>
public sealed class LpController : ControllerBase
{
    public override void OnUpdate() => Show(AppUser.Lp, AppUser.LpMax, AppUser.Lp_remainingTime);
}
