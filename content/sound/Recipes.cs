using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorel.Content.Sound;

/// <summary>An instrument: a recorded one, a synthesised one with a slope, or a kit of drums.</summary>
sealed record Instrument
{
    /// <summary>By how many dB overtones sink with each octave, played softly and loudly.</summary>
    [JsonPropertyName("slope")]
    public double[]? OvertoneSlopes { get; init; }

    /// <summary>The layers of each drum, by the letter that stands for the drum in songs.</summary>
    [JsonPropertyName("kit")]
    public Dictionary<string, Layer[]>? Drums { get; init; }

    /// <summary>Bank, number and highest pitch of each recorded instrument that is used, from low to high.</summary>
    [JsonPropertyName("recorded")]
    public double[][]? RecordedPresets { get; init; }

    /// <summary>The lowest and the highest note, such as "c3".</summary>
    public string[]? Range { get; init; }

    /// <summary>Whether notes swell and sink while they are held, as when they are blown or bowed.</summary>
    [JsonPropertyName("held")]
    public bool IsHeld { get; init; }

    /// <summary>The frequency above which overtones are hardly heard.</summary>
    [JsonPropertyName("dark")]
    public double CutoffHertz { get; init; }

    /// <summary>Seconds in which a note dies away after its end.</summary>
    [JsonPropertyName("release")]
    public double? ReleaseSeconds { get; init; }

    /// <summary>Seconds from one note of a chord to its next.</summary>
    [JsonPropertyName("strum")]
    public double StrumDelay { get; init; }

    /// <summary>By how many dB even harmonics are louder; below 0 they are quieter.</summary>
    [JsonPropertyName("even")]
    public double EvenHarmonicLevel { get; init; }

    /// <summary>Ranges that are louder than the slope says: the middle in hz, dB, and the width in octaves.</summary>
    [JsonPropertyName("humps")]
    public double[][] LouderRanges { get; init; } = [];

    /// <summary>By how many cents each musician of a section is out of tune.</summary>
    [JsonPropertyName("reeds")]
    public double[] DetuningsInCents { get; init; } = [0];

    /// <summary>Seconds in which a note fades in.</summary>
    public double Attack { get; init; }

    /// <summary>The share of a note's brightness that goes after its beginning.</summary>
    [JsonPropertyName("bite")]
    public double FadingBrightness { get; init; }

    /// <summary>By how many dB a held note swells and sinks.</summary>
    public double Swell { get; init; } = 4;

    /// <summary>By which share each dB of loudness makes a held tone brighter.</summary>
    [JsonPropertyName("colour")]
    public double BrightnessPerDecibel { get; init; } = 0.22;

    /// <summary>By how many cents a note begins too low.</summary>
    [JsonPropertyName("scoop")]
    public double ScoopCents { get; init; }

    /// <summary>The vibrato's speed, its depth in cents, and the seconds until it begins.</summary>
    public double[] Vibrato { get; init; } = [5, 0, 0];

    /// <summary>The noise of the air: hz, width, dB.</summary>
    public double[]? Breath { get; init; }

    /// <summary>By how many dB the instrument is louder than as it is recorded or synthesised.</summary>
    public double Level { get; init; }

    /// <summary>How much of the hall's echo is heard, in dB.</summary>
    [JsonPropertyName("room")]
    public double EchoLevel { get; init; }

    /// <summary>Returns the recorded instrument that plays a pitch.</summary>
    public (int Bank, int Program) FindPreset(double pitch)
    {
        var preset =
            RecordedPresets!.First(candidate => candidate is [_, _, var highestPitch] && pitch <= highestPitch);
        return ((int)preset[0], (int)preset[1]);
    }
}

/// <summary>A part of an effect: bells, a tone, noise, notes or speech, once or many times.</summary>
sealed record Layer
{
    /// <summary>Sines that die away, each by its frequency in hz, its level in dB and its seconds.</summary>
    [JsonPropertyName("ring")]
    public double[][]? FadingSines { get; init; }

    /// <summary>The pitch of a tone in hz, over its time.</summary>
    [JsonConverter(typeof(CurveReader))]
    public double[]? Tone { get; init; }

    /// <summary>The middle of a band of noise in hz, over its time.</summary>
    [JsonConverter(typeof(CurveReader))]
    public double[]? Noise { get; init; }

    /// <summary>A recorded drum: bank, number, key.</summary>
    [JsonPropertyName("struck")]
    public double[]? RecordedDrum { get; init; }

    /// <summary>A bar of notes for the instrument, written as in a song.</summary>
    public string? Notes { get; init; }
    [JsonPropertyName("on")] public string? Instrument { get; init; }
    [JsonPropertyName("say")] public string? SpokenText { get; init; }

    /// <summary>The first name of the person who says the text.</summary>
    [JsonPropertyName("who")]
    public string? Speaker { get; init; }

    /// <summary>How long the layer sounds.</summary>
    public double Seconds { get; init; }

    /// <summary>The width of a band of noise, relative to its frequency.</summary>
    public double Width { get; init; } = 1;

    /// <summary>By how many dB the harmonics of a tone sink with each octave; null for a tone without any.</summary>
    [JsonPropertyName("edge")]
    public double? HarmonicSlope { get; init; }

