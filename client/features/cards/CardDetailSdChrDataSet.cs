namespace Quorel.Features.Cards;

/// <summary>
/// What the small figure beside a profile does while it waits, when it is tapped and when it falls asleep; a data
/// asset.
/// </summary>
public sealed class CardDetailSdChrDataSet
{
    public enum EmoIcon { None, EmoIcon04 = 4, EmoIcon07 = 7, EmoIcon10 = 10, EmoIcon11 = 11, EmoIcon12 = 12 }

    /// <param name="animeActName">A state of the figure.</param>
    /// <param name="animeFaceName">A state of its face.</param>
    /// <param name="playCount">How often it is played.</param>
    public sealed record Act(string animeActName, string animeFaceName, int playCount, EmoIcon emoIconIndex);

    public sealed record ActList(string text, Act[] actList);

    /// <summary>
    /// It waits at least so many rounds of its motion, and fewer than so many, before it falls asleep.
    /// </summary>
    public int waitCountMin = 1, waitCountMax = 2;
    public List<ActList> actWait = [], actSleep = [], actEmotion = [];
}
