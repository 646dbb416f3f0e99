namespace Quorel.Ui.Chrome;

/// <summary>Shows the stamina for lessons.</summary>
public sealed class LpController : ControllerBase
{
    public override void OnUpdate() => Show(AppUser.Lp, AppUser.LpMax, AppUser.Lp_remainingTime);
}
