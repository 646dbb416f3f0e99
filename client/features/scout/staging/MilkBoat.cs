using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Scout.Staging;

/// <summary>
/// A false alarm. Now and then, when nobody rare is on board, a horn sounds and all turn round: it's the milk.
/// </summary>
public sealed class MilkBoat : Component
{
    /// <summary>One draw in so many.</summary>
    const int Rare = 6;

    /// <summary>They look round, and look ahead again. In seconds.</summary>
    const float Round = 0.15f, Ahead = 1.1f;

    [Authored] SceneObject m_boat = null!;
    IReadOnlyList<Puppet> m_guests = [];
    float m_time = float.MaxValue;

    /// <summary>1 when it may come. Clips set it.</summary>
    [Authored]
    public int Comes
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (m_boat == null) return;
            m_boat.Active = value == 1 && Random.Shared.Next(Rare) == 0;
            if (!m_boat.Active) return;
            m_time = 0;
            AppAnimationSoundManager.Instance?.PlaySe(AppSound.ScoutSeCueSheetName, AppSound.ScoutSeCueSheetPath,
                AppSound.GetCueNameScoutSe(AppSound.ScoutSeCue.Num17));
        }
    }

    public void Begin(IReadOnlyList<Puppet> guests) => m_guests = guests;

    protected override void Tick(float step)
    {
        if (m_time > Ahead) return;
        float before = m_time;
        m_time += step;
        if (before <= Round && m_time > Round) Turn(true);
        if (m_time > Ahead) Turn(false);
    }

    void Turn(bool back)
    {
        foreach (var guest in m_guests) guest.LooksLeft = back;
    }
}
