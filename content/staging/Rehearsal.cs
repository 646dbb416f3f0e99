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
    /// <summary>The seconds that a balloon stays after its text was said, and that a figure speaks at least.</summary>
    const double Read = .7, Word = .4;

    /// <summary>How much more a figure moves when it shouts than when it talks.</summary>
    const float Loud = 1.6f;

    /// <summary>
    /// A face that is surprised, laughs or is in pain for more than <see cref="Some"/> seconds calms down after
    /// <see cref="Startled"/>. In the <see cref="Last"/> seconds it doesn't, so that it is seen in the last picture.
    /// </summary>
    const float Startled = 3.2f, Some = 5, Last = 8;

    /// <summary>The faces that calm down by themselves, and the faces that follow them.</summary>
    static readonly Dictionary<string, string> s_after = new()
    {
        ["laugh"] = "smile", ["surprised"] = "calm", ["pained"] = "worried"
    };

    /// <summary>Seconds in which people step back to their own place.</summary>
    const float Back = .4f;

    /// <summary>A way, and its ends in upright windows; null where they are as far from home as in others.</summary>
    readonly record struct NotedWay(Way Usual, Vector4? UprightFrom, Vector4? UprightTo);

    sealed class Figure
    {
        public readonly List<NotedWay> Ways = [];
        public readonly List<Act> Acts = [];
        public readonly List<Look> Looks = [];
        public readonly List<Switch> Switches = [];
        public readonly List<Hold> Holds = [];
        public readonly List<Tilt> Tilts = [];
        public readonly List<Talk> Talks = [];
        public readonly List<float> Opens = [];
        public bool IsPerson, IsHere, Turned, TurnedLeft;
        public Spot? Place;
        public (Spot From, Spot To, double Begins, double Ends, string Word)? Way;
        public string Base = "stand", Doing = "stand";
        public double Since, Slow = 1, Until = double.PositiveInfinity;
        public string? By, Grip;
        public int Rank;
        public bool? Left, Busy;
    }

    readonly StagedScene m_scene;
    readonly Company m_company;
    readonly Dictionary<string, Figure> m_figures = [];
    readonly bool m_goesOn;
    readonly List<(double At, string Who)> m_jumps = [];
    int m_rank, m_fallen;

    /// <param name="parts">The parts in their order, each with the second at which it begins.</param>
    /// <param name="goesOn">Whether people begin where the sequence before has left them.</param>
    public Rehearsal(Company company, StagedScene scene, IReadOnlyList<(StagedScene.Part Part, double At)> parts,
        bool goesOn = false)
    {
        (m_company, m_scene, m_goesOn) = (company, scene, goesOn);
        foreach (string name in scene.Things.Keys.Concat(scene.Roles))
        {
            var place = scene.Start.GetValueOrDefault(name);
            var figure = m_figures[name] = new()
            {
                Place = place, IsHere = place != null, IsPerson = scene.Roles.Contains(name)
            };
            if (place != null && !(goesOn && figure.IsPerson)) Put(name, 0, place);
            figure.Switches.Add(new(0, State.Here, place != null));
            if (!figure.IsPerson)
            {
                figure.Tilts.Add(new(0, 0));
                continue;
            }
            figure.Acts.Add(new(0, "stand", 1));
            figure.Looks.Add(new(0, 0));
        }
        foreach (var (name, worn) in scene.Cardboard)
        {
            m_figures[name].Holds.Add(new(0, 0, worn.Role, worn.Grip, default, worn.At, 0));
            Show(m_figures[name], 0, true);
        }
        var cues = from one in parts
                   let number = scene.Parts.IndexOf(one.Part)
                   from cue in scene.Cues
                   where cue.Part == number
                   select cue with { At = cue.At - one.Part.Begins + one.At };
        double last = 0;
        SeeSides(0);
        foreach (var group in cues.Where(cue => cue.Who != "" && m_figures.ContainsKey(cue.Who))
            .OrderBy(static cue => cue.At).GroupBy(static cue => cue.At))
        {
            Pass(last, last = group.Key);
            foreach (var cue in group) Take(cue);
            SeeSides(last);
        }
        double end = parts.Max(static one => one.At + one.Part.Ends - one.Part.Begins);
        Pass(last, end);
        if (scene.Kind.IsTold)
            foreach (var figure in m_figures.Values)
                CalmDown(figure, (float)(scene.Kind.TakesBows ? scene.LastPicture : end));
        foreach (var (name, figure) in m_figures)
            if (figure.Ways.Count == 0 && scene.Start.GetValueOrDefault(name) is { } home)
                Go(name, 0, Back, null, home);
    }

    /// <summary>The names of all figures and things that hold something.</summary>
    public IEnumerable<string> Holders =>
        m_figures.Values.SelectMany(static figure => figure.Holds).Select(static hold => hold.By)
            .Where(static by => by != "").Distinct();

    /// <summary>The moments at which a figure is seen to jump from one place to another.</summary>
    public IReadOnlyList<(double At, string Who)> Jumps => m_jumps;

    void Take(StageCue cue)
    {
        var (figure, at) = (m_figures[cue.Who], cue.At);
        switch (cue.What)
        {
            case "face": figure.Looks.Add(new((float)at, Array.IndexOf(Puppet.Faces, cue.Text))); break;
            case "at":
                if (figure.IsHere && SpotAt(cue.Who, at) is { } was && Math.Abs(was.X) < Spot.Wing
                    && Math.Abs(cue.There!.X) < Spot.Wing && Math.Abs(was.X - cue.There.X) > Away)
                    m_jumps.Add((at, cue.Who));
                LetGo(figure, at);
                (figure.Place, figure.Way, figure.Turned) = (cue.There, null, false);
                Put(cue.Who, at, cue.There!);
                Show(figure, at, true);
                // A figure that comes from the wings wears only what it puts on now.
                if (Math.Abs(cue.There!.X) >= Spot.Wing)
                    foreach (var worn in m_figures.Values.Where(thing => thing.By == cue.Who && thing.Grip == "wears"))
                    {
                        LetGo(worn, at);
                        Show(worn, at, false);
                    }
                break;
            case "gone":
                LetGo(figure, at);
                Show(figure, at, false);
                break;
            // A figure that has just arrived looks as one that stands, and so the side is taken a moment later.
            case "turn": (figure.Turned, figure.TurnedLeft) = (true, !LooksLeft(cue.Who, at + .001)); break;
            case "still": figure.Acts.Add(new((float)at, "", 1)); break;
            case "pale" or "pale off":
                figure.Switches.Add(new((float)at, State.Pale, cue.What == "pale"));
                break;
            case "bare":
                foreach (var (name, _) in m_scene.Cardboard.Where(one => one.Value.Role == cue.Who))
                    Show(m_figures[name], at, false);
                break;
            case "says" when !cue.Text.StartsWith('('):
                foreach (string speaker in cue.Speakers.Where(m_figures.ContainsKey))
                    m_figures[speaker].Talks.Add(new((float)at, (float)(at + Math.Max(Word, cue.Lasts - Read)),
                        cue.Text.Any(char.IsLower) ? 1 : Loud));
                break;
            case "tilt": figure.Tilts.Add(new((float)at, (float)cue.Number)); break;
            case "opens": figure.Opens.Add((float)at); break;
            case "rides": Hold(cue.Who, at, 0, cue.Text, cue.What); break;
            case "takes" or "wears" or "carries" or "hides": Hold(cue.Text, at, cue.Lasts, cue.Who, cue.What); break;
            case "drops":
                var dropped = m_figures[cue.Text];
                var held = dropped.IsHere ? SpotAt(cue.Text, at) : null;
                LetGo(dropped, at);
                (dropped.Place, dropped.Way) = (PlaceAt(figure, at), null);
                if (dropped.Place is { } floor) Fall(cue.Text, dropped, at, held ?? floor, floor);
                if (dropped.IsPerson) Do(dropped, at, dropped.Base = "stand", 1, double.PositiveInfinity);
                break;
            case "goes":
                var from = SpotAt(cue.Who, at) ?? cue.Here!;
                double ends = at + cue.Lasts;
                LetGo(figure, at);
                (figure.Way, figure.Place, figure.Turned) = ((from, cue.There!, at, ends, cue.Text), cue.There, false);
                Go(cue.Who, at, ends, m_goesOn && figure.Ways.Count == 0 ? null : from, cue.There!,
                    BowOf(figure, cue.Text, cue.Lasts));
                Show(figure, at, true);
                if (cue.Text == "roll" || !figure.IsPerson) break;
                figure.Base = "stand";
                Do(figure, at, cue.Text, cue.Slow, ends);
                break;
            case "moves":
                if (!cue.Ends) figure.Base = cue.Text;
                if (cue.Text == "fall" && !m_goesOn && PlaceAt(figure, at) is { } ground) LieOnTop(cue.Who, at, ground);
                Do(figure, at, cue.Text, cue.Slow, cue.Ends ? at + cue.Lasts : double.PositiveInfinity);
                break;
        }
    }

    /// <summary>Ends the ways and moves that are over between two moments.</summary>
    void Pass(double from, double to)
    {
        foreach (var figure in m_figures.Values)
            if (figure.Until <= to)
            {
                double at = figure.Until;
                Do(figure, at, figure.Base, 1, double.PositiveInfinity);
            }
        foreach (double end in m_figures.Values.Select(static figure => figure.Way?.Ends ?? -1)
            .Where(end => end > from && end <= to).Distinct().Order().ToList())
            SeeSides(end);
    }

    void Do(Figure figure, double at, string move, double slow, double until)
    {
        (figure.Doing, figure.Since, figure.Slow, figure.Until) = (move, at, slow, until);
        figure.Acts.Add(new((float)at, move, (float)slow));
    }

    static void Show(Figure figure, double at, bool here)
    {
        if (figure.IsHere == here) return;
        figure.IsHere = here;
        figure.Switches.Add(new((float)at, State.Here, here));
    }

    /// <summary>Lets a face that is surprised, laughs or is in pain for long calm down after a while.</summary>
    static void CalmDown(Figure figure, float end)
    {
        for (int i = figure.Looks.Count - 1; i >= 0; i--)
        {
            var (at, face) = figure.Looks[i];
            float until = i + 1 < figure.Looks.Count ? figure.Looks[i + 1].At : end;
            if (until - at > Some && at < end - Last && s_after.TryGetValue(Puppet.Faces[face], out string? after))
                figure.Looks.Insert(i + 1, new(at + Startled, Array.IndexOf(Puppet.Faces, after)));
        }
    }
}
