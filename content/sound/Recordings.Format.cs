namespace Quorel.Content.Sound;

// How a SoundFont numbers its settings, and at which byte of a header each of its values stands.
sealed partial class Recordings
{
    enum Setting
    {
        StartOffset, EndOffset, LoopStartOffset, LoopEndOffset, Cutoff = 8,
        Attack = 34, Hold, Decay, Sustain, Release, DecayByKey = 40,
        Instrument = 41, Keys = 43, Velocities = 44, Attenuation = 48, Semitones = 51, Cents = 52, Sample = 53,
        LoopMode = 54, RootKey = 58,
    }

    /// <summary>The names of the parts of which a SoundFont consists.</summary>
    static class Chunk
    {
        public const string Samples = "smpl", SampleHeaders = "shdr",
            ProgramHeaders = "phdr", ProgramZones = "pbag", ProgramSettings = "pgen",
            InstrumentHeaders = "inst", InstrumentZones = "ibag", InstrumentSettings = "igen";
    }

    static class ProgramHeader
    {
        public const int Number = 20, Bank = 22, FirstZone = 24, Size = 38;
    }

    static class InstrumentHeader
    {
        public const int FirstZone = 20, Size = 22;
    }

    static class SampleHeader
    {
        public const int Start = 20, End = 24, LoopStart = 28, LoopEnd = 32, Rate = 36, RootKey = 40,
            PitchCorrection = 41, Type = 44, Size = 46;
    }
}
