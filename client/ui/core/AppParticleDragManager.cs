/*
 * Hands its life cycle to FingerEffects: Create makes the effects, Tick moves them each frame, and
 * after Delete the ticks find nothing to update.
 */
namespace Quorel.Ui.Core;

/// <summary>Lets sparks follow fingers that move.</summary>
public sealed class AppParticleDragManager : SingletonComponent<AppParticleDragManager>, ISingletonAsset
{
    readonly FingerEffects<AppParticleDrag> m_effects = new("Prefab/Effect/Cmn/Eff_Flick");

    public void Create(Tag tagName) => m_effects.Create(tagName);
    public void Delete() => m_effects.Delete();
    protected override void Tick(float step) => m_effects.Update();
}
