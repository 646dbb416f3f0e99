using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Phone;

/// <summary>
/// The messenger, in which people write to each other. A row of the script creates its message only once.
/// </summary>
public sealed class StoryZoreManager : Component
{
    /// <summary>The kind of a message: a text or a stamp, from the player or from somebody else.</summary>
    public enum ZoreType { None, MySelfMsg, MySelfImg, PartnerMsg, PartnerImg }
    public enum ZoreStatus { None, In, End, WaitInput, NextCommand }
    public enum ZoreEffectStatus { None, Play, End }

    /// <param name="MsgKey">The number by which the script finds the message again.</param>
    /// <param name="Position">The side on which the messenger stood when the message came.</param>
    /// <param name="AnchorTop">How far the messenger stayed from the upper edge of the screen then.</param>
    /// <param name="AnchorBottom">How far the messenger stayed from the lower edge of the screen then.</param>
    public sealed record ZoreItemInfo(string ScenarioLabel, int ScenarioLine, ZoreType ZoreType, string NameLabel,
        string Label, string StampPath, string IconPath, string Time, string BaseColor, string MsgKey, string? Position,
        int AnchorTop, int AnchorBottom)
    {
        public bool Read { get; set; }

        /// <summary>The number beside the mark "Read": how many have read the message. Empty for none.</summary>
        public string ReadNum { get; set; } = "";
        public string Key => $"Zore_{ScenarioLabel}_{ScenarioLine:00000}";
    }

    /// <summary>
    /// How far a messenger that reaches up to the menu, or down to the lower edge, stays from the edges of the screen.
    /// </summary>
    const int ANCHOR_TOP = -80, ANCHOR_BOTTOM = 10;
    const string KEY_Full = "Full", KEY_Top = "Top", KEY_Bottom = "Bottom";

    /// <summary>Seconds that auto mode adds for each letter of a message.</summary>
    const float LetterTime = 0.035f;

    /// <summary>Seconds that a read mark takes when its row names no time.</summary>
    const float ReadTime = 0.5f;

    readonly OrderedDictionary<string, StoryZoreItem> m_zoreItemList = [];
    ZoreStatus m_zoreStatus;
    ZoreEffectStatus m_zoreStartStatus, m_zoreEndStatus, m_zoreReadStatus;
    (int Top, int Bottom)? m_zoreAnchor;
    float m_waitEndTime, m_waitReadTime;
    bool m_touchFlag;

    /// <summary>Seconds for which auto mode has left the newest message on the screen.</summary>
    ref float AutoModeWaitTime => ref m_waitEndTime;

    /// <summary>Whether the messenger has opened in this story.</summary>
    bool m_isStarted;

    bool m_isSavedDelegate;
    Action? onZoreStart;

    /// <summary>Scrolls the messages as soon as the messenger opens; null when no scroll waits for that.</summary>
    Action? WaitingScroll { get => onZoreStart; set => onZoreStart = value; }

    /// <summary>Whether <see cref="WaitingScroll"/> runs at the end of this frame.</summary>
    bool IsScrollDue { get => m_isSavedDelegate; set => m_isSavedDelegate = value; }

    public bool ZoreBackFlag { get; set; }

    /// <summary>Whether the next message appears at once, as after a step back.</summary>
    public bool AppearsAtOnce { get => ZoreBackFlag; set => ZoreBackFlag = value; }
    public IReadOnlyDictionary<string, StoryZoreItem> ZoreList => m_zoreItemList;

    static StoryEngine Engine => StoryEngine.Current;
    static StoryZoreMain View => Engine.storyZoreMain;

    public void ZoreStart(StoryScenarioData row)
    {
        m_isStarted = true;
        m_zoreStartStatus = ZoreEffectStatus.Play;
        var (usualTop, usualBottom) = m_zoreAnchor ??= (View.GetAnchorTop(), View.GetAnchorBottom());
        string messengerReach = row.mArg2;
        bool reachesTop = messengerReach is KEY_Full or KEY_Top;
        bool reachesBottom = messengerReach is KEY_Full or KEY_Bottom;
        View.SetAnchor(reachesTop ? ANCHOR_TOP : usualTop, reachesBottom ? ANCHOR_BOTTOM : usualBottom);
        zoreStart(position: row.mArg1, row.IsInstant(), () => m_zoreStartStatus = ZoreEffectStatus.End);
    }

    void zoreStart(string? position, bool isInstant, Action? onFinished)
    {
        View.SetOpen(true);
        if (isInstant) View.On(position, onFinished);
        else View.In(position, onFinished);
        if (WaitingScroll != null) IsScrollDue = true;
    }

