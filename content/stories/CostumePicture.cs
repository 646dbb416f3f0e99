/*
 * Draws the portraits of a person in a card's costume: one CardPicture is made, and PortraitJobs
 * gets a function that makes its figure for a face and a colour.
 */
using Quorel.Content.Pictures.People;

namespace Quorel.Content.Stories;

/// <summary>A person dressed as on a card, with all faces.</summary>
public sealed record CostumePicture(int Id, StoryWorld.Costume Costume) : StoryPicture
{
    protected override string[] CodeFiles => ["AtlasSheet", "people/*"];
    protected override IEnumerable<int> ShownPeople => [Id];
    protected override IReadOnlyList<string> FilesBeside(string path) => [path.Replace(".png", "_Face.atlas")];
    public override string ToString() => $"{Id} {Costume.IsBloomed} {Costume.Card.ToJson()}";

    protected override void Draw(string contentFolder, PeopleParts peopleParts, string path)
    {
        var card = new CardPicture(peopleParts, Costume.Card, Costume.IsBloomed);
        // The function takes the face first but CreateFigure the colour first; both are strings,
        // so a swap would still compile.
        PortraitJobs.DrawForStories(peopleParts, Id, path,
            (face, singleColour) => card.CreateFigure(singleColour, face));
    }
}
