using Quorel.Ui.People;
using Answer = Comm.Core.Api.Lesson.Step.Response.Main;

namespace Quorel.Features.Lesson;

// What a lesson's tension, its steam, does to the room: the more lamps of the gauge are lit, the looser a wall hangs,
// and at full steam the room is at sea for five turns. At the end of the lesson the cast bows.
public sealed partial class LessonMain
{
    public const int FilmPictureCount = 10;
    const int FullSteamTurns = 5;
    static readonly string[] s_films = ["Herring", "Umbrella", "Doors"];

    /// <summary>Seconds for two beats of the usual music, a march, and of the song that plays at full steam.</summary>
    const float MarchBeatDuration = 2 * 60 / 126f, SongBeatDuration = 2 * 60 / 152f;

    /// <summary>How much further than usual the cast walks for its bow: from beyond the window's edges.</summary>
    const float BowWalkFactor = 1.6f;
    /// <summary>How far below the stage figures wait until they may be seen.</summary>
    const float OffScreenDistance = 4000;

    [Authored] LivingPair m_figures = null!;

    /// <summary>The flags on a line across the room, which say "full steam".</summary>
    [Authored] SignalFlags m_fullSteamFlags = null!;

    /// <summary>The light that shines at the actor from below, at full steam.</summary>
    [Authored] SceneObject m_footlights = null!;

    /// <summary>Steam from the actor's collar.</summary>
    [Authored] Particles m_collarSteam = null!;

    /// <summary>The clouds of steam at the lower edge of the room, at full steam.</summary>
    [Authored, Plays("Off", "Cutin_InOut", "On", "Out")] Animator m_steamClouds = null!;

    [Authored] SceneObject m_bowingGroup = null!;

    /// <summary>The figures of the whole cast, which come in at the end of the lesson and bow.</summary>
    [Authored] LivingFigure[] m_bowingFigures = [];

    /// <summary>A flip-book film in the corner of the notebook: each turn shows its next picture.</summary>
    [Authored] Sprite m_film = null!;
    string m_filmName = "";

    /// <summary>Whether the animation is running with which full steam begins.</summary>
    bool m_isFullSteamStarting;

    public static string ChooseFilm() => s_films[Random.Shared.Next(s_films.Length)];

    void ShowFlipBookPictureOfTurn(int turn)
    {
        // Each lesson has another film. A lesson that was left goes on with its own.
        if (m_filmName == "")
        {
            long filmNumber = Screen.lessonId + (Screen.LessonBefore?.clear_count ?? 0);
            m_filmName = s_films[(int)(filmNumber % s_films.Length)];
        }
        int pictureRoundedUp = (turn * FilmPictureCount + TurnCount - 1) / Math.Max(1, TurnCount);
        int picture = Math.Clamp(pictureRoundedUp, 1, FilmPictureCount);
        m_film.Name = $"Film_{m_filmName}_{picture:00}";
    }

    /// <summary>Lets the actor move to the music, higher with more steam.</summary>
    void LetActorMoveToMusic()
    {
        float moveHeight = IsFullSteam ? 6 : LitLampCount switch { 0 => 0, < 3 => 2, _ => 4 };
        float beatDuration = IsFullSteam ? SongBeatDuration : MarchBeatDuration;
        m_figures.Figure.MusicBeat = (moveHeight, beatDuration);
    }

    /// <summary>Returns the stronger face that an actor makes at full steam.</summary>
    static string FaceAtFullSteam(string face) => face switch
    {
        "calm" or "closed" or "sad" => "smile",
        "smile" or "wry" => "laugh",
        "cross" => "wry",
        "worried" or "pained" => "surprised",
        _ => face,
    };

    /// <summary>
    /// Starts the lesson's music. If the last lesson ended at full steam, or this one was left there, full steam goes
    /// on.
    /// </summary>
    void ResumeSteam()
    {
        AppBgmManager.Instance?.PlayStart(
            m_isInFullSteamTurn ? AppBgmManager.FullSteamMusic : AppBgmManager.LessonMusic, ignoresJukebox: true);
        if (!m_isInFullSteamTurn) return;
        Screen.RehearsalRoom?.ShowSea(atOnce: true);
        int turnsLeft = LitLampCount; // a lamp goes out with each turn
        m_fullSteamFlags.Say(Lsm_FullSteam.Text(), turnsPassed: FullSteamTurns - turnsLeft);
        m_steamClouds.Play("On");
    }

