using System.Text.Json;
using System.Text.Json.Nodes;

namespace Quorel.Content.Sound;

/// <summary>All that sounds are made from: instruments, effects and people's voices. It never changes.</summary>
sealed class Orchestra
{
    static readonly JsonSerializerOptions s_json = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };
    readonly string m_folder;

    public Orchestra(string contentFolder)
    {
        m_folder = Path.Combine(contentFolder, "sound");
        Recordings = new(() => new(GetRecordingsPath(contentFolder)));
        Instruments = Read<Dictionary<string, Instrument>>("instruments.json");
        Effects = Read<Dictionary<string, Effect>>("effects.json");
        var voices = JsonNode.Parse(File.ReadAllText(Path.Combine(m_folder, "voices.json")))!;
        Vowels = voices["vowels"].Deserialize<Dictionary<char, double[]>>()!;
        EndingMelodies = voices["endings"].Deserialize<Dictionary<string, double[]>>()!;
        Hisses = voices["consonants"].Deserialize<Dictionary<char, double[]>>()!;
        People = ReadPeople(voices,
            JsonNode.Parse(File.ReadAllText(Path.Combine(contentFolder, "world", "actors.json")))!);
    }

    /// <summary>Returns the path of the file with the recorded instruments.</summary>
    public static string GetRecordingsPath(string contentFolder) => Path.Combine(contentFolder, "sound", "band.sf2");

    public IReadOnlyDictionary<string, Instrument> Instruments { get; }
    public Lazy<Recordings> Recordings { get; }

    /// <summary>All keys of the recordings that instruments and drums may play.</summary>
    public IEnumerable<(string Instrument, int Bank, int Program, int Key)> NotesWithRecording
    {
        get
        {
            foreach (var (name, instrument) in Instruments)
            {
                if (instrument is { RecordedPresets: not null, Range: [var lowest, var highest] })
                    for (int key = Chords.ParsePitch(lowest); key <= Chords.ParsePitch(highest); key++)
                    {
                        var (bank, program) = instrument.FindPreset(key);
                        yield return (name, bank, program, key);
                    }
                foreach (var layer in instrument.Drums?.Values.SelectMany(layers => layers) ?? [])
                    if (layer.RecordedDrum is [var drumBank, var drumProgram, var drumKey])
                        yield return (name, (int)drumBank, (int)drumProgram, (int)drumKey);
            }
        }
    }

    public IReadOnlyDictionary<string, Effect> Effects { get; }

    /// <summary>The four resonances of the throat for each vowel, in hz.</summary>
    public IReadOnlyDictionary<char, double[]> Vowels { get; }

    /// <summary>Consonants that are a noise: hz, seconds, dB.</summary>
    public IReadOnlyDictionary<char, double[]> Hisses { get; }

    /// <summary>The melody of a line's last syllable in semitones, by the punctuation mark after it.</summary>
    public IReadOnlyDictionary<string, double[]> EndingMelodies { get; }
    public IReadOnlyDictionary<string, Voice> People { get; }

    /// <summary>All voices as text, for the settings of jobs, which run again when a voice changes.</summary>
    public string VoiceSettings => string.Join('\n', People);

    /// <exception cref="InvalidDataException">The song can't be played.</exception>
    public Score ReadScore(string song)
    {
        var faults = Faults(song).ToList();
        return faults.Count == 0
            ? Sound.Score.Read(File.ReadAllLines(PathOf(song)))
            : throw new InvalidDataException(string.Join("\n  ", faults));
    }

    public IEnumerable<string> Faults(string song) =>
        File.Exists(PathOf(song)) ? SongFaults.Of(song, File.ReadAllLines(PathOf(song)), this)
            : [$"sound/songs/{song}.txt is missing"];

    string PathOf(string song) => Path.Combine(m_folder, "songs", song + ".txt");

    T Read<T>(string name) => JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(m_folder, name)), s_json)!;

    static Dictionary<string, Voice> ReadPeople(JsonNode voices, JsonNode actors)
    {
        var people = new Dictionary<string, Voice>();
        foreach (var actor in actors["actors"]!.AsArray().Concat(actors["house"]!.AsArray())
            .Concat(actors["rivals"]!["members"]!.AsArray()).Concat(actors["town"]!.AsArray()))
        {
            var name = actor!["first"]!.GetValue<string>();
            var voice = voices["usual"]!.DeepClone().AsObject();
            foreach (var overrides in new[] { actor["voice"], voices["people"]![name] })
                foreach (var (key, setting) in overrides?.AsObject() ?? []) voice[key] = setting?.DeepClone();
            people[name] = voice.Deserialize<Voice>(s_json)!;
        }
        return people;
    }
}
