namespace Quorel.Features.Departures;

/// <summary>A play in the wheel: a poster, small at the sides and large in the middle.</summary>
public class ActingActItem : Component
{
    /// <summary>
    /// The distance from the middle, in places, at which a poster changes between its large and its small form.
    /// </summary>
    const float FormSwitchDistance = 0.5f;

    /// <summary>
    /// How much smaller a poster becomes with each place from the middle: in its large form, in its small one up to the
    /// first place, and beyond that.
    /// </summary>
    const float LargeShrinkage = 0.3f, SmallShrinkage = 0.2f, OuterShrinkage = 0.16f;

    /// <summary>The scale of a poster's small form at the distance where the large form turns into it.</summary>
    const float SmallScaleAtSwitch = 1.1f;

    /// <summary>
    /// How dark a poster's small form is up to the first place from the middle, and how much darker with each further
    /// place.
    /// </summary>
    const float NearShade = 0.12f, ShadePerPlace = 0.3f;

    /// <summary>The depth of the poster in the middle, and how much further back each place is.</summary>
    const int MiddleDepth = 20, DepthPerPlace = 4;

    /// <summary>The parts that the small and the large form of a poster both have.</summary>
    [Authored]
    public sealed class Item
    {
        public SceneObject self = null!;
        public ActingFlyer flyer = null!;
        public Label title = null!, second = null!;
        public Sprite icon = null!, closed = null!;
        public SceneObject clear = null!, isNew = null!;
    }

    [Authored] protected Item m_small = null!, m_large = null!;
    [Authored] TouchArea m_card = null!;
    [Authored] Panel m_panel = null!;

    /// <summary>The shade over posters at the sides, darker the further away they are.</summary>
    [Authored] Sprite m_shade = null!;

    public int ProgramID { get; private set; }
    public TouchArea Card => m_card;

    /// <summary>Whether the play is closed because it belongs to another weekday.</summary>
    public bool IsClosed => !ActingUtil.IsOpenToday(ProgramID);

    public void Init(int program_id, Action<ActingActItem> onPressed)
    {
        ProgramID = program_id;
        Object.Name = $"Act{program_id}";
        var play = SysMaster.GetProgramObject(program_id)!;
        var ownPlay = SysUser.GetProgramObject(program_id);
        foreach (var poster in (Item[])[m_small, m_large])
        {
            poster.flyer.LoadTexture(AppSceneActing.FlyerOf(program_id));
            string? title = play.program_type == (int)Sys.ProgramType.EventOuting
                ? Ac_ToOutingMap.Text()
                : SysString.GetD_Program(play.program_name_id);
            poster.title.Text = title ?? "";
            poster.icon.Name = ActingUtil.IconOf(play.team_type);
            poster.closed.Object.Active = IsClosed;
            poster.isNew.Active = ActingUtil.IsNew(program_id);
            poster.clear.Active = ownPlay?.clear_flag == 1 && !poster.isNew.Active;
            poster.second.Text = GetSecondLine(play.week_bit);
        }
        AppClickSoundEventClick.Get(m_card.Object).Click += _ => onPressed(this);
        ShowProgress();
    }

    protected virtual void ShowProgress() { }

    /// <summary>
    /// The second line of the poster: the day of a weekday play, the open spots of an outing, and otherwise the state
    /// of its show. After an event only the play's theater show is left, if there is one.
    /// </summary>
    string GetSecondLine(uint week_bit)
    {
        if (IsClosed) return Ac_OpensOn.Text(NextDay(week_bit));
        if (ActingUtil.TypeOf(ProgramID) == Sys.ProgramType.Week) return Ac_Today.Text();
        if (ActingUtil.TypeOf(ProgramID) != Sys.ProgramType.EventOuting)
        {
            bool isOnlyTheaterLeft = ActingUtil.IsOver(ProgramID)
                && SysMaster.GetProgramTheaterObject_01(ProgramID) != null;
            return isOnlyTheaterLeft ? Ac_Pop03.Text() : ActingUtil.GetPopText(ProgramID);
        }
        int eventId = SysMaster.GetEventObject(ProgramID)?.event_id ?? 0;
        var (openSpots, allSpots) = ActingUtil.GetSpotReleaseRateNumPair(eventId);
        return Ac_Spots.Text(openSpots, allSpots);
    }

    static DateTime NextDay(uint week_bit) =>
        Enumerable.Range(1, 7).Select(static days => AppUser.Date.AddDays(days))
            .First(day => ShowRules.IsOnToday(week_bit, day));