    /// <summary>The loudness in dB, over the layer's time.</summary>
    [JsonPropertyName("loud"), JsonConverter(typeof(CurveReader))]
    public double[]? Volumes { get; init; }

    /// <summary>Seconds in which the layer fades in.</summary>
    public double Attack { get; init; } = 0.002;

    /// <summary>Seconds from the effect's beginning to the layer's.</summary>
    [JsonPropertyName("at")]
    public double StartTime { get; init; }

    /// <summary>The loudness in dB.</summary>
    public double Level { get; init; }

    /// <summary>Where the layer is heard, from -100, left, to 100, right.</summary>
    [JsonPropertyName("place")]
    public double Pan { get; init; }

    /// <summary>How many times the layer is heard in the effect.</summary>
    [JsonPropertyName("times")]
    public int Count { get; init; } = 1;

    /// <summary>Seconds from one repetition of the layer to the next.</summary>
    [JsonPropertyName("every")]
    public double Interval { get; init; }

    /// <summary>The most seconds by which each repetition of the layer comes later, at random.</summary>
    [JsonPropertyName("over")]
    public double ScatterSeconds { get; init; }

    /// <summary>By how many semitones the repetitions of the layer differ.</summary>
    [JsonPropertyName("vary")]
    public double PitchVariation { get; init; }

    /// <summary>By how many dB the repetitions of the layer differ.</summary>
    [JsonPropertyName("uneven")]
    public double LevelVariation { get; init; }

    /// <summary>How far from its place the layer may be heard, to both sides.</summary>
    [JsonPropertyName("wide")]
    public double PanWidth { get; init; }

    /// <summary>The loudness in dB from the layer's first repetition to its last.</summary>
    [JsonPropertyName("course"), JsonConverter(typeof(CurveReader))]
    public double[] LevelCourse { get; init; } = [0];
}

/// <summary>A sound effect: its layers, and its kind, which sets the loudness.</summary>
/// <param name="EchoLevel">How much of the hall's echo is heard, in dB; null for as much as is usual for the
/// kind.</param>
/// <param name="LoopSeconds">The seconds after which an endless effect repeats; null for one that ends.</param>
sealed record Effect(string Kind, Layer[] Layers,
    [property: JsonPropertyName("room")] double? EchoLevel, [property: JsonPropertyName("loop")] double? LoopSeconds);

/// <summary>How a person speaks. What voices.json doesn't set is as usual.</summary>
sealed record Voice
{
    /// <summary>The pitch of the voice in hz; 0 for somebody who holds up signs instead.</summary>
    [JsonPropertyName("pitch")]
    public double Hertz { get; init; }

    /// <summary>How quickly the person speaks; 1 is usual.</summary>
    public double Pace { get; init; }

    /// <summary>
    /// By how many semitones the voice is shifted, so that it differs from another person's with the same pitch.
    /// </summary>
    [JsonPropertyName("shift")]
    public double SemitoneShift { get; init; }

    /// <summary>The size of the throat: 0.8 is large, 1.25 small.</summary>
    [JsonPropertyName("bright")]
    public double Brightness { get; init; }

    /// <summary>How dull the voice is; 1 is usual.</summary>
    [JsonPropertyName("soft")]
    public double Softness { get; init; }

    /// <summary>The air in the voice, in dB.</summary>
    public double Breath { get; init; }

    /// <summary>The gravel in the voice, from 0 to 1.</summary>
    [JsonPropertyName("rough")]
    public double Roughness { get; init; }

    /// <summary>By how many semitones the pitch sinks through a sentence; below 0 it rises.</summary>
    [JsonPropertyName("lilt")]
    public double PitchFall { get; init; }

    /// <summary>The part of each syllable's time that is a gap.</summary>
    [JsonPropertyName("clip")]
    public double GapShare { get; init; }

    /// <summary>The depth of the vibrato, as a share of the pitch.</summary>
    [JsonPropertyName("sway")]
    public double VibratoDepth { get; init; }

    /// <summary>How long the pauses are; 1 is usual.</summary>
    [JsonPropertyName("rest")]
    public double PauseFactor { get; init; }

    /// <summary>How much longer than others the last syllable of a sentence is.</summary>
    [JsonPropertyName("last")]
    public double LastSyllableFactor { get; init; }

    /// <summary>The punctuation mark whose melody the person uses for sentences that end in a full stop.</summary>
    [JsonPropertyName("end")]
    public string? UsualEnding { get; init; }

    /// <summary>The frequency that a loudspeaker lets through; null for a voice without a loudspeaker.</summary>
    [JsonPropertyName("speaker")]
    public double? LoudspeakerHertz { get; init; }

    /// <summary>The number of people who speak together; 0 for a single person.</summary>
    [JsonPropertyName("crowd")]
    public int CrowdSize { get; init; }
}

/// <summary>Reads a curve: a list of numbers, or a single number for a curve that stays there.</summary>
sealed class CurveReader : JsonConverter<double[]>
{
    public override double[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.Number
            ? [reader.GetDouble()]
            : JsonSerializer.Deserialize<double[]>(ref reader)!;

    public override void Write(Utf8JsonWriter writer, double[] value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
