using ItemData = Quorel.Features.Voices.MenuVoiceDataList.ItemData;

namespace Quorel.Features.Voices;

/// <summary>Plays voice lines, one at a time.</summary>
public sealed class MenuVoiceMainListVoice : Component
{
    readonly HashSet<string> m_sheetList = [];
    AppCueSheet? m_sheet;

    /// <summary>The id of the voice line that is being played; 0 for none.</summary>
    public int PlayVoiceId { get; private set; }

    /// <summary>Called when a line begins and when it ends.</summary>
    public Action? VoiceStateChanged { get; set; }

    /// <returns>Whether the line can be heard: its files may be missing.</returns>
    public bool Play(ItemData voice)
    {
        Stop();
        m_sheet = AppCueSheetManager.LoadSheet(voice.sound);
        if (m_sheet == null) return false;
        m_sheetList.Add(voice.sound.cueSheetName);
        PlayVoiceId = voice.voiceId;
        m_sheet.playVoice(voice.mVoice.queue_name.ToString(), () =>
        {
            if (PlayVoiceId == voice.voiceId) Finish();
        });
        VoiceStateChanged?.Invoke();
        return true;
    }

    public void Stop()
    {
        if (PlayVoiceId == 0) return;
        m_sheet.LiveOrNull()?.stop();
        Finish();
    }

    void Finish()
    {
        PlayVoiceId = 0;
        VoiceStateChanged?.Invoke();
    }

    protected override void Gone()
    {
        VoiceStateChanged = null;
        foreach (string sheet in m_sheetList) AppCueSheetManager.Instance?.removeCueSheet(sheet);
    }
}
