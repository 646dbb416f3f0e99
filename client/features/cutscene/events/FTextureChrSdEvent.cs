using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

/// <summary>A figure wears another sheet: somebody else is there.</summary>
public sealed class FTextureChrSdEvent : ReelEvent
{
    /// <summary>From 1; counts where the timeline drives no figure.</summary>
    [Authored] public int m_idx = 1;

    /// <summary>Without one, that of the slot.</summary>
    [Authored] public Texture? m_texture;
    [Authored] public bool m_finishDefault;

    CharactorSdScript? m_figure;
    Texture? m_before;

    public override string Caption => $"{m_idx} {(m_texture == null ? "" : $": {m_texture.Name}")}";
    public override bool Lasts => true;

    protected override void OnTrigger()
    {
        m_figure = Owner?.Get<CharactorSdScript>() ?? ReelManager.Instance?.GetChrSdScript(m_idx - 1);
        if (m_figure == null || (m_texture ?? ReelManager.Instance?.GetTexture(m_idx - 1)) is not { } texture) return;
        m_before = m_figure.GetTexture();
        m_figure.SetTexture(texture);
    }

    protected override void OnFinish()
    {
        if (m_finishDefault && m_before != null) m_figure.Live()?.SetTexture(m_before);
    }
}
