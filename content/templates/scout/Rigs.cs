using Quorel.Content.Staging;
using Quorel.Engine.Motion;

namespace Quorel.Content.Templates.Scout;

static class Rigs
{
    /// <summary>Adds a moving part, under the name by which the sequences find it.</summary>
    public static TemplateMaker MovingPart(this TemplateMaker t, string name, StateSet states, float x = 0, float y = 0,
        string? firstState = null) => t.Group(SequenceTemplates.RigPrefix + name, x, y).Animate(states, firstState);

    /// <summary>Moves a part nearer to the viewer than those with a greater depth.</summary>
    public static TemplateMaker SetDepth(this TemplateMaker t, float depth)
    {
        t.Object.Position = t.Object.Position with { Z = depth };
        return t;
    }
}
