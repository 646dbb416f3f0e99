namespace Quorel.Features.Duel.Chance;

/// <summary>What the cards from the hat sound like.</summary>
static class EtudeChanceSoundManager
{
    public static void CardMove() => AppSceneEtudeMain.PlaySe(14);
    public static void CardOpen() => AppSceneEtudeMain.PlaySe(15);
}
