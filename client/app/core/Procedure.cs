namespace Quorel.Core;

/// <summary>
/// Runs the work of a component, one step at a time. A step sets the next one, or null when all is done.
/// </summary>
public sealed class Procedure(Action? func = null)
{
    /// <summary>The step that the next <see cref="Update"/> runs.</summary>
    public Action? Func { get; set; } = func;

    /// <summary>Sets the step and runs it at once.</summary>
    public Action? FuncUpdate
    {
        set
        {
            Func = value;
            Update();
        }
    }

    /// <summary>Runs the step. Called by the owner once a frame.</summary>
    public void Update() => Func?.Invoke();
}
