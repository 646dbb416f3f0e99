namespace Quorel.Features.Member;

// What other features tell.
public sealed partial class MemberDialogManager
{
    public void LinkSkillDialogOpen(List<SysUser.SkillParamator> linkObj) { }
    public void ParamUpItemDialogOpen(int itemId) { }
}
