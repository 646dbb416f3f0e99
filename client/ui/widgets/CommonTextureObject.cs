namespace Quorel.Ui.Widgets;

/// <summary>A picture that is loaded by its path, with an indicator while it is on its way.</summary>
public class CommonTextureObject : AutoHierarchy
{
    [Authored] protected Picture? m_texture;
    [Authored] protected SceneObject? m_ctrl_Indicator;

    /// <summary>A part of the picture's name; empty for the first picture below the object.</summary>
    [Authored] protected string m_keyword = "";

    AppResourceManager.Request? m_request;

    public void SetTexture(Texture? texture)
    {
        if (m_texture != null) m_texture.Texture = texture;
        abort_request();
    }

    public void SetTexture(string path, Tag tagName) => SetTexture(AppResourceManager.Load<Texture>(path, tagName));

    /// <summary>Loads a picture when its turn comes, and drops one that was asked for earlier.</summary>
    [ForPatches] public void SetTextureAsync(string path, Tag tagName)
    {
        abort_request();
        enableIndicater(true);
        m_request = AppResourceManager.LoadRequest<Texture>(SetTexture, path, tagName);
    }

    public void ReleaseTexture(Tag tagName) => AppResourceManager.Release(m_texture?.Texture, tagName);

    public void enableIndicater(bool enable)
    {
        if (m_ctrl_Indicator != null) m_ctrl_Indicator.Active = enable;
    }

    public void abort_request()
    {
        m_request?.Abort();
        m_request = null;
        enableIndicater(false);
    }

    protected override void Reset() => setHierarchy();
    protected void setHierarchy() => setHierarchy(out m_texture, m_keyword, matchesWholeName: false);

    // An object that has left the screen must not get a late picture.
    protected override void Hidden() => abort_request();
}
