using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Features.Cutscene.Acting.Role;

namespace Quorel.Content.Staging;

/// <summary>
/// Goes through parts of a scene and notes what each figure and thing does, as roles that the game can play. Seconds
/// count from the first part.
/// </summary>
public sealed partial class Rehearsal
{
    /// <summary>The seconds that a balloon stays after its text was said.</summary>
    const double ReadingSeconds = .7;

    /// <summary>The seconds that a figure speaks at least.</summary>
    const double MinTalkSeconds = .4;

    /// <summary>How much more a figure moves when it shouts than when it talks.</summary>
    const float ShoutFactor = 1.6f;

    /// <summary>The longest time, in seconds, for which a face may be surprised, laugh or be in pain.</summary>
    const float MaxStartledSeconds = 5;

    /// <summary>The seconds after which a face calms down that would be startled for too long.</summary>
    const float CalmDownSeconds = 3.2f;

    /// <summary>
    /// The seconds before the end of a scene in which no face calms down any more. So people keep their faces for the
    /// final pose.
    /// </summary>
    const float FinalSeconds = 8;

    /// <summary>The faces that calm down by themselves, and the faces that follow them.</summary>
    static readonly Dictionary<string, string> s_calmerFaces = new()
    {
        ["laugh"] = "smile", ["surprised"] = "calm", ["pained"] = "worried"
    };

    /// <summary>The end of a move that goes on until the next one begins.</summary>
    const double Forever = double.PositiveInfinity;

    /// <summary>Seconds in which people step back to their own place.</summary>
    const float StepBackSeconds = .4f;

    /// <summary>
    /// A way of a figure, and where it begins and ends in upright windows; null if that is the same as elsewhere.
    /// </summary>
    readonly record struct NotedWay(Way UsualWay, Vector4? UprightFrom, Vector4? UprightTo);

    sealed class Figure
    {
        public readonly List<NotedWay> Ways = [];
        public readonly List<Act> StartedMoves = [];
        public readonly List<Look> FaceChanges = [];
        public readonly List<Switch> StateChanges = [];
        public readonly List<Hold> Holds = [];
        public readonly List<Tilt> Tilts = [];
        public readonly List<Talk> Talks = [];

        /// <summary>When a door or a box is opened. Other things and people don't open.</summary>
        public readonly List<float> OpeningTimes = [];
        public bool IsPerson, IsOnStage;

        /// <summary>Whether the figure was told to turn round where it stands, and whether to the left.</summary>
        public bool HasTurnedOnSpot, TurnedLeft;
        public Spot? Place;

        /// <summary>The last way of the figure, with the move by which it goes, such as "run".</summary>
        public (Spot From, Spot To, double Begins, double Ends, string Move)? CurrentWay;

        /// <summary>What the figure does now, and what it does until told otherwise, also after a short move.</summary>
        public string CurrentMove = "stand", LastingMove = "stand";
        public double MoveStart, Slowdown = 1, MoveEnd = double.PositiveInfinity;
        public string? HeldBy, HoldingVerb;
        public int HoldOrder;

        /// <summary>What was noted last of the figure; null before the first note.</summary>
        public bool? WasLookingLeft, WasHolding;
    }

    /// <summary>The factor by which a move takes longer that isn't slowed down.</summary>
    const float NoSlowdown = 1;
    readonly StagedScene m_scene;
    readonly SceneVocabulary m_vocabulary;
    readonly Dictionary<string, Figure> m_figures = [];
    readonly bool m_continuesPreviousSequence;
    readonly List<(double At, string Who)> m_suddenChangesOfPlace = [];
    int m_holdCount, m_fallenCount;

