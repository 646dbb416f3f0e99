/*
 * Derives the poster's path from the event's type and resource number, padded to three digits:
 * number 7 of a revival event gives "Img/EventBg02/EventBg02_007.png".
 */
using Comm.Core.Api.GenericObjects.Master;

namespace Quorel.Features.Event.Top;

/// <summary>The event's poster. Encores have other ones.</summary>
public sealed class EventTopImgMainVisual : CommonTextureObject
{
    public static string PathOf(MEventObject row)
    {
        string family = Sys.IsRevivalEvent(row.event_type) ? "EventBg02" : "EventBg01";
        return $"Img/{family}/{family}_{row.event_resource_no:000}.png";
    }

    public void Init(MEventObject row) => SetTexture(PathOf(row), AppSceneEventTop.TagName);
}
