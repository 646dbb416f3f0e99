using Quorel.Content.Tool;

namespace Quorel.Content.Pictures;

/// <summary>Makes a single picture of the game, for those who draw it.</summary>
public static class OnePicture
{
    /// <param name="name">The name of the packed file, without its ending.</param>
    /// <returns>False when no picture has that name.</returns>
    public static bool Draw(string contentFolder, string name, string file)
    {
        var (job, output) = (from candidate in Catalogue.Jobs(contentFolder)
                             from candidateOutput in candidate.Outputs
                             where Path.GetExtension(candidateOutput) is ".png" or ".atlas"
                                 && Path.GetFileNameWithoutExtension(candidateOutput) == name
                             select (candidate, candidateOutput)).FirstOrDefault();
        if (job == null) return false;

        string folder = Directory.CreateTempSubdirectory("quorel-").FullName, path = Path.Combine(folder, job.Output);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        job.Make(path);
        var picture = File.ReadAllBytes(Path.Combine(folder, output));
        if (Path.GetExtension(output) == ".atlas")
        {
            // In the file of an atlas, the picture stands behind the length of a record and the record.
            int recordLength = BitConverter.ToInt32(picture);
            picture = picture[(sizeof(int) + recordLength)..];
        }
        File.WriteAllBytes(file, picture);
        Directory.Delete(folder, recursive: true);
        return true;
    }
}
