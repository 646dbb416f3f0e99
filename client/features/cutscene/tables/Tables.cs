/*
 * Closes the generic table bases over each kind of row, so that each kind has a concrete asset
 * type to load. A Timeline row derives from its Reel row and adds nothing, and ICutsceneRows is
 * covariant, so a Timeline asset passes wherever rows of the Reel type are expected. Readers go
 * through FilledRows, which leaves out empty slots.
 */
namespace Quorel.Features.Cutscene.Tables;

// Timelines have the same rows as sequences, but tables of their own.

public sealed class TimelineEmoIconScriptableData : ReelEmoIconScriptableData;
public sealed class TimelineMessageDataScriptableData : ReelMessageDataScriptableData;
public sealed class TimelineMessageInfoScriptableData : ReelMessageInfoScriptableData;
public sealed class TimelineNarrationScriptableData : ReelNarrationScriptableData;
public sealed class TimelineShowLabelData : ReelShowLabelData;
public sealed class TimelineShowLabelInfoLabel : ReelShowLabelInfoLabel;
/// <summary>
/// This base class is what lets TimelineSongWordsManager hand its asset to the Add that
/// SongWordsService declares for Reel rows.
/// </summary>
public sealed class TimelineSongWordsScriptableData : ReelSongWordsScriptableData;

public sealed class ReelEmoIconAsset : CutsceneList<ReelEmoIconScriptableData>;
public sealed class ReelMessageDataAsset : CutsceneList<ReelMessageDataScriptableData>;
public sealed class ReelMessageInfoAsset : CutsceneList<ReelMessageInfoScriptableData>;
public sealed class ReelNarrationAsset : CutsceneList<ReelNarrationScriptableData>;
public sealed class ReelShowLabelDataAsset : CutsceneList<ReelShowLabelData>;
/// <summary>
/// Keeps its rows in labelList, where the CutsceneList tables use dataList.
/// </summary>
public sealed class ReelShowLabelInfoAsset : ShowLabelInfoTable<ReelShowLabelInfoLabel>;
public sealed class ReelSongWordsAsset : CutsceneList<ReelSongWordsScriptableData>;

public sealed class TimelineEmoIconAsset : CutsceneList<TimelineEmoIconScriptableData>;
public sealed class TimelineMessageDataAsset : CutsceneList<TimelineMessageDataScriptableData>;
public sealed class TimelineMessageInfoAsset : CutsceneList<TimelineMessageInfoScriptableData>;
public sealed class TimelineNarrationAsset : CutsceneList<TimelineNarrationScriptableData>;
public sealed class TimelineShowLabelDataAsset : CutsceneList<TimelineShowLabelData>;
public sealed class TimelineShowLabelInfoAsset : ShowLabelInfoTable<TimelineShowLabelInfoLabel>;
public sealed class TimelineSongWordsAsset : CutsceneList<TimelineSongWordsScriptableData>;