    public void HideNew() => m_small.isNew.Active = m_large.isNew.Active = false;

    /// <param name="distance">The distance from the middle, in places.</param>
    /// <param name="scale">A factor for the size, below 1 where the poster vanishes at the back of the wheel.</param>
    public void ShowAtDistance(float distance, float scale)
    {
        bool isLarge = distance < FormSwitchDistance;
        m_large.self.Active = isLarge;
        m_small.self.Active = !isLarge;
        float scaleAtDistance = distance switch
        {
            < FormSwitchDistance => 1 - distance * LargeShrinkage,
            < 1 => SmallScaleAtSwitch - (distance - FormSwitchDistance) * SmallShrinkage,
            _ => 1 - MathF.Min(distance - 1, 1) * OuterShrinkage,
        };
        scale *= scaleAtDistance;
        Object.Scale = new(scale, scale, 1);
        m_shade.Object.Active = !isLarge;
        m_shade.Alpha = NearShade + MathF.Max(0, distance - 1) * ShadePerPlace;
        m_panel.Depth = MiddleDepth - (int)MathF.Round(distance * DepthPerPlace);
    }
}

/// <summary>The poster of an everyday play or of most events, with the player's progress.</summary>
public sealed class ActingActSelectItem : ActingActItem
{
    [Authored] Label m_crowns = null!, m_flowers = null!, m_outing = null!;
    [Authored] SceneObject m_progress = null!, m_underWay = null!;

    protected override void ShowProgress()
    {
        var (missionsPercent, closenessPercent) =
            ActingUtil.GetLessonStatusNumPair(ProgramID, ActingUtil.LessonType.Normal);
        m_crowns.Text = $"{missionsPercent}%"; // crowns count the missions done
        m_flowers.Text = $"{closenessPercent}%"; // flowers count the closeness to partners
        bool isOuting = ActingUtil.TypeOf(ProgramID) == Sys.ProgramType.EventOuting;
        m_progress.Active = !isOuting;
        m_outing.Text = isOuting ? ActingUtil.GetPopText(ProgramID) : "";
        m_underWay.Active = ActingUtil.ContinueObject?.Program == ProgramID;
    }
}

/// <summary>The poster of a vote, which may have daily lessons beside the normal ones.</summary>
public sealed class ActingActSelectItem2 : ActingActItem
{
    /// <summary>How far the player has come in lessons of one kind.</summary>
    [Authored]
    public sealed class StatusLesson
    {
        public Label title = null!, crowns = null!, flowers = null!;
        public SceneObject underWay = null!, isNew = null!;
    }

    [Authored] StatusLesson m_normal = null!, m_daily = null!;

    protected override void ShowProgress()
    {
        Show(m_normal, ActingUtil.LessonType.Normal);
        Show(m_daily, ActingUtil.LessonType.Daily);
        m_daily.title.Object.Parent!.Active = SysMaster.GetProgramLessonObjectList(ProgramID)
            .Exists(static lesson => ActingUtil.TypeOf(lesson) == ActingUtil.LessonType.Daily);
        var dailyLessons = ActingUtil.GetMasterLessonList(ProgramID, ActingUtil.LessonType.Daily);
        m_normal.isNew.Active = false;
        // Daily lessons are new until the player has entered the play since they began.
        string? lastVisit = SysUser.GetProgramObject(ProgramID)?.last_program_access_date;
        m_daily.isNew.Active =
            dailyLessons.Exists(lesson => string.IsNullOrEmpty(lastVisit) || BeganSinceVisit(lesson));
        m_daily.title.Text = dailyLessons.Count switch
        {
            0 => Ac_LessonOff.Text(),
            1 => SysString.GetD_Lesson(dailyLessons[0].lesson_name_id),
            _ => Common.DayLesson.Text(),
        } ?? "";
        m_daily.title.ShrinkToFit();

        bool BeganSinceVisit(MProgramLessonObject lesson) => !string.IsNullOrEmpty(lesson.op_date)
            && SysRequest.StringToDate(lesson.op_date) > SysRequest.StringToDate(lastVisit!);
    }

    void Show(StatusLesson status, ActingUtil.LessonType type)
    {
        var (missionsPercent, closenessPercent) = ActingUtil.GetLessonStatusNumPair(ProgramID, type);
        status.crowns.Text = $"{missionsPercent}%";
        status.flowers.Text = $"{closenessPercent}%";
        status.underWay.Active = ActingUtil.ContinueObject?.Program == ProgramID
            && ActingUtil.GetContinueObjectType() == type;
    }
}
