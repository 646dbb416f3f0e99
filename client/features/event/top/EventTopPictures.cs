namespace Quorel.Features.Event.Top;

/// <summary>The event's poster.</summary>
public class EventTopImgMainVisual : CommonTextureObject
{
    public static void DownloadTexture(int event_resource_no) =>
        SysDownload.Download(PathOf(event_resource_no), AppSceneEventTop.TagName);

    public virtual void Init(int event_resource_no) => SetTexture(PathOf(event_resource_no), AppSceneEventTop.TagName);

    static string PathOf(int resourceNo) => $"Img/EventBg01/EventBg01_{resourceNo:000}.png";
}

/// <summary>The picture of a character on the page. A new picture releases the one before.</summary>
public sealed class EventTopImgChr : CommonTextureObject
{
    public void Init(int card_id)
    {
        ReleaseTexture(AppSceneEventTop.TagName);
        SetTexture(SysPath.GetCard20(card_id), AppSceneEventTop.TagName);
    }
}
