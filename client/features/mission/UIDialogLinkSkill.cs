/*
 * Lists link skills in rows that are filled through a callback. Additional must run before In,
 * because it finds the scroll view and registers the callback, at first with no rows. In then sets
 * the skills and their number. As the callback reads m_currentList whenever it fills a row, one
 * registration serves each later list.
 */
using SkillParamator = Quorel.Data.SysUser.SkillParamator;

namespace Quorel.Features.Mission;

/// <summary>The dialog with the link skills of a unit, one below the other.</summary>
public sealed class UIDialogLinkSkill : UIDialog
{
    const string PathLinkItem = "Prefab/UI/Dialog/DialogContL_LinkSkill_Item";

    UIDialogScrollView m_scrollView = null!;
    List<SkillParamator> m_currentList = [];

    public void Additional(Tag tagName)
    {
        m_scrollView = ui!.FindFirst<UIDialogScrollView>()!;
        m_scrollView.SetBlankText(Notice.Di_BlankText_Skill.Text());
        m_scrollView.scrollViewCamera!.OnStart(PathLinkItem, itemNum: 0, tagName,
            (index, row) => row.Get<DialogContLLinkSkillItemMain>()!.Setup(m_currentList[index]),
            outsideCallBack: null);
    }

    public void In(List<SkillParamator> linkObjectList, ObjectDelegate? finishDel = null)
    {
        // Must be set before OnFilter, as rows take their skills from this field by index. The
        // caller's list is kept, not copied.
        m_currentList = linkObjectList;
        m_scrollView.EnableBlankText(linkObjectList.Count == 0);
        base.In(finishDel);
        m_scrollView.scrollViewCamera!.OnFilter(linkObjectList.Count, returnsToTop: true);
    }
}

public sealed class DialogContLLinkSkillItemMain : UIScrollViewItem
{
    [Authored] Label linkSkillName = null!, linkSkillText = null!, linkSkillLimit = null!, linkSkillActNum = null!;
    [Authored] Sprite camp = null!;

    public void Setup(SkillParamator param)
    {
        linkSkillName.Text = SysString.GetD_LinkSkill(param.skillLinkName_id) ?? "";
        linkSkillText.Text = SysString.GetD_LinkSkillText(param.skillLinkExplanation_id) ?? "";
        // The camp mark needs both: a link skill of the event type and an event that is a camp.
        camp.Object.Active = param
            is { linkSkillType: SysUser.LinkSkillType.Event, eventType: (int)Sys.EventType.Camp };
        linkSkillLimit.Object.Active = !string.IsNullOrEmpty(param.ed_date);
        // Without an end date the label is hidden and no date is parsed.
        if (!string.IsNullOrEmpty(param.ed_date))
            linkSkillLimit.Text = Sys.GetFixedString(linkSkillLimit, SysRequest.StringToDate(param.ed_date)) ?? "";
        // Shown from 1 upwards; at 0 the label is hidden, although its text is still set.
        linkSkillActNum.Object.Active = param.skillLinkSection >= 1;
        linkSkillActNum.Text = Sys.GetFixedString(linkSkillActNum, param.skillLinkSection) ?? "";
    }
}
