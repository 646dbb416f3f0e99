using Quorel.Content.Tool;

namespace Quorel.Content.Pictures.People;

/// <summary>
/// Makes the sheets of the small figures and their faces, by character and costume. "Atlas/puppet.atlas" tells where
/// the pieces lie; its own picture shows an unknown person of a chorus.
/// </summary>
public static class PuppetJobs
{
    /// <summary>The first of the four choruses among the characters.</summary>
    const int FirstChorusId = 22;

    public static IEnumerable<Job> All(string contentFolder, PeopleParts peopleParts)
    {
        string[] inputs = [.. PeopleParts.FindFiles(contentFolder),
            .. PictureJobs.FindCodeFiles(contentFolder, "AtlasSheet", "people/*")];
        foreach (var cards in peopleParts.Cards.GroupBy(card => card["actor"].GetInt32()))
        {
            int costume = 1;
            foreach (var card in cards)
            {
                var cardPicture = new CardPicture(peopleParts, card, isInBloom: false);
                if (cardPicture.CreateFigure(singleColour: null) is Figure)
                    yield return CreateSheetJob($"_{cards.Key:000}_{costume++:000}",
                        $"{card.ToJson()}{peopleParts.GetLooks(cards.Key)}",
                        (singleColour, face) => (Figure)cardPicture.CreateFigure(singleColour, face));
            }
        }
        foreach (int rival in peopleParts.RivalIds)
            yield return CreateSheetJob($"_{rival:000}_001", peopleParts.GetLooks(rival), (singleColour, face) =>
                (Figure)IPerson.Create(peopleParts, rival, face, lookChanges: null, singleColour));

        // One person of each chorus stands for its crowd.
        for (int season = 0; season < 5; season++)
        {
            int chorusIndex = (season + 3) % 4; // season 1 has the first chorus
            int personId = FirstChorusId + chorusIndex;
            // The game calls the chorus of a season "Dezoze_Class".
            yield return CreateSheetJob($"_Dezoze_Class{season:00}", peopleParts.GetLooks(personId),
                (singleColour, face) => Chorus.CreatePerson(peopleParts, personId, face, singleColour));
        }

        yield return new("Atlas/puppet.atlas", inputs, peopleParts.GetLooks(FirstChorusId), path =>
        {
            var sheet = PuppetSheet.Create(peopleParts,
                (singleColour, face) => Chorus.CreatePerson(peopleParts, FirstChorusId, face, singleColour));
            sheet.Write(path);
        });

        Job CreateSheetJob(string name, string settings, PuppetSheet.FigureMaker createPerson) =>
            new($"Img/SdChr/SdChr{name}.png", inputs, settings, path =>
            {
                using var sheet = PuppetSheet.Create(peopleParts, createPerson).Draw();
                Drawing.WritePng(sheet, path);
            });
    }
}
