using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorel.Content.Sound;

/// <summary>An instrument: a recorded one, one drawn by its slope, or a kit of drums.</summary>
sealed record Instrument
{
    /// <summary>dB an octave, played softly and loudly.</summary>
    public double[]? Slope { get; init; }
    public Dictionary<string, Layer[]>? Kit { get; init; }

    /// <summary>Bank, number and highest pitch of recorded instruments, from low to high.</summary>
    public double[][]? Recorded { get; init; }

    /// <summary>Its lowest and its highest note.</summary>
    public string[]? Range { get; init; }

    /// <summary>Whether a recorded note swells and sinks as long as somebody blows or bows it.</summary>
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

    /// <summary>How much of the loud turn each dB brings in.</summary>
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

/// <summary>How somebody sounds. The pitch in hz; what isn't said of a person is as usual.</summary>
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

/// <summary>A single number stands for a curve that stays there.</summary>
sealed class CurveReader : JsonConverter<double[]>
{
    public override double[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.Number
            ? [reader.GetDouble()]
            : JsonSerializer.Deserialize<double[]>(ref reader)!;

    public override void Write(Utf8JsonWriter writer, double[] value, JsonSerializerOptions options) =>
        throw new NotSupportedException();
}
