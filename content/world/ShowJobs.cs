using System.Globalization;
using System.Text.Json;
using Quorel.Content.Staging;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;
using Quorel.Features.Digest;

namespace Quorel.Content.World;

/// <summary>Makes the data assets of shows: the words, pictures and song of each.</summary>
public static class ShowJobs
{
    const int RoleCount = 6;

    public static IEnumerable<Job> All(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "staging", "digest");
        string[] files = [Path.Combine(folder, "performances.tsv"),
            Path.Combine(folder, "songs.tsv"), .. WorldSource.SourceFiles(contentFolder)];
        var tables = new TableReader(folder);
        var songs = tables.ReadCells("songs").ToDictionary(static song => song["music_id"]);
        foreach (var show in tables.ReadCells("performances"))
        {
            string path =
                $"DataAsset/Digest/{int.Parse(show["program"]):000}_{int.Parse(show["performance"]):000}.asset";
            yield return new(path, files, typeof(DigestDataSet).Module.ModuleVersionId.ToString(),
                target => File.WriteAllBytes(target,
                    JsonSerializer.SerializeToUtf8Bytes(CreateDataSet(show, songs[SongOf(show)]), AssetLibrary.Json)));
        }
    }

    /// <summary>
    /// Finds shows without a row in the staging, which can't be played, and rows without their song. An encore needs no
    /// row, because it plays the show of its event.
    /// </summary>
    public static IEnumerable<string> FindFaults(WorldSource world, string contentFolder)
    {
        var tables = new TableReader(Path.Combine(contentFolder, "staging", "digest"));
        var shows = tables.ReadCells("performances").ToLookup(static show => (show["program"], show["performance"]));
        var songs = tables.ReadCells("songs").Select(static song => song["music_id"]).ToHashSet();
        var encores = world.Master.m_program!
            .Where(static program => program.program_type == (int)Core.Sys.ProgramType.EventRevival)
            .Select(static program => program.program_id).ToHashSet();
        foreach (var row in world.Master.m_program_performance!)
            if (!encores.Contains(row.program_id) && !shows.Contains(($"{row.program_id}", $"{row.performance_id}")))
                yield return $"staging/digest/performances: no show {row.program_id} {row.performance_id}";
        foreach (var show in shows.SelectMany(static show => show).Where(show => !songs.Contains(SongOf(show))))
            yield return $"staging/digest/songs: no song {SongOf(show)}, for the show {show["program"]} "
                + show["performance"];
    }

    /// <summary>Returns the things that are thrown in shows, by their names in the library of parts.</summary>
    public static IEnumerable<string> Things(string contentFolder) =>
        new TableReader(Path.Combine(contentFolder, "staging", "digest")).ReadCells("performances")
            .Select(static show => Path.GetFileNameWithoutExtension(show["thing"])).Distinct();

    /// <summary>Returns the number of a show's song, which is that of the song's jacket.</summary>
    static string SongOf(Dictionary<string, string> show)
    {
        // A show's flyer has the song's jacket on its back.
        string jacket = Path.GetFileNameWithoutExtension(show["flyerB"]);
        return int.Parse(jacket[^3..]).ToString();
    }

    static DigestDataSet CreateDataSet(Dictionary<string, string> show, Dictionary<string, string> song)
    {
        return new()
        {
            digestBasicDataList =
            [
                .. new[] { "catchCopy", "serif", "music", "musicDetail" }
                    .Select(column => new DigestDataSet.DigestBasicData(column, show[column])),
                .. Enumerable.Range(1, RoleCount).Select(i => CreateRole($"chr0{i}")),
            ],
            // The first two pictures are the flyer's front and back.
            digestMaterialDataList = [.. new[] { "flyerF", "flyerB", "bg", "thing" }
                .Select(column => new DigestDataSet.DigestMaterialData(column, "Texture", column == "thing"
                    ? ThingPictures.ThrownPathOf(Path.GetFileNameWithoutExtension(show[column])) : show[column]))],
            digestSoundDataList =
            [
                new(song["mSeq"], song["mType"], song["mCueSheet"], song["mCueName"], Number("mSeekSecond"),
                    Number("mStartSecond"), Number("mEndSecond"), Number("mVolume"), Number("mFadeInTime"),
                    Number("mFadeOutTime"), song["mStreaming"] == "1"),
            ],
            digestUnitBgmData = new(song["mType"], song["unit.mCueSheet"], song["unit.mStreaming"] == "1"),
        };

        // A role is written as the numbers of two texts: "1357:1363".
        DigestDataSet.DigestBasicData CreateRole(string column) =>
            show[column].Split(':') is [var titleNumber, var descriptionNumber, ..]
                ? new(column, titleNumber, descriptionNumber)
                : throw new InvalidDataException($"{column} wants two texts: {show[column]}");

        float Number(string column) => float.Parse(song[column], CultureInfo.InvariantCulture);
    }
}
