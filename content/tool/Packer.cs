/*
 * Compares each job with its note: a job is due when its key or the stamp of its output differs
 * from what was noted. Run first removes jobs that are no longer wanted, then lists the due ones,
 * and only then makes them in parallel through Make, which turns a job's exception into a fault
 * line so that the others go on.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Quorel.Content.Tool;

/// <summary>
/// Runs jobs side by side, but only those whose inputs or settings changed. Every file is written under another name and moved into
/// place when it is whole, and noted only then: a run that was killed goes on where it stopped.
/// </summary>
public sealed class Packer(string folder)
{
    const string Unfinished = ".unfinished";
    readonly string m_folder = Path.GetFullPath(folder);
    /// <summary>
    /// Stamps of inputs, kept for the life of this object, so jobs that share an input read it from
    /// disk once.
    /// </summary>
    readonly ConcurrentDictionary<string, string> m_stamps = new();

    public PackReport Run(IEnumerable<Job> jobs)
    {
        var watch = Stopwatch.StartNew();
        Directory.CreateDirectory(m_folder);
        using var notes = new PackNotes(Path.Combine(m_folder, "packed.tsv"));

        var wanted = new Dictionary<string, Job>();
        foreach (var job in jobs)
            if (!wanted.TryAdd(job.Output, job)) throw new InvalidOperationException($"Two jobs make {job.Output}: give one another name.");
        int removed = Remove(notes, wanted);

        // the longest first, so that no core waits for one at the end
        var due = wanted.Values.Select(job => (Job: job, Key: Key(job))).Where(one => !IsMade(notes, one.Job, one.Key))
            .OrderByDescending(one => notes.Find(one.Job.Output)?.Milliseconds ?? int.MaxValue).ToList();
        // A failed job adds one line, so 10 due jobs with 2 faults count as 8 made.
        var faults = new ConcurrentBag<string>();
        // Without buffering a thread takes one job at a time. In chunks, one thread could get
        // several of the long jobs at the front.
        Parallel.ForEach(Partitioner.Create(due, EnumerablePartitionerOptions.NoBuffering), one => Make(one.Job, one.Key, notes, faults));
        return new(due.Count - faults.Count, wanted.Count - due.Count, removed, [.. faults.Order()], watch.Elapsed.TotalSeconds);
    }

    void Make(Job job, string key, PackNotes notes, ConcurrentBag<string> faults)
    {
        var path = FullPath(job.Output);
        var watch = Stopwatch.StartNew();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            job.Make(path + Unfinished);
            File.Move(path + Unfinished, path, overwrite: true);
            notes.Add(new(job.Output, key, Stamp(path), (int)watch.ElapsedMilliseconds));
        }
        catch (Exception e)
        {
            File.Delete(path + Unfinished);
            faults.Add($"{job.Output}: {e.Message}");
        }
    }

    /// <summary>Files of jobs that are gone.</summary>
    int Remove(PackNotes notes, Dictionary<string, Job> wanted)
    {
        int removed = 0;
        // ToList copies the matches first, because the loop removes notes while it runs.
        foreach (var note in notes.All.Where(note => !wanted.ContainsKey(note.Output)).ToList())
        {
            File.Delete(FullPath(note.Output));
            notes.Remove(note.Output);
            removed++;
        }
        return removed;
    }

    /// <summary>
    /// A deleted output has the stamp "none", which matches no stamp of a finished file, so its job
    /// is due again.
    /// </summary>
    bool IsMade(PackNotes notes, Job job, string key) =>
        notes.Find(job.Output) is { } note && note.Key == key && note.Made == Stamp(FullPath(job.Output));

    string Key(Job job)
    {
        var text = new StringBuilder(job.Settings);
        foreach (var input in job.Inputs) text.Append('\n').Append(input).Append(' ').Append(m_stamps.GetOrAdd(input, Stamp));
        // Keeps 12 of the hash's 32 bytes, which are 24 hex digits.
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())), 0, 12);
    }

    string FullPath(string output) => Path.Combine(m_folder, output);

    static string Stamp(string path)
    {
        var file = new FileInfo(path);
        return file.Exists ? $"{file.Length}-{file.LastWriteTimeUtc.Ticks}" : "none";
    }
}
