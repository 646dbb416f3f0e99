namespace Quorel.Features.Work;

public sealed partial class ArbeitMapMainCharactorMotion
{
    /// <summary>A short scene that a figure acts when it has stood idle for some seconds.</summary>
    sealed class MotionWait(ArbeitMapMainCharactorMotion motion, EmoIconScript[] signs)
    {
        /// <summary>
        /// A part of a figure's little scene: its gesture and face, the index of the sign over its head or -1, and for
        /// how many seconds they are shown.
        /// </summary>
        readonly record struct MotionAct(string animeBody, string animeFace, int emo, float finishEmoTime);

        static readonly MotionAct[] s_idleActs =
        [
            new("Act_601_Arbeit_A_001", "Face_Arbeit_A_1", emo: 0, finishEmoTime: 2),
            new("Act_601_Arbeit_A_002", "Face_Arbeit_A_2", emo: 1, finishEmoTime: 10),
            new("Act_601_Arbeit_A_003", "Face_Arbeit_A_3", emo: -1, finishEmoTime: 2.34f)
        ];

        /// <summary>The names of the animations that show the signs over the figure's head.</summary>
        static readonly string[] s_signNames = ["Emo07", "Emo12"];

        /// <summary>
        /// After how many seconds of standing still a figure begins to play its little scene: one of these, by chance.
        /// </summary>
        static readonly float[] s_idleDelays = [5, 7];

        /// <summary>The value of <see cref="m_currentTime"/> while no little scene is about to begin.</summary>
        const float NotWaiting = -1;
        float m_currentTime, m_waitTime;
        Routine? m_act;

        public void WaitReset()
        {
            WaitStop();
            (m_currentTime, m_waitTime) = (0, s_idleDelays[Random.Shared.Next(s_idleDelays.Length)]);
        }

        public void WaitUpdate(float delta)
        {
            if (m_currentTime == NotWaiting) return;
            m_currentTime += delta;
            if (m_currentTime < m_waitTime) return;
            m_currentTime = NotWaiting;
            m_act = motion.Run(Act());
        }

        /// <summary>Ends the little scene of a figure that stood still, and shows its usual face again.</summary>
        public void WaitStop()
        {
            m_act?.Stop();
            m_act = null;
            m_currentTime = NotWaiting;
            foreach (var sign in signs) sign.Object.Active = false;
            motion.m_face.Play(ArbeitDataChara.TalkData.GetFaceDefault());
        }

        IEnumerator Act()
        {
            const float signEntranceDuration = 0.25f;
            foreach (var (body, face, signIndex, seconds) in s_idleActs)
            {
                motion.m_act.Play(body, startProgress: 0);
                motion.m_face.Play(face);
                var sign = signIndex < 0 ? null : signs[signIndex];
                if (sign != null)
                {
                    sign.Object.Active = true;
                    sign.ctrlFukiBaseAnimator.Play(s_signNames[signIndex] + "_In", startProgress: 0);
                    yield return Wait.Seconds(signEntranceDuration);
                    sign.ctrlFukiBaseAnimator.Play(s_signNames[signIndex] + "_On", startProgress: 0);
                }
                yield return Wait.Seconds(seconds);
                if (sign != null) sign.Object.Active = false;
            }
            motion.WaitOnSpot(); // stands as usual
        }
    }
}
