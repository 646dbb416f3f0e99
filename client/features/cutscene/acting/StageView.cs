using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Acting;

/// <summary>
/// The view of the stage in upright windows. It shows the figures that talk with each other from as near as possible.
/// All other figures are wholly inside or wholly outside the window, and as long as that holds, the view rests.
/// </summary>
public sealed class StageView(Func<int, CharactorSdScript?> getFigure, Func<SceneObject?, bool> isSpeaking) : Component
{
    /// <summary>
    /// The largest zoom: usually, and in duels, where other figures stand around those who act.
    /// </summary>
    const float MaxZoom = 1.7f, MaxZoomInCrowd = 1.36f;

    /// <summary>The distance from the stage's middle to its ends.</summary>
    const float StageEnd = UiRoot.DesignWidth / 2;

    const float HalfFigureWidth = 80;

    /// <summary>The least distance from the middle of a visible figure to the view's edge.</summary>
    const float Margin = 120;

    /// <summary>The distance from a figure's middle to the brim of its hat, which the view must show, too.</summary>
    const float HatMargin = 96;

    /// <summary>The largest distance from a view's middle to its edge that still counts as near.</summary>
    const float MaxNearHalfWidth = StageEnd / 1.3f;

    /// <summary>The distance between the views that are compared.</summary>
    const float SearchStep = 20;

    /// <summary>How much better another view must be for the present view to move there.</summary>
    const float MinCostGain = 150;

    /// <summary>A part of each view's cost: this share of the way there from the present view.</summary>
    const float MoveCostShare = 0.5f;

    /// <summary>
    /// Replaces <see cref="MinCostGain"/> while the present view is far away and shows all figures small.
    /// </summary>
    const float MinCostGainFromAfar = 90;

    /// <summary>A head that is no further aside than this counts as above the feet.</summary>
    const float LeaningDistance = 40;

    /// <summary>
    /// A silent figure that is smaller than this share of the largest one only watches, and needn't be in view.
    /// </summary>
    const float WatcherSizeShare = 0.8f;

    /// <summary>The seconds in which the view moves.</summary>
    const float MoveDuration = 0.8f;

    /// <summary>The seconds for which a figure that spoke counts as talking.</summary>
    const float TalkDuration = 4;

    /// <summary>The seconds for which the place of a figure that has gone is kept.</summary>
    const float MaxAbsence = 4;

    /// <summary>
    /// After this many seconds of silence the view doesn't come nearer, since it would soon have to go back.
    /// </summary>
    const float MaxSilence = 1.5f;

    /// <summary>
    /// The least seconds between two moves of the view: usually, and in duels, where figures run off and return at
    /// once. Before that the view only widens, and loses no figure.
    /// </summary>
    const float MinTimePerGoal = 3, MinTimePerGoalInDuels = 1;

    static readonly Vector3 s_noseOffset = new(0, FigureMeasures.NoseHeight, 0);

    /// <summary>
    /// The view of the whole stage, and the nearest one. X is a view's middle, Y the distance from there to its edges.
    /// </summary>
    static readonly Vector2 s_wholeStage = new(0, StageEnd), s_mostEnlargedView = new(0, StageEnd / MaxZoom);

    /// <summary>What the view knows of a figure. The place is kept for a while after the figure has gone.</summary>
    sealed class Actor
    {
        public Puppet? Puppet;

        /// <summary>The seconds since the figure spoke, since it walked, and since it was there.</summary>
        public float SilentSeconds = TalkDuration, StandingSeconds = TalkDuration, AbsentSeconds = MaxAbsence;

        /// <summary>The figure's size on the stage; 0 when it isn't there.</summary>
        public float Size;

        /// <summary>The part of the stage's width that shows the figure; null when it isn't there.</summary>
        public Span? Extent;
    }

    SceneObject m_stage = null!;

    /// <summary>The figures by their slots.</summary>
    readonly Actor[] m_actors = [new(), new(), new(), new(), new(), new()];

    /// <summary>The seconds since the last words from outside the stage, which are meant for all figures.</summary>
    float m_timeSinceOffstageWords = TalkDuration;

    /// <summary>The view that is shown or moved to; null when there is none yet.</summary>
    Vector2? m_targetView;
    Vector2 m_view = s_wholeStage, m_speed;

    /// <summary>The view and its speed when the current move began, <see cref="m_moveTime"/> seconds ago.</summary>
    Vector2 m_startView, m_startSpeed;
    float m_moveTime = MoveDuration, m_timeSinceNewGoal = MinTimePerGoal;
    bool m_isViewApplied;
    Animator? m_curtain;

