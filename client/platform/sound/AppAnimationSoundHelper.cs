namespace Quorel.Platform.Sound;

/// <summary>Lets an animation play effects by their meaning. Each kind has its own component.</summary>
public abstract class AppAnimationSoundHelper : Component
{
    protected static void Play(string sheet, string path, string cue)
    {
        if (cue != "") AppAnimationSoundManager.Instance?.PlaySe(sheet, path, cue);
    }
}
