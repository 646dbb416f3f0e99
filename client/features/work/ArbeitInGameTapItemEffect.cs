namespace Quorel.Features.Work;

/// <summary>The effects that are shown when a target is hit.</summary>
public sealed class ArbeitInGameTapItemEffect(SceneObject parent, Tag tagName)
    : ArbeitInGameItemBase(parent, "tapCacheEffect", tagName)
{
    const float HiddenY = -3000;

    /// <summary>Makes one effect of each kind beforehand, so that the first hit is no slower than the others.</summary>
    public void Init()
    {
        var hiddenPosition = new Vector3(0, HiddenY, 0);
        CoinEffect(hiddenPosition).Run(lifeTime: 0);
        ItemEffect(hiddenPosition).Run(lifeTime: 0);
    }

    public ArbeitLifeTimeActiveScript CoinEffect(Vector3 position) =>
        getObject(AppSceneArbeit.Path.EffectCoin, position).Get<ArbeitLifeTimeActiveScript>()!;
    public ArbeitLifeTimeActiveScript ItemEffect(Vector3 position) =>
        getObject(AppSceneArbeit.Path.EffectTBox, position).Get<ArbeitLifeTimeActiveScript>()!;
}
