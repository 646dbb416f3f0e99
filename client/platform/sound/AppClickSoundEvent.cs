namespace Quorel.Platform.Sound;

/// <summary>Adds a sound to the clicks of an object and gives its events, for the caller's own handler.</summary>
public static class AppClickSoundEvent
{
    public static TouchEvents Get(SceneObject go, AppSound.BasicSeCue cueName)
    {
        var events = TouchEvents.Of(go);
        events.Click += AppClickSoundHelper.Get(go, cueName).OnClickSound;
        return events;
    }
}
