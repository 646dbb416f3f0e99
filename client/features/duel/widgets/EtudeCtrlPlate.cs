namespace Quorel.Features.Duel.Widgets;

/// <summary>The name of a troupe, which unrolls below the gauge.</summary>
public sealed class EtudeCtrlPlate : Component
{
    [Authored, Plays("Off", "In", "On")] Animator m_animator = null!;
    [Authored] EtudePlate m_plate = null!;

    public void OnInit(string name) => m_plate.SetLabel(name);
    public void In() => m_animator.Restart("In");
    public void On() => m_animator.Restart("On");
}
