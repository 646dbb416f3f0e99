namespace Quorel.Core;

/// <summary>
/// What a component does in its frames, one step at a time. A step names its successor, or null when all is done.
/// </summary>
public sealed class Procedure(Action? func = null)
{
    /// <summary>The step that the next <see cref="Update"/> runs.</summary>
    public Action? Func { get; set; } = func;

    /// <summary>Takes the step and runs it at once.</summary>
    public Action? FuncUpdate
    {
        set
        {
            Func = value;
            Update();
        }
    }

    /// <summary>Called by the owner once a frame.</summary>
    public void Update() => Func?.Invoke();
}
