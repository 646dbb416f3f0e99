using Quorel.Ui.List;
using System.Globalization;
using Words = Quorel.Text.FixedStringAppStringPresent.ID;

namespace Quorel.Features.Present;

/// <summary>A present in the list.</summary>
public sealed class PresentItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Present/Present_Item";

    [Authored] Picture m_img = null!;
    [Authored] Label m_name = null!, m_msg = null!, m_limit = null!;
    [Authored] SceneObject m_iconNew = null!;
    [Authored] CommonButton m_btn = null!;

    public override void InsideCallBack(int index)
    {
        var (main, present) = (PresentMain.Instance!, PresentMain.Instance!.At(index));
        m_img.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(present.Type, present.Id), AppScenePresent.TagName);
        (m_name.Text, m_msg.Text) = (SysString.GetReward(present.Type, present.Num, present.Id).Replace('\n', ' '), present.Message);
        m_iconNew.Active = present.IsNew;
        m_btn.Object.Active = present.No > 0;
        m_btn.SetDelegate(_ => main.Receive([present]));
        if (present.End is { } end) TimeLeft.Show(m_limit, end, Left);
        else
        {
            m_limit.Object.Get<TimeLeft>()?.Discard();
            m_limit.Text = present.No > 0 ? SysString.GetPresent(Words.Limit_Off_02) ?? ""
                : present.Date.ToString("dd/MM HH:mm", CultureInfo.InvariantCulture);
        }
    }

    public override void OutsideCallBack(int index) { }

    /// <summary>In the largest unit that has one; the last minute counts as one.</summary>
    static string Left(TimeSpan left)
    {
        var (number, unit) = left.Days > 0 ? (left.Days, SysString.UnitDay) : left.Hours > 0 ? (left.Hours, SysString.UnitHour)
            : (Math.Max(1, left.Minutes), SysString.UnitMinite);
        return string.Format(SysString.GetPresent(Words.Pr_InfoSet02) ?? "{0} {1}", number, unit);
    }
}
