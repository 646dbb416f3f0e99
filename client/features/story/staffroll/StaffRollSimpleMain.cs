/*
 * Hands its authored lines and markers to the base class, which runs the credits.
 */
namespace Quorel.Features.Story.Staffroll;

/// <summary>Credits without animations.</summary>
public sealed class StaffRollSimpleMain : StaffRollMain
{
    [Authored] ScrollData m_data = null!;

    protected override ScrollData Data => m_data;
}
