using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Features.Cutscene.Acting.Role;

namespace Quorel.Content.Staging;

/// <summary>
/// Goes through parts of a scene and notes what each figure and thing does, as roles that the game can play. Seconds
/// count from the first part.
/// </summary>
public sealed class Rehearsal
{
    /// <summary>Things are drawn a little smaller than people, and hats as large as heads.</summary>
    const float ThingSize = 0.97f, HatSize = 1.1f;

    /// <summary>How high things fly that take their time.</summary>
    const float Bow = 60;

    /// <summary>Seconds in which something falls, or comes into a hand from somewhere else.</summary>
    const double Moment = .2;

    /// <summary>From so far on it would be seen to vanish there and appear here.</summary>
    const double Away = 80;

    /// <summary>Who goes less to one side than this only hops in place, and looks where they did.</summary>
    const double Aside = 3;

    /// <summary>Above the neck: the top of a head.</summary>
    const float HeadHeight = 170;

    /// <summary>Where somebody is carried, from the feet of who carries them.</summary>
    static readonly Vector2 s_underArm = new(60, 42);

    /// <summary>Hats are drawn above a neck, and held by their brim.</summary>
    static readonly Vector2 s_brim = new(56, -150);

    /// <summary>Where something is carried: below the face.</summary>
    static readonly Vector2 s_beforeChest = new(0, 96);

    /// <summary>From the hips: a part of it can be seen.</summary>
    static readonly Vector2 s_behindBack = new(-64, 30);

    /// <summary>Seconds for which a text still stands there when it has been said.</summary>
    const double Read = .7;

    /// <summary>From the middle of the stage to where nobody sees it.</summary>
    const float Wings = 600;

    /// <summary>Whoever falls last is nearer than the others, by less than a row.</summary>
    const float Above = 0.0005f;

    /// <summary>
    /// Seconds for which somebody is startled or laughs out loud, where it would be for longer than some. Whoever does
    /// so shortly before the end is to be seen like that in the last picture.
    /// </summary>
    const float Startled = 3.2f, Some = 5, Last = 8;

    /// <summary>Faces as they are numbered, and what becomes of them.</summary>
    static readonly Dictionary<string, string> s_after = new()
    {
        ["laugh"] = "smile", ["surprised"] = "calm", ["pained"] = "worried"
    };

    /// <summary>Seconds in which people step back to their own place.</summary>
    const float Back = .4f;

    /// <summary>A way, and where its ends lie in upright windows if they aren't as far from home there.</summary>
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

    /// <param name="parts">Each with the second at which it begins.</param>
    /// <param name="goesOn">People begin where the sequence before has left them.</param>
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

    /// <summary>Everybody who has something in these parts.</summary>
    public IEnumerable<string> Holders =>
        m_figures.Values.SelectMany(static figure => figure.Holds).Select(static hold => hold.By)
            .Where(static by => by != "").Distinct();

    /// <summary>Who is elsewhere from one frame to the next, and when.</summary>
    public IReadOnlyList<(double At, string Who)> Jumps => m_jumps;

