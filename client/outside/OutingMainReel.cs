/*
 * Builds and plays the sequences of an outing: the scene at the spot, the arrival and the three
 * results. OnInit must run to its end first, as it stores the outing's data and fills the sequence
 * fields over several frames. The Play methods are coroutines that start a scene and wait until
 * its main sequence reports its end, while the Stop methods make that end come sooner. The scene
 * being played is remembered, so that it can pause with the app.
 */
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Tables;
using Quorel.Features.Cutscene;
using Quorel.Features.Outing;
using Quorel.Features.Theater.Show;

namespace Quorel.Outside;

/// <summary>The scenes of an outing as sequences, for developers; players see them as timelines.</summary>
public sealed class OutingMainReel : BaseReelManager<OutingMainReel>
{
    /// <summary>
    /// The first value is padded to three digits and used for both folder and file; the second is
    /// the ending.
    /// </summary>
    const string SpotSequence = "Prefab/3D/OutingMain/Sequence/{0:000}/Outing_{0:000}{1}";

    /// <summary>With what the path of a result's sequence ends.</summary>
    const string AppearanceEnding = "_0", SuccessEnding = "_1", FailureEnding = "_2", ConversationEnding = "_3";

    /// <summary>Sequences that play together, until the first one ends.</summary>
    public sealed class SequenceControl
    {
        /// <summary>
        /// Main sequence first. Without a main sequence it stays empty, even if sub sequences were
        /// given.
        /// </summary>
        readonly ReelSequence[] m_seqList;

        /// <summary>
        /// Called by the outer Play around the scene, not by this class's own Play.
        /// </summary>
        public Action? m_startAction, m_finishAction;
        public bool IsPlaying { get; private set; }
        public bool IsEmpty => m_seqList.Length == 0;

        public SequenceControl(ReelSequence? mainSequence, params ReelSequence[] subSequenceList)
        {
            m_seqList = mainSequence == null ? [] : [mainSequence, .. subSequenceList];
            // Only the main sequence clears IsPlaying, so a sub sequence that runs longer doesn't
            // hold the scene open.
            mainSequence?.Finished += () => IsPlaying = false;
        }

        public void Play()
        {
            // Set before the sequences start, so that an end reported during the loop isn't
            // overwritten.
            IsPlaying = !IsEmpty;
            foreach (var sequence in m_seqList)
            {
                // Skip leaves its own speed behind, which would otherwise carry over to the next
                // showing.
                sequence.Speed = ReelSequence.DefaultSpeed;
                sequence.Play();
            }
        }

        /// <summary>Jumps to the last frame, with which the sequences end.</summary>
        public void Skip()
        {
            foreach (var sequence in m_seqList)
            {
                sequence.Speed = ReelSequence.SkipSpeed;
                // Lifts a pause first, so that the jump isn't held up by it.
                sequence.Resume();
                sequence.Play(sequence.Length);
            }
        }

        public void Stop()
        {
            foreach (var sequence in m_seqList)
            {
                sequence.Stop();
                // Reports the end by hand, which clears IsPlaying and lets a waiting Play
                // coroutine go on to its finish action.
                sequence.Finished?.Invoke();
            }
        }

        public void Pause()
        {
            foreach (var sequence in m_seqList) sequence.Pause();
        }

        public void Resume()
        {
            foreach (var sequence in m_seqList) sequence.Resume();
        }
    }

    /// <summary>The outing's place, its characters and its tables.</summary>
    public sealed class InnerOutingMainReel
    {
        /// <summary>The object under which all sequences of the outing lie.</summary>
        public required SceneObject outingSequence;
        public ReelEmoIconAsset? emoIconFile;
        public ReelSoundAsset? soundFile;
        public ReelVoiceAsset? voiceFile;
        public int outindId;
        public Sys.OutingSpot outingSpot;
        /// <summary>
        /// Figures and textures belong together by their position in the lists.
        /// </summary>
        public List<SceneObject> mainCharactorObjList = [], resultCharactorObjList = [];
        public List<int> charaIdList = [];
        public List<Texture?> mainTextureList = [], resultTextureList = [];
    }

    InnerOutingMainReel m_innerOutingMainReel = null!;
    SequenceControl m_sequenceSpot = null!, m_sequenceAppearance = null!, m_sequenceResultClear = null!,
        m_sequenceResultConversation = null!, m_sequenceResultFailure = null!;
    /// <summary>
    /// Set only while a scene runs; null in between, when there is nothing to pause.
    /// </summary>
    SequenceControl? m_sequenceControlPlaying;

    /// <summary>The length of the scene at the spot, in frames.</summary>
    public int spotLength { get; private set; }

