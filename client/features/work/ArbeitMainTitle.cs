namespace Quorel.Features.Work;

/// <summary>The title bar of the town, with the button that leads back.</summary>
public sealed class ArbeitMainTitle : CommonAnimatorObject
{
    [Authored] TitleBarText m_bar = null!;
    [Authored] SceneObject m_btnBack = null!;

    public void Init(Action onBack)
    {
        m_bar.Init();
        TouchEvents.Of(m_btnBack).Click = _ => onBack();
    }

    public void SetTitle(string title, params string[] infos) =>
        m_bar.SetText(title, infos.ElementAtOrDefault(0), infos.ElementAtOrDefault(1), infos.ElementAtOrDefault(2));

    protected override void FixedTick(float step) => m_bar.OnFixedUpdate();
}
