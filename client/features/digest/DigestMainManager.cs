using Quorel.Engine.Reels;
using Quorel.Features.Cutscene;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Digest;

/// <summary>The sound cues of a show's sequences.</summary>
public sealed class DigestReelCueSound : ReelCueSoundBase;

/// <summary>The voice cues of the five actors and the guest.</summary>
public sealed class DigestReelCueVoice : ReelCueSoundBase;

/// <summary>
/// Plays a show: seven parts one after another, each with sequences of the small figures beside it, then the results.
/// </summary>
public sealed partial class DigestMainManager : BaseReelManager<DigestMainManager>
{
    /// <summary>The parts of a show, in their order. A turn brings one actor or two to the front.</summary>
    public enum Part { Flyer, LightsOn, LeadTurn, SecondAndThirdTurn, FourthAndFifthTurn, GuestTurn, Finale }

    /// <summary>The sequences of the small figures, in the order of <see cref="m_figureSequences"/>.</summary>
    enum FigureSequence { Lead, Second, Third, Fourth, Fifth, CastWithGuest, CastInFinale }

    const string Folder = "Prefab/3D/DigestMain/Sequence/Digest_";
    const int PartCount = (int)Part.Finale + 1;

    /// <summary>
    /// The sequences for the turns of the five actors. Each has a version for every attribute of a card.
    /// </summary>
    static readonly string[] s_turnSequences = ["02_01_Sd01", "03_01_Sd02", "03_01_Sd03", "04_01_Sd04", "04_01_Sd05"];
    static readonly string[] s_attributeSuffixes = ["01Com", "02Act", "03Ser"];

    /// <summary>The sequences in which all figures act together, beside the last two parts.</summary>
    static readonly string[] s_groupSequences = ["05_01_Sd", "06_01_Sd"];

    readonly List<ReelSequence> m_partSequences = [], m_figureSequences = [];
    AppSceneDigestMain m_scene = null!;
    DigestMain m_view = null!;
    Routine? m_sounds;
    bool m_isGameInBackground;

    public static IEnumerable<string> GetSequencePaths(int[] cardIds) =>
        [.. Enumerable.Range(0, PartCount).Select(static part => $"{Folder}{part:00}_01"),
            .. GetFigureSequencePaths(cardIds)];

    static IEnumerable<string> GetFigureSequencePaths(int[] cardIds) =>
        [.. s_turnSequences.Select((turn, i) => $"{Folder}{turn}_{GetAttributeSuffix(cardIds[i])}"),
            .. s_groupSequences.Select(static part => Folder + part)];

    static string GetAttributeSuffix(int cardId) =>
        s_attributeSuffixes[Math.Clamp((SysMaster.GetCardObject(cardId)?.attr_type ?? 1) - 1, 0, 2)];

    /// <summary>Creates the sequences of the show, one in each frame.</summary>
    public IEnumerator Prepare(AppSceneDigestMain scene, DigestMain view)
    {
        m_scene = scene;
        m_view = view;
        SetSdChrObject(view.Figures);
        var sequenceRoot = new SceneObject("DigestMainReelManager", Object);
        foreach (string path in GetSequencePaths(scene.CardIds))
        {
            // The first paths are those of the parts' sequences, the others those of the figures' sequences.
            var sequences = m_partSequences.Count < PartCount ? m_partSequences : m_figureSequences;
            sequences.Add(AppUIManager.CreateInstance<ReelSequence>(path, sequenceRoot, AppSceneDigestMain.TagName));
            yield return null;
        }
        scene.Data.LoadSoundSheets();
    }

    public void InitStart()
    {
        PlanResults();
        Run(PlayShow());
    }

    IEnumerator PlayShow()
    {
        var staging = Run(PlayParts());
        while (!m_view.SkipFlag && staging.IsPending) yield return null;
        if (m_view.SkipFlag)
        {
            staging.Stop();
            foreach (var sequence in m_partSequences.Concat(m_figureSequences)) sequence.Stop();
            m_view.CatchProp();
            // Skipping leaves the last picture as the whole show would have left it.
            foreach (var lastSequence in (ReelSequence[])[m_figureSequences[^1], m_partSequences[^1]])
            {
                lastSequence.Speed = ReelSequence.SkipSpeed;
                lastSequence.Play(frame: lastSequence.Length);
            }
            while (!m_partSequences[^1].IsFinished) yield return null;
        }
        m_sounds?.Stop();
        m_scene.Data.StopSounds();
        m_view.EndShow();
        Run(PlayLastFlapSound());
        foreach (var state in m_nextStates) yield return next(state);
        nextScene();
    }

    /// <summary>Plays the sound of a single flap that turns over by itself, after all others stand still.</summary>
    static IEnumerator PlayLastFlapSound()
    {
        yield return Wait.Seconds(0.6f);
        AppSceneDigestMain.PlaySound(SysSound.GetDigestSe(), AppSceneDigestMain.FlapCue);
    }

    IEnumerator PlayParts()
    {
        yield return PlayPart(Part.Flyer);
        yield return m_view.SkillCutIn();
        AppBgmManager.Instance?.PlayStop();
        m_sounds = Run(m_scene.Data.PlaySounds(() => m_isGameInBackground));
        yield return PlayPart(Part.LightsOn);
        m_view.PreparePart(Part.LeadTurn, m_scene.Result);
        yield return PlayPart(Part.LeadTurn, FigureSequence.Lead);
        m_view.PreparePart(Part.SecondAndThirdTurn, m_scene.Result);
        yield return PlayPart(Part.SecondAndThirdTurn, FigureSequence.Second, FigureSequence.Third);
        m_view.PreparePart(Part.FourthAndFifthTurn, m_scene.Result);
        yield return PlayPart(Part.FourthAndFifthTurn, FigureSequence.Fourth, FigureSequence.Fifth);
        m_view.CatchProp();
        yield return PlayPart(Part.GuestTurn, FigureSequence.CastWithGuest);
        yield return PlayPart(Part.Finale, FigureSequence.CastInFinale);
    }

    /// <summary>Plays a part, and beside it sequences of the small figures, which may last a moment longer.</summary>
    IEnumerator PlayPart(Part part, params FigureSequence[] figureSequences)
    {
        var mainSequence = m_partSequences[(int)part];
        mainSequence.Play();
        foreach (var figureSequence in figureSequences) m_figureSequences[(int)figureSequence].Play();
        while (!mainSequence.IsFinished) yield return null;
    }

    /// <summary>Pauses the show while the game is in the background.</summary>
    protected override void Paused(bool isInBackground)
    {
        m_isGameInBackground = isInBackground;
        foreach (var sequence in m_partSequences.Concat(m_figureSequences))
            if (isInBackground) sequence.Pause();
            else sequence.Resume();
        m_scene.Data.SetSoundsPaused(isInBackground);
    }
}
