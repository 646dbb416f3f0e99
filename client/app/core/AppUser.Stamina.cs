namespace Quorel.Core;

public sealed partial class AppUser
{
    /// <summary>The numbers by which the device knows the notices of full LP and full SP.</summary>
    const int LpNoticeId = 1, SpNoticeId = 2;

    Stamina m_lp = new(0, 0, Sys.LpRecoveryTime), m_sp = new(0, 0, Sys.SpRecoveryTime);
    DateTime m_LASTUPDATETIME_LP, m_LASTUPDATETIME_SP;

    /// <summary>The player's present LP. Those above <see cref="LpMax"/> are kept, but don't grow back.</summary>
    public static int Lp => Instance?.m_lp.ComputePoints(SecondsSinceLpUpdate, LpMax) ?? 0;
    public static int Sp => Instance?.m_sp.ComputePoints(SecondsSinceSpUpdate, SpMax) ?? 0;
    public static int LpMax =>
        Status is { } status ? SysMaster.GetPlayerRankObject(status.player_rank)?.lp_max ?? 0 : 0;
    public static int SpMax => Sys.SpMaxNum;

    /// <summary>The seconds until the next LP has grown back.</summary>
    public static int Lp_remainingTime => Instance?.m_lp.SecondsToNextPoint(SecondsSinceLpUpdate) ?? 0;
    public static int Sp_remainingTime => Instance?.m_sp.SecondsToNextPoint(SecondsSinceSpUpdate) ?? 0;

    /// <summary>The seconds until all LP have grown back.</summary>
    public static int GetFullTimeLp => Instance?.m_lp.SecondsToFull(SecondsSinceLpUpdate, LpMax) ?? 0;
    public static int GetFullTimeSp => Instance?.m_sp.SecondsToFull(SecondsSinceSpUpdate, SpMax) ?? 0;

    public static double lp_subSecound => Instance is { } user ? SecondsSince(user.m_LASTUPDATETIME_LP) : 0;
    public static double sp_subSecound => Instance is { } user ? SecondsSince(user.m_LASTUPDATETIME_SP) : 0;

    /// <summary>The seconds since the server last told the LP.</summary>
    static double SecondsSinceLpUpdate => lp_subSecound;
    static double SecondsSinceSpUpdate => sp_subSecound;

    // A device clock that was put back must not delay the next point of stamina.
    static double SecondsSince(DateTime moment) => Math.Max(0, (DeviceNow - moment).TotalSeconds);

    /// <summary>Takes the LP from the player's data, and plans the notice of full LP anew.</summary>
    public void updateLp()
    {
        if (Status is { } status)
        {
            m_lp = new(status.lp, status.lp_next_recovery_time, Sys.LpRecoveryTime);
            m_LASTUPDATETIME_LP = DeviceNow;
        }
        LocalPush_lp(); // plans the notice of full LP anew
    }

    public void updateSp()
    {
        if (Status is { } status)
        {
            m_sp = new(status.sp, status.sp_next_recovery_time, Sys.SpRecoveryTime);
            m_LASTUPDATETIME_SP = DeviceNow;
        }
        localPush_sp(); // plans the notice of full SP anew
    }

    /// <summary>Plans the notices of full stamina anew.</summary>
    public void PlanStaminaNotices()
    {
        LocalPush_lp();
        localPush_sp();
    }

    public void LocalPush_lp() => PlanNotice(LpNoticeId, GetFullTimeLp);
    public void localPush_sp() => PlanNotice(SpNoticeId, GetFullTimeSp);

    void PlanNotice(int id, int seconds)
    {
        if (LocalNotificationsManager.Instance is not { } notices) return;
        notices.LocalPushCancel(id);
        if (seconds > 0) notices.LocalPushReservation(seconds, id);
    }
}
