using Quorel.Features.Cutscene;
using Quorel.Features.Outing;
using Quorel.Features.Theater.Show;
using Quorel.Features;

namespace Quorel.Outside;

/// <summary>Plays a list of an outing's sequences, for developers. It begins when the component is added.</summary>
public sealed class OutingMainReelManager : ReelListManager<OutingMainReelManager>
{
    protected override void Begin() => Play(new PerformanceReelCueSound(), new PerformanceReelCueVoice());
}
