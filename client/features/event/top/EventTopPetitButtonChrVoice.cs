namespace Quorel.Features.Event.Top;

/// <summary>Each tap brings the next line, and cuts short the one before. After the last comes the first.</summary>
public sealed class EventTopPetitButtonChrVoice : CommonButton
{
    int m_nextVoiceNum;

    public void Init(List<VoiceData> voiceDataList, EventTopCtrlChara speaker)
    {
        SetActive(voiceDataList.Count > 0);
        SetDelegate(_ =>
        {
            var voice = voiceDataList[m_nextVoiceNum];
            m_nextVoiceNum = (m_nextVoiceNum + 1) % voiceDataList.Count;
            speaker.Say(voice.CueSheet, $"{voice.Type}/{voice.CueSheet}", voice.CueName.ToString(), voice.Serif);
        });
    }
}
