namespace Quorel.Engine.Layout;

/// <summary>
/// Pulls its object to a place, fast at first and then slower, and switches itself off when the object is there.
/// </summary>
public sealed class Spring : Component
{
    /// <summary>The share of the whole distance from which the object jumps to the target.</summary>
    const float ArrivalShare = 0.001f;
    float m_arrivalDistance;

    public Vector3 Target { get; set; }
    public float Strength { get; set; } = 10;

    /// <summary>Whether the target is a place in the scene, and not one relative to the parent.</summary>
    public bool IsTargetInScene { get; set; }

    /// <summary>Whether the spring goes on while game time stands still.</summary>
    public bool UsesRealTime { get; set; }

    public Action? Stepped { get; set; }
    public Action? Finished { get; set; }

    /// <summary>Starts the spring of an object, or turns the running one to the new target.</summary>
    public static Spring PullTo(SceneObject thing, Vector3 target,
        float strength, Action? stepped = null, Action? finished = null)
    {
        var spring = thing.GetOrAdd<Spring>();
        spring.Target = target;
        spring.Strength = strength;
        spring.Stepped = stepped;
        spring.Finished = finished;
        spring.m_arrivalDistance = 0;
        spring.Enabled = true;
        return spring;
    }

    protected override void Tick(float step)
    {
        var place = IsTargetInScene ? Object.ScenePosition : Object.Position;
        const float minArrivalDistance = 0.00001f;
        if (m_arrivalDistance == 0)
            m_arrivalDistance = Math.Max((Target - place).Length() * ArrivalShare, minArrivalDistance);
        place = Damping.Toward(place, Target, Strength, UsesRealTime ? Time.RealStep : step);
        bool hasArrived = (Target - place).Length() <= m_arrivalDistance;
        if (hasArrived) place = Target;
        if (IsTargetInScene) Object.ScenePosition = place;
        else Object.Position = place;
        Stepped?.Invoke();
        if (!hasArrived) return;
        Enabled = false;
        Finished?.Invoke();
    }
}
