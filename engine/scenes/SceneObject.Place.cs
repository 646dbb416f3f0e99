using System.Runtime.InteropServices;

namespace Quorel.Engine.Scenes;

public sealed partial class SceneObject
{
    Vector3 m_position, m_scale = Vector3.One;
    Quaternion m_rotation = Quaternion.Identity;
    Matrix4x4 m_toScene = Matrix4x4.Identity;
    bool m_isMatrixValid, m_hearsMoves;

    /// <summary>The position relative to the parent.</summary>
    public Vector3 Position
    {
        get => m_position;
        set { if (m_position != value) { m_position = value; MarkMoved(); } }
    }

    /// <summary>The rotation relative to the parent.</summary>
    public Quaternion Rotation
    {
        get => m_rotation;
        set { if (m_rotation != value) { m_rotation = value; MarkMoved(); } }
    }

    /// <summary>The turn as angles around x, y and z in degrees, applied in the order z, x, y.</summary>
    public Vector3 RotationDegrees
    {
        get => Angles.ToDegrees(m_rotation);
        set => Rotation = Angles.FromDegrees(value);
    }

    /// <summary>Scale relative to the parent.</summary>
    public Vector3 Scale
    {
        get => m_scale;
        set { if (m_scale != value) { m_scale = value; MarkMoved(); } }
    }

    public Vector3 ScenePosition
    {
        get => m_parent == null ? m_position : SceneMatrix.Translation;
        set
        {
            if (value == ScenePosition) return;
            Position = m_parent == null ? value : m_parent.FromScenePoint(value);
        }
    }

    public Quaternion SceneRotation
    {
        get => m_parent == null ? m_rotation : Quaternion.Normalize(m_parent.SceneRotation * m_rotation);
        set => Rotation = m_parent == null
            ? value : Quaternion.Normalize(Quaternion.Inverse(m_parent.SceneRotation) * value);
    }

    /// <summary>Scale in the scene; exact while no turned object above is scaled unevenly.</summary>
    public Vector3 SceneScale => m_parent == null ? m_scale : m_parent.SceneScale * m_scale;

    /// <summary>The direction in which the object looks: the scene's z axis, turned with the object.</summary>
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, SceneRotation);

    /// <summary>The matrix from the object's own units into the scene.</summary>
    public ref readonly Matrix4x4 SceneMatrix
    {
        get
        {
            if (!m_isMatrixValid)
            {
                m_toScene = Matrix4x4.CreateScale(m_scale);
                if (!m_rotation.IsIdentity) m_toScene *= Matrix4x4.CreateFromQuaternion(m_rotation);
                m_toScene.Translation = m_position;
                if (m_parent != null) m_toScene *= m_parent.SceneMatrix;
                m_isMatrixValid = true;
            }
            return ref m_toScene;
        }
    }

    public Vector3 ToScenePoint(Vector3 localPoint) => Vector3.Transform(localPoint, SceneMatrix);

    /// <summary>
    /// A point of the scene in the object's own units; the origin when the object has no width or height.
    /// </summary>
    public Vector3 FromScenePoint(Vector3 point) =>
        TryInvertSceneMatrix(out var fromScene) ? Vector3.Transform(point, fromScene) : Vector3.Zero;

    /// <summary>
    /// Gives the matrix from the scene into the object's own units; false when the object has no width or height. An
    /// object that is scaled flat counts as 1 deep.
    /// </summary>
    public bool TryInvertSceneMatrix(out Matrix4x4 fromScene)
    {
        var toScene = SceneMatrix;
        if (Matrix4x4.Invert(toScene, out fromScene)) return true;
        var depthDirection = Vector3.Cross(new(toScene.M11, toScene.M12, toScene.M13),
            new(toScene.M21, toScene.M22, toScene.M23));
        if (depthDirection == Vector3.Zero) return false;
        depthDirection = Vector3.Normalize(depthDirection);
        (toScene.M31, toScene.M32, toScene.M33) = (depthDirection.X, depthDirection.Y, depthDirection.Z);
        return Matrix4x4.Invert(toScene, out fromScene);
    }

    void MarkMoved()
    {
        // Nobody has asked for the object's place since its last move, nor for that of an object below: all of them
        // know already that they moved.
        if (!m_isMatrixValid) return;
        m_isMatrixValid = false;
        if (m_hearsMoves) foreach (var component in CollectionsMarshal.AsSpan(m_components)) component.OnMoved();
        foreach (var child in CollectionsMarshal.AsSpan(m_children)) child.MarkMoved();
    }
}