    /// <summary>
    /// An object that the scene enlarges by itself, or null. The scene's zoom and that of the view together are never
    /// larger than <see cref="MaxZoom"/>, since figures far in front would be cut off.
    /// </summary>
    public SceneObject? ZoomedObject { get; set; }

    /// <summary>Brings figures into view that are going to speak.</summary>
    /// <param name="slots">The figures' slots, from 1.</param>
    public void ExpectSpeakers(int[] slots)
    {
        foreach (int slot in slots) m_actors[slot - 1].SilentSeconds = 0;
    }

    /// <summary>Sets the object that is moved and enlarged; by default the panel of all stages.</summary>
    public void SetStage(SceneObject stage)
    {
        m_stage = stage;
        m_isViewApplied = false;
        m_targetView = null;
    }

    protected override void Begin() => m_stage ??= AppUIManager.GetPanel(App.UI.D3D).Object;

    protected override void AfterTick(float step)
    {
        if (!m_stage.IsLive()) return;
        if (!WindowFit.IsUpright)
        {
            if (m_isViewApplied) JumpToView(s_wholeStage);
            m_isViewApplied = false;
            m_targetView = null;
        }
        else if (CurtainState is ClosedWithTitle
            && m_curtain!.Object.FindFirst<ShowLabelScript>() is { m_all.State: not "Out" })
        {
            JumpToView(s_mostEnlargedView);
            m_targetView = null;
            // Until the figures have their places, they all stand in the middle.
            foreach (var actor in m_actors) actor.Size = 0;
        }
        else if (ChooseView(step) is { } wantedView)
        {
            if (CurtainState is Falling)
            {
                // Once the curtain is down, the view goes to the whole stage, where all figures stand side by side when
                // the curtain opens again.
                wantedView = m_curtain is { Progress: < 1 } ? m_targetView ?? wantedView : s_wholeStage;
                // Behind the curtain the view moves twice as fast.
                step *= 2;
                m_timeSinceNewGoal = 0;
                foreach (var actor in m_actors) actor.SilentSeconds = TalkDuration;
            }
            if (m_isViewApplied) MoveTowards(wantedView, step);
            else JumpToView(wantedView);
        }
    }

    /// <summary>States of the curtain's animator.</summary>
    const string ClosedWithTitle = "title", Falling = "falls";

    /// <summary>The state of the curtain's animator, or null without a curtain.</summary>
    string? CurtainState =>
        (m_curtain = m_curtain.LiveOrNull() ?? m_stage.FindNamed("Rig_curtain")?.Get<Animator>())?.State;

    protected override void Gone()
    {
        if (m_isViewApplied && m_stage.IsLive()) ApplyView(s_wholeStage);
    }

    /// <summary>Chooses the view to show now; null while the stage is empty.</summary>
    Vector2? ChooseView(float step)
    {
        float largestSize = 0;
        float shortestSilence = TalkDuration;
        // Whether a figure that is going to speak isn't there yet.
        bool isSpeakerMissing = false;
        for (int i = 0; i < m_actors.Length; i++)
        {
            var actor = m_actors[i];
            bool isOnStage = UpdateTimes(actor, getFigure(i), step);
            largestSize = Math.Max(largestSize, actor.Size);
            shortestSilence = Math.Min(shortestSilence, actor.SilentSeconds);
            isSpeakerMissing |= !isOnStage && actor.SilentSeconds < TalkDuration;
        }
        if (largestSize == 0) return null;
        bool areOutsideWordsHeard = isSpeaking(null);
        m_timeSinceOffstageWords = areOutsideWordsHeard ? 0 : m_timeSinceOffstageWords + step;
        // In a pause all who talked before still count as talking. After a long pause nobody does, and all figures are
        // in view.
        float maxSilenceOfTalkers = shortestSilence < TalkDuration ? shortestSilence + TalkDuration : 0;
        var spanOfAllFigures = new Span();
        var spanOfTalkingFigures = new Span();
        for (int i = 0; i < m_actors.Length; i++)
        {
            var actor = m_actors[i];
            // A figure that walks during a talk is to be seen, too.
            bool isTalking = actor.SilentSeconds < maxSilenceOfTalkers
                || (maxSilenceOfTalkers > 0 && actor.StandingSeconds < TalkDuration);
            if (actor.Size == 0) actor.Extent = null;
            else if (actor.AbsentSeconds == 0) actor.Extent = FindExtent(actor, getFigure(i)!.Object, isTalking);
            if (actor.Extent is not { } extent) continue;
            if (isTalking) spanOfTalkingFigures.Add(extent);
            if (isTalking || actor.Size >= largestSize * WatcherSizeShare) spanOfAllFigures.Add(extent);
        }
        if (!spanOfAllFigures.HasPoints) return null;
        // All figures are in view when the curtain opens, after words from outside the stage, and in duels if they fit
        // into a near view.
        bool isTimeForAll = CurtainState is ClosedWithTitle || m_timeSinceOffstageWords < TalkDuration
            || (ZoomedObject.IsLive() && HalfWidthOf(spanOfAllFigures.View) < MaxNearHalfWidth);
        bool keepsView = ZoomedObject.IsLive()
            ? m_timeSinceNewGoal < MinTimePerGoalInDuels
            : m_timeSinceNewGoal < MinTimePerGoal || isSpeakerMissing || shortestSilence > MaxSilence;
        bool showsAllFigures = isTimeForAll || !spanOfTalkingFigures.HasPoints;
        return FindBestView(showsAllFigures ? spanOfAllFigures : spanOfTalkingFigures, keepsView);
    }

