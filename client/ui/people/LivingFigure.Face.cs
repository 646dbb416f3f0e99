namespace Quorel.Ui.People;

// Eyes, brows and mouth. New eyes always come behind a blink, so that nothing has to be faded.
public sealed partial class LivingFigure
{
    const float Blink = 0.1f, Syllable = 0.11f, Open = 0.6f;

    /// <summary>What a move puts on over the face of the line.</summary>
    struct Worn
    {
        public string? Face, Eyes, Brows, Mouth, Way;
    }

    [Authored] Sprite m_eyes = null!, m_brows = null!, m_mouth = null!;

    LivingBook.Face? m_own;
    string m_way = "you", m_shownEyes = "";
    Worn m_worn;
    float m_shut, m_toBlink = 3, m_spoken;
    int m_syllables;
    bool m_twice;

    /// <summary>The face of the line that is said; see <see cref="LivingBook.Faces"/>.</summary>
    public string Face { set => m_own = Book.Faces.GetValueOrDefault(value); }

    public bool IsSpeaking => m_spoken < m_syllables * Syllable;

    /// <summary>Says something: the mouth opens at each syllable.</summary>
    public void Speak(string text, string face)
    {
        Face = face;
        (m_spoken, m_syllables) = (0, SyllablesOf(text));
    }

    public void Hush() => m_syllables = 0;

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

    /// <summary>Takes over what the move says up to now.</summary>
    void Wear(LivingMove move, float second)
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
                case "eyes" when look.Name is "you" or "left" or "right" or "up" or "down" or "ahead": (m_worn.Way, m_worn.Eyes) = (look.Name, null); break;
                case "eyes": m_worn.Eyes = look.Name; break;
            }
        }
        if (!changed) m_worn.Face = face;
    }

    void ShowFace(float step)
    {
        if (m_row > 0) return;
        var face = m_worn.Face is { } worn ? Book.Faces.GetValueOrDefault(worn) : m_own;
        string eyes = m_worn.Eyes ?? face?.Eyes ?? "open", mouth = m_worn.Mouth ?? face?.Mouth ?? "soft";
        m_brows.Name = Parts.Of("brows", m_worn.Brows ?? face?.Brows ?? "even");

        m_shut -= step;
        if (Passed(ref m_toBlink, step, 2.4f, 5.5f))
        {
            m_shut = Blink;
            m_twice = Random.Shared.Next(5) == 0;
        }
        else if (m_shut is <= -Blink and > -2 * Blink && m_twice) (m_shut, m_twice) = (Blink, false);
        bool canShut = eyes is not ("closed" or "arc" or "wince");
        string wanted = canShut ? Parts.Of("eyes", eyes, m_worn.Way ?? m_way) : Parts.Of("eyes", eyes);
        if (m_shownEyes != wanted)
        {
            if (m_shownEyes != "" && canShut) m_shut = Math.Max(m_shut, 0.07f);
            m_shownEyes = wanted;
        }
        m_eyes.Name = m_shut > 0 && canShut ? Parts.Of("eyes", eyes == "smile" ? "arc" : "closed") : wanted;

        m_spoken += step;
        if (IsSpeaking) mouth = m_spoken % Syllable > Open * Syllable ? "rest" : eyes switch { "smile" => "grin", "narrow" => "grimace", _ => "oh" };
        m_mouth.Name = Parts.Of("mouth", mouth);
    }

    /// <summary>The names of sprites, so that none is written anew at every blink.</summary>
    static class Parts
    {
        static readonly Dictionary<(string, string, string), string> s_names = [];

        public static string Of(string part, string kind, string way = "ahead")
        {
            if (s_names.TryGetValue((part, kind, way), out var name)) return name;
            return s_names[(part, kind, way)] = way == "ahead" ? $"{part}.{kind}" : $"{part}.{kind}.{way}";
        }
    }
}
