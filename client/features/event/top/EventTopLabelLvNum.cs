namespace Quorel.Features.Event.Top;

/// <summary>"Level 5".</summary>
public sealed class EventTopLabelLvNum : CommonLabelObject
{
    public void SetLevel(int level) => SetLabel(string.Format(SysString.GetCommon(FixedStringAppStringCmn.ID.LevelNum) ?? "{0}", level));
}
