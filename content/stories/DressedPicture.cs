/*
 * Draws the portraits of a person in a card's dress, by handing PortraitJobs a function that makes
 * the card's figure with the face and the single colour it is given.
 */
using Quorel.Content.Pictures.People;

namespace Quorel.Content.Stories;

/// <summary>A person dressed as on a card, with all faces.</summary>
public sealed record DressedPicture(int Id, StoryWorld.Dress Dress) : StoryPicture
{
    protected override string[] CodeFiles => ["AtlasSheet", "people/*"];
    protected override IEnumerable<int> ShownPeople => [Id];
    /// <summary>
    /// The atlas takes its name from the picture: "a.png" has "a_Face.atlas" beside it.
    /// </summary>
    protected override IReadOnlyList<string> FilesBeside(string path) => [path.Replace(".png", "_Face.atlas")];
    public override string ToString() => $"{Id} {Dress.IsBloomed} {Dress.Card.ToJson()}";

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path)
    {
        var card = new CardPicture(peopleParts, Dress.Card, Dress.IsBloomed);
        PortraitJobs.DrawStory(peopleParts, Id, path, (face, singleColour) => card.CreateFigure(singleColour, face));
    }
}