    /// <summary>
    /// Plays the beginning of full steam: the march breaks off, a whistle blows, and the wall of the room goes up.
    /// </summary>
    IEnumerator StartFullSteam()
    {
        m_isFullSteamStarting = true;
        AppBgmManager.Instance?.PlayStop();
        // This sound begins with the hiss of steam, and the whistle follows.
        LessonSound.FullSteam.Play();
        m_figures.Figure.Face = FaceAtFullSteam(m_face);
        m_figures.Figure.Play("whistle");
        m_fullSteamFlags.Say(Lsm_FullSteam.Text());
        m_steamClouds.Restart("Cutin_InOut", () => m_steamClouds.Play("On"));
        yield return Wait.Seconds(0.3f);
        Screen.RehearsalRoom?.ShowSea();
        yield return Wait.Seconds(1.2f);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.FullSteamMusic, ignoresJukebox: true);
        m_isFullSteamStarting = false;
    }

    /// <summary>Shows what floats past the room in this turn, if the room is at sea.</summary>
    void LetThingsFloatPast(Answer answer)
    {
        if (!m_isInFullSteamTurn) return;
        int turnsLeft = answer.remaining_actorshigh;
        int turn = FullSteamTurns - turnsLeft;
        var restOfCast = Screen.People.Where(one => !one.IsPartner && one.positionNumber != answer.position_no);
        Screen.RehearsalRoom?.LetFloatPast(turn,
            restOfCast.Select(static one => AppResourceManager.Load<Texture>(one.picture, Tag)));
        if (turn > 1) m_fullSteamFlags.BlowOffFlags(turnIndex: turn - 1);
        // In the first turn at sea an old lighthouse greets with its horn.
        else LessonSound.FarHorn.Play();
    }

    void EndFullSteam()
    {
        Screen.RehearsalRoom?.HideSea();
        m_fullSteamFlags.Clear();
        m_steamClouds.Play("Out");
        m_figures.Figure.Play("bump");
        LessonSound.Crate.Play();
        AppBgmManager.Instance?.PlayStart(AppBgmManager.LessonMusic, ignoresJukebox: true);
    }

    /// <summary>
    /// Prepares the figures that will bow, out of sight: this may take a long frame, which would hide how they come in.
    /// </summary>
    void PrepareBow()
    {
        m_bowingGroup.Active = true;
        m_bowingGroup.Position = new(0, -OffScreenDistance, 0);
        var cast = Screen.People.FindAll(static one => !one.IsPartner);
        for (int i = 0; i < m_bowingFigures.Length; i++)
        {
            // Each figure stands where the result strip of its card will unroll.
            var figure = m_bowingFigures[SysUser.PositionOf(slot: i)];
            figure.Object.Active = i < cast.Count;
            if (i < cast.Count) figure.Show(AppResourceManager.Load<Atlas>(cast[i].figurePath, Tag), cast[i].charaID);
        }
    }

    /// <summary>
    /// Lets the cast come from both sides and bow. One of the figures, chosen at random, notices too late.
    /// </summary>
    void LetCastBow()
    {
        m_figures.Figure.Play("leave", () => m_figures.Object.Active = false);
        m_bowingGroup.Position = default;
        if (WindowFit.IsUpright && IsFullSteam)
        {
            // In upright windows the notebook hides the lower edge of the clouds. It leaves now, so they leave, too.
            m_steamClouds.Play("Out", startProgress: 0);
            m_footlights.Active = false;
        }
        int lateFigureIndex = Random.Shared.Next(m_bowingFigures.Length);
        for (int i = 0; i < m_bowingFigures.Length; i++)
        {
            var figure = m_bowingFigures[i];
            bool isLate = i == lateFigureIndex;
            float bowDelay = isLate ? 0.4f : 0;
            figure.Face = isLate ? "surprised" : "smile";
            figure.Play("enter", () => figure.Play("bow", delay: bowDelay), BowWalkFactor, SideOf(i));
        }
    }

    /// <summary>
    /// Lets the cast leave to both sides, while the cards' result strips unroll where the figures stood.
    /// </summary>
    void LeaveStage()
    {
        for (int i = 0; i < m_bowingFigures.Length; i++)
        {
            var figure = m_bowingFigures[i];
            figure.Play("leave", () => figure.Object.Active = false, BowWalkFactor, SideOf(i));
        }
    }

    /// <summary>1 for a figure that comes from the left and leaves there again, -1 for one from the right.</summary>
    float SideOf(int figureIndex) => figureIndex < m_bowingFigures.Length / 2f ? 1 : -1;
}
