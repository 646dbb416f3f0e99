namespace Quorel.Features.Departures;

/// <summary>A play's poster: as much of its middle as fits the frame.</summary>
public sealed class ActingFlyer : Component
{
    public void LoadTexture(string path) =>
        Object.Get<Picture>()!.FillWith(AppResourceManager.Load<Texture>(path, AppSceneActing.TagName));
}
