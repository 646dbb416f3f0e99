using System.Collections;

namespace Quorel.Engine.Scenes;

/// <summary>An iterator that its owner moves on, one step a call. What it yields is ignored: every yield is one frame.</summary>
public sealed class HandSteps(IEnumerator steps)
{
    /// <summary>False when there was no further step.</summary>
    public bool Step() => steps.MoveNext();
}
