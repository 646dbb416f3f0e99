namespace Quorel.Rules.World;

/// <summary>
/// When the house gives something. The table of rewards names each in lower case, with a line between its words.
/// </summary>
public enum Occasion
{
    Register, Evening, Rank, RankPastLast, LessonFirst, Learning, ShowFirst, DuelFirst, OutingFirst, OutingOpen,
    PlayFirst, ShiftFirst, ReadMain, ReadBack, ReadEvent, ReadCross, ReadCamp, AccountLinked, Product, CampEnd,
}
