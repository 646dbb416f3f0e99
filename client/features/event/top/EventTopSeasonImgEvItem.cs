namespace Quorel.Features.Event.Top;

/// <summary>The thing that an event counts.</summary>
public sealed class EventTopSeasonImgEvItem : CommonTextureObject
{
    public void Init(int item_icon_id) => SetTexture(SysPath.GetEventItem(item_icon_id), AppSceneEventTop.TagName);
}
