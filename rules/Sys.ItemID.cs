/*
 * Names single items and characters by id, where ItemType names only kinds. The two numberings
 * agree on 1 to 3 and then part: a title is 98 as an ItemID but 23 as an ItemType, so one can't be
 * cast to the other. LimitArray picks out the items kept for a time.
 */
namespace Quorel.Core;

public static partial class Sys
{
    /// <summary>Items by their id in the master data.</summary>
    public enum ItemID
    {
        Diamond = 1, Coin, FriendPt, Onigiri, Bento, Pebbman, PebbmaxBox, Limit_Book_S, Limit_Book_M, Limit_Book_L,
        PremiumMedal, ChoiceMedal, PlatinumTicket, TicketMixID, BookmarkItemId,
        /// <summary>
        /// Counting goes on from 30 without a gap to RevivalMedal_WinterBD, 54, so a new item in
        /// between would shift the ids after it.
        /// </summary>
        TicketSpringID = 30, TicketSummerID, TicketAutumnID, TicketWinterID,
        Limit_Onigiri, Limit_Bento, Limit_Pebbman, Limit_PebbmanBox,
        RevivalMedal_R, RevivalMedal_SR, RevivalMedal_SSR,
        ScoutLetter, ScoutLetterS, ChiceMedal_Sp_Su, ChiceMedal_Au_Wi,
        ChoiceMedal_Nell, ChoiceMedal_Gus, ChoiceMedal_Wanda, Book_S, Book_M, Book_L,
        RevivalMedal_SpringBD, RevivalMedal_SummerBD, RevivalMedal_AutumnBD, RevivalMedal_WinterBD,
        /// <summary>
        /// VoteID is 97, the same number as ItemParamCategory.Vote.
        /// </summary>
        Voice = 96, VoteID, TitleID, EventStoryID,
    }

    /// <summary>Items that are only kept for a time.</summary>
    public static IReadOnlyList<ItemID> LimitArray { get; } =
    [
        ItemID.Limit_Book_S, ItemID.Limit_Book_M, ItemID.Limit_Book_L, ItemID.Limit_Onigiri, ItemID.Limit_Bento,
        ItemID.Limit_Pebbman, ItemID.Limit_PebbmanBox,
    ];

    /// <summary>The characters by their id in the master data.</summary>
    public enum CharaID
    {
        Nell = 1, Jonas, Sefa, Priya, Otis, Thandi, Gus, Milo, Farah, Hugo, Wanda, Kofi, Dilys, Emre, Ines, Callum,
        Anouk, Roshan, Liv, Barnaby, Yusuf, Yawners, Sunhats, Umbrellas, Mittens,
        Ruvel = 41, Dot, Pebblo = 47, Ziggkun = 50,
        /// <summary>
        /// Ids run in separate blocks; this one ends with Zadie at 76.
        /// </summary>
        Quentin = 71, Ursula, Xavier, Beatrix, Tristan, Zadie,
    }
}
