namespace Quorel.Features.Scout.Staging;

/// <summary>The controls during an arrival: a tap anywhere goes on, a button skips to the list.</summary>
public sealed class ScoutMainUI : Component
{
    public const string Path = "Prefab/UI/ScoutMain/ScoutMain";

    [Authored] TouchArea m_tapArea = null!;
    [Authored, Plays("In", "Out")] Animator m_btnSet = null!;
    [Authored] CommonButton m_btnSkip = null!;

    public void Listen(Action onTap, Action onSkip)
    {
        TouchEvents.Of(m_tapArea).Click = _ => onTap();
        m_btnSkip.SetDelegate(_ => onSkip());
    }

    public void ShowSkip() => m_btnSet.Restart("In");

    public void HideControls()
    {
        m_tapArea.Object.Active = false;
        m_btnSet.Restart("Out");
    }
}
