namespace Quorel.Engine.Layout;

/// <summary>
/// Pulls its object to a place, fast at first and then slower, and switches itself off when the object is there.
/// </summary>
public sealed class Spring : Component
{
    /// <summary>The part of the way at which the object snaps to the target.</summary>
    const float Rest = 0.001f;
    float m_near;

    public Vector3 Target { get; set; }
    public float Strength { get; set; } = 10;

    /// <summary>Whether the target is a place in the scene, and not one relative to the parent.</summary>
    public bool InScene { get; set; }

    /// <summary>Whether the spring goes on while game time stands still.</summary>
    public bool RealTime { get; set; }

    /// <summary>Whether a list has started the spring.</summary>
    public bool OfList { get; set; }
    public Action? Stepped { get; set; }
    public Action? Finished { get; set; }

    /// <summary>Starts the spring of an object, or turns the running one to the new target.</summary>
    public static Spring To(SceneObject thing, Vector3 target, float strength, Action? stepped = null,
        Action? finished = null)
    {
        var spring = thing.GetOrAdd<Spring>();
        (spring.Target, spring.Strength, spring.Stepped, spring.Finished, spring.m_near) = (target, strength, stepped,
            finished, 0);
        spring.Enabled = true;
        return spring;
    }

    protected override void Tick(float step)
    {
        var at = InScene ? Object.ScenePlace : Object.Place;
        if (m_near == 0) m_near = Math.Max((Target - at).Length() * Rest, 0.00001f);
        at = Damping.Toward(at, Target, Strength, RealTime ? Time.RealStep : step);
        bool there = (Target - at).Length() <= m_near;
        if (there) at = Target;
        if (InScene) Object.ScenePlace = at;
        else Object.Place = at;
        Stepped?.Invoke();
        if (!there) return;
        Enabled = false;
        Finished?.Invoke();
    }
}
