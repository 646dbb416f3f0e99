using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

[Authored]
public sealed class FTextureChrSdData
{
    /// <summary>The figure's slot, from 1; ignored when the timeline drives a figure itself.</summary>
    public int m_idx = 1;

    /// <summary>The new texture; null for the one of the slot.</summary>
    public Texture? m_texture;

    /// <summary>Whether the figure gets its old texture back afterwards.</summary>
    public bool m_finishDefault;
}

/// <summary>Gives a figure another texture, so that it becomes another character.</summary>
public sealed class FTextureChrSdEvent : ReelEvent
{
    [Authored] public FTextureChrSdData m_data = new();

    CharactorSdScript? script;
    Texture? defaultTexture;

    public override string Caption =>
        $"{m_data.m_idx} {(m_data.m_texture == null ? "" : $": {m_data.m_texture.Name}")}";
    public override bool HasLastingEffect => true;

    protected override void OnTrigger()
    {
        script = Owner?.Get<CharactorSdScript>() ?? ReelManager.Instance?.GetChrSdScript(m_data.m_idx - 1);
        if (script == null
            || (m_data.m_texture ?? ReelManager.Instance?.GetTexture(m_data.m_idx - 1)) is not { } texture)
            return;
        defaultTexture = script.GetTexture();
        script.SetTexture(texture);
    }

    protected override void OnFinish()
    {
        if (m_data.m_finishDefault && defaultTexture != null) script.LiveOrNull()?.SetTexture(defaultTexture);
    }
}
