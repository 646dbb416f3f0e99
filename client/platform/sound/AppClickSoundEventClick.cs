/*
 * Binds AppClickSoundEvent.Get to the Click cue, named "1" in BasicSeCueName.
 */
namespace Quorel.Platform.Sound;

public static class AppClickSoundEventClick
{
    public static TouchEvents Get(SceneObject go) => AppClickSoundEvent.Get(go, AppSound.BasicSeCue.Click);
}
