using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Features.Cutscene.Acting.Role;

namespace Quorel.Content.Staging;

// How what was rehearsed becomes roles that the game can play.
public sealed partial class Rehearsal
{
    /// <summary>Returns what a figure does between two seconds, with places in <paramref name="frame"/>.</summary>
    public Role RoleOf(string name, double from, double to, StageFrame frame)
    {
        var figure = m_figures[name];
        float begin = (float)from, end = (float)to;
        NotedWay[] ways = [.. Cut(figure.Ways, static way => way.Usual.Begins, 1)];
        var role = new Role
        {
            Ways = Seen(false),
            UprightWays = ways.Any(static way => way.UprightTo != null) ? Seen(true) : [],
            // A figure that stands still keeps the pose of its move before, so that move belongs to the role, too.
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

        // The result also has what began before and still goes on.
        IEnumerable<T> Cut<T>(List<T> all, Func<T, float> at, int before)
        {
            int first = all.FindLastIndex(one => at(one) <= begin);
            return all.Skip(Math.Max(0, first - before + 1)).Where(one => at(one) < end);
        }
    }
}
