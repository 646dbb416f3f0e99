namespace Quorel.Rules;

/// <summary>What kind of thing a reward is; <c>option_id</c> names the thing within it.</summary>
public enum ItemType
{
    FreeDiamond = 1, Coin = 2, FriendPoint = 3,
    Card = 20, Music = 21, EventStory = 22, Title = 23, VotePoint = 24, VoiceSet = 25, TrainingCardTicket = 26, TrainingCard = 27,
    ConsumeItem = 100, TrainingItem = 101, OthersItem = 102, PaidDiamond = 255,
}