    /// <param name="parts">The parts in their order, each with the second at which it begins.</param>
    /// <param name="continuesPreviousSequence">Whether people begin where the sequence before has left them.</param>
    public Rehearsal(SceneVocabulary vocabulary, StagedScene scene,
        IReadOnlyList<(StagedScene.Part Part, double At)> parts, bool continuesPreviousSequence = false)
    {
        m_vocabulary = vocabulary;
        m_scene = scene;
        m_continuesPreviousSequence = continuesPreviousSequence;
        foreach (string name in scene.Things.Keys.Concat(scene.Roles))
        {
            var place = scene.StartSpots.GetValueOrDefault(name);
            var figure = m_figures[name] = new()
            {
                Place = place, IsOnStage = place != null, IsPerson = scene.Roles.Contains(name)
            };
            if (place != null && !(continuesPreviousSequence && figure.IsPerson)) PutOnSpot(name, 0, place);
            figure.StateChanges.Add(new(0, State.Here, place != null));
            if (!figure.IsPerson)
            {
                figure.Tilts.Add(new(At: 0, Degrees: 0));
                continue;
            }
            figure.StartedMoves.Add(new(At: 0, "stand", NoSlowdown));
            figure.FaceChanges.Add(new(At: 0, Array.IndexOf(Puppet.FaceNames, "calm")));
        }
        // Cardboard is worn from the first moment, so it doesn't come from anywhere.
        foreach (var (name, cardboard) in scene.CardboardCostumes)
        {
            m_figures[name].Holds.Add(
                CreateHold(cardboard.Role, cardboard.Grip, cardboard.PlaceAtHolder, takenAt: 0, arrivesAt: 0));
            SetPresence(m_figures[name], 0, isOnStage: true);
        }
        var cues = from timedPart in parts
                   let partIndex = scene.Parts.IndexOf(timedPart.Part)
                   from cue in scene.Cues
                   where cue.PartIndex == partIndex
                   select cue with { Time = cue.Time - timedPart.Part.StartTime + timedPart.At };
        double lastCueTime = 0;
        NoteTurnsAndHolds(time: 0);
        foreach (var group in cues.Where(cue => cue.Who != "" && m_figures.ContainsKey(cue.Who))
            .OrderBy(static cue => cue.Time).GroupBy(static cue => cue.Time))
        {
            EndFinishedMoves(startTime: lastCueTime, endTime: group.Key);
            lastCueTime = group.Key;
            foreach (var cue in group) ApplyCue(cue);
            NoteTurnsAndHolds(lastCueTime);
        }
        double sceneEnd = parts.Max(
            static timedPart => timedPart.At + timedPart.Part.EndTime - timedPart.Part.StartTime);
        EndFinishedMoves(startTime: lastCueTime, endTime: sceneEnd);
        if (scene.Kind.PlaysPartsInOrder)
            foreach (var figure in m_figures.Values)
                CalmDown(figure, (float)(scene.Kind.TakesBows ? scene.FinalPoseTime : sceneEnd));
        foreach (var (name, figure) in m_figures)
            if (figure.Ways.Count == 0 && scene.StartSpots.GetValueOrDefault(name) is { } ownSpot)
                AddWay(name, startTime: 0, endTime: StepBackSeconds, from: null, to: ownSpot);
    }

    /// <summary>The names of all figures and things that hold something.</summary>
    public IEnumerable<string> Holders =>
        m_figures.Values.SelectMany(static figure => figure.Holds).Select(static hold => hold.By)
            .Where(static by => by != "").Distinct();

    /// <summary>The moments at which a figure is seen to jump from one place to another.</summary>
    public IReadOnlyList<(double At, string Who)> SuddenChangesOfPlace => m_suddenChangesOfPlace;

