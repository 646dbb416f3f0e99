using Quorel.Content.Tool;

namespace Quorel.Content.Delivery;

/// <summary>
/// Lets the server ask for files that the manifest already lists but that aren't made yet. As long as there are such
/// files, the file "coming" lies beside the manifest and is touched every second. The server leaves the name of a
/// wanted file, with "+" for "/", in the folder "wanted", and that file is made next.
/// </summary>
public sealed class Wishes : IDisposable
{
    readonly string m_coming, m_wanted;
    readonly Timer m_life;

    public Wishes(string folder)
    {
        (m_coming, m_wanted) = (Coming(folder), Wanted(folder));
        Directory.CreateDirectory(m_wanted);
        File.WriteAllBytes(m_coming, []);
        m_life = new(_ => Touch(), null, 1000, 1000);
    }

    void Touch()
    {
        try { File.SetLastWriteTimeUtc(m_coming, DateTime.UtcNow); }
        catch (IOException) { }   // it has just gone
    }

    static string Coming(string folder) => Path.Combine(folder, "coming");
    static string Wanted(string folder) => Path.Combine(folder, "wanted");

    /// <summary>The jobs in their order, except that those for wanted files come first.</summary>
    public IEnumerable<(Job Job, string Key)> First(List<(Job Job, string Key)> jobs)
    {
        while (Take(jobs, false) is { } job) yield return job;
    }

    /// <summary>
    /// Only the jobs for wanted files, until no jobs are left. Most jobs take long, and a player waits for no more than
    /// a few seconds.
    /// </summary>
    public IEnumerable<(Job Job, string Key)> Only(List<(Job Job, string Key)> jobs)
    {
        while (jobs.Count > 0)
        {
            if (Take(jobs, true) is { } job) yield return job;
            else Thread.Sleep(50);
        }
    }

    (Job Job, string Key)? Take(List<(Job Job, string Key)> jobs, bool onlyWished)
    {
        lock (jobs)
        {
            int next = -1;
            foreach (string wish in Directory.EnumerateFiles(m_wanted))
            {
                string name = Path.GetFileName(wish).Replace('+', '/');
                next = jobs.FindIndex(one => one.Job.Outputs.Select(Containers.Delivered).Contains(name));
                try { File.Delete(wish); }
                catch (IOException) { }   // under Windows it stays while the server still writes it
                if (next >= 0) break;
            }
            if (next < 0 && (onlyWished || jobs.Count == 0)) return null;
            var job = jobs[Math.Max(0, next)];
            jobs.Remove(job);
            return job;
        }
    }

    public void Dispose() => m_life.Dispose();

    /// <summary>Removes "coming" and "wanted" when all files are made.</summary>
    public static void Clear(string folder)
    {
        File.Delete(Coming(folder));
        if (Directory.Exists(Wanted(folder))) Directory.Delete(Wanted(folder), recursive: true);
    }
}
