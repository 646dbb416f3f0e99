namespace Quorel.Platform.Sound;

/// <summary>Lets an animation play a sound effect. There is a component for each cue sheet.</summary>
public abstract class AppAnimationSoundHelper : Component
{
    protected static void Play(string sheet, string path, string cue)
    {
        if (cue != "") AppAnimationSoundManager.Instance?.PlaySe(sheet, path, cue);
    }
}
