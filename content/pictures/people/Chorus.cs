namespace Quorel.Content.Pictures.People;

/// <summary>A chorus: always the same eight people, in the coats and hats of their season.</summary>
public sealed class Chorus : IPerson
{
    readonly List<(Figure Figure, double X, double Y, double Size)> m_people = [];
    readonly Traits m_holdingPose;

    /// <summary>The people of a chorus who stand behind the others, and who come first in every list.</summary>
    public const int BackRowSize = 4;

    public Chorus(PartBox box, Traits look, string? face, string? singleColour)
    {
        var chorus = Traits.Of(box.Rules["chorus"]);
        m_holdingPose = Traits.Of(box.Rules["moves"].GetProperty("hold")[0]);
        var itemKind = Traits.Of(look["item"]).Text("kind");
        var arms = Traits.Of(Traits.Of(chorus["arms"]).Find(itemKind));
        int placeIndex = 0;
        foreach (var person in chorus["people"].EnumerateArray())
        {
            var place = chorus["places"][placeIndex];
            bool isInBackRow = placeIndex++ < BackRowSize;
            var cast = Traits.Of(person.GetProperty("cast")).With(arms.Find(isInBackRow ? "back" : "front"));
            var ownLook = look.Without("form").With(person.GetProperty("look"));
            var figure = Figure.Create(box, ownLook, cast, face, singleColour);
            m_people.Add((figure, place[0].GetDouble(), place[1].GetDouble(), place[2].GetDouble()));
        }
    }

    /// <summary>A single person of a chorus.</summary>
    /// <param name="personIndex">The person's place, from 0 to 7; null for the one who stands for the whole
    /// chorus.</param>
    public static Figure CreatePerson(PartBox box, int id, string? face, string? singleColour, int? personIndex = null)
    {
        var chorus = new Chorus(box, Traits.Of(box.People[id]["look"]), face, singleColour);
        return chorus.m_people[personIndex ?? id % 4 + BackRowSize].Figure;
    }

    public string DrawLarge() =>
        string.Concat(m_people.Select(person =>
            SvgText.Format($"<g transform=\"translate({person.X},{person.Y}) scale({person.Size})\">")
            + person.Figure.DrawLarge() + "</g>"));

    public string DrawSmall(Traits pose) =>
        string.Concat(m_people.Select(person =>
        {
            const double closerX = .72, closerY = .45, raisedBy = 36; // small figures need less room
            double x = person.X * closerX, y = person.Y * closerY - raisedBy;
            return SvgText.Format($"<g transform=\"translate({x:0},{y:0}) scale({person.Size})\">")
                + person.Figure.DrawSmall(person.Figure.Carries ? m_holdingPose : pose) + "</g>";
        }));
}
