using Quorel.Ui.People;
using Words = Quorel.Text.FixedStringAppStringLessonMain.ID;

namespace Quorel.Features.Lesson;

/// <summary>A mission in the result: done before, done now, or still to do.</summary>
public sealed class LessonMissionRow : Component
{
    [Authored] Sprite m_icon = null!;
    [Authored] Label m_name = null!, m_done = null!;

    /// <summary>The glow behind a row whose mission has just been done.</summary>
    [Authored, Plays("Off", "In", "On")] Animator m_glow = null!;

    public void Init(string name, bool wasDone)
    {
        m_name.Text = name;
        m_icon.Name = wasDone ? LessonLamps.LitMissionLamp : LessonLamps.UnlitMissionLamp;
        m_done.Object.Active = wasDone;
        m_glow.Play("Off");
    }

    /// <returns>Seconds until the row is lit.</returns>
    public float ShowAsDone(bool atOnce)
    {
        m_icon.Name = LessonLamps.LitMissionLamp;
        m_done.Object.Active = true;
        m_glow.Play(atOnce ? "On" : "In", startProgress: 0);
        return m_glow.Length;
    }
}

/// <summary>The page that shows what a lesson has brought: first to the cast, then to the player.</summary>
public sealed class LessonResult : Component
{
    const float CountDuration = 1.5f;

    [Authored, Plays("In", "Out", "Off")] Animator m_ctrlChrBeltSetAnimation = null!;
    [Authored, Plays("In", "Out", "Off")] Animator m_ctrlInfoBeltSetAnimation = null!;
    [Authored, Plays("In", "Off")] Animator m_partner = null!, m_balloon = null!;
    [Authored] LessonBelt[] m_ctrlCheBelt = [];
    [Authored] LessonFind[] m_drop = [];
    [Authored] LessonMissionRow[] m_mission = [];

    [Authored] LivingFigure m_teacher = null!, m_second = null!;

    /// <summary>In a vote, the other candidate, who stands behind the teacher.</summary>
    LivingFigure SecondPartnerFigure => m_second;
    [Authored] Label m_balloonName = null!, m_balloonText = null!;
    [Authored] Sprite m_balloonPlate = null!;
    [Authored] Label m_title = null!, m_points = null!, m_close = null!, m_closeBefore = null!, m_closeAfter = null!;
    [Authored] SceneObject m_arrow = null!;
    [Authored] Sprite[] m_lamp = [];
    [Authored] TouchArea m_tapArea = null!;
    [Authored] SceneObject m_tapHint = null!, m_found = null!;
    [Authored] Label m_foundNames = null!;

    const float DoubleTapDelay = 0.35f;
    bool m_isTapped;

    /// <summary>The frame in which the last sound was played.</summary>
    int m_lastSoundFrame;

    /// <summary>Plays a sound, but only one in a frame: after a tap several things appear at once.</summary>
    void PlayOnce(LessonSound sound)
    {
        if (m_lastSoundFrame == Time.Frame) return;
        m_lastSoundFrame = Time.Frame;
        sound.Play();
    }

    protected override void Made() => TouchEvents.Of(m_tapArea).Click = _ => m_isTapped = true;

    public IEnumerator UntilTap()
    {
        // Taps are ignored for a moment, because the second of two quick taps was still meant for what was shown
        // before.
        yield return Wait.Seconds(DoubleTapDelay);
        m_isTapped = false;
        m_tapHint.Active = true;
        while (!m_isTapped) yield return null;
        m_tapHint.Active = m_isTapped = false;
    }

