namespace Quorel.Ui.Chrome;

/// <summary>Shows the stamina for shows.</summary>
public sealed class SpController : ControllerBase
{
    public override void OnUpdate() => Show(AppUser.Sp, AppUser.SpMax, AppUser.Sp_remainingTime);
}
