namespace Quorel.Features.Duel.Widgets;

/// <summary>Whose ad-lib has added to the gauge.</summary>
public sealed class EtudeCtrlIcon : Component
{
    [Authored] SceneObject m_ctrlLeadIcon = null!, m_ctrlGuestIcon = null!;

    public void SetActiveIcon(bool lead, bool guest) => (m_ctrlLeadIcon.Active, m_ctrlGuestIcon.Active) = (lead, guest);
}
