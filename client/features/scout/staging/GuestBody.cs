namespace Quorel.Features.Scout.Staging;

/// <summary>Lets a small figure be an outline until somebody may see who it is.</summary>
public sealed class GuestBody : Component
{
    static readonly Colour s_atTheShip = new(0x6A, 0x43, 0x82, 0xFF), s_atTheFoot = new(0x23, 0x1D, 0x4C, 0xFF);

    readonly List<(Sprite Sprite, bool IsRim)> m_pieces = [];
    Colour m_ink = s_atTheFoot;

    /// <summary>0 unseen, 1 an outline, 2 in its colours. Clips set it.</summary>
    [Authored] public int Look
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Show();
        }
    }

    /// <param name="way">How far down the gangway it stands, from 0 to 1.</param>
    public void Dress(float way)
    {
        m_ink = Colour.Lerp(s_atTheShip, s_atTheFoot, way);
        m_pieces.Clear();
        foreach (var sprite in Object.Above<CharactorSdScript>()!.ctrlAngleObj!.All<Sprite>()) m_pieces.Add((sprite, sprite.Object.Name.StartsWith("Rim.", StringComparison.Ordinal)));
        Show();
    }

    void Show()
    {
        foreach (var (sprite, isRim) in m_pieces)
            sprite.Tint = Look switch { 2 => Colour.White, 1 when isRim => m_ink, _ => Colour.Clear };
    }
}