    void ApplyCue(StageCue cue)
    {
        var (figure, time) = (m_figures[cue.Who], cue.Time);
        switch (cue.Action)
        {
            case "face": figure.FaceChanges.Add(new((float)time, Array.IndexOf(Puppet.FaceNames, cue.Text))); break;
            case "at":
                // Only in the wings may a figure change its place at once, because nobody sees it there.
                if (figure.IsOnStage && SpotAt(cue.Who, time) is { } previousSpot
                    && !previousSpot.IsInWings && !cue.Destination!.IsInWings
                    && Math.Abs(previousSpot.X - cue.Destination.X) > MinJumpDistance)
                    m_suddenChangesOfPlace.Add((time, cue.Who));
                ReleaseFromHolder(figure, time);
                figure.Place = cue.Destination;
                figure.CurrentWay = null;
                figure.HasTurnedOnSpot = false;
                PutOnSpot(cue.Who, time, cue.Destination!);
                SetPresence(figure, time, isOnStage: true);
                // In the wings a figure takes off everything that it has worn so far.
                if (cue.Destination!.IsInWings)
                    foreach (var wornThing in m_figures.Values
                        .Where(thing => thing.HeldBy == cue.Who && thing.HoldingVerb == "wears"))
                    {
                        ReleaseFromHolder(wornThing, time);
                        SetPresence(wornThing, time, isOnStage: false);
                    }
                break;
            case "gone":
                ReleaseFromHolder(figure, time);
                SetPresence(figure, time, isOnStage: false);
                break;
            case "turn":
                // A figure that arrives at this very moment may look elsewhere a moment later. It must turn away from
                // where it looks then.
                const double oneMoment = .001;
                (figure.HasTurnedOnSpot, figure.TurnedLeft) = (true, !LooksLeft(cue.Who, time + oneMoment));
                break;
            case "still": // in the middle of a move
                const string currentPose = "";
                figure.StartedMoves.Add(new((float)time, Move: currentPose, NoSlowdown));
                break;
            case "ghost" or "ghost off":
                figure.StateChanges.Add(new((float)time, State.Ghost, cue.Action == "ghost"));
                break;
            case "bare": // from now on without what is worn
                foreach (var (name, _) in m_scene.CardboardCostumes.Where(one => one.Value.Role == cue.Who))
                    SetPresence(m_figures[name], time, isOnStage: false);
                break;
            case "says" when !SceneTexts.IsThought(cue.Text):
                double talkEnd = time + Math.Max(MinTalkSeconds, cue.Duration - ReadingSeconds);
                bool isShout = !cue.Text.Any(char.IsLower);
                foreach (string speaker in cue.Speakers.Where(m_figures.ContainsKey))
                    m_figures[speaker].Talks.Add(new((float)time, (float)talkEnd, isShout ? ShoutFactor : 1));
                break;
            case "tilt": figure.Tilts.Add(new((float)time, (float)cue.Degrees)); break;
            case "opens": figure.OpeningTimes.Add((float)time); break;
            case "rides": GiveToHolder(cue.Who, time, duration: 0, cue.Text, cue.Action); break;
            case "takes" or "wears" or "carries" or "hides": GiveToHolder(cue.Text,
                time, cue.Duration, cue.Who, cue.Action); break;
            case "drops":
                var droppedFigure = m_figures[cue.Text];
                var heldSpot = droppedFigure.IsOnStage ? SpotAt(cue.Text, time) : null;
                ReleaseFromHolder(droppedFigure, time);
                (droppedFigure.Place, droppedFigure.CurrentWay) = (FindOwnPlace(figure, time), null);
                if (droppedFigure.Place is { } floorSpot)
                    LetFall(cue.Text, droppedFigure, time, heldSpot ?? floorSpot, floorSpot);
                if (!droppedFigure.IsPerson) break;
                droppedFigure.LastingMove = "stand";
                StartMove(droppedFigure, time, droppedFigure.LastingMove, NoSlowdown, endTime: Forever);
                break;
            case "goes":
                var from = SpotAt(cue.Who, time) ?? cue.Origin!;
                double endTime = time + cue.Duration;
                ReleaseFromHolder(figure, time);
                figure.CurrentWay = (from, cue.Destination!, time, endTime, cue.Text);
                figure.Place = cue.Destination;
                figure.HasTurnedOnSpot = false;
                // The first way may go on from where the sequence before has left the figure.
                bool goesOnFromLastSequence = m_continuesPreviousSequence && figure.Ways.Count == 0;
                AddWay(cue.Who, time, endTime, goesOnFromLastSequence ? null : from, cue.Destination!,
                    FlightHeightOf(figure, cue.Text, cue.Duration));
                SetPresence(figure, time, isOnStage: true);
                if (cue.Text == "roll" || !figure.IsPerson) break;
                figure.LastingMove = "stand";
                StartMove(figure, time, cue.Text, cue.Slowdown, endTime);
                break;
            case "moves":
                if (!cue.HasEnd) figure.LastingMove = cue.Text;
                if (cue.Text == "fall" && !m_continuesPreviousSequence && FindOwnPlace(figure, time) is { } fallSpot)
                    LieOnTop(cue.Who, time, fallSpot);
                double moveEnd = cue.HasEnd ? time + cue.Duration : double.PositiveInfinity;
                StartMove(figure, time, cue.Text, cue.Slowdown, moveEnd);
                break;
        }
    }

    /// <summary>Ends the ways and moves that are over between two moments.</summary>
    void EndFinishedMoves(double startTime, double endTime)
    {
        foreach (var figure in m_figures.Values)
            if (figure.MoveEnd <= endTime)
                StartMove(figure, figure.MoveEnd, figure.LastingMove, NoSlowdown, endTime: Forever);
        // Where a way ends, the figure may look to another side.
        var wayEnds = m_figures.Values.Select(static figure => figure.CurrentWay?.Ends).OfType<double>()
            .Where(end => end > startTime && end <= endTime).Distinct().Order().ToList();
        foreach (double wayEnd in wayEnds) NoteTurnsAndHolds(wayEnd);
    }

    void StartMove(Figure figure, double time, string move, double slowdown, double endTime)
    {
        figure.CurrentMove = move;
        figure.MoveStart = time;
        figure.MoveEnd = endTime;
        figure.Slowdown = slowdown;
        figure.StartedMoves.Add(new((float)time, move, (float)slowdown));
    }

    static void SetPresence(Figure figure, double time, bool isOnStage)
    {
        if (figure.IsOnStage == isOnStage) return;
        figure.IsOnStage = isOnStage;
        figure.StateChanges.Add(new((float)time, State.Here, isOnStage));
    }

    /// <summary>Lets a face that is surprised, laughs or is in pain for long calm down after a while.</summary>
    static void CalmDown(Figure figure, float end)
    {
        for (int i = figure.FaceChanges.Count - 1; i >= 0; i--)
        {
            var (time, face) = figure.FaceChanges[i];
            float until = i + 1 < figure.FaceChanges.Count ? figure.FaceChanges[i + 1].At : end;
            if (until - time > MaxStartledSeconds && time < end - FinalSeconds
                && s_calmerFaces.TryGetValue(Puppet.FaceNames[face], out string? calmerFace))
                figure.FaceChanges.Insert(i + 1,
                    new(time + CalmDownSeconds, Array.IndexOf(Puppet.FaceNames, calmerFace)));
        }
    }
}