    /// <summary>What somebody does from one second to another, as seen from a place of their own.</summary>
    public Role RoleOf(string name, double from, double to, StageFrame frame)
    {
        var figure = m_figures[name];
        float begin = (float)from, end = (float)to;
        NotedWay[] ways = [.. Cut(figure.Ways, static way => way.Usual.Begins, 1)];
        var role = new Role
        {
            Ways = Seen(false),
            UprightWays = ways.Any(static way => way.UprightTo != null) ? Seen(true) : [],
            // Whoever stands still does so in the pose of the move before.
            Acts = [.. Cut(figure.Acts, static act => act.At, 2).Select(act => act with { At = act.At - begin })],
            Looks = [.. Cut(figure.Looks, static look => look.At, 1)
                .Select(look => look with { At = look.At - begin })],
            Holds = [.. Cut(figure.Holds, static hold => hold.Begins, 1).Select(hold => hold with
            {
                Begins = hold.Begins - begin, Ends = hold.Ends - begin,
                From = frame.Inside(hold.From),
                Bow = hold.Bow / frame.Size,
            })],
            Tilts = [.. Cut(figure.Tilts, static tilt => tilt.At, 1)
                .Select(tilt => tilt with { At = tilt.At - begin })],
            Talks = [.. figure.Talks.Where(talk => talk.Ends > begin && talk.At < end).Select(talk =>
                talk with { At = talk.At - begin, Ends = talk.Ends - begin })],
            Opens = [.. figure.Opens.Where(at => at >= begin - 1 && at < end).Select(at => at - begin)],
            Switches = [.. figure.Switches.GroupBy(static one => one.State)
                .SelectMany(group => Cut([.. group], static one => one.At, 1)).Select(one => one with
                {
                    At = one.At - begin, On = one.On != (one.State == State.LooksLeft && frame.Mirrored)
                }).OrderBy(static one => one.At)],
        };
        return role;

        Way[] Seen(bool upright) => [.. ways.Select(way => way.Usual with
        {
            Begins = way.Usual.Begins - begin, Ends = way.Usual.Ends - begin,
            From = Inside(way.Usual.From, upright ? way.UprightFrom : null),
            To = Inside(way.Usual.To, upright ? way.UprightTo : null),
            Bow = way.Usual.Bow / frame.Size,
        })];

        Vector4 Inside(Vector4 usual, Vector4? upright) =>
            upright is { } other ? (frame.Upright ?? frame).Inside(other) : frame.Inside(usual);

        // What began before goes on.
        IEnumerable<T> Cut<T>(List<T> all, Func<T, float> at, int before)
        {
            int first = all.FindLastIndex(one => at(one) <= begin);
            return all.Skip(Math.Max(0, first - before + 1)).Where(one => at(one) < end);
        }
    }

    bool IsPiece(string name) =>
        m_scene.Things.TryGetValue(name, out var thing) && thing.Piece != null;

    /// <summary>Where a place lies in upright windows; nothing for all that is as far from home there.</summary>
    Vector4? Upright(string name, Spot spot)
    {
        if (IsPiece(name)) return null;
        var usual = Of(name, spot);
        // Where people are brought nearer, things are so, too.
        if (m_scene.UprightHomes.Count > 0 && !m_figures[name].IsPerson)
            return Of(spot.Upright ?? spot, usual.Z - Depth.Nearer);
        if (spot.Upright != null) return Of(spot.Upright, Depth.InUpright(spot.Upright, spot, m_scene));
        if (m_scene.Closer == 1) return null;
        // The wings stay where they are.
        return MathF.Abs(usual.X) < Wings ? usual with { X = usual.X * m_scene.Closer } : usual;
    }

    /// <summary>
    /// Pieces of the place slide where they are painted, as large as they are, unless they go behind another one.
    /// </summary>
    Vector4 Of(string name, Spot spot) =>
        m_scene.Things.TryGetValue(name, out var thing) && thing.Piece is { } piece
            && !m_scene.Things.ContainsKey(spot.Behind)
            ? new((float)spot.X, PiecePictures.MiddleY - piece.Y, Depth.OfPiece(piece), 1)
            : Of(spot, thing is { IsInFront: true } ? Depth.BeforeAll : Depth.Of(spot, m_scene));

    static Vector4 Of(Spot spot, float depth) => new((float)spot.X, (float)spot.Y, depth, (float)spot.Size);

    /// <summary>Notes a way, for all windows.</summary>
    /// <param name="from">Nothing is wherever they are by then.</param>
    /// <param name="above">So much nearer than others who lie there.</param>
    void Go(string name, double begins, double ends, Spot? from, Spot to, float bow = 0, float above = 0)
    {
        var nearer = new Vector4(0, 0, above, 0);
        m_figures[name].Ways.Add(new(new((float)begins, (float)ends,
            from == null ? default : Of(name, from) - nearer, Of(name, to) - nearer, bow),
            from == null ? null : Upright(name, from) - nearer, Upright(name, to) - nearer));
    }

