using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Phone;

/// <summary>
/// The photo feed, in which people show each other photos. A row of the script creates its post only once.
/// </summary>
public sealed class StoryDuzurManager : Component
{
    public enum DuzurStatus { None, In, CenterOn, End, WaitInput, NextCommand }
    public enum DuzurMainStatus { None, Play, End }

    /// <param name="DuzurKey">The number by which the script finds the post again.</param>
    /// <param name="Good">The number of waves, without the player's.</param>
    /// <param name="VoiceLabel">The labels of voices, one of which is heard when the player waves.</param>
    public sealed record DuzurItemInfo(string ScenarioLabel, int ScenarioLine, string CharaName, string ImgPath,
        string IconPath, string DuzurKey, int Good, string HashTag, string Comment, string VoiceLabel)
    {
        /// <summary>Whether the player has waved at the photo.</summary>
        public bool IsGood { get; set; }
        public string Key => $"Duzur_{ScenarioLabel}_{ScenarioLine:00000}";

        public void PlayVoice()
        {
            if (VoiceLabel != "" && AppSceneStoryMain.Instance is { HasVoices: true })
                Engine.soundManager.SoundPlay(new() { mVoice = VoiceLabel, mCommand = StorySetting.IdDuzur },
                    StorySetting.kSoundVoice, isRestored: false);
        }
    }

    const string PictureType = "Duzur";

    readonly OrderedDictionary<string, StoryDuzurItem> m_duzurItemList = [];
    DuzurStatus m_duzurStatus;
    DuzurMainStatus m_duzurMainStatus;
    bool m_touchFlag;

    public bool DuzurBackFlag { get; set; }

    /// <summary>Whether the next post appears at once, as after a step back.</summary>
    public bool AppearsAtOnce { get => DuzurBackFlag; set => DuzurBackFlag = value; }
    public IReadOnlyDictionary<string, StoryDuzurItem> DuzurList => m_duzurItemList;

    static StoryEngine Engine => StoryEngine.Current;
    static StoryDuzurMain View => Engine.storyDuzurMain;

    public void DuzurStart(StoryScenarioData row)
    {
        m_duzurMainStatus = DuzurMainStatus.Play;
        View.DuzurMainOn(position: row.mArg1, anime: row.mArg4, () => m_duzurMainStatus = DuzurMainStatus.End);
    }

    public void SetDuzur(StoryScenarioData row)
    {
        Engine.storyMain.ClearMessageWindow();
        m_touchFlag = false;
        m_duzurStatus = DuzurStatus.In;
        var writer = Engine.dataLoader.charaDatas.GetValueOrDefault(row.mArg1);
        var picture = Engine.dataLoader.textureDatas.GetValueOrDefault(row.mArg2);
        int.TryParse(row.mArg3, out int waveCount);
        var info = new DuzurItemInfo(Engine.scenarioPlayer.scenarioLabel, Engine.scenarioPlayer.scenarioLine,
            StoryTextManager.WithPlayerName(writer?.mNameText ?? ""),
            picture?.mType == PictureType ? picture.mFileName : "", writer?.mFileName ?? "",
            DuzurKey: row.mArg6, // by which later rows find the photo
            waveCount, HashTag: StoryTextManager.WithPlayerName(row.mArg7),
            StoryTextManager.WithPlayerName(row.mText), row.mVoice);
        View.DuzurMainOn(View.DuzurPosition, "Off", finishDel: null);
        var photo = getItem(info, restoresWaves: AppearsAtOnce);
        View.Reposition();
        bool isImmediate = AppearsAtOnce;
        if (isImmediate) Engine.historyManager.EndInstantPlayback();
        string springStrengthCell = row.mArg5;
        bool waitsForTap = springStrengthCell != "Off"; // "Off": the script goes on without centring the photo
        Action? onShown = waitsForTap ? null : () => m_duzurStatus = DuzurStatus.NextCommand;
        bool isAnimated = row.mArg4 == "On";
        if (!isImmediate && isAnimated) photo.In(onShown);
        else photo.On(onShown);
        if (waitsForTap) CenterOn(photo, springStrengthCell, isImmediate);
    }

