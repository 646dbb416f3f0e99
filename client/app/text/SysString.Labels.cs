/*
 * Gives short names to common texts so that callers needn't know their ids. Each property asks
 * GetCommon again whenever it is read and keeps nothing, so a caller that stores the result keeps
 * the old text if the lookup later gives another. A missing text comes back as null, which callers
 * have to handle: GetClassString and GetItemTypeString turn it into an empty string, while
 * GetErrorNetWorkTitle passes it on.
 */
namespace Quorel.Text;

/// <remarks>Texts that stand on many screens.</remarks>
public static partial class SysString
{
    /// <summary>
    /// GetClassString picks among these four by team, so a changed id here also changes the names
    /// of voice packages.
    /// </summary>
    public static string? ClassSpring => GetCommon(Common.ClassSpring);
    public static string? ClassSummer => GetCommon(Common.ClassSummer);
    public static string? ClassAutumn => GetCommon(Common.ClassAutumn);
    public static string? ClassWinter => GetCommon(Common.ClassWinter);
    /// <summary>
    /// The id is spelled differently from the property, and has to be written as it is declared in
    /// Common.
    /// </summary>
    public static string? PaidDiamond => GetCommon(Common.PaidDiamomd);
    public static string? Diamond => GetCommon(Common.Diamond);
    public static string? Coin => GetCommon(Common.Coin);
    public static string? FriendPoint => GetCommon(Common.FriendPoint);
    public static string? YellPt => GetCommon(Common.YellPt);
    /// <summary>
    /// This reads YellPt_01, a separate entry from the YellPt read above, so the two can't be
    /// swapped freely.
    /// </summary>
    public static string? YellPoint => GetCommon(Common.YellPt_01);
    public static string? Title => GetCommon(Common.Title);
    public static string? Sp => GetCommon(Common.Sp);
    public static string? Lp => GetCommon(Common.Lp);
    public static string? Exp => GetCommon(Common.Exp);
    /// <summary>
    /// The button captions come from ids that begin with Btn_, unlike most labels here.
    /// </summary>
    public static string? Close => GetCommon(Common.Btn_Close);
    public static string? OK => GetCommon(Common.Btn_Ok);
    public static string? Yes => GetCommon(Common.Btn_Yes);
    public static string? No => GetCommon(Common.Btn_No);
    public static string? Error => GetCommon(Common.Error);
    public static string? Cancel => GetCommon(Common.Btn_Cancel);
    public static string? Comedy => GetCommon(Common.Comedy);
    public static string? Action => GetCommon(Common.Action);
    public static string? Serious => GetCommon(Common.Serious);
    public static string? Co => GetCommon(Common.Co);
    public static string? Ac => GetCommon(Common.Ac);
    public static string? Sr => GetCommon(Common.Sr);
    public static string? Level => GetCommon(Common.Level);
    public static string? UnitHour => GetCommon(Common.UnitHour);
    public static string? UnitDay => GetCommon(Common.UnitDay);
    public static string? UnitMinite => GetCommon(Common.UnitMinute);
    public static string? ClassType => GetCommon(Common.ClassType);
    public static string? ClassMix => GetCommon(Common.ClassMix);
    public static string? Act => GetCommon(Common.Act);
    public static string? ActNum01 => GetCommon(Common.ActNum01);
    public static string? ActNum02 => GetCommon(Common.ActNum02);
    public static string? ActNum03 => GetCommon(Common.ActNum03);
    public static string? ActNum04 => GetCommon(Common.ActNum04);
    public static string? All => GetCommon(Common.All);
    public static string? Mix => GetCommon(Common.Mix);
    /// <summary>
    /// Each year is an entry of its own, not a number put into a format, so a further year needs
    /// both an id and a property.
    /// </summary>
    public static string? Year2018 => GetCommon(Common.Year2018);
    public static string? Year2019 => GetCommon(Common.Year2019);
    public static string? NotGet => GetCommon(Common.NotGet);
    public static string? ReleaseYear => GetCommon(Common.ReleaseYear);
    public static string? GetSituation => GetCommon(Common.GetSituation);
    public static string? OhineriPt => GetCommon(Common.OhineriPt);
}
