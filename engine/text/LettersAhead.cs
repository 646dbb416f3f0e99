/*
 * Add queues a key for each picture that a text needs, and Work later looks these keys up in an
 * atlas, oldest first, until its time is spent.
 */
using System.Diagnostics;

namespace Quorel.Engine.Text;

/// <summary>Letters that will be seen soon, drawn a few in each frame.</summary>
sealed class LettersAhead
{
    const double MillisecondsAFrame = 2;
    readonly Queue<GlyphKey> m_waiting = [];

    public void Add(string text, FontWeight weight, float pixels, float outline)
    {
        pixels = GlyphKey.Even(pixels);
        byte around = GlyphKey.Quarters(outline);
        foreach (var letter in text.EnumerateRunes())
        {
            // With 4 phases and an outline, one letter queues 8 keys; without an outline, 4.
            int phases = GlyphKey.HasPhases(letter.Value, pixels) ? 4 : 1;
            for (byte phase = 0; phase < phases; phase++)
            {
                m_waiting.Enqueue(new(weight, letter.Value, pixels, 0, phase));
                if (around > 0) m_waiting.Enqueue(new(weight, letter.Value, pixels, around, phase));
            }
        }
    }

    public void Work(GlyphAtlas atlas)
    {
        if (m_waiting.Count == 0) return;
        long start = Stopwatch.GetTimestamp();
        // The clock is checked first, so no key is taken out and lost once time is up.
        while (Stopwatch.GetElapsedTime(start).TotalMilliseconds < MillisecondsAFrame && m_waiting.TryDequeue(out var key))
            // A full atlas is for what is seen now.
            if (atlas.Find(key) == null) m_waiting.Clear();
    }
}
