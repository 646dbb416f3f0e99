using Quorel.Features.Story.Commands;
using Quorel.Features.Story.Phone;

namespace Quorel.Features.Story;

// The data that the history keeps of each scene, for a step back in the story.
public sealed partial class StoryHistoryManager
{
    /// <summary>The whole scene, as it was when a command had finished.</summary>
    public sealed class HistoryData
    {
        public string _historyScenarioLael = "";
        public int _historyLine;

        /// <summary>Whether this page or an earlier one has something to read in the log.</summary>
        public bool _historyLogFlag;
        public string _historyChrName = "";
        public Colour _historyChrNameColor;
        public string _historyTextLog = "", _historyTextRubyLog = "", _historyTextRuby2Log = "",
            _historyVoiceLabel = "";

        /// <summary>
        /// What the player has answered since the previous page; empty when there was no question.
        /// </summary>
        public string _historyAnswer = "";

        /// <summary>
        /// What was read outside the text window: a message, a post, a line of a monologue. Null for other pages.
        /// </summary>
        public (string Name, Colour Colour, string Text)? _historyLineOutsideWindow;

        /// <summary>What the log shows of the page: the speaker, the colour of his plate, and the text.</summary>
        public (string Name, Colour Colour, string Text) LogLine =>
            _historyLineOutsideWindow ?? (Name: _historyChrName, Colour: _historyChrNameColor, Text: _historyTextLog);
        public bool isTitle, isSubTitle;
        public string _historyTitleNameHAsh = "", _historySubTitleNameHAsh = "";
        public float _historyTitleNormalizedTime, _historySubTitleNormalizedTime;
        public bool _historyMenuBarFlag, _historyMenuBarOnFlag, _historyMessagePanelFlag, _historyUISystemFlag;
        public Dictionary<string, HistoryObjectData> _historyChrDataList = [], _historyObjDataList = [],
            _historyBgDataList = [], _historyIllustList = [], _historyEffectDataList = [];
        public Dictionary<string, HistorySoundData> _historySondDataList = [];
        public bool _historyReflectionData, _historyBlossomData, _historyCornerFilterFlag;
        public HistorySpeedLineData _historySpeedLineData = new();
        public OrderedDictionary<string, HistoryMonologueData> _historyMonologueDataList = [];
        public OrderedDictionary<string, StoryZoreManager.ZoreItemInfo> _historyZoreDataList = [];

        /// <summary>The side on which the messenger stood; null when it was closed.</summary>
        public string? _historyZorePosition;
        public HistoryDuzurData _historyDuzurData = new();
        public StoryCommandBase _historyCommand = null!;
    }

    /// <summary>
    /// The saved state of one object on the stage; of an object that was moving or fading, the final state.
    /// </summary>
    public sealed class HistoryObjectData
    {
        public bool _historySetActive, _historyTalkFlag;
        public string _historyFaceSprite = "";
        public Colour _historyColor, _historyFilterColor;
        public Vector3 _historyLocalPosition, _historyLocalRotation, _historyLocalScale;

        /// <summary>The depth at which a figure stands while others speak.</summary>
        public float _historyDefaultZ;
        public string _historyAnimeNameHAsh = "";
        public float _historyNormalizedTime;
        public bool _historyAnimePlaying, _historyFilter;
    }

    public sealed class HistorySoundData
    {
        public bool _historyIsPlaying, _historyLoopFlg;
        public string _historySoundType = "", _historyCueSheetName = "", _historyCueName = "", _historyLabel = "",
            _historyWaitType = "";

        /// <summary>The time in the sound, in seconds, from which the sound plays again after a step back.</summary>
        public float _historyPlaybackPosition;
        public float _historyVolume, _historyFadeInTime, _historyFadeOutTime;
    }

    public sealed class HistoryDuzurData
    {
        public OrderedDictionary<string, StoryDuzurManager.DuzurItemInfo> _historyDuzurDataList = [];
        public string _historyDuzurNameCenterOn = "";

        /// <summary>The side on which the photo feed stood; null when it was closed.</summary>
        public string? _historyDuzurPosition;
    }

    public sealed class HistorySpeedLineData
    {
        public bool _historyIsPlaying;
        public string _historySpeedLineAnimeNameHAsh = "";
        public float _historySpeedLineNormalizedTime;
    }

    public sealed class HistoryMonologueData
    {
        public string _historyScenarioLael = "";
        public int _historyLine, _historyMonologueLine;
        public string _historyMonologueLabel = "", _historyMonologueObjName = "";
        public TextAlign _historyAlignment;
    }
}
