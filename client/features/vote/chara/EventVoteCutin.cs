/*
 * Plays the short scene in which a candidate's figure casts a ballot while sounds, a voice and a
 * message run beside the animation. Init must come first, because it stores the sounds, loads the
 * pictures and creates the figure that In, On and Out use. In starts the entrance animation and a
 * routine that plays the sounds one by one and ends in Speak. On moves to the holding pose and can
 * cut that routine short, and Out plays the exit and then hides the object. They share
 * m_soundRoutine, which is non-null only between In and the start of the voice.
 */
using Quorel.Features.Lesson;

namespace Quorel.Features.Vote.Chara;

/// <summary>The scene after a vote: the candidate in the dark ballot box, and the paper falling into it.</summary>
public sealed class EventVoteCutin : Component
{
    public const string Path = "Prefab/UI/Event/Event_Vote_Cutin";
    const string EnterCue = "se_Vote01", LeaveCue = "se_Vote03", PaperCue = "se_Vote04", MatchCue = "se_Vote05";
    static Tag Tag => AppSceneEventVoteChrMain.TagName;

    /// <summary>The seconds after which the paper falls, the match burns and the voice begins.</summary>
    const float PaperDelay = 0.2f, BurningMatchDelay = 0.9f, VoiceDelay = 1.2f;

    [Authored, Plays("In", "On", "Out", "Off")] Animator m_anime = null!;
    [Authored] Picture m_baseImgChr = null!, m_sdwImgChr = null!;
    [Authored] Label m_msgLabel = null!, m_name = null!;
    [Authored] Sprite m_plate = null!;
    [Authored] SceneObject m_linkSdChr = null!;

    /// <summary>The papers on the floor: one is shown for each vote since the page was opened.</summary>
    [Authored] SceneObject[] m_ballot = [];

    SdChr? m_sdChr;
    EventCueSheetInfo m_sounds = null!;
    Routine? m_soundRoutine;

    sealed class SdChr(SceneObject parent) : SdChrBase(parent)
    {
        const string RaiseBallot = "Act_801_Support_Cut_00", HoldBallot = "Act_801_Support_Cut_01",
            PutBallotAway = "Act_801_Support_Cut_02";
        const string SurprisedFace = "Face_Support_Cut00", LaughingFace = "Face_Support_Cut01",
            SmilingFace = "Face_Support_Cut02";

        public override void In() => Play("Angle_Base", RaiseBallot, SurprisedFace);
        public void ForceOn() => Play("Angle_Base", HoldBallot, LaughingFace);

        public override void Out()
        {
            // The null angle keeps Play from turning the figure, so that the exit angle below is
            // the only one started.
            Play(angle: null, PutBallotAway, SmilingFace);
            PlayAngle("Angle_Base_Out"); // the figure turns away
        }

        void Play(string? angle, string act, string face)
        {
            if (angle != null) PlayAngle(angle);
            PlayShadow("Shadow_Off");
            PlayAct(act);
            PlayFace(face);
        }
    }

    static AppSceneEventVoteChrMain Scene => AppSceneEventVoteChrMain.Instance!;

    public void Init(EventCueSheetInfo sounds)
    {
        var path = Scene.Path!;
        int charaId = Scene.SceneData.CharaId;
        m_sounds = sounds;
        Object.Active = true;
        m_baseImgChr.Texture = AppResourceManager.Load<Texture>(path.PathChrTexture, Tag);
        m_sdwImgChr.Texture = m_baseImgChr.Texture; // the shadow
        // The figure is created once and kept, so a further Init only gives it another texture.
        m_sdChr ??= new(m_linkSdChr);
        m_sdChr.SetTexture(AppResourceManager.Load<Texture>(path.PathSdTexture, Tag));
        // The message stays empty until Speak, so that no text shows before the voice.
        m_msgLabel.Text = "";
        m_name.Text = SysString.GetCharaFirstName(charaId);
        LessonMainDataAsset.TintPlate(m_plate, charaId, Tag);
        int visibleBallots = Scene.Data!.Ballots;
        // With 5 papers and 3 votes, papers 0 to 2 are shown; with 7 votes, all 5.
        for (int i = 0; i < m_ballot.Length; i++) m_ballot[i].Active = i < visibleBallots;
    }

    public void In(Action finish)
    {
        m_sdChr!.In();
        Play("In", finish);
        m_soundRoutine = Run(PlaySounds());
    }

    IEnumerator PlaySounds()
    {
        m_sounds.PlaySe(EnterCue);
        yield return Wait.Seconds(PaperDelay);
        m_sounds.PlaySe(PaperCue);
        // The delays count from the start of the scene, so each wait is the difference between two
        // of them: 0.2 s, then 0.9 - 0.2 = 0.7 s, then 1.2 - 0.9 = 0.3 s.
        yield return Wait.Seconds(BurningMatchDelay - PaperDelay);
        m_sounds.PlaySe(MatchCue);
        yield return Wait.Seconds(VoiceDelay - BurningMatchDelay);
        Speak();
    }

    void Speak()
    {
        // Cleared first, so that a later tap finds no routine and does not start the voice again.
        m_soundRoutine = null;
        m_sounds.PlayVoice();
        m_msgLabel.Text = Scene.StringData!.EventVoteCutinMsg;
        m_msgLabel.Object.GetOrAdd<LetterByLetter>().Play();
    }

    /// <param name="speaksNow">Whether the candidate speaks at once, because the player has tapped.</param>
    public void On(bool speaksNow)
    {
        Play("On");
        m_sdChr!.ForceOn();
        // Without a tap the routine goes on and speaks at its own time. A null routine means that
        // the voice has begun already.
        if (!speaksNow || m_soundRoutine == null) return;
        // The routine has to stop before Speak, or it would reach Speak a second time.
        m_soundRoutine.Stop();
        Speak();
    }

    public void Out(Action finish)
    {
        m_sounds.PlaySe(LeaveCue);
        m_sdChr!.Out();
        // The object stays active until the exit has played, and it is hidden before finish runs.
        Play("Out", () =>
        {
            Object.Active = false;
            finish();
        });
    }

    void Play(string state, Action? onPlayed = null)
    {
        var anime = AnimatorHelper.Get(m_anime);
        anime.Stop();
        anime.Play(state, _ => onPlayed?.Invoke());
    }
}
