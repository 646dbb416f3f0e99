using System.Runtime.InteropServices;

namespace Quorel.Engine.Scenes;

public sealed partial class SceneObject
{
    Vector3 m_place, m_scale = Vector3.One;
    Quaternion m_turn = Quaternion.Identity;
    Matrix4x4 m_toScene = Matrix4x4.Identity;
    bool m_placed, m_hearsMoves;

    /// <summary>Grows whenever this object moved in the scene, by itself or with a parent.</summary>
    public int PlaceVersion { get; private set; }

    /// <summary>The position relative to the parent.</summary>
    public Vector3 Place
    {
        get => m_place;
        set { if (m_place != value) { m_place = value; Moved(); } }
    }

    /// <summary>The rotation relative to the parent.</summary>
    public Quaternion Turn
    {
        get => m_turn;
        set { if (m_turn != value) { m_turn = value; Moved(); } }
    }

    /// <summary>The turn as angles around x, y and z in degrees, applied in the order z, x, y.</summary>
    public Vector3 TurnDegrees
    {
        get => Angles.ToDegrees(m_turn);
        set => Turn = Angles.FromDegrees(value);
    }

    /// <summary>Scale relative to the parent.</summary>
    public Vector3 Scale
    {
        get => m_scale;
        set { if (m_scale != value) { m_scale = value; Moved(); } }
    }

    public Vector3 ScenePlace
    {
        get => m_parent == null ? m_place : ToScene.Translation;
        set
        {
            if (value == ScenePlace) return;
            Place = m_parent == null ? value : m_parent.FromScene(value);
        }
    }

    public Quaternion SceneTurn
    {
        get => m_parent == null ? m_turn : Quaternion.Normalize(m_parent.SceneTurn * m_turn);
        set => Turn = m_parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(m_parent.SceneTurn) * value);
    }

    /// <summary>Scale in the scene; exact while no turned object above is scaled unevenly.</summary>
    public Vector3 SceneScale => m_parent == null ? m_scale : m_parent.SceneScale * m_scale;

    /// <summary>The direction in which the object looks: the scene's z axis, turned with the object.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, SceneTurn);

    /// <summary>The matrix from the object's own units into the scene.</summary>
    public ref readonly Matrix4x4 ToScene
    {
        get
        {
            if (!m_placed)
            {
                m_toScene = Matrix4x4.CreateScale(m_scale);
                if (!m_turn.IsIdentity) m_toScene *= Matrix4x4.CreateFromQuaternion(m_turn);
                m_toScene.Translation = m_place;
                if (m_parent != null) m_toScene *= m_parent.ToScene;
                m_placed = true;
            }
            return ref m_toScene;
        }
    }

    public Vector3 ToScenePoint(Vector3 own) => Vector3.Transform(own, ToScene);

    /// <summary>
    /// A point of the scene in the object's own units; the origin when the object has no width or height.
    /// </summary>
    public Vector3 FromScene(Vector3 point) =>
        TryFromScene(out var back) ? Vector3.Transform(point, back) : Vector3.Zero;

    /// <summary>
    /// Gives the matrix from the scene into the object's own units; false when the object has no width or height. An
    /// object that is scaled flat counts as 1 deep.
    /// </summary>
    public bool TryFromScene(out Matrix4x4 back)
    {
        var to = ToScene;
        if (Matrix4x4.Invert(to, out back)) return true;
        var normal = Vector3.Cross(new(to.M11, to.M12, to.M13), new(to.M21, to.M22, to.M23));
        if (normal == Vector3.Zero) return false;
        normal = Vector3.Normalize(normal);
        (to.M31, to.M32, to.M33) = (normal.X, normal.Y, normal.Z);
        return Matrix4x4.Invert(to, out back);
    }

    void Moved()
    {
        PlaceVersion++;
        m_placed = false;
        if (m_hearsMoves) foreach (var component in CollectionsMarshal.AsSpan(m_components)) component.OnMoved();
        foreach (var child in CollectionsMarshal.AsSpan(m_children)) child.Moved();
    }
}
