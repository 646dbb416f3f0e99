using System.Text.Json;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Engine.Assets;
using Quorel.Features.Vote.Select;

namespace Quorel.Content.Data;

/// <summary>Packs what the candidates of a vote say beside each other: the lines of the vote's voices.</summary>
public static class VoteJobs
{
    const string SheetPrefix = "8 9 ";

    public static IEnumerable<Job> All(string content)
    {
        string linesFile = Path.Combine(content, "sound", "lines.txt");
        var linesByCard = File.ReadLines(linesFile).Where(static line => line.StartsWith(SheetPrefix))
            .Select(static line => (Words: line[SheetPrefix.Length..line.IndexOf(':')].Split(' '),
                Text: line[(line.IndexOf(':') + 1)..].Trim()))
            .ToLookup(static line => int.Parse(line.Words[1]), static line => new EventVoteChrSelectCharaData
            {
                section = (Sys.VoteSection)int.Parse(line.Words[0]), text = line.Text,
                voiceType = "Sound008", voiceCueSheet = $"Sound008_009_{int.Parse(line.Words[0]):000}",
                voiceCueName = line.Words[1],
            });
        foreach (var vote in new WorldSource(content).Master.m_event_cheer_place!.GroupBy(static row => row.event_id))
        {
            var asset = new EventVoteChrSelectAsset
            {
                sheetList = [.. vote.Select(row => (row.chara_id, row.card_id1))
                    .Append((EventVoteChrSelectData.RuvelChara, EventVoteChrSelectData.RuvelCard))
                    .Select(who => new EventVoteChrSelectSheetData
                    {
                        charaId = who.Item1, charaData = [.. linesByCard[who.Item2]]
                    })],
            };
            string text = JsonSerializer.Serialize(asset, AssetLibrary.Json);
            yield return new(EventVoteChrSelectAsset.PathOf(vote.Key), [], text, file => File.WriteAllText(file, text));
        }
    }
}
