namespace Quorel.Content.Sound;

/// <summary>Renders whole songs.</summary>
sealed partial class Studio
{
    /// <param name="LoopStart">Where the music goes back to from its end, in frames; 0 for a piece that ends.</param>
    /// <param name="Chorus">Where a preview of the song starts, in frames.</param>
    public sealed record Song(Stereo Sound, int LoopStart, int Chorus);

    /// <summary>
    /// Renders a song and, if it loops, the first 3 s of its repeat. These have the echo of the song's end, so that the
    /// jump back to the loop's start can't be heard.
    /// </summary>
    public Song Play(Score score)
    {
        var order = score.Form;
        int again = score.Loop is { } loop ? Array.IndexOf(order, loop) : order.Length;
        var performance = new Performance(orchestra, score, rate, order.Concat(order.Skip(again).Take(1)));
        var starts = performance.Starts;
        int length = Samples(starts[order.Length] + 3);
        var (dry, far) = (new Stereo(length), new Stereo(length));
        for (int i = 0; i < score.Players.Count; i++)
        {
            var player = score.Players[i];
            var notes = performance.Notes[i].Where(note => Samples(note.At) < length).ToList();
            float room = Signal.Gain(orchestra.Instruments[player.Instrument].Room);
            for (int voice = 0; voice < Math.Max(1, player.Who.Length); voice++)
            {
                var track = new float[length];
                foreach (var note in notes) AddNote(track, player, note, voice);
                double side = player.Who.Length == 0
                    ? player.Side
                    : player.Side + 25 * (voice - player.Who.Length / 2.0 + 0.5);
                dry.Add(0, track, side);
                far.Add(0, track, side, room);
            }
        }
        dry.Add(Room(far), 1);
        Level(dry, -20);
        if (score.Loop == null) dry = Ended(dry);
        return new(dry, score.Loop == null ? 0 : Samples(starts[again] + 3),
            Samples(starts[Array.IndexOf(order, score.Chorus)]));
    }

    /// <summary>Cuts a piece off where its last echo can't be heard any more.</summary>
    Stereo Ended(Stereo piece)
    {
        const float heard = 0.002f;
        int end = piece.Length;
        while (end > 0 && Math.Abs(piece.Left[end - 1]) < heard && Math.Abs(piece.Right[end - 1]) < heard) end--;
        piece = piece.Part(0, Math.Min(end + Samples(0.3), piece.Length));
        foreach (var side in new[] { piece.Left, piece.Right })
            for (int i = 0, fade = Samples(0.8); i < fade; i++) side[^(i + 1)] *= i / (float)fade;
        return piece;
    }

    void AddNote(float[] track, Musician player, Note note, int voice)
    {
        double force = Math.Clamp(note.Force + note.Loud / 60, 0.2, 1);
        float gain = Signal.Gain(player.Level + note.Loud);
        if (player.Who.Length > 0) // the consonant comes before the beat
            Signal.Add(track, Samples(note.At - 0.06), Sing(player.Who[voice], note, voice),
                gain / MathF.Sqrt(player.Who.Length));
        else if (note.Drum != null)
            Signal.Add(track, Samples(note.At), Drum(player.Instrument, note.Drum, force, note.Seed), gain);
        else
            Signal.Add(track, Samples(note.At),
                Tone(player.Instrument, note.Pitch, force, note.Span, note.Slide, note.Seed), gain);
    }
}