    public void SetZoreItem(StoryScenarioData row)
    {
        Engine.storyMain.ClearMessageWindow();
        m_touchFlag = false;
        m_zoreStatus = ZoreStatus.In;
        AutoModeWaitTime = 0;
        var writer = Engine.dataLoader.charaDatas.GetValueOrDefault(row.mArg1);
        string stamp = Engine.dataLoader.textureDatas.GetValueOrDefault(row.mArg3) is { mType: "Stamp" } picture
            ? picture.mFileName
            : "";
        bool isFromPlayer = row.mArg2 == "";
        var textType = isFromPlayer ? ZoreType.MySelfMsg : ZoreType.PartnerMsg;
        var stampType = isFromPlayer ? ZoreType.MySelfImg : ZoreType.PartnerImg;
        var messageType = stamp != "" ? stampType : textType;
        var info = new ZoreItemInfo(Engine.scenarioPlayer.scenarioLabel,
            Engine.scenarioPlayer.scenarioLine, messageType,
            writer == null ? StoryTextManager.PlayerName : StoryTextManager.WithPlayerName(writer.mNameText),
            StoryTextManager.WithPlayerName(row.mText), stamp, writer?.mFileName ?? "", Time: row.mArg6,
            writer?.mNameBoxColor ?? StorySetting.kPlayerColor, MsgKey: row.mArg7, View.ZorePosition,
            View.GetAnchorTop(), View.GetAnchorBottom())
        { Read = row.mArg5 == "On" };
        var message = getItem(info);
        if (!AppearsAtOnce && !row.IsInstant())
        {
            message.In(() =>
            {
                if (m_zoreStatus == ZoreStatus.In) m_zoreStatus = ZoreStatus.End;
            });
            View.Reposition(isImmediate: false);
            return;
        }
        message.On();
        View.Reposition(isImmediate: true);
        if (!AppearsAtOnce) return;
        Engine.historyManager.EndInstantPlayback();
        m_zoreStatus = ZoreStatus.WaitInput;
    }

    StoryZoreItem getItem(ZoreItemInfo info)
    {
        if (m_zoreItemList.TryGetValue(info.Key, out var message)) message.SetRead(info.Read, "");
        else
        {
            message = m_zoreItemList[info.Key] = View.GetItem(info);
            message.Object.Name = info.Key;
        }
        zoreStart(info.Position, isInstant: true, onFinished: null);
        return message;
    }

    public void SetRead(StoryScenarioData row)
    {
        m_waitReadTime = float.TryParse(row.mArg6, CultureInfo.InvariantCulture, out float seconds)
            ? seconds
            : ReadTime;
        m_zoreReadStatus = ZoreEffectStatus.Play;
        string messageKey = row.mArg1;
        string readerCount = row.mArg2;
        foreach (var message in m_zoreItemList.Values)
            if (messageKey == "" || message.StoryZoreItemInfo.MsgKey == messageKey) message.SetRead(
                isRead: true, readerCount);
    }

    /// <summary>Scrolls to the message whose key the row names.</summary>
    /// <param name="isRestoring">Whether the scene is being restored after a step back.</param>
    /// <param name="hasSteppedBack">Whether this is the first command after a step back.</param>
    public void ScrollToMessage(StoryScenarioData row, bool isRestoring, bool hasSteppedBack)
    {
        if (!isRestoring) Engine.historyManager.EndInstantPlayback();
        m_zoreStatus = ZoreStatus.WaitInput;
        m_touchFlag = false;
        AutoModeWaitTime = 0;
        if (m_zoreItemList.Values.FirstOrDefault(one => one.StoryZoreItemInfo.MsgKey == row.mArg1) is not { } message)
            return;
        float springStrength = float.TryParse(row.mArg2, CultureInfo.InvariantCulture, out float givenStrength)
            ? givenStrength
            : StorySetting.kSpringStrength;
        if (m_isStarted) Scroll();
        else WaitingScroll = Scroll;

        void Scroll() => View.SpringStart(springStrength, message, comesToTop: row.mArg3 == "Top",
            isImmediate: hasSteppedBack || row.IsInstant(), isRestoring);
    }

    [ForPatches] public void ZoreOn(StoryScenarioData row, bool isRestoring, bool hasSteppedBack) =>
        ScrollToMessage(row, isRestoring, hasSteppedBack);
    [ForPatches] public void StopZoreOn() => View.StopZoreOn();

