/*
 * Reports voices as read, several ids in one request.
 */
namespace Quorel.Net.Requests;

public static class SysRequestVoice
{
    public static void Read(int[] voiceIdList, Action<enStatusCode> callback) =>
        SysRequest.Request(Calls.VoiceRead, callback, new() { voice_id_list = voiceIdList });
}
