using System.Diagnostics.CodeAnalysis;

namespace TesselLib;

public static class Convenience
{
    /// <summary>What stands behind the name of some copies.</summary>
    const string Clone = "(Clone)";

    [Authored]
    public sealed class Size
    {
        public int Width, Height;
    }

    /// <summary>The first object below of this name, each child searched to its end before the next.</summary>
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
    /// Adds every object below that has a component of this class to the list; false when there was none.
    /// </summary>
    /// <param name="type">The class's own name, without those of its base classes.</param>
    public static bool GetChildObjectAtTypeRecursive(string type, SceneObject parentObj, List<SceneObject> childObjs)
    {
        int before = childObjs.Count;
        foreach (var child in parentObj.Children)
        {
            foreach (var component in child.Components)
                if (component.GetType().Name == type)
                {
                    childObjs.Add(child);
                    break;
                }
            GetChildObjectAtTypeRecursive(type, child, childObjs);
        }
        return childObjs.Count > before;
    }

    /// <summary>Whole frames that fit into the seconds.</summary>
    public static int GetFrameAtSec(float sec) => (int)((float)Time.TargetRate * sec);

    /// <summary>Leads a value from one range into another, also beyond their ends.</summary>
    public static float RangeConversion(float value, Vector2 afterRange, Vector2 beforeRange)
    {
        float a = (afterRange.Y - afterRange.X) / (beforeRange.Y - beforeRange.X);
        return a * value + (afterRange.X - beforeRange.X * a);
    }

    public static void InitTransform(SceneObject node) =>
        (node.Place, node.Turn, node.Size) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    public static void SetVector3(SceneObject dest, float x, float y, float z) => dest.Place = new(x, y, z);
}
