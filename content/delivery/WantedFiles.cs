using Quorel.Content.Tool;

namespace Quorel.Content.Delivery;

/// <summary>
/// Lets the server ask for files that the manifest already lists but that aren't made yet. As long as there are such
/// files, the file "coming" lies beside the manifest and is touched every second. The server leaves the name of a
/// wanted file, with "+" for "/", in the folder "wanted", and that file is made next.
/// </summary>
public sealed class WantedFiles : IDisposable
{
    readonly string m_stillPackingFile, m_wantedFolder;
    readonly Timer m_renewalTimer;

    public WantedFiles(string folder)
    {
        (m_stillPackingFile, m_wantedFolder) = (GetStillPackingFile(folder), GetWantedFolder(folder));
        Directory.CreateDirectory(m_wantedFolder);
        File.WriteAllBytes(m_stillPackingFile, []);
        m_renewalTimer = new(_ => RenewStillPackingFile(), state: null, dueTime: 1000, period: 1000); // milliseconds
    }

    void RenewStillPackingFile()
    {
        try { File.SetLastWriteTimeUtc(m_stillPackingFile, DateTime.UtcNow); }
        catch (IOException) { }   // the last file was made just now, and the packer has removed "coming"
    }

    static string GetStillPackingFile(string folder) => Path.Combine(folder, "coming");
    static string GetWantedFolder(string folder) => Path.Combine(folder, "wanted");

    /// <summary>The jobs in their order, except that those for wanted files come first.</summary>
    public IEnumerable<(Job Job, string Key)> TakeWantedFirst(List<(Job Job, string Key)> jobs)
    {
        while (TakeJob(jobs, onlyWanted: false) is { } job) yield return job;
    }

    /// <summary>
    /// Returns only the jobs for wanted files, as they are asked for, until no jobs are left. Any other job would take
    /// too long for a player who waits for a wanted file.
    /// </summary>
    public IEnumerable<(Job Job, string Key)> TakeWantedOnly(List<(Job Job, string Key)> jobs)
    {
        while (jobs.Count > 0)
        {
            const int waitMilliseconds = 50;
            if (TakeJob(jobs, onlyWanted: true) is { } wantedJob) yield return wantedJob;
            else Thread.Sleep(waitMilliseconds);
        }
    }

    (Job Job, string Key)? TakeJob(List<(Job Job, string Key)> jobs, bool onlyWanted)
    {
        lock (jobs)
        {
            int nextIndex = -1;
            foreach (string wantedFile in Directory.EnumerateFiles(m_wantedFolder))
            {
                string name = Path.GetFileName(wantedFile).Replace('+', '/');
                nextIndex = jobs.FindIndex(
                    candidate => candidate.Job.Outputs.Select(Containers.GetDeliveredPath).Contains(name));
                try { File.Delete(wantedFile); }
                catch (IOException) { }   // Windows doesn't delete a file that the server is still writing
                if (nextIndex >= 0) break;
            }
            if (nextIndex < 0 && (onlyWanted || jobs.Count == 0)) return null;
            var job = jobs[Math.Max(0, nextIndex)];
            jobs.Remove(job);
            return job;
        }
    }

    public void Dispose() => m_renewalTimer.Dispose();

    /// <summary>Removes "coming" and "wanted" when all files are made.</summary>
    public static void Clear(string folder)
    {
        File.Delete(GetStillPackingFile(folder));
        if (Directory.Exists(GetWantedFolder(folder))) Directory.Delete(GetWantedFolder(folder), recursive: true);
    }
}
