namespace Quorel.Features.Duel.Chance;

/// <summary>What the cards from the hat sound like.</summary>
static class EtudeChanceSoundManager
{
    public static void CardMove() => DuelSound.CardMoves.Play();
    public static void CardOpen() => DuelSound.CardOpens.Play();
}
