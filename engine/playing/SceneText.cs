using System.Text;
using Quorel.Engine.Widgets;

namespace Quorel.Engine.Playing;

/// <summary>The scene as lines of text, for messages about plays and tests that went wrong.</summary>
public static class SceneText
{
    /// <summary>Returns all objects that are on, with their components and the texts of labels.</summary>
    public static string Tree(SceneObject? from = null)
    {
        var text = new StringBuilder();
        Write(from ?? Scene.Current.Root, 0);
        return text.ToString();

        void Write(SceneObject at, int depth)
        {
            if (!at.ActiveInScene || at.IsDiscarded) return;
            text.Append(' ', depth * 2).Append(at.Name);
            foreach (var component in at.Components)
                if (component is Label label) text.Append($" \"{PlayingHand.Plain(label)}\"");
                else text.Append(component.IsActive ? " " : " -").Append(component.GetType().Name);
            text.AppendLine();
            foreach (var child in at.Children) Write(child, depth + 1);
        }
    }
}
