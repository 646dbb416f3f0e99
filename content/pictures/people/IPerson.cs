using System.Text.Json;

namespace Quorel.Content.Pictures.People;

/// <summary>A person who can be drawn as a large and as a small figure, in SVG text.</summary>
public interface IPerson
{
    /// <summary>Draws the large figure, from the head to the knees. The neck is the origin.</summary>
    string DrawLarge();

    /// <summary>Draws the small figure, a jointed puppet with its feet on the origin.</summary>
    /// <param name="pose">The angles of the pieces by their names, and "x", "y" and "turn" for the whole.</param>
    string DrawSmall(Traits pose);

    /// <param name="lookChanges">Overrides how the person stands: another pose, a costume, something else in the
    /// hand.</param>
    public static IPerson Create(PeopleParts peopleParts, int id, string? face = null,
        JsonElement? lookChanges = null, string? singleColour = null)
    {
        var look = Traits.Of(peopleParts.People[id]["look"]);
        if (look.Text("form") == "crowd") return new Chorus(peopleParts, look, face, singleColour);
        bool hasOwnRules = peopleParts.Rules["stances"].TryGetProperty(id.ToString(), out var ownRules);
        var figureRules = Traits.Of(hasOwnRules ? ownRules : null).With(lookChanges);
        return Figure.Create(peopleParts, look, figureRules, face, singleColour);
    }
}
