/*
 * Lists one atlas job for each picture that CardJobs.NumberCards yields, named after the card's
 * actor and the picture's number. The LivingSheet is built only when the job runs.
 */
using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;

namespace Quorel.Content.Pictures.Living;

/// <summary>Makes the sheets of the large figures that move, one atlas for each picture of a card.</summary>
public static class LivingJobs
{
    public static IEnumerable<Job> All(string contentFolder, PeopleParts peopleParts)
    {
        string[] inputs = [.. PeopleParts.FindFiles(contentFolder),
            .. PictureJobs.FindCodeFiles(contentFolder, "living/*")];
        return CardJobs.NumberCards(peopleParts)
            .Select(picture =>
            {
                int actor = picture.Card["actor"].GetInt32();
                // The settings carry the card's JSON and the actor's looks, so a change to either
                // shows in the job itself.
                return new Job($"Img/Live/Live_{actor:000}_{picture.Number:000}.atlas", inputs,
                    $"{picture.Card.ToJson()}{peopleParts.GetLooks(actor)}",
                    path => new LivingSheet(peopleParts, picture.Card, picture.IsInBloom).CutIntoAtlas().Write(path));
            });
    }
}
