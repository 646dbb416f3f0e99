namespace Quorel.Ui.Chrome;

/// <summary>Lets the particles of its tree fall as long as it is on.</summary>
public sealed class EffectPlayer : Component
{
    /// <summary>When it comes it looks as if it had been there for so many seconds.</summary>
    [Authored] public float Before { get; set; }

    protected override void Shown()
    {
        foreach (var particles in Object.All<Particles>())
        {
            particles.Play();
            particles.Ahead(Before);
        }
    }
}
