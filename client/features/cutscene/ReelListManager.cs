using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;
using Quorel.Features.Cutscene.Tables;

namespace Quorel.Features.Cutscene;

/// <summary>
/// Plays a list of sequences one after another, for developers, with the voices of the first six characters. Missing
/// tables are ignored.
/// </summary>
public abstract class ReelListManager<T> : BaseReelManager<T> where T : ReelListManager<T>
{
    /// <summary>A step of the list. Steps without <paramref name="m_play"/> are skipped.</summary>
    public sealed record SequenceInfo(string m_comment, bool m_play,
        ReelSequence? m_mainSequence, params ReelSequence[] m_subSequenceList);

    /// <summary>The characters whose voices are heard.</summary>
    static readonly int[] s_charaIds = [1, 2, 3, 4, 5, 6];

    public ReelEmoIconAsset? m_emoIconFile;
    public ReelSoundAsset? m_soundFile;
    public ReelVoiceAsset? m_voiceFile;
    public SceneObject[] m_charactorObjs = [];
    public SequenceInfo[] m_sequenceList = [];

    /// <summary>The step of the list that plays; null when all steps are over.</summary>
    public SequenceInfo? CurrentStep { get; private set; }

    protected void Play(ReelCueSoundBase sounds, ReelCueSoundBase voices)
    {
        AddEmoIconData(m_emoIconFile);
        AddSoundData(m_soundFile, sounds);
        AddVoiceData(s_charaIds, m_voiceFile, voices);
        SetSdChrObject(m_charactorObjs);
        Run(PlayList());
    }

    IEnumerator PlayList()
    {
        foreach (var step in m_sequenceList)
        {
            if (step is not { m_play: true, m_mainSequence: { } mainSequence }) continue;
            CurrentStep = step;
            foreach (var sequence in step.m_subSequenceList.Prepend(mainSequence)) sequence.Play();
            while (!mainSequence.IsFinished) yield return null;
        }
        CurrentStep = null;
    }
}
