namespace Quorel.Features.Event.Top;

/// <summary>The thing that an event counts.</summary>
public sealed class EventTopSeasonImgEvItem : CommonTextureObject
{
    /// <param name="item_icon_id">Null where there are only points.</param>
    public void Init(int? item_icon_id)
    {
        SetActive(item_icon_id != null);
        if (item_icon_id is { } icon) SetTexture(SysPath.GetEventItem(icon), AppSceneEventTop.TagName);
    }
}
