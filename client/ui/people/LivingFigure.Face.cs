namespace Quorel.Ui.People;

// The figure's eyes, brows and mouth. New eyes always appear after a blink, so that nothing has to be faded.
public sealed partial class LivingFigure
{
    const float BlinkDuration = 0.1f;

    /// <summary>The part of each syllable for which the mouth is open.</summary>
    const float OpenMouthShare = 0.6f;

    /// <summary>The seconds for a syllable at a pace of 1.</summary>
    const float SyllableDuration = 0.15f;
    const float MinPace = 0.65f, MaxPace = 1.25f;

    /// <summary>The least seconds for which the eyes are shut when they change.</summary>
    const float MinBlinkDuration = 0.07f;

    /// <summary>How many blinks there are for each double one.</summary>
    const int BlinksPerDoubleBlink = 5;

    /// <summary>The seconds after which a voice that isn't heard yet no longer counts.</summary>
    const float MaxVoiceDelay = 1;

    /// <summary>The parts of the face that a move puts over the face of the spoken line.</summary>
    struct FaceParts
    {
        public string? Face, Eyes, Brows, Mouth, LookDirection;
    }

    [Authored] Sprite m_eyes = null!, m_brows = null!, m_mouth = null!;

    /// <summary>The eyes, brows and mouth for the line that the figure speaks; null for its usual ones.</summary>
    LivingBook.Face? m_faceOfLine;

    /// <summary>The parts of the face that the present move puts over the line's face.</summary>
    FaceParts m_faceOfMove;

    /// <summary>Where the figure looks: at "you", "left", "right", "up" or "down".</summary>
    string m_lookDirection = "you";

    /// <summary>The sprite of the eyes between two blinks.</summary>
    string m_shownEyes = "";

    /// <summary>The seconds for which the eyes stay shut; below 0 they are open again.</summary>
    float m_eyesShutTime;

    /// <summary>The seconds until the next blink.</summary>
    float m_blinkDelay = RandomBetween(min: 1, 4);

    /// <summary>Whether the eyes shut once more right after this blink.</summary>
    bool m_blinksTwice;

    /// <summary>The seconds since the spoken line began.</summary>
    float m_speechTime;
    float m_syllableDuration = SyllableDuration;
    int m_syllableCount;

    /// <summary>Tells whether the voice is heard now; null without a voice.</summary>
    Func<bool>? m_isVoicePlaying;

    /// <summary>Whether the voice of the spoken line has been heard yet.</summary>
    bool m_wasVoiceHeard;

    /// <summary>The name of the face for the spoken line; see <see cref="LivingBook.Faces"/>.</summary>
    public string Face
    {
        set
        {
            m_faceOfLine = Choreography.Faces.GetValueOrDefault(value);
            foreach (var follower in ChorusFollowers) follower.Face = value;
        }
    }

    /// <summary>
    /// Whether the figure speaks: as long as its voice lasts, or without a voice as long as the text would take.
    /// </summary>
    public bool IsSpeaking => m_wasVoiceHeard || m_speechTime < m_syllableCount * m_syllableDuration;

    /// <summary>Lets the figure say a text: its mouth opens at each syllable.</summary>
    /// <param name="isVoicePlaying">Tells whether the voice is heard now.</param>
    public void Speak(string text, string face, Func<bool>? isVoicePlaying = null)
    {
        Face = face;
        float pace = Math.Clamp(Choreography.Paces.GetValueOrDefault(m_charaId, 1), MinPace, MaxPace);
        Speak(CountSyllables(text), SyllableDuration / pace, isVoicePlaying);
        foreach (var follower in ChorusFollowers)
        {
            float slightlyOtherPace = RandomBetween(0.9f, 1.1f);
            follower.Speak(m_syllableCount, m_syllableDuration * slightlyOtherPace, isVoicePlaying);
        }
    }

    void Speak(int syllableCount, float syllableDuration, Func<bool>? isVoicePlaying)
    {
        m_speechTime = 0;
        m_syllableCount = syllableCount;
        m_syllableDuration = syllableDuration;
        m_isVoicePlaying = isVoicePlaying;
        m_wasVoiceHeard = false;
    }

    public void StopSpeaking()
    {
        EndSpeech();
        foreach (var follower in ChorusFollowers) follower.StopSpeaking();
    }

    void EndSpeech() => Speak(syllableCount: 0, SyllableDuration, isVoicePlaying: null);

    static int CountSyllables(string text)
    {
        int syllableCount = 0;
        bool isInVowels = false;
        foreach (char letter in text)
        {
            bool isVowel = "aeiouyAEIOUY".Contains(letter);
            if (isVowel && !isInVowels) syllableCount++;
            isInVowels = isVowel;
        }
        return syllableCount;
    }

