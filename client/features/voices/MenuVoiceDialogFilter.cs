/*
 * Keeps the filter and order for a character's voice lines, lets the player change the filter, and
 * offers the way to the exchange. MenuVoiceDialogFilter.Open fills a dialog from a
 * MenuVoiceDataListSort, writes the choice back into that same object and then calls the caller's
 * delegate, which can list the lines anew with GetSortList. MenuVoiceDialogNotGet works apart from
 * these.
 */
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringVoice.ID;

namespace Quorel.Features.Voices;

/// <summary>How somebody's lines were last listed, while the page stands.</summary>
public sealed class MenuVoiceDataListSort
{
    /// <summary>A year of the game; any other number stands for itself.</summary>
    public enum Year { All }

    /// <summary>
    /// All has to stay at 0, because IsAll and a missing choice in the dialog rely on the default
    /// value.
    /// </summary>
    public enum Kind { All, Season, Birthday, Other }

    public Year OpYear { get; set; }
    public Kind Type { get; set; }
    public bool OwnedOnly { get; set; }
    public bool LatestFirst { get; set; }

    /// <summary>
    /// Looks at year and kind alone: with OwnedOnly set and both of these at All, it is still true.
    /// </summary>
    public bool IsAll => (OpYear, Type) == default;

    /// <summary>
    /// Filters without sorting, so the result keeps the order of the given lines, and LatestFirst
    /// merely reverses it. The lines must therefore come in with the oldest first. With OpYear 2
    /// and Type Season, a birthday line of year 2 drops out.
    /// </summary>
    public List<VoiceData> GetSortList(IEnumerable<VoiceData> voices)
    {
        List<VoiceData> list = [.. voices.Where(voice =>
            (!OwnedOnly || voice.IsOwned) && (OpYear == Year.All || voice.Year == (int)OpYear) && (Type == Kind.All || Type == KindOf(voice.Type)))];
        if (LatestFirst) list.Reverse();
        return list;
    }

    /// <summary>
    /// Never gives All, which is why GetSortList tests for All by itself.
    /// </summary>
    static Kind KindOf(Sys.MypageVoiceType type) => type switch
    {
        Sys.MypageVoiceType.Season => Kind.Season,
        Sys.MypageVoiceType.CharacterBirthday or Sys.MypageVoiceType.UserBirthday => Kind.Birthday,
        _ => Kind.Other,
    };
}

/// <summary>Lets the player choose a year and an occasion.</summary>
public static class MenuVoiceDialogFilter
{
    public static void Open(MenuVoiceDataListSort sort, IEnumerable<int> years, Action changed)
    {
        // The 0 put in front becomes Year.All: years 1 and 3 give three buttons, for 0, 1 and 3.
        var year = new UIDialogFilterScroll.State.Item(SysString.GetCommon(Common.ReleaseYear) ?? "", 1, false, false,
            [.. years.Prepend(0).Select(static one =>
                new UIDialogFilterScroll.State.Item.Button((MenuVoiceDataListSort.Year)one, one == 0 ? SysString.All ?? "" : YearName(one)))]);
        var kind = new UIDialogFilterScroll.State.Item(MenuVoiceMain.Text(Words.Vo_Heading02), 1, false, false,
            [.. Enum.GetValues<MenuVoiceDataListSort.Kind>().Select(static one => new UIDialogFilterScroll.State.Item.Button(one, NameOf(one) ?? ""))]);
        // The choices come back in one collection and are told apart by their enum type, so year
        // and kind need separate enums. If one is lacking, FirstOrDefault gives All. The delegate
        // is called even if the choice is the same as before.
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, MenuVoiceMain.Text(Words.Vo_Dialog_Title01), new(year, kind), chosen =>
        {
            (sort.OpYear, sort.Type) =
                (chosen.OfType<MenuVoiceDataListSort.Year>().FirstOrDefault(), chosen.OfType<MenuVoiceDataListSort.Kind>().FirstOrDefault());
            changed();
        }, App.UI.Front, AppSceneMenuVoice.TagName);
        dialog.SetEnumList([sort.OpYear, sort.Type]);
        dialog.InOnce();
    }

    /// <summary>
    /// If the text for a year is missing, the bare number is shown.
    /// </summary>
    public static string YearName(int year) => string.Format(SysString.GetCommon(Common.Year0) ?? "{0}", year);

    static string? NameOf(MenuVoiceDataListSort.Kind kind) => kind switch
    {
        MenuVoiceDataListSort.Kind.Season => MenuVoiceMain.Text(Words.Vo_Mypage_Season),
        MenuVoiceDataListSort.Kind.Birthday => MenuVoiceMain.Text(Words.Vo_Mypage_Bday),
        MenuVoiceDataListSort.Kind.Other => SysString.GetCommon(Common.Other),
        _ => SysString.All,
    };
}

/// <summary>Leads to where a line can be had.</summary>
public static class MenuVoiceDialogNotGet
{
    public static void Open()
    {
        // Declared before it is created, because the button handlers refer to it.
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Mi_Po(UIDialog.Icon.Info, MenuVoiceMain.Text(Words.Vo_Dialog_Title02),
            MenuVoiceMain.Text(Words.Vo_Dialog_Text01), SysString.Close, _ => dialog.Out(),
            MenuVoiceMain.Text(Words.Vo_ToExchange), _ =>
                dialog.Out(static _ => MenuVoiceMain.Instance!.Leave(static () =>
                    Exchange.AppSceneExchange.Open(Exchange.AppSceneExchange.TabType_Ex.Voice))),
            App.UI.Front, AppSceneMenuVoice.TagName);
        dialog.InOnce();
    }
}
