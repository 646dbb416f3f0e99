namespace Quorel.Rules.World;

/// <summary>
/// The occasions on which the server gives a reward. Tables write them in small letters, with underscores.
/// </summary>
public enum Occasion
{
    Register, Evening, Rank, RankPastLast, LessonFirst, Learning, ShowFirst, DuelFirst, OutingFirst, OutingOpen,
    PlayFirst, ShiftFirst, ReadMain, ReadBack, ReadEvent, ReadCross, ReadCamp, AccountLinked, Product, CampEnd,
}
