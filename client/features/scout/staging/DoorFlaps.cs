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
    float m_flapTime;

    /// <summary>1 while the letters on the flaps of the board rattle, 0 at rest. Set by clips.</summary>
    [Authored]
    public int Rattles
    {
        get;
        set { if (field != value) { field = value; UpdateLetters(); } }
    }

    /// <summary>Spells a name in the middle of the board, as far as there is room.</summary>
    public void SpellName(string name) =>
        m_name = new string(' ', Math.Max(0, (m_letter.Length - name.Length) / 2)) + name.ToUpperInvariant();

    protected override void Begin() => UpdateLetters();

    protected override void Tick(float step)
    {
        if (Rattles == 0 || (m_flapTime += step) < FlapInterval) return;
        m_flapTime = 0;
        UpdateLetters();
    }

    void UpdateLetters()
    {
        bool isRattling = Rattles == 1;
        for (int i = 0; i < m_letter.Length; i++)
        {
            char letter = i < m_name.Length ? m_name[i] : ' ';
            // While the letters rattle, one in four is blank.
            if (isRattling) letter = Random.Shared.Next(4) > 0 ? Letters[Random.Shared.Next(Letters.Length)] : ' ';
            m_letter[i].Text = letter.ToString();
            float flapHeight = isRattling ? MinFlapHeight + FlapHeightSpread * Random.Shared.NextSingle() : 1;
            m_letter[i].Object.Scale = new(1, flapHeight, 1);
        }
    }
}
