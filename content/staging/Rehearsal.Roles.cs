using System.Numerics;
using Quorel.Features.Cutscene.Acting;
using static Quorel.Features.Cutscene.Acting.Role;

namespace Quorel.Content.Staging;

// Turns all that was noted of figures and things into roles that the game can play.
public sealed partial class Rehearsal
{
    /// <summary>
    /// Returns what a figure does between two seconds, with places in <paramref name="parentFrame"/>.
    /// </summary>
    public Role CreateRole(string name, double startTime, double endTime, ParentFrame parentFrame)
    {
        var figure = m_figures[name];
        float roleStart = (float)startTime, roleEnd = (float)endTime;
        NotedWay[] ways = [.. SelectRange(figure.Ways, static way => way.UsualWay.Begins, countBeforeStart: 1)];
        // A thing that began to open less than a second before the role begins is still opening then.
        const float openingSeconds = 1;
        var role = new Role
        {
            Ways = GetWays(isUpright: false),
            UprightWays = ways.Any(static way => way.UprightTo != null) ? GetWays(isUpright: true) : [],
            // The last act before may be to stand still, which keeps the pose of the move before that one.
            Acts = [.. SelectRange(figure.StartedMoves, static act => act.At, countBeforeStart: 2)
                .Select(act => act with { At = act.At - roleStart })],
            Looks = [.. SelectRange(figure.FaceChanges, static faceChange => faceChange.At, countBeforeStart: 1)
                .Select(faceChange => faceChange with { At = faceChange.At - roleStart })],
            Holds = [.. SelectRange(figure.Holds, static hold => hold.Begins, countBeforeStart: 1)
                .Select(hold => hold with
                {
                    Begins = hold.Begins - roleStart, // when the thing is taken
                    Ends = hold.Ends - roleStart, // when the thing has arrived at its holder
                    From = parentFrame.ToLocal(hold.From),
                    Bow = hold.Bow / parentFrame.Size, // the height of the arc on which the thing comes
                })],
            Tilts = [.. SelectRange(figure.Tilts, static tilt => tilt.At, countBeforeStart: 1)
                .Select(tilt => tilt with { At = tilt.At - roleStart })],
            Talks = [.. figure.Talks.Where(talk => talk.Ends > roleStart && talk.At < roleEnd).Select(talk =>
                talk with { At = talk.At - roleStart, Ends = talk.Ends - roleStart })],
            Opens = [.. figure.OpeningTimes.Where(time => time >= roleStart - openingSeconds && time < roleEnd)
                .Select(time => time - roleStart)],
            Switches = [.. figure.StateChanges.GroupBy(static one => one.State)
                .SelectMany(group => SelectRange([.. group], static one => one.At, countBeforeStart: 1))
                .Select(change => change with
                {
                    At = change.At - roleStart,
                    // In a mirrored frame, whoever looks left is seen to look right.
                    On = change.State == State.LooksLeft && parentFrame.Mirrored ? !change.On : change.On,
                }).OrderBy(static change => change.At)],
        };
        return role;

        Way[] GetWays(bool isUpright) => [.. ways.Select(way => way.UsualWay with
        {
            Begins = way.UsualWay.Begins - roleStart, Ends = way.UsualWay.Ends - roleStart,
            From = ToLocalPosition(way.UsualWay.From, isUpright ? way.UprightFrom : null),
            To = ToLocalPosition(way.UsualWay.To, isUpright ? way.UprightTo : null),
            Bow = way.UsualWay.Bow / parentFrame.Size, // the height of the arc
        })];

        Vector4 ToLocalPosition(Vector4 usualPosition, Vector4? uprightPosition) =>
            uprightPosition == null
                ? parentFrame.ToLocal(usualPosition)
                : (parentFrame.Upright ?? parentFrame).ToLocal(uprightPosition.Value);

        // Returns the changes that begin while the role is played, and the last ones from before, which may still hold.
        IEnumerable<T> SelectRange<T>(List<T> changes, Func<T, float> getStart, int countBeforeStart)
        {
            int lastEarlierIndex = changes.FindLastIndex(change => getStart(change) <= roleStart);
            int firstIndex = Math.Max(0, lastEarlierIndex - countBeforeStart + 1);
            return changes.Skip(firstIndex).Where(change => getStart(change) < roleEnd);
        }
    }
}
