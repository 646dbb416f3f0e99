using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>The cue that a number stands for.</summary>
public record ReelPlayData(string cueSheet, string cueName, string playType);

public sealed record TimelinePlayData(string cueSheet, string cueName, string playType)
    : ReelPlayData(cueSheet, cueName, playType);

/// <summary>
/// A feature's cues by their numbers; each feature has its own. Of several rows with one number the first stays.
/// </summary>
public abstract class ReelCueSoundBase
{
    protected readonly Dictionary<int, ReelSoundScriptableData> m_basicDataDic = [];

    public virtual ReelPlayData? GetPlayData(int id) =>
        m_basicDataDic.TryGetValue(id, out var row) ? new(row.cueSheet, row.cueName, row.playType) : null;

    public void AddCueData(ReelSoundScriptableData row) => m_basicDataDic.TryAdd(row.id, row);
}

/// <summary>A feature's cues for timelines, by their numbers.</summary>
public abstract class TimelineCueSoundBase : ReelCueSoundBase
{
    public override TimelinePlayData? GetPlayData(int id) =>
        m_basicDataDic.TryGetValue(id, out var row) ? new(row.cueSheet, row.cueName, row.playType) : null;
}
