namespace Quorel.Features.Duel;

/// <summary>Sounds of a duel, with the numbers of their cues.</summary>
public enum DuelSound { Clap = 3, Count = 5, CardMoves = 14, CardOpens = 15, FullSteam = 18 }

public static class DuelSoundExtensions
{
    public static string GetCueName(this DuelSound sound) => $"se_Etude{(int)sound:00}";

    public static void Play(this DuelSound sound, int priority = 0) =>
        AppSceneEtudeMain.Se?.playSe(sound.GetCueName(), priority);
}
