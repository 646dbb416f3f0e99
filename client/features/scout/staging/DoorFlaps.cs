namespace Quorel.Features.Scout.Staging;

/// <summary>
/// The board over the door, whose flaps spell an actor's name. While they rattle the name can't be read.
/// </summary>
public sealed class DoorFlaps : Component
{
    const float FlapInterval = 0.045f, MinFlapHeight = 0.55f, FlapHeightSpread = 0.45f;
    const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    [Authored] Label[] m_letter = [];

    string m_name = "";
    float m_timeSinceFlap;

    /// <summary>1 while the letters on the flaps of the board rattle, 0 at rest. Set by clips.</summary>
    [Authored]
    public int Rattles
    {
        get;
        set { if (field != value) { field = value; UpdateLetters(); } }
    }
    bool AreRattling => Rattles == 1;

    /// <summary>Spells a name in the middle of the board, as far as there is room.</summary>
    public void SpellName(string name)
    {
        int blanksBefore = Math.Max(0, (m_letter.Length - name.Length) / 2);
        m_name = new string(' ', blanksBefore) + name.ToUpperInvariant();
    }

    protected override void Begin() => UpdateLetters();

    protected override void Tick(float step)
    {
        if (!AreRattling || (m_timeSinceFlap += step) < FlapInterval) return;
        m_timeSinceFlap = 0;
        UpdateLetters();
    }

    void UpdateLetters()
    {
        const int flapsPerBlank = 4;
        for (int i = 0; i < m_letter.Length; i++)
        {
            char nameLetter = i < m_name.Length ? m_name[i] : ' ';
            m_letter[i].Text = (AreRattling ? ChooseLetter() : nameLetter).ToString();
            // A flap that is turning over looks lower.
            float flapHeight = AreRattling ? MinFlapHeight + FlapHeightSpread * Random.Shared.NextSingle() : 1;
            m_letter[i].Object.Scale = new(1, flapHeight, 1);
        }

        static char ChooseLetter() =>
            Random.Shared.Next(flapsPerBlank) == 0 ? ' ' : Letters[Random.Shared.Next(Letters.Length)];
    }
}
