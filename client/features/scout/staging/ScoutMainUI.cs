namespace Quorel.Features.Scout.Staging;

/// <summary>The controls during an arrival: a tap anywhere goes on, a button skips to the list.</summary>
public sealed class ScoutMainUI : Component
{
    public const string Path = "Prefab/UI/ScoutMain/ScoutMain";

    [Authored] TouchArea m_tapArea = null!;
    [Authored, Plays("In", "Out")] Animator m_btnSet = null!;
    [Authored] CommonButton m_btnSkip = null!;

    public void Listen(Action tap, Action skip)
    {
        TouchEvents.Of(m_tapArea).Click = _ => tap();
        m_btnSkip.SetDelegate(_ => skip());
    }

    public void ShowSkip() => m_btnSet.Restart("In");

    public void End()
    {
        m_tapArea.Object.Active = false;
        m_btnSet.Restart("Out");
    }
}
