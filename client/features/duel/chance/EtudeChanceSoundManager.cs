namespace Quorel.Features.Duel.Chance;

/// <summary>The sounds of the cards that come out of a hat in the bonus game after a duel.</summary>
static class EtudeChanceSoundManager
{
    public static void CardMove() => DuelSound.CardMoves.Play();
    public static void CardOpen() => DuelSound.CardOpens.Play();
}
