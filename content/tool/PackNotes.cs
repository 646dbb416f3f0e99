namespace Quorel.Content.Tool;

/// <summary>
/// Notes about finished jobs in a file: what was packed, and from which state of its inputs. Every finished job adds a
/// line at once; the last line of a job counts.
/// </summary>
public sealed class PackNotes : IDisposable
{
    /// <param name="Files">Size, time and checksum of each file that the job made.</param>
    public sealed record Note(string Output, string Key, int Milliseconds, Dictionary<string, string> Files)
    {
        public string Line =>
            string.Join('\t',
                [Output, Key, Milliseconds.ToString(),
                    .. Files.SelectMany(file => new[] { file.Key, file.Value }), EndMark]) + "\n";
    }

    /// <summary>The last cell of each line. A line that was cut off when a run was killed lacks it.</summary>
    const string EndMark = ".";
    readonly Dictionary<string, Note> m_notes;
    readonly StreamWriter m_file;

    /// <summary>Reads the notes from a file; there are none where nothing was packed.</summary>
    public static Dictionary<string, Note> Read(string path)
    {
        var notes = new Dictionary<string, Note>();
        if (File.Exists(path))
            foreach (var line in File.ReadLines(path).Select(line => line.Split('\t')))
                if (line is [var removedOutput, EndMark]) notes.Remove(removedOutput);
                else if (line is [var output, var key, var time, .. var files, EndMark])
                    notes[output] = new(output, key, int.Parse(time),
                        files.Chunk(2).ToDictionary(file => file[0], file => file[1]));
        return notes;
    }

    public PackNotes(string path)
    {
        m_notes = Read(path);
        File.WriteAllText(path + ".new", string.Concat(m_notes.Values.Select(note => note.Line)));
        File.Move(path + ".new", path, overwrite: true);
        m_file = new(path, append: true) { AutoFlush = true };
    }

    public IReadOnlyCollection<Note> Notes => m_notes.Values;

    public Note? Find(string output)
    {
        lock (m_file) return m_notes.GetValueOrDefault(output);
    }

    public void Add(Note note)
    {
        lock (m_file)
        {
            m_notes[note.Output] = note;
            m_file.Write(note.Line);
        }
    }

    /// <summary>Forgets a job that is gone.</summary>
    public void Remove(string output)
    {
        m_notes.Remove(output);
        m_file.Write($"{output}\t{EndMark}\n");
    }

    public void Dispose() => m_file.Dispose();
}
