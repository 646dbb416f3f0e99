using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Quorel.Content.Delivery;

namespace Quorel.Content.Tool;

/// <summary>
/// Runs jobs side by side, but only those whose inputs or settings changed, and puts assets into containers. Files are
/// moved into place and noted only when their job is done, so that a run that was killed goes on where it stopped.
/// </summary>
/// <param name="otherFolder">Another packed folder, from which files are copied that would become the same; null for
/// none.</param>
public sealed class ContentPacker(string folder, string? otherFolder = null)
{
    /// <summary>How long a job takes on average that was never done before.</summary>
    const int UsualMilliseconds = 250;

    readonly string m_folder = Path.GetFullPath(folder);
    Dictionary<string, PackedJobs.Entry> m_otherPackedJobs = [];
    readonly ConcurrentDictionary<string, string> m_inputHashes = new();

    /// <summary>The time above which work counts as long: it is announced, and jobs that can wait run later.</summary>
    public TimeSpan MaxSilentDuration { get; init; } = TimeSpan.FromSeconds(2);

    /// <summary>Called before work that will take longer than <see cref="MaxSilentDuration"/>.</summary>
    public Action? OnLongWork { get; init; }

    /// <summary>
    /// Called when another program packs into the same folder for longer than <see cref="MaxSilentDuration"/>.
    /// </summary>
    public Action? OnWaiting { get; init; }

    /// <summary>
    /// Called when the game can start. When the work is long, jobs that can wait run after this call, and those whose
    /// files the game asks for come first.
    /// </summary>
    public Action? OnGameCanBegin { get; init; }

    string UnfinishedFolder => Path.Combine(m_folder, ".unfinished");

    /// <summary>Runs the jobs. Waits while another program packs into the same folder.</summary>
    /// <param name="getJobs">Returns the jobs. Called after the wait, in which the files that it reads may have
    /// changed.</param>
    public PackReport Run(Func<IEnumerable<Job>> getJobs)
    {
        using var packMutex = new Mutex("quorel-pack-" + Hash(Encoding.UTF8.GetBytes(m_folder)),
            new() { CurrentSessionOnly = false });
        try
        {
            if (!packMutex.WaitOne(MaxSilentDuration))
            {
                OnWaiting?.Invoke();
                packMutex.WaitOne();
            }
        }
        catch (AbandonedMutexException) { }   // the other program was killed, and its turn is ours
        try { return Run(getJobs()); }
        finally { packMutex.ReleaseMutex(); }
    }