    public void ZoreEnd(StoryScenarioData row)
    {
        m_zoreEndStatus = ZoreEffectStatus.Play;
        if (row.IsInstant()) View.Off(OnClosed);
        else View.Out(OnClosed);

        void OnClosed()
        {
            EndZoreForcing();
            m_zoreEndStatus = ZoreEffectStatus.End;
        }
    }

    public sbyte IsWaitZoreStart() =>
        m_zoreStartStatus == ZoreEffectStatus.Play ? StorySetting.kWait : StorySetting.kNoWait;
    public sbyte IsWaitZoreEnd() =>
        m_zoreEndStatus == ZoreEffectStatus.Play ? StorySetting.kWait : StorySetting.kNoWait;
    public sbyte IsWaitZoreRead() =>
        m_zoreReadStatus == ZoreEffectStatus.Play ? StorySetting.kWait : StorySetting.kNoWait;
    public sbyte IsWaitZore() => m_zoreStatus switch
    {
        ZoreStatus.None => StorySetting.kNoWait,
        ZoreStatus.NextCommand => StorySetting.kHistory,
        _ => StorySetting.kWait
    };

    /// <summary>Remembers a tap, which also counts while a message is still appearing.</summary>
    public void StoryInputTouch() => m_touchFlag |= !Engine.storyUIManager.isFullScreen;

    /// <summary>Called when auto mode ends: the newest message then stays until a tap.</summary>
    public void WaitForTap()
    {
        if (m_zoreStatus is not (ZoreStatus.None or ZoreStatus.NextCommand)) return;
        m_touchFlag = false;
        m_zoreStatus = ZoreStatus.WaitInput;
    }

    protected override void Tick(float step)
    {
        if (m_zoreReadStatus == ZoreEffectStatus.Play && (m_waitReadTime -= step) <= 0)
            m_zoreReadStatus = ZoreEffectStatus.None;
        bool isAuto = Engine.scenarioPlayer.isAuto;
        switch (m_zoreStatus)
        {
            case ZoreStatus.End when isAuto:
                AutoModeWaitTime += step;
                var newestMessage = m_zoreItemList.Values.LastOrDefault();
                int letterCount = newestMessage?.StoryZoreItemInfo.Label.Length ?? 0;
                if (AutoModeWaitTime >= StorySetting.kAutoWaitTime + letterCount * LetterTime)
                    m_zoreStatus = ZoreStatus.NextCommand;
                break;
            case ZoreStatus.End: m_zoreStatus = ZoreStatus.WaitInput; break;
            case ZoreStatus.WaitInput when m_touchFlag || isAuto:
                m_touchFlag = false;
                m_zoreStatus = ZoreStatus.NextCommand;
                break;
            case ZoreStatus.NextCommand: m_zoreStatus = ZoreStatus.None; break;
        }
    }

    protected override void AfterTick(float step)
    {
        if (!IsScrollDue) return;
        IsScrollDue = false;
        var scrollToMessage = WaitingScroll;
        WaitingScroll = null;
        scrollToMessage?.Invoke();
    }

    /// <summary>Stops the messenger's movement, before a step back in the story restores the messages.</summary>
    public void ForceStop()
    {
        m_zoreStartStatus = m_zoreEndStatus = m_zoreReadStatus = ZoreEffectStatus.None;
        View.Stop();
    }

    /// <param name="position">The side on which the messenger stood; null when it was closed.</param>
    public void RestoreZore(IReadOnlyDictionary<string, ZoreItemInfo> savedMessages, string? position)
    {
        m_zoreStatus = ZoreStatus.None;
        string[] newerKeys = [.. m_zoreItemList.Keys.Where(key => !savedMessages.ContainsKey(key))];
        foreach (string key in newerKeys) PutAway(key);
        if (position == null) return;
        zoreStart(position, isInstant: true, onFinished: null);
        foreach (var info in savedMessages.Values)
        {
            View.SetAnchor(info.AnchorTop, info.AnchorBottom);
            var message = getItem(info with { });
            message.SetRead(info.Read, info.ReadNum);
            if (!message.IsDisplay) message.On();
        }
        View.Reposition(isImmediate: true);
    }

    public void EndZoreForcing()
    {
        foreach (string key in m_zoreItemList.Keys.ToArray()) PutAway(key);
        View.SetOpen(false);
    }

    void PutAway(string key)
    {
        if (m_zoreItemList.Remove(key, out var item)) View.PutItem(item);
    }
}