    /// <param name="restoresWaves">Whether the photo gets its waves back, since the player has stepped back.</param>
    StoryDuzurItem getItem(DuzurItemInfo info, bool restoresWaves)
    {
        if (m_duzurItemList.TryGetValue(info.Key, out var item))
        {
            if (restoresWaves) item.SetGood(info.Good, info.IsGood);
            return item;
        }
        return m_duzurItemList[info.Key] = View.CreateItem(info);
    }

    public void SetCenter(StoryScenarioData row)
    {
        m_touchFlag = false;
        m_duzurStatus = DuzurStatus.None;
        if (m_duzurItemList.Values.FirstOrDefault(one => one.StoryDuzurItemInfo.DuzurKey == row.mArg1) is { } item)
            CenterOn(item, springStrengthCell: row.mArg2, isImmediate: row.mArg2 == "Off");
        if (AppearsAtOnce) Engine.historyManager.EndInstantPlayback();
    }

    void CenterOn(StoryDuzurItem item, string springStrengthCell, bool isImmediate)
    {
        m_duzurStatus = DuzurStatus.CenterOn;
        int springStrength = int.TryParse(springStrengthCell, CultureInfo.InvariantCulture, out int givenStrength)
            ? givenStrength
            : (int)StorySetting.kSpringStrength;
        View.CenterOn(item, isImmediate || springStrength == 0,
            () => m_duzurStatus = DuzurStatus.WaitInput, springStrength);
    }

    public void DuzurEnd(StoryScenarioData row)
    {
        m_duzurMainStatus = DuzurMainStatus.Play;
        View.DuzurMainOff(anime: row.mArg4, () =>
        {
            DeleteDuzurItem();
            m_duzurMainStatus = DuzurMainStatus.End;
        });
    }

    public sbyte IsWaitDuzurMain() =>
        m_duzurMainStatus == DuzurMainStatus.Play ? StorySetting.kWait : StorySetting.kNoWait;
    public sbyte IsWaitDuzurCommand() => m_duzurStatus switch
    {
        DuzurStatus.None => StorySetting.kNoWait,
        DuzurStatus.NextCommand => StorySetting.kHistory,
        _ => StorySetting.kWait
    };

    public void StoryInputTouch()
    {
        if (m_duzurStatus == DuzurStatus.WaitInput && !Engine.storyUIManager.isFullScreen) m_touchFlag = true;
    }

    /// <summary>Called when auto mode ends: the newest post then stays until a tap.</summary>
    public void WaitForTap()
    {
        if (m_duzurStatus is DuzurStatus.None or DuzurStatus.NextCommand) m_duzurStatus = DuzurStatus.WaitInput;
    }

    protected override void Tick(float step)
    {
        if (m_duzurStatus == DuzurStatus.WaitInput && (m_touchFlag || Engine.scenarioPlayer.isAuto))
        {
            m_touchFlag = false;
            m_duzurStatus = DuzurStatus.NextCommand;
        }
        else if (m_duzurStatus == DuzurStatus.NextCommand) m_duzurStatus = DuzurStatus.None;
    }

    /// <summary>Stops the photo feed's movement, before a step back in the story restores the feed.</summary>
    public void ForceStop()
    {
        m_duzurMainStatus = DuzurMainStatus.None;
        View.Stop();
    }

    /// <param name="position">The side on which the feed stood; null when it was closed.</param>
    /// <param name="centredKey">The key of the post that stood in the middle.</param>
    public void RestoreDuzur(IReadOnlyDictionary<string, DuzurItemInfo> savedPosts, string? position, string centredKey)
    {
        m_duzurStatus = DuzurStatus.None;
        foreach (string key in m_duzurItemList.Keys.Where(key => !savedPosts.ContainsKey(key)).ToArray()) Remove(key);
        if (position == null) return;
        View.DuzurMainOn(position, "Off", finishDel: null);
        foreach (var savedPost in savedPosts.Values)
        {
            var copiedPost = savedPost with { };
            getItem(copiedPost, restoresWaves: true).On(finishDel: null);
        }
        View.Reposition();
        if (m_duzurItemList.TryGetValue(centredKey, out var photo))
            View.CenterOn(photo, isImmediate: true, finishDel: null, StorySetting.kSpringStrength);
    }

    public void DeleteDuzurItem()
    {
        foreach (string key in m_duzurItemList.Keys.ToArray()) Remove(key);
        View.SetActive(false);
    }

    void Remove(string key)
    {
        if (m_duzurItemList.Remove(key, out var item)) View.DeleteItem(item);
    }
}
