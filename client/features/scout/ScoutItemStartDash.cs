namespace Quorel.Features.Scout;

/// <summary>A <see cref="ScoutItemChoice"/> for the first week of a new player.</summary>
public sealed class ScoutItemStartDash : ScoutItemChoice
{
    public override void Fill()
    {
        base.Fill();
        var end = ScoutRules.GetStarDashTermDate(SysUser.User.in_date!);
        var timeLeft = end - AppUser.Date;
        SetLimitDate(end, "\n" + Sc_InfoSet02.Text(timeLeft.Days, timeLeft.Hours));
    }
}
