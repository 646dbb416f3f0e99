using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;

namespace Quorel.Content.Pictures.Living;

/// <summary>Makes the sheets of the large figures that move, one atlas for each picture of a card.</summary>
public static class LivingJobs
{
    public static IEnumerable<Job> All(string content, PartBox box)
    {
        string[] inputs = [.. PartBox.Files(content), .. PictureJobs.FindCodeFiles(content, "living/*")];
        return CardJobs.NumberCards(box)
            .Select(picture => new Job($"Img/Live/Live_{picture.Card["actor"].GetInt32():000}_{picture.Number:000}.atlas", inputs,
                $"{picture.Card.ToJson()}{box.GetLooks(picture.Card["actor"].GetInt32())}",
                path => new LivingSheet(box, picture.Card, picture.Bloom).CutSheets().Write(path)));
    }
}
