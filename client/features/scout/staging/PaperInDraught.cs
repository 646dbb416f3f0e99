namespace Quorel.Features.Scout.Staging;

/// <summary>The paper that the draught blows in when a door opens; the rarer the card, the more.</summary>
public sealed class PaperInDraught : Component
{
    static readonly int[] s_paperCounts = [0, 3, 8, 24, 60];

    [Authored] Particles m_paper = null!;

    public Sys.Rarity Rarity { get; set; } = Sys.Rarity.N;

    /// <summary>Clips set this to 1 for a gust, and back to 0 before the next.</summary>
    [Authored]
    public int Blows
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value == 1) m_paper?.Emit(s_paperCounts[(int)ScoutResultCardClass.ClampRarity((int)Rarity)]);
        }
    }
}
