namespace Quorel.Content.Tool;

/// <summary>What was packed, from which state of its inputs. Every finished file adds a line at once; the last line of a file counts.</summary>
public sealed class PackNotes : IDisposable
{
    public sealed record Note(string Output, string Key, string Made, int Milliseconds)
    {
        public string Line => $"{Output}\t{Key}\t{Made}\t{Milliseconds}\t.\n";
    }

    readonly Dictionary<string, Note> m_notes = [];
    readonly StreamWriter m_file;

    public PackNotes(string path)
    {
        // a line cut off by a killed run lacks its last field
        if (File.Exists(path))
            foreach (var line in File.ReadLines(path))
                if (line.Split('\t') is [var output, var key, var made, var time, "."]) m_notes[output] = new(output, key, made, int.Parse(time));

        File.WriteAllText(path + ".new", string.Concat(m_notes.Values.Select(note => note.Line)));
        File.Move(path + ".new", path, overwrite: true);
        m_file = new(path, append: true) { AutoFlush = true };
    }

    public IReadOnlyCollection<Note> All => m_notes.Values;

    public Note? Find(string output) => m_notes.GetValueOrDefault(output);

    public void Add(Note note)
    {
        lock (m_file)
        {
            m_notes[note.Output] = note;
            m_file.Write(note.Line);
        }
    }

    /// <summary>Forgets a file that was deleted; the next run leaves its line out.</summary>
    public void Remove(string output) => m_notes.Remove(output);

    public void Dispose() => m_file.Dispose();
}