    /// <summary>Applies the changes of the face that a move has made up to its present second.</summary>
    void ApplyFaceChanges(Motion<Limb> move, float moveTime)
    {
        if (m_onNoseMeetsScreen != null && moveTime >= ScreenHitTime)
        {
            m_onNoseMeetsScreen();
            m_onNoseMeetsScreen = null;
        }
        if (move.Looks.Length == 0) return;
        var oldFace = m_faceOfMove.Face;
        m_faceOfMove = default;
        bool hasFaceChanged = false;
        foreach (var look in move.Looks)
        {
            if (look.At > moveTime) break;
            switch (look.Part)
            {
                case "face":
                    bool returnsToFaceOfLine = look.Name == "own";
                    m_faceOfMove = new() { Face = returnsToFaceOfLine ? null : look.Name };
                    hasFaceChanged = true;
                    break;
                case "brows": m_faceOfMove.Brows = look.Name; break;
                case "mouth": m_faceOfMove.Mouth = look.Name; break;
                case "eyes" when IsLookDirection(look.Name):
                    m_faceOfMove.LookDirection = look.Name;
                    m_faceOfMove.Eyes = null;
                    break;
                case "eyes": m_faceOfMove.Eyes = look.Name; break;
            }
        }
        if (!hasFaceChanged) m_faceOfMove.Face = oldFace;

        static bool IsLookDirection(string name) => name is "you" or "left" or "right" or "up" or "down" or "ahead";
    }

    void ShowFace(float step)
    {
        if (m_hasOnlyOnePicture) return;
        string? faceOfMove = m_faceOfMove.Face;
        var face = faceOfMove != null ? Choreography.Faces.GetValueOrDefault(faceOfMove) : m_faceOfLine;
        string eyes = m_faceOfMove.Eyes ?? face?.Eyes ?? "open", mouth = m_faceOfMove.Mouth ?? face?.Mouth ?? "soft";
        m_brows.Name = Parts.GetSpriteName(m_picturePrefix, "brows", m_faceOfMove.Brows ?? face?.Brows ?? "even");

        m_eyesShutTime -= step;
        if (IsDue(ref m_blinkDelay, step, minDelay: 2.4f, maxDelay: 5.5f))
        {
            m_eyesShutTime = BlinkDuration;
            m_blinksTwice = Random.Shared.Next(BlinksPerDoubleBlink) == 0;
        }
        else if (m_blinksTwice && m_eyesShutTime is <= -BlinkDuration and > -2 * BlinkDuration)
        {
            // The eyes have been open again for as long as they were shut.
            m_eyesShutTime = BlinkDuration;
            m_blinksTwice = false;
        }
        bool areEyesOpen = eyes is not ("closed" or "arc" or "wince");
        string lookDirection = m_faceOfMove.LookDirection ?? m_lookDirection;
        string wantedEyes = areEyesOpen
            ? Parts.GetSpriteName(m_picturePrefix, "eyes", eyes, lookDirection)
            : Parts.GetSpriteName(m_picturePrefix, "eyes", eyes);
        if (m_shownEyes != wantedEyes)
        {
            bool blinksAtChange = m_shownEyes != "" && areEyesOpen;
            if (blinksAtChange) m_eyesShutTime = Math.Max(m_eyesShutTime, MinBlinkDuration);
            m_shownEyes = wantedEyes;
        }
        bool isBlinking = areEyesOpen && m_eyesShutTime > 0;
        string shutEyes = eyes == "smile" ? "arc" : "closed";
        m_eyes.Name = isBlinking ? Parts.GetSpriteName(m_picturePrefix, "eyes", shutEyes) : wantedEyes;

        m_speechTime += step;
        if (m_isVoicePlaying?.Invoke() is { } isHeard)
        {
            bool hasVoiceEnded = m_wasVoiceHeard && !isHeard;
            if (hasVoiceEnded) EndSpeech();
            else if (isHeard) m_wasVoiceHeard = true;
            else if (m_speechTime > MaxVoiceDelay) m_isVoicePlaying = null;
        }
        if (IsSpeaking)
        {
            bool isBetweenSyllables = m_speechTime % m_syllableDuration > OpenMouthShare * m_syllableDuration;
            string openMouth = eyes switch { "smile" => "grin", "narrow" => "grimace", _ => "oh" };
            mouth = isBetweenSyllables ? "rest" : openMouth;
        }
        m_mouth.Name = Parts.GetSpriteName(m_picturePrefix, "mouth", mouth);
    }

    /// <summary>Keeps the names of sprites, so that none is put together anew at every blink.</summary>
    static class Parts
    {
        static readonly Dictionary<(string PicturePrefix, string Part, string Kind, string LookDirection), string>
            s_names = [];

        public static string GetSpriteName(
            string picturePrefix, string part, string kind, string lookDirection = "ahead")
        {
            if (s_names.TryGetValue((picturePrefix, part, kind, lookDirection), out var name)) return name;
            return s_names[(picturePrefix, part, kind, lookDirection)] = lookDirection == "ahead"
                ? $"{picturePrefix}{part}.{kind}"
                : $"{picturePrefix}{part}.{kind}.{lookDirection}";
        }
    }
}
