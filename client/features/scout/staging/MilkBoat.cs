using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Scout.Staging;

/// <summary>
/// A false alarm. Sometimes, when no rare card arrives, a horn sounds and all figures turn round to the milk boat.
/// </summary>
public sealed class MilkBoat : Component
{
    /// <summary>The milk boat comes in one of this many draws.</summary>
    const int DrawsPerBoat = 6;

    /// <summary>Seconds from the horn until the figures look round, and until they look ahead again.</summary>
    const float LookBackDelay = 0.15f, LookAheadDelay = 1.1f;

    const AppSound.ScoutSeCue HornCue = AppSound.ScoutSeCue.Num17;

    [Authored] SceneObject m_boat = null!;
    IReadOnlyList<Puppet> m_guests = [];
    float m_timeSinceHorn = float.MaxValue;

    /// <summary>Clips set this to 1 at the moment at which the milk boat may come.</summary>
    [Authored]
    public int Comes
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (m_boat == null) return;
            bool mayCome = value == 1;
            m_boat.Active = mayCome && Random.Shared.Next(DrawsPerBoat) == 0;
            if (!m_boat.Active) return;
            m_timeSinceHorn = 0;
            AppAnimationSoundManager.Instance?.PlaySe(AppSound.ScoutSeCueSheetName, AppSound.ScoutSeCueSheetPath,
                AppSound.GetCueNameScoutSe(HornCue));
        }
    }

    public void SetGuests(IReadOnlyList<Puppet> guests) => m_guests = guests;

    protected override void Tick(float step)
    {
        if (m_timeSinceHorn > LookAheadDelay) return;
        bool haveLookedBack = m_timeSinceHorn > LookBackDelay;
        m_timeSinceHorn += step;
        if (!haveLookedBack && m_timeSinceHorn > LookBackDelay) TurnGuests(looksBack: true);
        if (m_timeSinceHorn > LookAheadDelay) TurnGuests(looksBack: false);
    }

    void TurnGuests(bool looksBack)
    {
        foreach (var guest in m_guests) guest.LooksLeft = looksBack;
    }
}