    /// <summary>Ways and moves that end in between.</summary>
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
                // From the wings people come with what they put on now.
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
            // Who has just arrived already looks as those do who stand.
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
                    m_figures[speaker].Talks.Add(new((float)at, (float)(at + Math.Max(.4, cue.Lasts - Read)),
                        cue.Text.Any(char.IsLower) ? 1 : 1.6f));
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
                    !figure.IsPerson && cue.Text != "roll" && cue.Lasts >= .25 ? Bow : 0);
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

    /// <summary>Of a heap, so that all faces are seen.</summary>
    void LieOnTop(string who, double at, Spot ground) =>
        Go(who, at, at, ground, ground, above: ++m_fallen * Above);

    void Fall(string name, Figure thing, double at, Spot from, Spot to)
    {
        thing.Way = (from, to, at, at + Moment, "roll");
        Go(name, at, at + Moment, from, to);
    }

    void Put(string name, double at, Spot place) => Go(name, at, at, place, place);

    static void LetGo(Figure thing, double at)
    {
        if (thing.By == null) return;
        thing.By = null;
        thing.Holds.Add(new((float)at, (float)at, "", Grip.Hand, default, default, 0));
    }

    static void Show(Figure figure, double at, bool here)
    {
        if (figure.IsHere == here) return;
        figure.IsHere = here;
        figure.Switches.Add(new((float)at, State.Here, here));
    }

    void Hold(string what, double at, double lasts, string by, string grip)
    {
        var thing = m_figures[what];
        var (free, holder) = (SpotAt(what, at), SpotAt(by, at));
        var from = free ?? holder ?? new(0, 0, 1);
        // What somebody has from the start is in their hand by then.
        if (at > 0 && lasts == 0 && thing.IsHere && free != null && holder != null
            && Math.Abs(free.X - holder.X) > Away)
                lasts = Moment;
        (thing.By, thing.Grip, thing.Rank) = (by, grip, ++m_rank);
        Show(thing, at, true);
        var place = thing.IsPerson
            ? grip == "rides" ? new Vector3(0, HeadHeight - 96, .56f) : new(s_underArm, 1)
            : grip switch
            {
                "takes" => new(IsHat(what) ? s_brim : default, ThingSize),
                "hides" => new(s_behindBack, ThingSize),
                "wears" => new(0, Stack(what, by) + (IsHat(what) ? 0 : HeadHeight),
                    IsHat(what) ? HatSize * ThingSize / (float)m_scene.Things[what].Size : ThingSize),
                _ => new Vector3(s_beforeChest, ThingSize),
            };
        thing.Holds.Add(new((float)at, (float)(at + lasts), by,
            grip switch { "takes" => Grip.Hand, "carries" => Grip.Arm, "hides" => Grip.Back, _ => Grip.Head },
            Of(what, from), place,
            lasts >= .25 ? Bow : 0));
        thing.Tilts.Add(new((float)at, 0));
        if (thing.IsPerson) Do(thing, at, thing.Base = grip == "rides" ? "sit" : "carried", 1, double.PositiveInfinity);
    }

    /// <summary>What is worn second sits on the first.</summary>
    float Stack(string what, string by) =>
        m_figures.Where(one => one.Key != what && one.Value is { Grip: "wears" } thing && thing.By == by
            && thing.Rank < m_rank).Sum(one => IsHat(one.Key) ? 62 : 130 * Size(one.Key));

    bool IsHat(string thing) =>
        m_scene.Things.TryGetValue(thing, out var one)
            && (one.Source.Contains("hat") || one.Source.EndsWith("cap") || one.Source.Contains("costume"));
    float Size(string thing) => m_scene.Things.TryGetValue(thing, out var one) ? (float)one.Size * ThingSize : 1;

    /// <summary>Sides, and arms that have something to hold, are noted when they change.</summary>
    void SeeSides(double at)
    {
        foreach (var (name, figure) in m_figures)
        {
            if (!figure.IsPerson) continue;
            bool left = LooksLeft(name, at),
                busy = m_figures.Values.Any(thing => thing.By == name && thing.Grip == "takes");
            if (figure.Left != left) figure.Switches.Add(new((float)at, State.LooksLeft, left));
            if (figure.Busy != busy) figure.Switches.Add(new((float)at, State.Holds, busy));
            (figure.Left, figure.Busy) = (left, busy);
        }
    }

    /// <summary>
    /// Who walks looks ahead; who stands looks towards the middle, of two at the other one, from an own spot forward.
    /// </summary>
    bool LooksLeft(string name, double at)
    {
        var figure = m_figures[name];
        if (figure.Turned) return figure.TurnedLeft;
        if (figure.By != null) return LooksLeft(figure.By, at);
        bool goes = figure.Way is { } way && (at < way.Ends || Carries(name)) && way.Word != "roll"
            && Math.Abs(way.To.X - way.From.X) > Aside;
        if (goes) return figure.Way!.Value.To.X < figure.Way.Value.From.X != (figure.Way.Value.Word == "pull");
        if (m_scene.Roles.Length == 2 && m_scene.Roles.Contains(name)
            && m_figures[m_scene.Roles.First(other => other != name)].Place is { } other && figure.Place != null)
                return figure.Place.X > other.X;
        return m_scene.Slopes.TryGetValue(name, out double slope) ? slope > 1 : figure.Place?.X > 5;
    }

    /// <summary>Nobody turns round with somebody under their arm.</summary>
    bool Carries(string name) =>
        m_figures.Values.Any(one => one is { IsPerson: true, Grip: "carries" } && one.By == name);

    static Spot? PlaceAt(Figure figure, double at) =>
        figure.Way is { } way && at < way.Ends
            ? way.From.Towards(way.To, (at - way.Begins) / (way.Ends - way.Begins),
                !figure.IsPerson && way.Word != "roll" && way.Ends - way.Begins >= .25 ? Bow : 0)
            : figure.Place;

    /// <summary>Where the far hand is, or the neck, from the feet.</summary>
    static Vector2 PointOf(in Pose pose, bool hand)
    {
        var at = hand ? Body.Arm + Turned(Body.Hand, pose.Of(Joint.Far)) : new(0, Body.Neck - Body.Hips);
        var hips = new Vector2(0, Body.Hips + pose.Of(Joint.HipsY)) + Turned(at, pose.Of(Joint.Hips));
        return new Vector2(pose.Of(Joint.X), pose.Of(Joint.Y)) + Turned(hips, pose.Of(Joint.Turn));

        static Vector2 Turned(Vector2 way, float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            return new(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
        }
    }

    /// <summary>Where somebody or something is: on the ground, or where it is held.</summary>
    Spot? SpotAt(string name, double at)
    {
        var figure = m_figures[name];
        if (figure.By == null) return PlaceAt(figure, at);
        if (SpotAt(figure.By, at) is not { } holder) return null;
        var holds = m_figures[figure.By];
        var pose = m_company.Moves.Find(holds.Doing)?.At((float)((at - holds.Since) / holds.Slow), Pose.Rest)
            ?? Pose.Rest;
        if (figure.Grip == "takes") pose.Set(Joint.Far, Math.Max(Body.HoldingArm, pose.Of(Joint.Far)));
        var on = holds.IsPerson ? PointOf(pose, figure.Grip == "takes") : new(60, 40);
        if (figure.Grip == "hides") on = s_behindBack with { Y = s_beforeChest.Y };
        else if (figure.Grip == "carries") on = figure.IsPerson ? s_underArm : s_beforeChest;
        else if (figure.Grip != "takes" && !IsHat(name)) on.Y += HeadHeight;
        return holder.Beside(on.X * holder.Size * (LooksLeft(figure.By, at) ? -1 : 1), on.Y * holder.Size);
    }
}
