using Quorel.Content.Tool;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Makes the sheets of the small figures and their faces, by character and costume. "Atlas/puppet.atlas" tells where
/// the pieces lie; its own picture shows an unknown person of a chorus.
/// </summary>
public static class PuppetJobs
{
    public static IEnumerable<Job> All(string content, PartBox box)
    {
        string[] inputs = [.. PartBox.Files(content), .. PictureJobs.Code(content, "AtlasSheet", "people/*")];
        foreach (var cards in box.Cards.GroupBy(card => card["actor"].GetInt32()))
        {
            int costume = 1;
            foreach (var card in cards)
            {
                var worn = new CardPicture(box, card, bloom: false);
                if (worn.Figure(null) is Figure)
                    yield return Sheet($"_{cards.Key:000}_{costume++:000}", $"{card.ToJson()}{box.Looks(cards.Key)}",
                        (only, face) => (Figure)worn.Figure(only, face));
            }
        }
        foreach (int rival in box.People.Keys.Where(id => id > 70))
            yield return Sheet($"_{rival:000}_001", box.Looks(rival),
                (only, face) => (Figure)IPerson.Of(box, rival, face, null, only));

        // One person of each chorus stands for its crowd.
        for (int season = 0; season < 5; season++)
        {
            int one = 22 + (season + 3) % 4;
            yield return Sheet($"_Dezoze_Class{season:00}", box.Looks(one),
                (only, face) => Chorus.OneOf(box, one, face, only));
        }

        yield return new("Atlas/puppet.atlas", inputs, box.Looks(22),
            path => PuppetSheet.Of(box, (only, face) => Chorus.OneOf(box, 22, face, only)).Write(path));

        Job Sheet(string name, string settings, Func<string?, string?, Figure> person) =>
            new($"Img/SdChr/SdChr{name}.png", inputs, settings, path =>
            {
                using var sheet = PuppetSheet.Of(box, person).Draw();
                Drawing.WritePng(sheet, path);
            });
    }
}
