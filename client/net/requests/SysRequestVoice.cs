namespace Quorel.Net.Requests;

public static class SysRequestVoice
{
    public static void Read(int[] voiceIdList, Action<enStatusCode> callback) =>
        SysRequest.Request(enApiType.VoiceRead, callback,
            new Api.Voice.Read.Request.Main { voice_id_list = voiceIdList });
}