    /// <summary>
    /// Unrolls a strip with the result of each card, and counts up what the card has gained. A tap skips to the end.
    /// </summary>
    /// <param name="episodesBefore">The value of <see cref="BackstageNews.OpenEpisodeKeys"/> before the lesson.</param>
    /// <param name="onStripsUnroll">Called when the strips begin to unroll.</param>
    public IEnumerator ShowCast(List<LessonChr> cast, Tag tagName, string episodesBefore,
        Action? onStripsUnroll = null, float countDuration = CountDuration)
    {
        m_tapHint.Active = false;
        m_ctrlInfoBeltSetAnimation.Play("Off");
        m_partner.Play("Off");
        m_balloon.Play("Off");
        for (int i = 0; i < m_ctrlCheBelt.Length; i++)
        {
            var actorStrip = m_ctrlCheBelt[SysUser.PositionOf(slot: i)];
            actorStrip.Object.Active = i < cast.Count;
            if (i < cast.Count)
                actorStrip.Init(cast[i], tagName, onLevelUp: static () => LessonSound.Present.Play(),
                    onNewCloseness: static () => LessonSound.LevelUp.Play());
        }
        // Making the cards' result strips may take a long frame, which would hide how they begin to move.
        yield return null;
        onStripsUnroll?.Invoke();
        LessonSound.Slide.Play();
        m_ctrlChrBeltSetAnimation.Play("In", startProgress: 0);
        yield return Wait.Seconds(m_ctrlChrBeltSetAnimation.Length);
        m_isTapped = false;
        for (float time = 0; time < countDuration && !m_isTapped; time += Time.Step)
        {
            ShowProgress(time / countDuration);
            yield return null;
        }
        ShowProgress(progress: 1);

        var shownStrips = Array.FindAll(m_ctrlCheBelt, static actorStrip => actorStrip.Object.Active);
        if (Array.Exists(shownStrips, static actorStrip => actorStrip.HasLevelRisen))
        {
            foreach (var actorStrip in shownStrips) if (actorStrip.HasLevelRisen) actorStrip.ShowChange();
            yield return Wait.Seconds(0.4f);
            LessonSound.Pop.Play();
        }
        yield return BackstageNews.TellNews(episodesBefore, tagName);

        void ShowProgress(float progress)
        {
            foreach (var actorStrip in m_ctrlCheBelt) if (actorStrip.Object.Active) actorStrip.Show(progress);
        }
    }

    /// <summary>Rolls the cards' result strips up again.</summary>
    public IEnumerator RollUpStrips()
    {
        LessonSound.Slide.Play();
        m_ctrlChrBeltSetAnimation.Play("Out", startProgress: 0);
        yield return Wait.Seconds(m_ctrlChrBeltSetAnimation.Length);
        LessonSound.Slide.Play();
    }

    /// <summary>Shows what was reached and found, while the teacher says a last line.</summary>
    /// <param name="lessonBefore">The lesson's row as it was at the start.</param>
    /// <param name="points">The points for the lesson's event, from before the lesson's end.</param>
    /// <param name="rewards">The rewards that the event points have reached since.</param>
    public IEnumerator ShowFinds(LessonChr? partner, UProgramLessonObject? lessonBefore, int closeness,
        LessonClear endRewards, EventPoints points, ItemEventInfoObject[] rewards)
    {
        var screen = AppSceneLesson.Instance!;
        int program = screen.programId, lesson = screen.lessonId;
        var lessonRow = SysMaster.GetProgramLessonObject(program, lesson)!;
        string lessonName = SysString.GetD_Lesson(lessonRow.lesson_name_id) ?? "";
        m_title.Text = screen.GetProgramType() == Sys.ProgramType.EventOuting
            && SysMaster.GetProgramLessonSpotObject(program, lesson) is { } spot
            ? SysString.GetD_Lesson(spot.team_name_id) ?? lessonName
            : lessonName;
        m_close.Text = Common.Mastery.Text(); // the caption of the closeness
        m_points.Text = string.Concat(points.GainTexts);
        (m_closeBefore.Text, m_closeAfter.Text) = ($"{screen.LearningBefore}%", $"{closeness}%");
        m_closeBefore.Object.Active = m_arrow.Active = closeness > screen.LearningBefore;
        for (int i = 0; i < m_lamp.Length; i++)
            m_lamp[i].Name = closeness >= LessonRules.StoryCloseness[i]
                ? LessonLamps.LitClosenessLamp
                : LessonLamps.UnlitClosenessLamp;
        bool[] wasMissionDone = LessonDialogMissionInfo.FindDone(lessonBefore);
        bool[] isMissionDone = LessonDialogMissionInfo.FindDone(SysUser.GetProgramLessonObject(program, lesson));
        for (int i = 0; i < m_mission.Length; i++)
            m_mission[i].Init(LessonDialogMissionInfo.Describe(program, lesson, i + 1).Title, wasMissionDone[i]);
        var (foundItemChests, rewardChests) =
            LessonFind.FillChests(m_drop, endRewards.Finds, rewards, AppSceneLesson.TagName);
        m_found.Active = foundItemChests.Length > 0;
        m_foundNames.Text = "";

        yield return RollUpStrips();
        ComeIn(partner);
        m_ctrlInfoBeltSetAnimation.Play("In", startProgress: 0);
        yield return Wait.Seconds(m_ctrlInfoBeltSetAnimation.Length);
        Speak(partner);

        m_isTapped = false;
        for (int i = 0; i < m_mission.Length; i++)
        {
            if (!isMissionDone[i] || wasMissionDone[i]) continue;
            PlayOnce(LessonSound.Posy);
            yield return WaitUnlessTapped(m_mission[i].ShowAsDone(m_isTapped));
        }
        yield return Reward(Ls_Dialog_Title06, endRewards.Missions);
        yield return Reward(Ls_Dialog_Title07, endRewards.AllMissions);

        m_isTapped = false;
        foreach (var chest in (LessonFind[])[.. foundItemChests, .. rewardChests])
        {
            if (m_isTapped)
            {
                chest.ShowAsOpen();
                continue;
            }
            PlayOnce(LessonSound.Coin);
            yield return WaitUnlessTapped(chest.Open());
        }
        m_foundNames.Text = points.RewardNames(foundItemChests, rewards);
        // A text of more than two lines moves up, away from the chests.
        float textOverflow = Math.Max(0, m_foundNames.TextHeight - m_foundNames.Height);
        m_foundNames.Object.Position += new Vector3(0, textOverflow / 2, 0);
        if (!endRewards.HasOverflow) yield break;
        m_isTapped = false;
        bool isNoticeGone = false;
        UIDialogManager.CreateBelt(App.UI.Front, AppSceneLesson.TagName)
            .In(Notice.Di_Belt_Reword_Text001.Text(), _ => isNoticeGone = true);
        while (!isNoticeGone && !m_isTapped) yield return null;
    }

