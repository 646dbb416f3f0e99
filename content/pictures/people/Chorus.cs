namespace Quorel.Content.Pictures.People;

/// <summary>A chorus: always the same eight people, in the coats and hats of their season.</summary>
public sealed class Chorus : IPerson
{
    readonly List<(Figure Figure, double X, double Y, double Size)> m_people = [];
    readonly Traits m_holdingPose;

    /// <summary>The people of a chorus who stand behind the others, and who come first in every list.</summary>
    public const int BackRowSize = 4;

    public Chorus(PeopleParts peopleParts, Traits look, string? face, string? singleColour)
    {
        var chorus = Traits.Of(peopleParts.Rules["chorus"]);
        var holdingMove = peopleParts.Rules["moves"].GetProperty("hold");
        m_holdingPose = Traits.Of(holdingMove[0]);
        var itemKind = Traits.Of(look["item"]).Text("kind");
        var arms = Traits.Of(Traits.Of(chorus["arms"]).Find(itemKind));
        foreach (var (i, person) in chorus["people"].EnumerateArray().Index())
        {
            var place = chorus["places"][i];
            bool isInBackRow = i < BackRowSize;
            var figureRules = Traits.Of(person.GetProperty("stance")).With(arms.Find(isInBackRow ? "back" : "front"));
            var ownLook = look.Without("form").With(person.GetProperty("look"));
            var figure = Figure.Create(peopleParts, ownLook, figureRules, face, singleColour);
            double x = place[0].GetDouble(), y = place[1].GetDouble(), size = place[2].GetDouble();
            m_people.Add((figure, x, y, size));
        }
    }

    /// <summary>A single person of a chorus.</summary>
    /// <param name="personIndex">The person's place, from 0 to 7; null for the one who stands for the whole
    /// chorus.</param>
    public static Figure CreatePerson(PeopleParts peopleParts, int id, string? face, string? singleColour,
        int? personIndex = null)
    {
        var chorus = new Chorus(peopleParts, Traits.Of(peopleParts.People[id]["look"]), face, singleColour);
        // Of each chorus, another person from the front row stands for all.
        const int frontRowSize = 4;
        int representativeIndex = BackRowSize + id % frontRowSize;
        return chorus.m_people[personIndex ?? representativeIndex].Figure;
    }

    public string DrawLarge() =>
        string.Concat(m_people.Select(person =>
            SvgText.Format($"<g transform=\"translate({person.X},{person.Y}) scale({person.Size})\">")
            + person.Figure.DrawLarge() + "</g>"));

    public string DrawSmall(Traits pose) =>
        string.Concat(m_people.Select(person =>
        {
            // Small figures need less room, so they stand closer together than the large ones.
            const double xScale = .72, yScale = .45, raisedBy = 36;
            double x = person.X * xScale, y = person.Y * yScale - raisedBy;
            var ownPose = person.Figure.Carries ? m_holdingPose : pose;
            return SvgText.Format($"<g transform=\"translate({x:0},{y:0}) scale({person.Size})\">")
                + person.Figure.DrawSmall(ownPose) + "</g>";
        }));
}
