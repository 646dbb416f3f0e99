namespace Quorel.Features.Lesson;

/// <summary>
/// Says "Full Steam!" in flags, which drop onto their line one after another. With each turn at full steam some flags
/// are blown off, and what is left is another word.
/// </summary>
public sealed class SignalFlags : Component
{
    /// <summary>
    /// The seconds between two flags, and the seconds in which a flag drops and in which it is blown off.
    /// </summary>
    const float FlagDelay = 0.05f, DropDuration = 0.22f, BlowOffDuration = 0.9f;

    /// <summary>The seconds until the first flag drops.</summary>
    const float FirstFlagDelay = 0.5f;

    /// <summary>The speed at which a flag is blown off, in units a second.</summary>
    static readonly Vector3 s_blowOffSpeed = new(-360, 240, 0);

    /// <summary>
    /// How much faster a flag that was blown off rises with each second, in units, and the degrees that it turns in a
    /// second.
    /// </summary>
    const float BlowOffAcceleration = 500, BlowTurnSpeed = 400;

    /// <summary>How a hanging flag flutters: the speed, and the degrees to both sides.</summary>
    const float FlutterSpeed = 3, FlutterDegrees = 4;

    /// <summary>The height above the line from which flags drop.</summary>
    const float DropHeight = 150;

    /// <summary>
    /// The letters of "FULL STEAM" that are left in each turn. Any other text, such as a translation, loses its last
    /// flags instead, some in each turn.
    /// </summary>
    static readonly string[] s_fullSteamLettersByTurn = ["FULLSTEAM", "FULLTEAM", "FULLTEA", "TEA", "TEA"];
    const int FlagsLostEachTurn = 2;

    [Authored] SceneObject[] m_flag = [];
    [Authored] Label[] m_letter = [];

    /// <summary>
    /// The seconds since each flag began to drop onto the line or to be blown off; below 0 the flag still waits.
    /// </summary>
    readonly float[] m_flagMoveTimes = new float[10];
    readonly bool[] m_isFlagHanging = new bool[10];
    int m_flagCount;

    /// <param name="turnsPassed">The number of turns at full steam that have passed when a lesson goes on: the flags
    /// that these turns have left hang there at once. -1 lets all flags come in, one after another.</param>
    public void Say(string text, int turnsPassed = -1)
    {
        m_flagCount = 0;
        foreach (char letter in text.ToUpperInvariant())
        {
            if (letter == ' ' || m_flagCount == m_flag.Length) continue;
            m_letter[m_flagCount].Text = letter.ToString();
            m_isFlagHanging[m_flagCount] = true;
            m_flagMoveTimes[m_flagCount] = -FirstFlagDelay - m_flagCount * FlagDelay;
            m_flagCount++;
        }
        if (turnsPassed > 1) BlowOffFlags(turnsPassed - 1);
        bool hangsAtOnce = turnsPassed >= 0;
        if (hangsAtOnce) Array.Fill(m_flagMoveTimes, BlowOffDuration);
        PlaceFlags();
    }

    /// <summary>Blows off the flags that fly away in a turn at full steam.</summary>
    /// <param name="turnIndex">The number of the turn at full steam, from 0.</param>
    public void BlowOffFlags(int turnIndex)
    {
        if (turnIndex >= s_fullSteamLettersByTurn.Length)
        {
            Clear();
            return;
        }
        string hangingText = string.Concat(Enumerable.Range(0, m_flagCount).Where(i => m_isFlagHanging[i])
            .Select(i => m_letter[i].Text));
        bool saysFullSteam = s_fullSteamLettersByTurn.Contains(hangingText.TrimEnd('!'));
        string lettersToKeep = s_fullSteamLettersByTurn[turnIndex];
        int nextKeptLetter = lettersToKeep.Length - 1;
        int blownOffCount = 0;
        // From the last flag to the first, so that of two flags with the same letter the later one stays.
        for (int i = m_flagCount - 1; i >= 0; i--)
        {
            if (!m_isFlagHanging[i]) continue;
            bool staysOnLine = saysFullSteam
                ? nextKeptLetter >= 0 && m_letter[i].Text[0] == lettersToKeep[nextKeptLetter]
                : blownOffCount == FlagsLostEachTurn;
            if (staysOnLine)
            {
                nextKeptLetter--;
                continue;
            }
            (m_isFlagHanging[i], m_flagMoveTimes[i]) = (false, 0);
            blownOffCount++;
        }
    }

    /// <summary>Blows off all flags that are left, one after another.</summary>
    public void Clear()
    {
        for (int i = 0; i < m_flagCount; i++)
        {
            float timeUntilBlownOff = i * FlagDelay;
            if (m_isFlagHanging[i]) (m_isFlagHanging[i], m_flagMoveTimes[i]) = (false, -timeUntilBlownOff);
        }
    }

    protected override void Tick(float step)
    {
        if (m_flagCount == 0) return;
        for (int i = 0; i < m_flagCount; i++) m_flagMoveTimes[i] += step;
        PlaceFlags();
    }

    void PlaceFlags()
    {
        for (int i = 0; i < m_flag.Length; i++)
        {
            float moveTime = i < m_flagCount ? m_flagMoveTimes[i] : 0;
            bool isVisible = i < m_flagCount && (m_isFlagHanging[i] ? moveTime > 0 : moveTime < BlowOffDuration);
            m_flag[i].Active = isVisible;
            if (!isVisible) continue;
            Vector3 position;
            float degrees;
            if (m_isFlagHanging[i])
            {
                float restOfDrop = MathF.Max(0, 1 - moveTime / DropDuration);
                position = new(0, DropHeight * restOfDrop * restOfDrop, 0);
                degrees = MathF.Sin(moveTime * FlutterSpeed + i) * FlutterDegrees;
            }
            else
            {
                float additionalRise = BlowOffAcceleration * moveTime * MathF.Abs(moveTime);
                position = s_blowOffSpeed * MathF.Max(0, moveTime) + new Vector3(0, additionalRise, 0);
                degrees = MathF.Max(0, moveTime) * BlowTurnSpeed;
            }
            m_flag[i].Position = position;
            m_flag[i].RotationDegrees = new(0, 0, degrees);
        }
    }
}
