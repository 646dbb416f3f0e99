using Quorel.Rules;

namespace Quorel.Core;

/// <summary>The game's constants and enums. The client adds its own methods.</summary>
public static partial class Sys
{
    public const int AddCardListCount = 5, DiamondCountMax = 99999, BloomCountMax = 2, SpecialtrainingMax = 3,
        AdlibSkillLevelMax = 4, StarSkillLevelMax = 10, DeckLeaderIndex = 0, Tutorial_program_id = 1,
        Tutorial_lesson_id = 100, DigestFriendPoint = 10, MaxRewardItemNum = 2, PebbponOnceConsumeLimitPoint = 9999999,
        PebbponMultiConsumeLimitPoint = 99999999, EventPointReward_MaxEventPoint = 999999999, MaxRankFor1stStory = 55;
    public const string MailAddress = "help@quorel.example", PaymentServiceUrl = "",
        SpecifiedCommercialTransactionsLawUrl = "";

    /// <summary>The rarities whose cards are locked at once, until the player chooses others: a bit for SSR.</summary>
    public const int CardLockDefault = 8;

    /// <summary>Seconds for each point of stamina: LP for lessons, SP for shows.</summary>
    public const int LpRecoveryTime = Stamina.LpInterval, SpRecoveryTime = Stamina.SpInterval;
    public const int SpMaxNum = Stamina.SpMax;

    /// <summary>The first day of the troupe, from which its years are counted.</summary>
    public static readonly DateTime AppYearDate = new(2018, 8, 30);

    /// <summary>A reward: its kind, how many, and which one of the kind.</summary>
    public sealed record RewardItem(int type = 0, int num = 0, int? option_id = null);
}
