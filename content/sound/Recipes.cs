using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorel.Content.Sound;

/// <summary>An instrument: a recorded one, a synthesised one with a slope, or a kit of drums.</summary>
sealed record Instrument
{
    /// <summary>By how many dB overtones sink with each octave, played softly and loudly.</summary>
    public double[]? Slope { get; init; }
    public Dictionary<string, Layer[]>? Kit { get; init; }

    /// <summary>Bank, number and highest pitch of each recorded instrument that is used, from low to high.</summary>
    public double[][]? Recorded { get; init; }

    /// <summary>The lowest and the highest note, such as "c3".</summary>
    public string[]? Range { get; init; }

    /// <summary>Whether notes swell and sink while they are held, as when they are blown or bowed.</summary>
    public bool Held { get; init; }
    public double Dark { get; init; }
    public double? Release { get; init; }
    public double Strum { get; init; }
    public double Even { get; init; }
    public double[][] Humps { get; init; } = [];
    public double[] Reeds { get; init; } = [0];
    public double Attack { get; init; }
    public double Bite { get; init; }

    /// <summary>By how many dB a held note swells and sinks.</summary>
    public double Swell { get; init; } = 4;

    /// <summary>By which share each dB of loudness makes a held tone brighter.</summary>
    public double Colour { get; init; } = 0.22;
    public double Scoop { get; init; }
    public double[] Vibrato { get; init; } = [5, 0, 0];
    public double[]? Breath { get; init; }
    public double Level { get; init; }
    public double Room { get; init; }
}

/// <summary>A part of an effect: bells, a tone, noise, notes or speech, once or many times.</summary>
sealed record Layer
{
    public double[][]? Ring { get; init; }
    [JsonConverter(typeof(CurveReader))] public double[]? Tone { get; init; }
    [JsonConverter(typeof(CurveReader))] public double[]? Noise { get; init; }

    /// <summary>A recorded drum: bank, number, key.</summary>
    public double[]? Struck { get; init; }
    public string? Notes { get; init; }
    public string? On { get; init; }
    public string? Say { get; init; }
    public string? Who { get; init; }
    public double Seconds { get; init; }
    public double Width { get; init; } = 1;
    public double? Edge { get; init; }
    [JsonConverter(typeof(CurveReader))] public double[]? Loud { get; init; }
    public double Attack { get; init; } = 0.002;
    public double At { get; init; }
    public double Level { get; init; }
    public double Place { get; init; }
    public int Times { get; init; } = 1;
    public double Every { get; init; }
    public double Over { get; init; }
    public double Vary { get; init; }
    public double Uneven { get; init; }
    public double Wide { get; init; }
    [JsonConverter(typeof(CurveReader))] public double[] Course { get; init; } = [0];
}

sealed record Effect(string Kind, Layer[] Layers, double? Room, double? Loop);

/// <summary>How a person speaks, with the pitch in hz. What voices.json doesn't set is as usual.</summary>
sealed record Voice
{
    public double Pitch { get; init; }
    public double Pace { get; init; }
    public double Shift { get; init; }
    public double Bright { get; init; }
    public double Soft { get; init; }
    public double Breath { get; init; }
    public double Rough { get; init; }
    public double Lilt { get; init; }
    public double Clip { get; init; }
    public double Sway { get; init; }
    public double Rest { get; init; }
    public double Last { get; init; }
    public string? End { get; init; }
    public double? Speaker { get; init; }
    public int Crowd { get; init; }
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