    /// <summary>Makes the sequences for the spot, the arrival and all results, one in each frame.</summary>
    public IEnumerator OnInit(InnerOutingMainReel outingData)
    {
        // Must come first: createInstanceReelSequence reads the parent object from this field.
        m_innerOutingMainReel = outingData;
        SetSdChrObject(outingData.mainCharactorObjList, outingData.mainTextureList);
        AddEmoIconData(outingData.emoIconFile);
        AddSoundData(outingData.soundFile, new PerformanceReelCueSound());
        AddVoiceData([.. outingData.charaIdList], outingData.voiceFile, new PerformanceReelCueVoice());
        // Zip ends with the shorter list, so figures without a matching entry keep their texture.
        foreach (var (figure, texture) in outingData.resultCharactorObjList.Zip(outingData.resultTextureList))
            figure.Get<CharactorSdScript>()?.SetTexture(texture);
        var spot = createInstanceReelSequence(GetSpotPath(outingData.outindId, outingData.outingSpot));
        m_sequenceSpot = new(spot);
        // A missing spot sequence gives length 0 and an empty control, which PlaySpot passes over.
        spotLength = spot?.Length ?? 0;
        yield return null;
        m_sequenceAppearance = CreateScene(AppearanceEnding);
        yield return null;
        m_sequenceResultClear = CreateScene(SuccessEnding);
        yield return null;
        m_sequenceResultConversation = CreateScene(ConversationEnding);
        yield return null;
        m_sequenceResultFailure = CreateScene(FailureEnding);
        yield return null;
    }

    /// <summary>
    /// Spots 1 to 4 become the letters A to D, and any other value adds nothing. Map 3 with spot 2
    /// gives 'A' + 2 - 1 = 'B', so the path ends in 003/Outing_003B.
    /// </summary>
    public static string GetSpotPath(int map_id, Sys.OutingSpot spot) =>
        string.Format(SpotSequence, map_id,
            (int)spot is >= 1 and <= 4 and int place ? $"{(char)('A' + place - 1)}" : "");

    public IEnumerator PlaySpot() => Play(m_sequenceSpot);
    public IEnumerator PlayResultAppearance() => Play(m_sequenceAppearance);
    public IEnumerator PlayResultClear() => Play(m_sequenceResultClear);
    public IEnumerator PlayResultConversation() => Play(m_sequenceResultConversation);
    public IEnumerator PlayResultFailure() => Play(m_sequenceResultFailure);

    /// <summary>
    /// Skips rather than stops: the scene jumps to its last frame and ends in the usual way, so the
    /// waiting coroutine still calls the finish action.
    /// </summary>
    public void StopSpot() => m_sequenceSpot.Skip();
    public void StopResultAppearance() => m_sequenceAppearance.Skip();
    public void StopResultClear() => m_sequenceResultClear.Skip();
    public void StopResultConversation() => m_sequenceResultConversation.Skip();
    public void StopResultFailure() => m_sequenceResultFailure.Skip();

    /// <summary>Makes the sequence with this path. Null if there is none.</summary>
    public ReelSequence? createInstanceReelSequence(string path) =>
        AppUIManager.CreateInstance(path, m_innerOutingMainReel.outingSequence, AppSceneOutingMain.TagName)
            .Get<ReelSequence>();

    /// <summary>Copies a sequence, and lets the copy move other objects.</summary>
    public ReelSequence cloneReelSequence(ReelSequence sequence, string name, string replaceOld, string replaceNew)
    {
        var copy = Template.Of(sequence.Object).Copy(m_innerOutingMainReel.outingSequence);
        copy.Name = name;
        copy.Get<ReelSequence>()!.RedirectOwners(replaceOld, replaceNew);
        return copy.Get<ReelSequence>()!;
    }

    protected override void Paused(bool isInBackground)
    {
        if (isInBackground) m_sequenceControlPlaying?.Pause();
        else m_sequenceControlPlaying?.Resume();
    }

    /// <summary>
    /// The number is fixed at 0, so all outings share these scenes: the ending "_1" gives
    /// 000/Outing_000_1.
    /// </summary>
    SequenceControl CreateScene(string pathEnding) =>
        new(createInstanceReelSequence(string.Format(SpotSequence, 0, pathEnding)));

    IEnumerator Play(SequenceControl scene)
    {
        // An empty scene ends at once, and neither its start action nor its finish action is
        // called.
        if (scene.IsEmpty) yield break;
        m_sequenceControlPlaying = scene;
        scene.m_startAction?.Invoke();
        scene.Play();
        while (scene.IsPlaying) yield return null;
        // Runs while this scene still counts as the playing one; the field is cleared only
        // afterwards.
        scene.m_finishAction?.Invoke();
        m_sequenceControlPlaying = null;
    }
}

/// <summary>Plays a list of an outing's sequences, for developers. It begins when the component is added.</summary>
public sealed class OutingMainReelManager : ReelListManager<OutingMainReelManager>
{
    /// <summary>
    /// Takes the same cue classes that OnInit pairs with its sound and voice tables.
    /// </summary>
    protected override void Begin() => Play(new PerformanceReelCueSound(), new PerformanceReelCueVoice());
}
