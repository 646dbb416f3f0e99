using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;

namespace Quorel.Content.Pictures.Living;

/// <summary>Makes the sheets of the large figures that move, one atlas for each picture of a card.</summary>
public static class LivingJobs
{
    public static IEnumerable<Job> All(string content, PartBox partBox)
    {
        string[] inputs = [.. PartBox.Files(content), .. PictureJobs.FindCodeFiles(content, "living/*")];
        return CardJobs.NumberCards(partBox)
            .Select(picture =>
            {
                int actor = picture.Card["actor"].GetInt32();
                return new Job($"Img/Live/Live_{actor:000}_{picture.Number:000}.atlas", inputs,
                    $"{picture.Card.ToJson()}{partBox.GetLooks(actor)}",
                    path => new LivingSheet(partBox, picture.Card, picture.IsInBloom).CutSheets().Write(path));
            });
    }
}
