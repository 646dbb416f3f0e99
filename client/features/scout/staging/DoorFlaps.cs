namespace Quorel.Features.Scout.Staging;

/// <summary>
/// The board over the door, whose flaps spell an actor's name. While they rattle the name can't be read.
/// </summary>
public sealed class DoorFlaps : Component
{
    const float Each = 0.045f;
    const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    [Authored] Label[] m_letter = [];

    string m_name = "";
    float m_time;

    /// <summary>1 while the flaps rattle, 0 at rest. Set by clips.</summary>
    [Authored]
    public int Rattles
    {
        get;
        set { if (field != value) { field = value; Write(); } }
    }

    /// <summary>Spells a name in the middle of the board, as far as there is room.</summary>
    public void Spell(string name) =>
        m_name = new string(' ', Math.Max(0, (m_letter.Length - name.Length) / 2)) + name.ToUpperInvariant();

    protected override void Begin() => Write();

    protected override void Tick(float step)
    {
        if (Rattles == 0 || (m_time += step) < Each) return;
        m_time = 0;
        Write();
    }

    void Write()
    {
        for (int i = 0; i < m_letter.Length; i++)
        {
            char own = i < m_name.Length ? m_name[i] : ' ';
            bool turns = Rattles == 1;
            m_letter[i].Text = (turns && Random.Shared.Next(4) > 0
                ? Letters[Random.Shared.Next(Letters.Length)]
                : turns ? ' '
                : own).ToString();
            m_letter[i].Object.Scale = new(1, turns ? 0.55f + 0.45f * Random.Shared.NextSingle() : 1, 1);
        }
    }
}