    /// <summary>Updates the seconds since the figure spoke, walked and was there.</summary>
    /// <returns>Whether the figure is there.</returns>
    bool UpdateTimes(Actor actor, CharactorSdScript? figure, float step)
    {
        float size = SizeOf(figure);
        bool isOnStage = size > 0;
        actor.AbsentSeconds = isOnStage ? 0 : actor.AbsentSeconds + step;
        if (isOnStage || actor.AbsentSeconds > MaxAbsence) actor.Size = size;
        actor.SilentSeconds = isOnStage && isSpeaking(figure!.Object) ? 0 : actor.SilentSeconds + step;
        actor.StandingSeconds = isOnStage && actor.Puppet.LiveOrNull()?.WalkTarget != null
            ? 0 : actor.StandingSeconds + step;
        return isOnStage;
    }

    /// <summary>
    /// Finds the view nearest to the wanted one that cuts no figure; the whole stage is always such a view.
    /// </summary>
    /// <param name="keepsView">Whether all that is in view now must stay in view.</param>
    Vector2 FindBestView(Span neededSpan, bool keepsView)
    {
        if (keepsView && m_targetView is { } currentGoalView)
        {
            if (IsClear(currentGoalView, neededSpan)) return currentGoalView;
            neededSpan.Add(currentGoalView.X - HalfWidthOf(currentGoalView) + Margin);
            neededSpan.Add(currentGoalView.X + HalfWidthOf(currentGoalView) - Margin);
        }
        var bestView = s_wholeStage;
        var idealView = neededSpan.View;
        bool isViewFar = m_targetView is { } lastView && HalfWidthOf(lastView) > MaxNearHalfWidth;
        float leastCost = GetCost(bestView);
        for (float halfWidth = HalfWidthOf(s_mostEnlargedView); halfWidth < StageEnd; halfWidth += SearchStep)
        {
            float maxX = StageEnd - halfWidth;
            int steps = (int)MathF.Ceiling(maxX / SearchStep);
            for (int i = -steps; i <= steps; i++)
            {
                var view = new Vector2(maxX * i / steps, halfWidth);
                float cost = GetCost(view);
                if (cost >= leastCost || !IsClear(view, neededSpan)) continue;
                bestView = view;
                leastCost = cost;
            }
        }
        float minGain = isViewFar ? MinCostGainFromAfar : MinCostGain;
        return m_targetView is { } goalView && Distance(goalView, idealView) < leastCost + minGain
            && IsClear(goalView, neededSpan)
            ? goalView
            : bestView;

        // How far the view is from the ideal one, and from the present one.
        float GetCost(Vector2 view)
        {
            float cost = Distance(view, idealView);
            return m_targetView is { } currentGoalView
                ? cost + MoveCostShare
                    * (isViewFar ? MathF.Abs(view.X - currentGoalView.X) : Distance(view, currentGoalView))
                : cost;
        }
    }

    static float HalfWidthOf(Vector2 view) => view.Y;

    static float Distance(Vector2 from, Vector2 to) => MathF.Abs(from.X - to.X) + MathF.Abs(from.Y - to.Y);

    /// <summary>Whether the view contains the given part of the stage, and cuts no figure at its edges.</summary>
    bool IsClear(Vector2 view, in Span neededSpan)
    {
        float leftEdge = view.X - HalfWidthOf(view);
        float rightEdge = view.X + HalfWidthOf(view);
        // A view that reaches the stage's end, but for a rounding error, shows enough there.
        float neededLeftEdge = Math.Max(neededSpan.From - HatMargin, 1 - StageEnd);
        float neededRightEdge = Math.Min(neededSpan.To + HatMargin, StageEnd - 1);
        if (leftEdge > neededLeftEdge || rightEdge < neededRightEdge) return false;
        foreach (var actor in m_actors)
            if (actor.Extent is { } extent && (extent.Cuts(leftEdge) || extent.Cuts(rightEdge))) return false;
        return true;
    }

