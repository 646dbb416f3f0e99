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
            .Select(one => new Job($"Img/Live/Live_{one.Card["actor"].GetInt32():000}_{one.Number:000}.atlas", inputs,
                $"{one.Card.ToJson()}{box.GetLooks(one.Card["actor"].GetInt32())}",
                path => new LivingSheet(box, one.Card, one.Bloom).CutSheets().Write(path)));
    }
}
