namespace Quorel.Ui.Chrome;

/// <summary>Stamina for shows.</summary>
public sealed class SpController : ControllerBase
{
    public override void OnUpdate() => Show(AppUser.Sp, AppUser.SpMax, AppUser.Sp_remainingTime);
}
