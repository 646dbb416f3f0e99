/*
 * Fills one row of the present list, for waiting and received presents alike. A present with an
 * expiry date gets a countdown whose text comes from FormatTimeLeft; the others get a fixed text.
 * The button, where the row has one, passes the present to the page, which asks the server for it.
 */
namespace Quorel.Features.Present;

/// <summary>A present in the list.</summary>
public sealed class PresentItemMain : Component
{
    public const string Path = "Prefab/UI/Present/Present_Item",
        PathReceived = "Prefab/UI/Present/Present_Item_Received";

    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_msg = null!, m_limit = null!, m_getDate = null!;
    [Authored] SceneObject m_iconNew = null!;
    [Authored] CommonButton? m_btn;

    public void Change(PresentData.ItemData present)
    {
        m_img.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetIcon(present.itemType, present.optionId), AppScenePresent.TagName);
        m_name.Text = SysString.GetReward(present.itemType, present.num, present.optionId).Replace('\n', ' ');
        m_msg.Text = present.message;
        m_name.ShrinkToFit();
        m_iconNew.Active = present.newFlg;
        m_btn?.SetDelegate(_ => PresentMain.Instance.Receive([present]));
        if (present.remainDate is { } endDate) TimeLeft.Show(m_limit, endDate, FormatTimeLeft);
        else
        {
            // A countdown left on this label by an earlier present could overwrite the fixed text,
            // so it is removed first.
            m_limit.Object.Get<TimeLeft>()?.Discard();
            // Entries of the history carry the number 0, which tells them from waiting presents
            // that never expire.
            bool isReceived = present.presentId <= 0;
            m_limit.Text = SysString.GetPresent(isReceived ? Pr_Take : Limit_Off_02) ?? "";
        }
        m_getDate.Text = SysString.FormatDayAndTime(present.getDate);
    }

    /// <summary>
    /// The time that is left, in its largest unit, such as days. The last minute counts as a whole one.
    /// </summary>
    static string FormatTimeLeft(TimeSpan remainingTime)
    {
        if (remainingTime <= TimeSpan.Zero) return Pr_Expired.Text();
        // Smaller units are dropped: 2 days and 23 hours give 2 days, while 40 seconds give 1
        // minute.
        var (unitCount, unit) = remainingTime switch
        {
            { Days: > 0 } => (remainingTime.Days, SysString.UnitDay),
            { Hours: > 0 } => (remainingTime.Hours, SysString.UnitHour),
            _ => (Math.Max(1, remainingTime.Minutes), SysString.UnitMinite),
        };
        return Pr_InfoSet02.Text(unitCount, unit);
    }
}
