using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Scout.Staging;

/// <summary>
/// A false alarm. Sometimes, when no rare card arrives, a horn sounds and all figures turn round to the milk boat.
/// </summary>
public sealed class MilkBoat : Component
{
    /// <summary>The milk boat comes in one draw of so many.</summary>
    const int Rare = 6;

    /// <summary>Seconds until the figures look round, and until they look ahead again.</summary>
    const float Round = 0.15f, Ahead = 1.1f;

    [Authored] SceneObject m_boat = null!;
    IReadOnlyList<Puppet> m_guests = [];
    float m_time = float.MaxValue;

    /// <summary>1 when the milk boat may come. Set by clips.</summary>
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
