namespace Quorel.Content.Tool;

/// <summary>
/// Notes about finished jobs in a file: what was packed, and from which state of its inputs. Every finished job adds a
/// line at once; the last line of a job counts.
/// </summary>
public sealed class PackedJobs : IDisposable
{
    /// <param name="Files">Size, time and checksum of each file that the job made.</param>
    public sealed record Entry(string Output, string Key, int Milliseconds, Dictionary<string, string> Files)
    {
        public string Line =>
            string.Join('\t',
                [Output, Key, Milliseconds.ToString(),
                    .. Files.SelectMany(file => new[] { file.Key, file.Value }), EndMark]) + "\n";
    }

    /// <summary>The last cell of each line. A line that was cut off when a run was killed lacks it.</summary>
    const string EndMark = ".";
    readonly Dictionary<string, Entry> m_entries;
    readonly StreamWriter m_file;

    /// <summary>Reads the notes from a file; there are none where nothing was packed.</summary>
    public static Dictionary<string, Entry> Read(string path)
    {
        var entries = new Dictionary<string, Entry>();
        if (File.Exists(path))
            foreach (var line in File.ReadLines(path).Select(line => line.Split('\t')))
                if (line is [var removedOutput, EndMark]) entries.Remove(removedOutput);
                else if (line is [var output, var key, var time, .. var files, EndMark])
                    entries[output] = new(output, key, int.Parse(time),
                        files.Chunk(2).ToDictionary(file => file[0], file => file[1]));
        return entries;
    }

    public PackedJobs(string path)
    {
        m_entries = Read(path);
        File.WriteAllText(path + ".new", string.Concat(m_entries.Values.Select(entry => entry.Line)));
        File.Move(path + ".new", path, overwrite: true);
        m_file = new(path, append: true) { AutoFlush = true };
    }

    public IReadOnlyCollection<Entry> Entries => m_entries.Values;

    public Entry? Find(string output)
    {
        lock (m_file) return m_entries.GetValueOrDefault(output);
    }

    public void Add(Entry entry)
    {
        lock (m_file)
        {
            m_entries[entry.Output] = entry;
            m_file.Write(entry.Line);
        }
    }

    /// <summary>Forgets a job that is gone.</summary>
    public void Remove(string output)
    {
        m_entries.Remove(output);
        m_file.Write($"{output}\t{EndMark}\n");
    }

    public void Dispose() => m_file.Dispose();
}
