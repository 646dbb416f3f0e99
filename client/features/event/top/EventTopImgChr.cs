namespace Quorel.Features.Event.Top;

/// <summary>Somebody on the page. The one before is let go.</summary>
public sealed class EventTopImgChr : CommonTextureObject
{
    public void Init(int card_id)
    {
        ReleaseTexture(AppSceneEventTop.TagName);
        SetTexture(SysPath.GetCard20(card_id), AppSceneEventTop.TagName);
    }
}
