namespace Quorel.Ui.People;

// The figure's eyes, brows and mouth. New eyes always appear after a blink, so that nothing has to be faded.
public sealed partial class LivingFigure
{
    const float Blink = 0.1f, Open = 0.6f;

    /// <summary>
    /// The seconds for a syllable at a pace of 1, the slowest and the quickest pace, and the seconds after which a
    /// voice that isn't heard yet no longer counts.
    /// </summary>
    const float Syllable = 0.15f, Slowest = 0.65f, Quickest = 1.25f, LatestVoice = 1;

    /// <summary>The parts of the face that a move puts over the face of the spoken line.</summary>
    struct Worn
    {
        public string? Face, Eyes, Brows, Mouth, Way;
    }

    [Authored] Sprite m_eyes = null!, m_brows = null!, m_mouth = null!;

    /// <summary>The face of the spoken line, and what a move puts over it.</summary>
    LivingBook.Face? m_own;
    Worn m_worn;

    /// <summary>Where the figure looks, and the sprite of the eyes between two blinks.</summary>
    string m_way = "you", m_shownEyes = "";

    /// <summary>The seconds for which the eyes stay shut, and until the next blink. Some blinks come twice.</summary>
    float m_shut, m_toBlink = Between(1, 4);
    bool m_twice;

    /// <summary>Seconds since the line began, how many syllables it has, and seconds for each.</summary>
    float m_spoken, m_beatOfSpeech = Syllable;
    int m_syllables;

    /// <summary>
    /// Tells whether the voice is heard now. <see cref="m_isHeard"/> is whether it has been heard yet.
    /// </summary>
    Func<bool>? m_sounds;
    bool m_isHeard;

    /// <summary>The name of the face for the spoken line; see <see cref="LivingBook.Faces"/>.</summary>
    public string Face
    {
        set
        {
            m_own = Book.Faces.GetValueOrDefault(value);
            foreach (var other in Followers) other.Face = value;
        }
    }

    /// <summary>
    /// Whether the figure speaks: as long as its voice lasts, or without a voice as long as the text would take.
    /// </summary>
    public bool IsSpeaking => m_isHeard || m_spoken < m_syllables * m_beatOfSpeech;

    /// <summary>Lets the figure say a text: its mouth opens at each syllable.</summary>
    /// <param name="sounds">Tells whether the voice is heard now.</param>
    public void Speak(string text, string face, Func<bool>? sounds = null)
    {
        Face = face;
        Speak(SyllablesOf(text), Syllable / Math.Clamp(Book.Paces.GetValueOrDefault(m_who, 1), Slowest, Quickest),
            sounds);
        foreach (var other in Followers)
            other.Speak(m_syllables, m_beatOfSpeech * (0.9f + 0.2f * Random.Shared.NextSingle()), sounds);
    }

    void Speak(int syllables, float beat, Func<bool>? sounds) =>
        (m_spoken, m_syllables, m_beatOfSpeech, m_sounds, m_isHeard) = (0, syllables, beat, sounds, false);

    public void Hush()
    {
        Speak(0, Syllable, null);
        foreach (var other in Followers) other.Hush();
    }

    static int SyllablesOf(string text)
    {
        int count = 0;
        bool within = false;
        foreach (char letter in text)
        {
            bool vowel = "aeiouyAEIOUY".Contains(letter);
            if (vowel && !within) count++;
            within = vowel;
        }
        return count;
    }

    /// <summary>Puts on the parts of the face that a move has named up to a second.</summary>
    void Wear(Motion<Limb> move, float second)
    {
        if (m_knocked != null && second >= Glass)
        {
            m_knocked();
            m_knocked = null;
        }
        if (move.Looks.Length == 0) return;
        var face = m_worn.Face;
        m_worn = default;
        bool changed = false;
        foreach (var look in move.Looks)
        {
            if (look.At > second) break;
            switch (look.Part)
            {
                case "face": (m_worn, changed) = (new() { Face = look.Name == "own" ? null : look.Name }, true); break;
                case "brows": m_worn.Brows = look.Name; break;
                case "mouth": m_worn.Mouth = look.Name; break;
                case "eyes" when look.Name is "you" or "left" or "right" or "up" or "down" or "ahead":
                    (m_worn.Way, m_worn.Eyes) = (look.Name, null);
                    break;
                case "eyes": m_worn.Eyes = look.Name; break;
            }
        }
        if (!changed) m_worn.Face = face;
    }

    void ShowFace(float step)
    {
        if (m_isWhole) return;
        var face = m_worn.Face is { } worn ? Book.Faces.GetValueOrDefault(worn) : m_own;
        string eyes = m_worn.Eyes ?? face?.Eyes ?? "open", mouth = m_worn.Mouth ?? face?.Mouth ?? "soft";
        m_brows.Name = Parts.Of(m_mark, "brows", m_worn.Brows ?? face?.Brows ?? "even");

        m_shut -= step;
        if (Passed(ref m_toBlink, step, 2.4f, 5.5f))
        {
            m_shut = Blink;
            m_twice = Random.Shared.Next(5) == 0;
        }
        else if (m_shut is <= -Blink and > -2 * Blink && m_twice) (m_shut, m_twice) = (Blink, false);
        bool canShut = eyes is not ("closed" or "arc" or "wince");
        string wanted = canShut ? Parts.Of(m_mark, "eyes", eyes, m_worn.Way ?? m_way) : Parts.Of(m_mark, "eyes", eyes);
        if (m_shownEyes != wanted)
        {
            if (m_shownEyes != "" && canShut) m_shut = Math.Max(m_shut, 0.07f);
            m_shownEyes = wanted;
        }
        m_eyes.Name = m_shut > 0 && canShut ? Parts.Of(m_mark, "eyes", eyes == "smile" ? "arc" : "closed") : wanted;

        m_spoken += step;
        if (m_sounds?.Invoke() is { } heard)
        {
            if (m_isHeard && !heard) Speak(0, Syllable, null);
            else if (heard) m_isHeard = true;
            else if (m_spoken > LatestVoice) m_sounds = null;
        }
        if (IsSpeaking)
            mouth = m_spoken % m_beatOfSpeech > Open * m_beatOfSpeech
                ? "rest"
                : eyes switch { "smile" => "grin", "narrow" => "grimace", _ => "oh" };
        m_mouth.Name = Parts.Of(m_mark, "mouth", mouth);
    }

    /// <summary>Keeps the names of sprites, so that none is put together anew at every blink.</summary>
    static class Parts
    {
        static readonly Dictionary<(string, string, string, string), string> s_names = [];

        public static string Of(string mark, string part, string kind, string way = "ahead")
        {
            if (s_names.TryGetValue((mark, part, kind, way), out var name)) return name;
            return s_names[(mark, part, kind, way)] = way == "ahead"
                ? $"{mark}{part}.{kind}"
                : $"{mark}{part}.{kind}.{way}";
        }
    }
}
