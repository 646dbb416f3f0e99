namespace Quorel.Features.Work;

/// <summary>The two who work, left and right, and what they have to say to each other.</summary>
public sealed class ArbeitDataChara
{
    /// <param name="Act">The gesture, and <paramref name="Face"/> the face that goes with it.</param>
    public readonly record struct Line(string Text, string Act, string Face);

    /// <param name="First">Who begins: 0 left, 1 right.</param>
    public sealed record Talk(int First, Line[] Lines);

    /// <summary>By their numbers, from 1.</summary>
    static readonly string[] s_faces =
        ["Face_Base", "Face_Base2", "Face_Close", "Face_Smile", "Face_Smile2", "Face_Surprise", "Face_Confusion", "Face_Pain", "Face_Anger", "Face_Cry"];

    readonly ArbeitTalkSpotList[] m_talks;
    readonly int m_pairId;

    public int[] CardIds { get; }
    public int[] CharaIds { get; }

    public ArbeitDataChara(long[] cardNos, int areaId, string tagName)
    {
        CardIds = [.. cardNos.Select(static number => SysUser.GetCardObject(number)?.card_id ?? 0)];
        CharaIds = [.. CardIds.Select(static card => SysMaster.GetCardObject(card)?.chara_id ?? 0)];
        m_pairId = AppResourceManager.Load<ArbeitTalkMasterDataAsset>(ArbeitTalkMasterDataAsset.AssetPath, tagName)?.Find(CharaIds[0], CharaIds[1])?.pairId ?? 0;
        m_talks = AppResourceManager.Load<ArbeitSpotTalkDataAsset>(GetTalkArea(areaId), tagName)?.talkList ?? [];
    }

    public static string GetTalkArea(int areaId) => $"DataAsset/Arbeit/Talk/talk_{areaId:000}.asset";

    /// <summary>What is said before the work, or after it; null when those two have nothing to say there.</summary>
    public Talk? TalkAt(int spotId, bool after)
    {
        if (Array.Find(m_talks, place => place.spotId == spotId)?.dataList.FirstOrDefault(talk => talk.pairId == m_pairId) is not { } row) return null;
        int first = (after ? row.endRequestCharaId : row.startRequestCharaId) == CharaIds[0] ? 0 : 1;
        var (request, response) = after
            ? (Say(row.endTalkRequest, row.endMotionRequest, row.endMotionFaceRequest), Say(row.endTalkResponse, row.endMotionResponse, row.endMotionFaceResponse))
            : (Say(row.startTalkRequest, row.startMotionRequest, row.startMotionFaceRequest), Say(row.startTalkResponse, row.startMotionResponse, row.startMotionFaceResponse));
        return new(first, first == 0 ? [request, response] : [response, request]);
    }

    /// <param name="motion">The number of a gesture, and <paramref name="face"/> that of a face.</param>
    public static Line Say(string text, string motion, string face) =>
        new(text, $"Act_601_Arbeit_Speak_{motion.PadLeft(3, '0')}", s_faces[int.TryParse(face, out int number) ? Math.Clamp(number, 1, s_faces.Length) - 1 : 0]);
}
