/*
 * Binds AppClickSoundEvent.Get to the Ok cue, named "2" in BasicSeCueName.
 */
namespace Quorel.Platform.Sound;

public static class AppClickSoundEventOk
{
    public static TouchEvents Get(SceneObject go) => AppClickSoundEvent.Get(go, AppSound.BasicSeCue.Ok);
}
