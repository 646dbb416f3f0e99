/*
 * Binds AppClickSoundEvent.Get to the Close cue, named "3" in BasicSeCueName.
 */
namespace Quorel.Platform.Sound;

public static class AppClickSoundEventClose
{
    public static TouchEvents Get(SceneObject go) => AppClickSoundEvent.Get(go, AppSound.BasicSeCue.Close);
}
