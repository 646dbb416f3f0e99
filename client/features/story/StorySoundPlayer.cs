using Quorel.Features.Story.Data;

namespace Quorel.Features.Story;

/// <summary>A cue that plays, with the settings of the script's row that started it.</summary>
public sealed class StorySoundPlayer
{
    readonly AppCueSheet m_cueSheet;
    readonly Action<StorySoundPlayer> m_callbackComplete;
    string m_waitType;

    public bool isLoop { get; }

    /// <summary>All labels in the script's row, with commas between them.</summary>
    public string label { get; }
    public string soundType { get; }
    public bool isPlaying { get; private set; }

    /// <summary>Whether the script has stopped the cue, which fades out now.</summary>
    public bool IsFadingOut { get; set; }

    /// <summary>The seconds in which the cue fades out.</summary>
    public float fadeOutTime { get; }
    public float fadeInTime { get; }
    public float volume { get; } = 1;
    public string cueName { get; }
    public string cueSheetName => m_cueSheet.cueSheetName;

    public StorySoundPlayer(AppCueSheet cueSheet, string cueName, string soundType, StoryScenarioData scenarioData,
        Action<StorySoundPlayer> callbackComplete)
    {
        m_cueSheet = cueSheet;
        this.cueName = cueName;
        this.soundType = soundType;
        m_callbackComplete = callbackComplete;
        m_waitType = scenarioData.mPageCtrl;
        label = soundType == StorySetting.kSoundVoice ? scenarioData.mVoice : scenarioData.mArg1;
        if (soundType == StorySetting.kSoundVoice) return;
        volume = ParseNumber(scenarioData.mArg2, defaultValue: 1);
        isLoop = scenarioData.mArg3 == "On";
        fadeInTime = ParseNumber(scenarioData.mArg5, defaultValue: 0);
        fadeOutTime = ParseNumber(scenarioData.mArg6, defaultValue: 0);

        static float ParseNumber(string cell, float defaultValue) =>
            float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
                ? number
                : defaultValue;
    }

    public static string KeyOf(string cueSheet, string cue) => $"{cueSheet}_cue_{cue}";
    public string GetKey() => KeyOf(cueSheetName, cueName);

    public void SoundPlay(string soundType, float startSeconds)
    {
        float? volumeFromOptions = soundType switch
        {
            StorySetting.kSoundVoice => SysOption.GetOptionVolumeVoice(),
            StorySetting.kSoundSe => SysOption.GetOptionVolumeSe(),
            StorySetting.kSoundBgm => SysOption.GetOptionVolumeBgm(),
            _ => null,
        };
        if (volumeFromOptions is not { } optionVolume) return;
        m_cueSheet.SetStatus(volume * optionVolume, isLoop, fadeInTime, fadeOutTime);
        m_cueSheet.setSeek(startSeconds);
        isPlaying = true;
        IsFadingOut = false;
        m_cueSheet.play(cueName);
        m_cueSheet.resetSeek();
        m_cueSheet.InitStatus();
        m_cueSheet.setPlayEndFunc(cueName, () =>
        {
            if (isPlaying) ReportEnd();
        });
    }

    public void soundStop()
    {
        m_cueSheet.stop(cueName);
        ReportEnd();
    }

    public void soundForceStop()
    {
        m_cueSheet.forceStop(cueName);
        ReportEnd();
    }

    public void setWaitType(string waitType) => m_waitType = waitType;

    /// <summary>Whether commands wait for the end of the cue.</summary>
    public bool IsWaitedFor => isPlaying && m_waitType == "Wait";
    [ForPatches] public bool IsSoundStatus() => IsWaitedFor; // must the command that plays it wait?
    [ForPatches] public bool IsSoundOffStatus() => isPlaying; // must a command that stops it wait?

    /// <summary>How far the cue has played, in milliseconds.</summary>
    public long getTime() => m_cueSheet.getTime(cueName);

    void ReportEnd()
    {
        isPlaying = false;
        m_callbackComplete(this);
    }
}
