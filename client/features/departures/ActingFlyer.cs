namespace Quorel.Features.Departures;

/// <summary>A play's poster: as much of it as fits its frame, from the upper edge.</summary>
public sealed class ActingFlyer : Component
{
    public void LoadTexture(string path)
    {
        if (AppResourceManager.Load<Texture>(path, AppSceneActing.TagName) is not { } flyer) return;
        var frame = Object.Get<Picture>()!;
        float width = Math.Min(flyer.Width, flyer.Height * frame.Width / frame.Height);
        float height = Math.Min(flyer.Height, flyer.Width * frame.Height / frame.Width);
        var visibleArea = new Area((flyer.Width - width) / 2, 0, width, height);
        frame.Part = new(flyer, visibleArea, new(0.5f));
    }
}
