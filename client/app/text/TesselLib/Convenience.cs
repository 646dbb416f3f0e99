using System.Diagnostics.CodeAnalysis;

namespace TesselLib;

public static class Convenience
{
    /// <summary>The ending of some copies' names.</summary>
    const string Clone = "(Clone)";

    [Authored]
    public sealed class Size
    {
        public int Width, Height;
    }

    /// <summary>
    /// Finds the first object of this name below another one. All that lies below a child is searched before the next
    /// child.
    /// </summary>
    public static bool GetChildObjectAtNameRecursive(string childName, SceneObject parentObj,
        [NotNullWhen(true)] out SceneObject? childObj)
    {
        foreach (var child in parentObj.Children)
        {
            if (child.Name == childName || child.Name == childName + Clone)
            {
                childObj = child;
                return true;
            }
            if (GetChildObjectAtNameRecursive(childName, child, out childObj)) return true;
        }
        childObj = null;
        return false;
    }

    /// <summary>
    /// Adds every object below another one that has a component of this class to the list. Returns false when there is
    /// none.
    /// </summary>
    /// <param name="typeName">The class's own name, without those of its base classes.</param>
    [ForPatches] public static bool GetChildObjectAtTypeRecursive(string typeName,
        SceneObject parentObj, List<SceneObject> childObjs)
    {
        int oldCount = childObjs.Count;
        foreach (var child in parentObj.Children)
        {
            foreach (var component in child.Components)
                if (component.GetType().Name == typeName)
                {
                    childObjs.Add(child);
                    break;
                }
            GetChildObjectAtTypeRecursive(typeName, child, childObjs);
        }
        return childObjs.Count > oldCount;
    }

    /// <summary>Returns the number of whole frames that fit into the seconds.</summary>
    [ForPatches] public static int GetFrameAtSec(float sec) => (int)((float)Time.TargetFrameRate * sec);

    /// <summary>Converts a value from one range to another, also beyond their ends.</summary>
    [ForPatches] public static float RangeConversion(float value, Vector2 afterRange, Vector2 beforeRange)
    {
        float scale = (afterRange.Y - afterRange.X) / (beforeRange.Y - beforeRange.X);
        return scale * value + (afterRange.X - beforeRange.X * scale);
    }

    [ForPatches] public static void InitTransform(SceneObject node) =>
        (node.Position, node.Rotation, node.Scale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    [ForPatches]
    public static void SetVector3(SceneObject dest, float x, float y, float z) => dest.Position = new(x, y, z);
}
