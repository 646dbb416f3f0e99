namespace Quorel.Features.Cards;

/// <summary>
/// The data asset that says what the small figure beside a profile does while it waits, when it is tapped and when it
/// falls asleep.
/// </summary>
public sealed class CardDetailSdChrDataSet
{
    public enum EmoIcon { None, EmoIcon04 = 4, EmoIcon07 = 7, EmoIcon10 = 10, EmoIcon11 = 11, EmoIcon12 = 12 }

    /// <param name="animeActName">A state of the figure's body.</param>
    /// <param name="animeFaceName">A state of the figure's face.</param>
    /// <param name="playCount">How often the move is played in a row.</param>
    public sealed record Act(string animeActName, string animeFaceName, int playCount, EmoIcon emoIconIndex);

    public sealed record ActList(string text, Act[] actList);

    /// <summary>
    /// How often the figure repeats its waiting move before it falls asleep: a random number from the minimum to one
    /// below the maximum.
    /// </summary>
    public int waitCountMin = 1, waitCountMax = 2;
    public List<ActList> actWait = [], actSleep = [], actEmotion = [];
}
