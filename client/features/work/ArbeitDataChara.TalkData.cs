namespace Quorel.Features.Work;

public sealed partial class ArbeitDataChara
{
    /// <summary>What a pair says before and after the work. The actor who asks speaks first.</summary>
    public sealed class TalkData(int[] charaIds, ArbeitTalkRelationData? relation)
    {
        public enum FaceType
        {
            Face_Base = 1, Face_Base2, Face_Close, Face_Smile, Face_Smile2, Face_Surprise, Face_Confusion, Face_Pain,
            Face_Anger, Face_Cry
        }

        ArbeitTalkSpotData m_talk = new();

        public int PairId => relation?.pairId ?? 0;

        [ForPatches] public bool IsExsitRelationData() => relation != null;
        [ForPatches] public bool IsOrderStartFirstLeft() => LeftBeginsFirstTalk;
        [ForPatches] public bool IsOrderEndFirstLeft() => LeftBeginsLastTalk;

        public bool LeftBeginsFirstTalk => m_talk.startRequestCharaId == charaIds[0];
        public bool LeftBeginsLastTalk => m_talk.endRequestCharaId == charaIds[0];

        public string StartLeftTalk => LeftBeginsFirstTalk ? m_talk.startTalkRequest : m_talk.startTalkResponse;
        public string StartRightTalk => LeftBeginsFirstTalk ? m_talk.startTalkResponse : m_talk.startTalkRequest;
        public string EndLeftTalk => LeftBeginsLastTalk ? m_talk.endTalkRequest : m_talk.endTalkResponse;
        public string EndRightTalk => LeftBeginsLastTalk ? m_talk.endTalkResponse : m_talk.endTalkRequest;

        public string StartLeftAct =>
            GetSpeakingAnimation(LeftBeginsFirstTalk ? m_talk.startMotionRequest : m_talk.startMotionResponse);
        public string StartRightAct =>
            GetSpeakingAnimation(LeftBeginsFirstTalk ? m_talk.startMotionResponse : m_talk.startMotionRequest);
        public string EndLeftAct =>
            GetSpeakingAnimation(LeftBeginsLastTalk ? m_talk.endMotionRequest : m_talk.endMotionResponse);
        public string EndRightAct =>
            GetSpeakingAnimation(LeftBeginsLastTalk ? m_talk.endMotionResponse : m_talk.endMotionRequest);

        public string StartLeftFace =>
            FaceOf(LeftBeginsFirstTalk ? m_talk.startMotionFaceRequest : m_talk.startMotionFaceResponse);
        public string StartRightFace =>
            FaceOf(LeftBeginsFirstTalk ? m_talk.startMotionFaceResponse : m_talk.startMotionFaceRequest);
        public string EndLeftFace =>
            FaceOf(LeftBeginsLastTalk ? m_talk.endMotionFaceRequest : m_talk.endMotionFaceResponse);
        public string EndRightFace =>
            FaceOf(LeftBeginsLastTalk ? m_talk.endMotionFaceResponse : m_talk.endMotionFaceRequest);

        public static string GetFaceDefault() => nameof(FaceType.Face_Base);

        /// <summary>The name of the gesture with this number.</summary>
        public static string GetSpeakingAnimation(string motion) => $"Act_601_Arbeit_Speak_{motion.PadLeft(3, '0')}";

        internal void Set(ArbeitTalkSpotData talk) => m_talk = talk;

        static string FaceOf(string face) =>
            int.TryParse(face, out int number) && Enum.IsDefined((FaceType)number)
                ? ((FaceType)number).ToString()
                : GetFaceDefault();
    }
}
