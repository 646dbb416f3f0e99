using System.Text;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>The scene as lines of text, for messages about plays and tests that went wrong.</summary>
public static class SceneText
{
    /// <summary>Returns all objects that are on, with their components and the texts of labels.</summary>
    public static string Tree(SceneObject? root = null)
    {
        var text = new StringBuilder();
        Write(root ?? Scene.Current.Root, depth: 0);
        return text.ToString();

        void Write(SceneObject thing, int depth)
        {
            if (!thing.ActiveInScene || thing.IsDiscarded) return;
            text.Append(' ', depth * 2).Append(thing.Name);
            foreach (var component in thing.Components)
                if (component is Label label) text.Append($" \"{PlayingHand.PlainText(label)}\"");
                else text.Append(component.IsActive ? " " : " -").Append(component.GetType().Name);
            text.AppendLine();
            foreach (var child in thing.Children) Write(child, depth + 1);
        }
    }
}
