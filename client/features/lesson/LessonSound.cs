namespace Quorel.Features.Lesson;

/// <summary>The sounds of a lesson, with the numbers of their cues.</summary>
public enum LessonSound
{
    FullSteam = 1, Sparkle, Present, Turn, Page, Slide, LevelUp, TapGood, Whistle, Posy, Pop, Pencil, Attention,
    TapMissed, Coin, DrumRoll, Curtain, SmallApplause, FarHorn, Crate,
}

public static class LessonSoundExtensions
{
    /// <summary>Plays the sound, if the screen has loaded the sound sheet of lessons.</summary>
    public static void Play(this LessonSound sound) =>
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetLessonSe().cueSheetName)
            ?.playSe($"se_Lesson{(int)sound:00}");
}
