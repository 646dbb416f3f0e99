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
    const float FlagDelay = 0.05f, DropDuration = 0.22f, BlowDuration = 0.9f;

    /// <summary>The seconds until the first flag drops.</summary>
    const float FirstFlagDelay = 0.5f;

    /// <summary>The speed at which a flag is blown off, in units a second.</summary>
    static readonly Vector3 s_blowSpeed = new(-360, 240, 0);

    /// <summary>
    /// How much faster a flag that was blown off rises with each second, in units, and the degrees that it turns in a
    /// second.
    /// </summary>
    const float BlowAcceleration = 500, BlowTurnSpeed = 400;

    /// <summary>How a hanging flag flutters: the speed, and the degrees to both sides.</summary>
    const float FlutterSpeed = 3, FlutterDegrees = 4;

    /// <summary>The height above the line from which flags drop.</summary>
    const float DropHeight = 150;

    /// <summary>
    /// The letters of "FULL STEAM" that are left in each turn. Any other text, such as a translation, loses its last
    /// flags instead, some in each turn.
    /// </summary>
    static readonly string[] s_lettersLeftByTurn = ["FULLSTEAM", "FULLTEAM", "FULLTEA", "TEA", "TEA"];
    const int FlagsLostByOtherTexts = 2;

    [Authored] SceneObject[] m_flag = [];
    [Authored] Label[] m_letter = [];

    readonly float[] m_flagTimes = new float[10];
    readonly bool[] m_isHanging = new bool[10];
    int m_flagCount;

    /// <param name="turnsPassed">The number of turns at full steam that have passed when a lesson goes on: what is left
    /// after them hangs there at once. -1 begins with all flags.</param>
    public void Say(string text, int turnsPassed = -1)
    {
        // Each letter but a space gets a flag of its own.
        m_flagCount = 0;
        foreach (char letter in text.ToUpperInvariant())
        {
            if (letter == ' ' || m_flagCount == m_flag.Length) continue;
            m_letter[m_flagCount].Text = letter.ToString();
            m_isHanging[m_flagCount] = true;
            m_flagTimes[m_flagCount] = -FirstFlagDelay - m_flagCount * FlagDelay;
            m_flagCount++;
        }
        if (turnsPassed > 1) BlowOffFlags(turnsPassed - 1);
        if (turnsPassed >= 0) Array.Fill(m_flagTimes, BlowDuration);
        PlaceFlags();
    }

    /// <summary>Blows off the flags that fly away in a turn at full steam.</summary>
    /// <param name="turn">The number of the turn at full steam, from 0.</param>
    public void BlowOffFlags(int turn)
    {
        if (turn >= s_lettersLeftByTurn.Length)
        {
            Clear();
            return;
        }
        string remaining = string.Concat(Enumerable.Range(0, m_flagCount).Where(i => m_isHanging[i])
            .Select(i => m_letter[i].Text));
        bool isFullSteamText = s_lettersLeftByTurn.Contains(remaining.TrimEnd('!'));
        // The letters are matched from the end, so that "FULL STEAM" keeps its later ones in place.
        string lettersLeft = s_lettersLeftByTurn[turn];
        int nextLetter = lettersLeft.Length - 1;
        for (int i = m_flagCount - 1, blownCount = 0; i >= 0; i--)
        {
            if (!m_isHanging[i]) continue;
            bool isLeft = isFullSteamText
                ? nextLetter >= 0 && m_letter[i].Text[0] == lettersLeft[nextLetter]
                : blownCount == FlagsLostByOtherTexts;
            if (isLeft)
            {
                nextLetter--;
                continue;
            }
            (m_isHanging[i], m_flagTimes[i]) = (false, 0);
            blownCount++;
        }
    }

    public void Clear()
    {
        for (int i = 0; i < m_flagCount; i++)
            if (m_isHanging[i]) (m_isHanging[i], m_flagTimes[i]) = (false, -i * FlagDelay);
    }

    protected override void Tick(float step)
    {
        if (m_flagCount == 0) return;
        for (int i = 0; i < m_flagCount; i++) m_flagTimes[i] += step;
        PlaceFlags();
    }

    void PlaceFlags()
    {
        for (int i = 0; i < m_flag.Length; i++)
        {
            float time = i < m_flagCount ? m_flagTimes[i] : 1;
            bool isVisible = i < m_flagCount && (m_isHanging[i] ? time > 0 : time < BlowDuration);
            m_flag[i].Active = isVisible;
            if (!isVisible) continue;
            float heightShare = MathF.Max(0, 1 - time / DropDuration);
            Vector3 position;
            float degrees;
            if (m_isHanging[i])
            {
                position = new(0, DropHeight * heightShare * heightShare, 0);
                degrees = MathF.Sin(time * FlutterSpeed + i) * FlutterDegrees;
            }
            else
            {
                // A flag that was blown off turns over and over on its way up.
                position = s_blowSpeed * MathF.Max(0, time)
                    + new Vector3(0, BlowAcceleration * time * MathF.Abs(time), 0);
                degrees = MathF.Max(0, time) * BlowTurnSpeed;
            }
            m_flag[i].Position = position;
            m_flag[i].RotationDegrees = new(0, 0, degrees);
        }
    }
}
