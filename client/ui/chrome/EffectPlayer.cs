namespace Quorel.Ui.Chrome;

/// <summary>Lets the particles of its tree fall as long as it is on.</summary>
public sealed class EffectPlayer : Component
{
    protected override void Shown()
    {
        foreach (var particles in Object.All<Particles>()) particles.Play();
    }
}
