namespace Quorel.Features.Casting;

/// <summary>The figure on the poster: a card of the company, or the rival.</summary>
public sealed class DigestUnitSelCtrlChr : Component
{
    public void SetTexture(string path) =>
        Object.Get<Picture>()!.Texture = AppResourceManager.Load<Texture>(path, AppSceneDigest.TagName);
}
