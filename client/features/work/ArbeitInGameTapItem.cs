namespace Quorel.Features.Work;

/// <summary>All targets of a shift, and the effects when they are hit.</summary>
public sealed class ArbeitInGameTapItem(SceneObject parent, Tag tagName)
    : ArbeitInGameItemBase(parent, "tapCache", tagName)
{
    readonly List<ArbeitTouchScript> m_poolScripts = [];

    /// <summary>Called with the target that was hit, and the coins or the finds that it gave.</summary>
    public Action<SceneObject, int, int>? hitCallBack { get; set; }

    /// <summary>Called when a target has got away, with its horizontal place.</summary>
    public Action<float>? lostCallBack { get; set; }

    /// <summary>The target that appeared last.</summary>
    public SceneObject? NewestTarget { get; private set; }
    public ArbeitInGameTapItemEffect Effect { get; } = new(parent, tagName);

    public void Setting(ArbeitInGameData.SheetSpot.SheetData targetData)
    {
        var target = getObject(AppSceneArbeit.Path.MainTarget, position: default).Get<ArbeitTouchScript>()!;
        if (!m_poolScripts.Contains(target)) m_poolScripts.Add(target);
        NewestTarget = target.Object;
        target.SetWorkerData(targetData, ArbeitDisplaySize.Instance.limitHeight, hitCallBack);
    }

    public void Update(float delta)
    {
        foreach (var target in m_poolScripts)
            if (target.TimeUpdate(delta)) lostCallBack?.Invoke(target.Object.Position.X);
    }

    /// <summary>Removes the targets that still fly when time is up.</summary>
    public void End()
    {
        foreach (var target in m_poolScripts) target.Deactivate();
    }
}
