/*
 * Fetches and shows an encore's poster, with one path pattern for both steps so that Init sets the
 * very picture DownloadTexture requested; number 7 gives EventBg02_007.png.
 */
namespace Quorel.Features.Event.Top;

/// <summary>Encores have posters of their own.</summary>
public sealed class EventTopRevivalImgMainVisual : EventTopImgMainVisual
{
    const string BgPath = "Img/EventBg02/EventBg02_{0:000}.png";

    public static new void DownloadTexture(int event_resource_no) =>
        SysDownload.Download(string.Format(BgPath, event_resource_no), AppSceneEventTop.TagName);

    public override void Init(int event_resource_no) => SetTexture(string.Format(BgPath, event_resource_no), AppSceneEventTop.TagName);
}