    /// <summary>The figure's size on the stage; 0 when it isn't there.</summary>
    float SizeOf(CharactorSdScript? figure) =>
        figure.IsLive() && figure.Object.ActiveInScene
            && MathF.Abs(m_stage.FromScenePoint(figure.Object.ScenePosition).X) < StageEnd
            ? MathF.Abs((figure.ctrlAngleObj ?? figure.Object).SceneScale.Y) / m_stage.Scale.Y
            : 0;

    /// <summary>
    /// The part of the stage that must be in view for a figure: the end of its way, and if it talks also where it is
    /// now. A short bow doesn't count, since the figure is up again before the view gets there.
    /// </summary>
    Span FindExtent(Actor actor, SceneObject figure, bool isTalking)
    {
        actor.Puppet = actor.Puppet.LiveOrNull() ?? figure.FindFirst<Puppet>();
        float currentX = m_stage.FromScenePoint(figure.ScenePosition).X;
        float targetX = currentX;
        float headOffset = 0;
        if (actor.Puppet is { } puppet)
        {
            if (puppet.WalkTarget is { } end) targetX = m_stage.FromScenePoint(figure.Parent!.ToScenePoint(end)).X;
            if (!puppet.IsPlayingOnce)
                headOffset = m_stage.FromScenePoint(puppet.Head.ToScenePoint(s_noseOffset)).X - currentX;
        }
        var extent = new Span();
        extent.Add(targetX);
        if (MathF.Abs(headOffset) >= LeaningDistance) extent.Add(targetX + headOffset);
        if (isTalking) extent.Add(currentX);
        return extent;
    }

    /// <summary>Limits a view to the stage.</summary>
    static Vector2 ClampToStage(Vector2 view)
    {
        float halfWidth = Math.Clamp(HalfWidthOf(view), HalfWidthOf(s_mostEnlargedView), StageEnd);
        float maxX = StageEnd - halfWidth;
        return new(Math.Clamp(view.X, -maxX, maxX), halfWidth);
    }

    void JumpToView(Vector2 view)
    {
        m_targetView = view;
        m_speed = default;
        m_moveTime = MoveDuration;
        m_timeSinceNewGoal = MinTimePerGoal;
        m_isViewApplied = true;
        ApplyView(view);
    }

    /// <summary>Moves the view smoothly towards the goal, also when the goal changes during a move.</summary>
    void MoveTowards(Vector2 goalView, float step)
    {
        m_timeSinceNewGoal += step;
        if (m_targetView != goalView)
        {
            m_targetView = goalView;
            m_startView = m_view;
            m_startSpeed = m_speed;
            m_moveTime = 0;
            m_timeSinceNewGoal = 0;
        }
        if (m_moveTime >= MoveDuration || step == 0) return;
        m_moveTime = Math.Min(m_moveTime + step, MoveDuration);
        float progress = m_moveTime / MoveDuration;
        float easedProgress = progress * progress * progress * (progress * (progress * 6 - 15) + 10);
        var nextView = ClampToStage(Vector2.Lerp(m_startView + m_startSpeed * m_moveTime, goalView, easedProgress));
        m_speed = m_moveTime < MoveDuration ? (nextView - m_view) / step : default;
        ApplyView(nextView);
    }

    void ApplyView(Vector2 view)
    {
        m_view = view;
        float zoom = StageEnd / HalfWidthOf(view);
        if (ZoomedObject.LiveOrNull() is { } scene)
            zoom = Math.Min(zoom, Math.Min(MaxZoomInCrowd, MaxZoom / scene.Scale.Y));
        m_stage.Scale = new(zoom, zoom, 1);
        m_stage.Position = m_stage.Position with { X = -view.X * zoom };
    }

    struct Span()
    {
        public float From { get; private set; } = float.MaxValue;
        public float To { get; private set; } = float.MinValue;

        public readonly bool HasPoints => To >= From;

        /// <summary>The nearest view that shows the whole span.</summary>
        public readonly Vector2 View
        {
            get
            {
                float middle = (From + To) / 2, halfWidth = (To - From) / 2 + Margin;
                return ClampToStage(new(middle, halfWidth));
            }
        }

        public readonly bool Cuts(float edge) => edge > From - HalfFigureWidth && edge < To + HalfFigureWidth;

        /// <summary>Extends the span to this point, or to the end of the stage if the point is beyond it.</summary>
        public void Add(float x)
        {
            const float end = StageEnd - HalfFigureWidth - 1;
            x = Math.Clamp(x, -end, end);
            From = Math.Min(From, x);
            To = Math.Max(To, x);
        }

        public void Add(in Span other) => (From, To) = (Math.Min(From, other.From), Math.Max(To, other.To));
    }
}
