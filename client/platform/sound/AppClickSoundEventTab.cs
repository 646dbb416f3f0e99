/*
 * Binds AppClickSoundEvent.Get to the Tab cue, named "4" in BasicSeCueName.
 */
namespace Quorel.Platform.Sound;

public static class AppClickSoundEventTab
{
    public static TouchEvents Get(SceneObject go) => AppClickSoundEvent.Get(go, AppSound.BasicSeCue.Tab);
}
