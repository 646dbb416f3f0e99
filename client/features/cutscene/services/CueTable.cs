using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene.Services;

/// <summary>What is played for a number.</summary>
public sealed record ReelPlayData(string cueSheet, string cueName, string playType);

/// <summary>A feature's cues by their numbers. Of several rows with one number the first stays.</summary>
public abstract class CueTable
{
    protected readonly Dictionary<int, ReelSoundScriptableData> m_basicDataDic = [];

    public virtual ReelPlayData? GetPlayData(int id) =>
        m_basicDataDic.TryGetValue(id, out var row) ? new(row.cueSheet, row.cueName, row.playType) : null;

    public void AddCueData(ReelSoundScriptableData row) => m_basicDataDic.TryAdd(row.id, row);
}

/// <summary>For sequences; each feature has its own.</summary>
public abstract class ReelCueSoundBase : CueTable;

/// <summary>For timelines; each feature has its own.</summary>
public abstract class TimelineCueSoundBase : CueTable;