    PackReport Run(IEnumerable<Job> jobs)
    {
        var stopwatch = Stopwatch.StartNew();
        Directory.CreateDirectory(m_folder);
        if (Directory.Exists(UnfinishedFolder)) Directory.Delete(UnfinishedFolder, recursive: true);
        using var packedJobs = new PackedJobs(Path.Combine(m_folder, "jobs.tsv"));
        if (otherFolder != null) m_otherPackedJobs = PackedJobs.Read(Path.Combine(otherFolder, "jobs.tsv"));

        var jobsByOutput = new Dictionary<string, Job>();
        foreach (var job in jobs)
            if (!jobsByOutput.TryAdd(job.Output, job))
                throw new InvalidOperationException($"Two jobs make {job.Output}: give one another name.");
        int removed = DeleteGone(packedJobs, jobsByOutput);

        // The longest jobs run first, so that no processor waits for a long job at the end.
        var dueJobs = jobsByOutput.Values.Select(job => (Job: job, Key: ComputeKey(job)))
            .Where(entry => !IsMade(packedJobs.Find(entry.Job.Output), entry.Key))
            .OrderByDescending(entry => packedJobs.Find(entry.Job.Output)?.Milliseconds ?? int.MaxValue).ToList();
        // Old files are deleted before any job runs, since what one job made last time may come from another one today.
        foreach (var (job, _) in dueJobs) DeleteFiles(packedJobs.Find(job.Output));
        var faults = new ConcurrentBag<string>();
        bool isLong = dueJobs.Sum(entry => packedJobs.Find(entry.Job.Output)?.Milliseconds ?? UsualMilliseconds)
            > MaxSilentDuration.TotalMilliseconds * Environment.ProcessorCount;
        if (isLong) OnLongWork?.Invoke();
        bool canBeginEarly = isLong && OnGameCanBegin != null;
        var laterJobs = canBeginEarly ? dueJobs.Where(static entry => entry.Job.CanWait).ToList() : [];
        // Jobs hold a thread for each processor. Music and films take several threads, and files that the game asks for
        // need one at once. The pool would add threads too slowly by itself.
        ThreadPool.SetMinThreads(3 * Environment.ProcessorCount, Environment.ProcessorCount);
        RunAll(dueJobs.Except(laterJobs));
        bool beginsEarly = laterJobs.Count > 0 && faults.IsEmpty;
        if (beginsEarly)
        {
            using var wantedFiles = new WantedFiles(m_folder);
            Manifest.Update(m_folder,
                [.. laterJobs.SelectMany(static entry => entry.Job.Outputs).Select(Containers.GetDeliveredPath)
                    .Where(static name => name.StartsWith("resource/", StringComparison.Ordinal))]);
            OnGameCanBegin!();
            // Wanted files have a thread of their own: all others are busy with long jobs, and the game shouldn't wait.
            var wantedTask = Task.Factory.StartNew(() => RunAll(wantedFiles.TakeWantedOnly(laterJobs)),
                cancellationToken: default, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            RunAll(wantedFiles.TakeWantedFirst(laterJobs));
            wantedTask.Wait();
        }
        else RunAll(laterJobs);
        if (Directory.Exists(UnfinishedFolder)) Directory.Delete(UnfinishedFolder, recursive: true);
        Manifest.Update(m_folder);
        // A killed run may have left its "coming" and "wanted" behind, so they are removed even if this run had none.
        WantedFiles.Clear(m_folder);
        if (!beginsEarly && faults.IsEmpty) OnGameCanBegin?.Invoke();
        return new(dueJobs.Count - faults.Count, jobsByOutput.Count - dueJobs.Count,
            removed, [.. faults.Order()], stopwatch.Elapsed.TotalSeconds);

        void RunAll(IEnumerable<(Job Job, string Key)> jobsToRun) =>
            Parallel.ForEach(Partitioner.Create(jobsToRun, EnumerablePartitionerOptions.NoBuffering),
                new() { MaxDegreeOfParallelism = Environment.ProcessorCount },
                entry => RunJob(entry.Job, entry.Key, packedJobs, faults));
    }

    void RunJob(Job job, string key, PackedJobs packedJobs, ConcurrentBag<string> faults)
    {
        var stopwatch = Stopwatch.StartNew();
        var jobFolder = Path.Combine(UnfinishedFolder, key);
        try
        {
            if (!CopyFromOtherFolder(job, key, jobFolder))
            {
                var path = Path.Combine(jobFolder, job.Output);
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                job.Make(path);
                foreach (var file in job.Outputs)
                    if (!File.Exists(Path.Combine(jobFolder, file)))
                        throw new InvalidOperationException($"the job ended without making {file}");
                Containers.WrapFiles(jobFolder);
            }

            var madeFiles = Directory.GetFiles(jobFolder, "*", SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(jobFolder, file)).ToList();
            foreach (var file in madeFiles)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(GetFullPath(file))!);
                File.Move(Path.Combine(jobFolder, file), GetFullPath(file), overwrite: true);
            }
            packedJobs.Add(new(job.Output, key, (int)stopwatch.ElapsedMilliseconds,
                madeFiles.ToDictionary(file => file, file => ComputeFingerprint(GetFullPath(file)))));
        }
        catch (Exception e)
        {
            faults.Add($"{job.Output}: {e.Message}");
        }
    }

    bool CopyFromOtherFolder(Job job, string key, string jobFolder)
    {
        if (m_otherPackedJobs.GetValueOrDefault(job.Output) is not { } otherPackedJob || otherPackedJob.Key != key
            || !otherPackedJob.Files.All(file => IsSame(Path.Combine(otherFolder!, file.Key), file.Value)))
            return false;
        foreach (string file in otherPackedJob.Files.Keys)
        {
            string copy = Path.Combine(jobFolder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(Path.Combine(otherFolder!, file), copy);
            // A copy has the time of its original. With a new time, the manifest notices that the file has changed.
            File.SetLastWriteTimeUtc(copy, DateTime.UtcNow);
        }
        return true;
    }

    /// <summary>Deletes the files of jobs that are gone.</summary>
    int DeleteGone(PackedJobs packedJobs, Dictionary<string, Job> jobsByOutput)
    {
        var goneJobs = packedJobs.Entries.Where(packedJob => !jobsByOutput.ContainsKey(packedJob.Output)).ToList();
        foreach (var packedJob in goneJobs)
        {
            DeleteFiles(packedJob);
            packedJobs.Remove(packedJob.Output);
        }
        return goneJobs.Count;
    }

    void DeleteFiles(PackedJobs.Entry? packedJob)
    {
        foreach (var file in packedJob?.Files.Keys.Select(GetFullPath) ?? [])
            if (File.Exists(file)) File.Delete(file);
    }

    bool IsMade(PackedJobs.Entry? packedJob, string key) =>
        packedJob?.Key == key && packedJob.Files.All(file => IsSame(GetFullPath(file.Key), file.Value));

    /// <summary>Returns a checksum of all that a job depends on. It is the same in every copy of the project.</summary>
    string ComputeKey(Job job)
    {
        var text = new StringBuilder(Containers.Version).Append(job.Output).Append('\n').Append(job.Settings);
        foreach (var input in job.Inputs)
        {
            var state = m_inputHashes.GetOrAdd(input,
                static path => File.Exists(path) ? Hash(File.ReadAllBytes(path)) : "none");
            text.Append('\n').Append(Path.GetRelativePath(ProjectFolder.Root, input)).Append(' ').Append(state);
        }
        return Hash(Encoding.UTF8.GetBytes(text.ToString()));
    }

    static string Hash(byte[] content) => Convert.ToHexString(SHA256.HashData(content), 0, 12);

    string GetFullPath(string output) => Path.Combine(m_folder, output);

    /// <summary>Returns a file's length, time and hash, by which <see cref="IsSame"/> knows the file again.</summary>
    static string ComputeFingerprint(string path)
    {
        var file = new FileInfo(path);
        return $"{file.Length}-{file.LastWriteTimeUtc.Ticks}-{Hash(File.ReadAllBytes(path))}";
    }

    /// <summary>
    /// Whether a file is the one with this fingerprint. Its content is only read when its time differs, as in a copied
    /// folder. The file then gets its old time back, so that this happens once.
    /// </summary>
    static bool IsSame(string path, string fingerprint)
    {
        var file = new FileInfo(path);
        // Fingerprints from older versions have no hash.
        if (!file.Exists || fingerprint.Split('-') is not [var oldLength, var oldTicks, .. var oldHash]) return false;
        if (oldLength != $"{file.Length}") return false;
        if (oldTicks == $"{file.LastWriteTimeUtc.Ticks}") return true;
        if (oldHash is not [var hash] || hash != Hash(File.ReadAllBytes(path))) return false;
        file.LastWriteTimeUtc = new(long.Parse(oldTicks), DateTimeKind.Utc);
        return true;
    }
}
