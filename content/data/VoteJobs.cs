/*
 * Joins the voice lines in sound/lines.txt with the master table's vote rows and yields one asset
 * job per event. The lines are indexed by card once, then each event's candidates look theirs up.
 * As an iterator, it reads nothing until the jobs are enumerated.
 */
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;
using Quorel.Features.Vote.Select;

namespace Quorel.Content.Data;

/// <summary>Packs what the candidates of a vote say beside each other: the lines of the vote's voices.</summary>
public static class VoteJobs
{
    /// <summary>The start of the lines that belong to the cue sheets "Sound008_009_...".</summary>
    const string VoteLinePrefix = "8 9 ";

    public static IEnumerable<Job> All(string contentFolder)
    {
        string linesFile = Path.Combine(contentFolder, "sound", "lines.txt");
        // "8 9 3 1204: Hi: you" becomes section 3, card 1204, text "Hi: you", cue sheet
        // "Sound008_009_003" and cue "1204". Only the first colon separates, and a line with this
        // prefix but no colon throws.
        var linesByCard = File.ReadLines(linesFile).Where(static line => line.StartsWith(VoteLinePrefix))
            .Select(static line => (Words: line[VoteLinePrefix.Length..line.IndexOf(':')].Split(' '),
                Text: line[(line.IndexOf(':') + 1)..].Trim()))
            .Select(static line => (Section: int.Parse(line.Words[0]), Card: line.Words[1], line.Text))
            .ToLookup(static line => int.Parse(line.Card), static line => new EventVoteChrSelectCharaData
            {
                section = (Sys.VoteSection)line.Section, text = line.Text,
                voiceType = "Sound008", voiceCueSheet = $"Sound008_009_{line.Section:000}", voiceCueName = line.Card,
            });
        foreach (var vote in new WorldSource(contentFolder).Master.m_event_cheer_place!
            .GroupBy(static row => row.event_id))
        {
            // One more candidate, the same for each event, follows those of the table. A card
            // without lines gets an empty charaData, since a lookup returns an empty sequence for
            // a missing key.
            var asset = new EventVoteChrSelectAsset
            {
                sheetList = [.. vote.Select(row => (Actor: row.chara_id, Card: row.card_id1))
                    .Append((Actor: EventVoteChrSelectData.RuvelChara, Card: EventVoteChrSelectData.RuvelCard))
                    .Select(candidate => new EventVoteChrSelectSheetData
                    {
                        charaId = candidate.Actor, charaData = [.. linesByCard[candidate.Card]]
                    })],
            };
            yield return Job.OfAsset(EventVoteChrSelectAsset.PathOf(vote.Key), asset);
        }
    }
}