    /// <summary>Shows only the teacher's last line: a player's first lesson has nothing else to show yet.</summary>
    public IEnumerator ShowPartner(LessonChr? partner)
    {
        yield return RollUpStrips();
        if (WindowFit.IsUpright) MoveFigureDown();
        ComeIn(partner);
        yield return Wait.Seconds(m_partner.Length);
        Speak(partner);
    }

    /// <summary>
    /// Moves the figure down to the window's lower edge, because no page hides where the picture ends.
    /// </summary>
    void MoveFigureDown()
    {
        var figureParent = m_partner.Object.Parent!;
        float windowBottom = -UiRoot.HeightIn(Canvas.Current.Size) / 2;
        float figureBottom = figureParent.Position.Y + figureParent.Scale.Y * m_teacher.Object.Position.Y;
        float distance = figureBottom - windowBottom;
        foreach (var part in (SceneObject[])[figureParent, m_balloon.Object.Parent!])
            part.Position -= new Vector3(0, distance, 0);
    }

    void ComeIn(LessonChr? partner)
    {
        if (partner == null) return;
        var screen = AppSceneLesson.Instance!;
        var otherPartner = screen.GetProgramType() == Sys.ProgramType.EventVote
            ? screen.People.Find(one => one.IsPartner && one != partner)
            : null;
        Show(m_teacher, partner);
        if (otherPartner != null) Show(SecondPartnerFigure, otherPartner);
        SecondPartnerFigure.Object.Active = otherPartner != null;
        m_partner.Play("In", startProgress: 0);

        static void Show(LivingFigure figure, LessonChr person)
        {
            figure.Show(AppResourceManager.Load<Atlas>(person.happyFigurePath, AppSceneLesson.TagName), person.charaID);
            figure.Face = "smile";
        }
    }

    void Speak(LessonChr? partner)
    {
        if (partner?.Words is not { } words) return;
        m_balloonName.Text = partner.chrName;
        m_balloonText.Text = words.LessonEndWord;
        m_balloonPlate.Tint = Colour.Parse(words.plate);
        m_teacher.Speak(words.LessonEndWord, words.FaceOf(nameof(LessonMainChrMessage.LessonEndWord)) ?? "smile");
        m_balloon.Play("In", startProgress: 0);
        partner.Say(LessonChr.EndVoice);
    }

    static IEnumerator Reward(Words title, ItemEventInfoObject[] pearls) =>
        UIDialogManager.ShowRewards(title.Text(), pearls, App.UI.Front, AppSceneLesson.TagName);

    /// <summary>Waits, unless the player has tapped.</summary>
    IEnumerator WaitUnlessTapped(float seconds)
    {
        for (float time = 0; time < seconds && !m_isTapped; time += Time.Step) yield return null;
    }
}

/// <summary>What the end of a lesson brought, as the server tells it.</summary>
/// <param name="HasOverflow">Whether the player had no room for some of the finds.</param>
public sealed record LessonClear(ItemEventInfoObject[] Finds, ItemEventInfoObject[] Missions,
    ItemEventInfoObject[] AllMissions, bool HasOverflow)
{
    public static LessonClear Of(Api.Lesson.End.Response.Main? answer) =>
        new(answer?.lesson_clear?.item_event_info ?? [], answer?.lesson_mission_achievement?.item_event_info ?? [],
        answer?.lesson_mission_all_achievement?.item_event_info ?? [], answer?.lesson_clear?.over_flag == 1);
}
