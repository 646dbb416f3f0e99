using Quorel.Engine.Reels;

namespace Quorel.Features.Cutscene.Events;

[Authored]
public sealed class FTextureChrSdData
{
    /// <summary>From 1; counts where the timeline drives no figure.</summary>
    public int m_idx = 1;

    /// <summary>Without one, that of the slot.</summary>
    public Texture? m_texture;

    /// <summary>Afterwards the figure looks as before.</summary>
    public bool m_finishDefault;
}

/// <summary>A figure wears another sheet: somebody else is there.</summary>
public sealed class FTextureChrSdEvent : ReelEvent
{
    [Authored] public FTextureChrSdData m_data = new();

    CharactorSdScript? script;
    Texture? defaultTexture;

    public override string Caption =>
        $"{m_data.m_idx} {(m_data.m_texture == null ? "" : $": {m_data.m_texture.Name}")}";
    public override bool Lasts => true;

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
        if (m_data.m_finishDefault && defaultTexture != null) script.Live()?.SetTexture(defaultTexture);
    }
}
