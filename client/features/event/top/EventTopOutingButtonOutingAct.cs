using Quorel.Features.Casting;

namespace Quorel.Features.Event.Top;

/// <summary>Leads to the cast of an outing.</summary>
public sealed class EventTopOutingButtonOutingAct : CommonButton
{
    public void Init(int program, int outing_id, int spot_id) =>
        SetDelegate(_ => AppSceneEventTop.Instance!.OnEndScene(() => AppSceneDigest.Open(program, outing_id, spot_id)));
}
