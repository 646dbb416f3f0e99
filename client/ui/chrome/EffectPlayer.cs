namespace Quorel.Ui.Chrome;

/// <summary>Starts all particles below its object each time the object is switched on.</summary>
public sealed class EffectPlayer : Component
{
    /// <summary>How many seconds the particles seem to have been falling when they appear.</summary>
    [Authored] public float HeadStart { get; set; }

    protected override void Shown()
    {
        foreach (var particles in Object.FindAll<Particles>())
        {
            particles.Play();
            particles.SkipAhead(HeadStart);
        }
    }
}
