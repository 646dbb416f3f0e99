/*
 * Creates each dialog on its first opening and keeps it in a field, so later calls only hand new
 * content to the same dialog through In.
 */
namespace Quorel.Features.Member;

// Dialogs that other features have made, and that the company's pages open, too.
public sealed partial class MemberDialogManager
{
    UIDialogLinkSkill? m_uiDialog_linkSkill;
    UIDialogContM_ItemInfo? m_dialogContMItemInfo;

    public void LinkSkillDialogOpen(List<SysUser.SkillParamator> linkObj)
    {
        m_uiDialog_linkSkill ??= UIDialogManager.CreateLinkSkill(finishDel: null, App.UI.Front, MemberManager.TagName);
        m_uiDialog_linkSkill.In(linkObj);
    }

    public void ParamUpItemDialogOpen(int itemId)
    {
        m_dialogContMItemInfo ??= UIDialogManager.CreateDialogContM_ItemInfo(outFinishDel: null,
            App.UI.Front, MemberManager.TagName);
        // The type is fixed to TrainingItem, so itemId must be the id of such an item.
        m_dialogContMItemInfo.In((int)Sys.ItemType.TrainingItem, itemId);
    }
}
