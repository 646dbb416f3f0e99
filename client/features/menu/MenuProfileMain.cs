using System.Globalization;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringProfile.ID;

namespace Quorel.Features.Menu;

/// <summary>Two sheets: about the player, and what he has done so far.</summary>
public sealed class MenuProfileMain : ScreenPage
{
    public const string Path = "Prefab/UI/Menu/Menu_Profile";

    /// <summary>Whether this device shows the birthday on the page.</summary>
    const string BirthdayShownKey = "BRTHDAYACTIVEKEY";
    const int Places = 6;

    [Authored] CommonTab m_tab = null!;
    [Authored] SceneObject[] m_sheet = [];
    [Authored] UICard m_card = null!;
    [Authored] SceneObject m_lead = null!;
    [Authored] TouchArea m_cardTouch = null!;
    [Authored] CommonLinkIcon[] m_link = [];
    [Authored] Picture m_title1 = null!, m_title2 = null!;
    [Authored] Label m_rank = null!, m_exp = null!, m_name = null!, m_heroine = null!, m_number = null!, m_birthday = null!, m_comment = null!;
    [Authored] Sprite m_gauge = null!;
    [Authored] TouchArea m_nameRow = null!, m_heroineRow = null!, m_numberRow = null!, m_commentRow = null!;
    [Authored] CommonButton m_birthdayButton = null!;
    [Authored] Label m_lessons = null!, m_shows = null!, m_plays = null!, m_spots = null!, m_shifts = null!, m_talks = null!, m_act = null!, m_episode = null!, m_since = null!, m_days = null!;

    readonly MenuProfileDialogManager m_edits = new();

    /// <summary>The six favourites, the lead first; null for a free place.</summary>
    public static long?[] LineUp => (SysUser.Instance.u_deck_favorite is [{ } line, ..] ? SysUser.GetUnitArray(Sys.UnitType.Favorite, line.deck_no) : null) ?? new long?[Places];

    public void Init()
    {
        StaticMenu.Instance?.SetTitleBarText(Text(Words.Pf_Title01), Text(Words.Pf_Title01_FlowText01), Text(Words.Pf_Title01_FlowText02), Text(Words.Pf_Title01_FlowText03));
        for (int i = 0; i < m_sheet.Length; i++)
        {
            int sheet = i;
            m_tab.SetDelegate(i, _ => Turn(sheet));
        }
        m_tab.SelectOneButton(0);
        Turn(0);
        ShowLineUp(LineUp);
        About();
        Logbook();
    }

    void Turn(int sheet)
    {
        for (int i = 0; i < m_sheet.Length; i++) m_sheet[i].Active = i == sheet;
    }

    void About()
    {
        var user = SysUser.Instance;
        m_title1.Texture = AppResourceManager.Load<Texture>(SysPath.GetTitle(user.title_id), AppSceneMenuProfile.TagName);
        m_title2.Texture = user.title_id2 is { } second ? AppResourceManager.Load<Texture>(SysPath.GetTitle(second), AppSceneMenuProfile.TagName) : null;
        m_rank.Text = string.Format(Text(Words.Pf_Row_Rank), AppUser.Rank);
        m_exp.Text = string.Format(Text(Words.Pf_InfoSet01), SysUser.NeedEXP.ToString("#,0", CultureInfo.InvariantCulture));
        m_gauge.Filled = SysUser.ExpFillAmount;
        (m_name.Text, m_heroine.Text, m_comment.Text) =
            (Label.AsWritten(user.player_name ?? ""), Label.AsWritten(user.heroine_name ?? ""), Label.AsWritten(user.self_introduction ?? ""));
        m_comment.Shrink();
        m_number.Text = user.public_id.ToString(CultureInfo.InvariantCulture);
        Editable(m_nameRow, MenuProfileDialogManager.Kind.Name, m_name);
        Editable(m_heroineRow, MenuProfileDialogManager.Kind.Heroine, m_heroine);
        Editable(m_commentRow, MenuProfileDialogManager.Kind.Comment, m_comment);
        TouchEvents.Of(m_numberRow).Click = _ =>
        {
            PluginManager.ClipboardCopy(m_number.Text);
            Tell(UIDialog.Icon.Edit, Words.Pf_Dialog_Title01, Words.Pf_Dialog_Text01, null);
        };
        m_birthdayButton.SetDelegate(_ => Birthday());
        ShowBirthday();

        void Editable(TouchArea row, MenuProfileDialogManager.Kind kind, Label label) => TouchEvents.Of(row).Click = _ => m_edits.Open(kind, text =>
        {
            label.Text = text;
            label.Shrink();
        });
    }

    static bool IsBirthdayShown
    {
        get => AppSaveDataManager.GetInt(BirthdayShownKey, 0) == 1;
        set
        {
            AppSaveDataManager.SetInt(BirthdayShownKey, value ? 1 : 0);
            AppSaveDataManager.Save();
        }
    }

    void ShowBirthday()
    {
        bool known = DateTime.TryParse(SysUser.Instance.birthday, CultureInfo.InvariantCulture, out var date);
        m_birthday.Text = known && IsBirthdayShown ? date.ToString("yyyy/M/d", CultureInfo.InvariantCulture) : "";
        m_birthdayButton.SetLabel(!known ? Text(Words.EntryBirthday) : SysString.GetCommon(IsBirthdayShown ? Common.Btn_On : Common.Btn_Off) ?? "");
    }

    /// <summary>It is entered once. From then on it is shown or hidden.</summary>
    void Birthday()
    {
        if (string.IsNullOrEmpty(SysUser.Instance.birthday)) MenuProfileDialogManager.AskBirthday(AppSceneMenuProfile.TagName, ShowBirthday);
        else if (IsBirthdayShown) Show(false);
        else Tell(UIDialog.Icon.Caution, Words.Pf_Dialog_Title05, Words.Pf_Dialog_Text03, () => Show(true));

        void Show(bool shown)
        {
            IsBirthdayShown = shown;
            ShowBirthday();
        }
    }

    /// <summary>A tapped card comes to the front, and the others move up as they stood.</summary>
    void ShowLineUp(IReadOnlyList<long?> cards)
    {
        long? lead = LineUp[0];
        m_card.Init(cards[0] is { } first ? SysUser.GetCardObject(first) : null, AppSceneMenuProfile.TagName);
        m_lead.Active = cards[0] != null && cards[0] == lead;
        Hold(m_cardTouch, cards[0]);
        for (int i = 0; i < m_link.Length; i++)
        {
            var (icon, card) = (m_link[i].GetIcon(AppSceneMenuProfile.TagName), cards[i + 1]);
            icon.Show(card is { } no ? SysUser.GetCardObject(no) : null, AppSceneMenuProfile.TagName);
            icon.EnableLevel(false);
            icon.SetRibbon(UICardIcon.Ribbon.Lead);
            icon.EnableRibbon(card != null && card == lead);
            TouchEvents.Of(icon.col).Click = _ =>
            {
                AppBasicCueSheet.ClickPlay();
                ShowLineUp([card, .. LineUp.Where(other => other != card || card == null).Concat(new long?[Places]).Take(Places - 1)]);
            };
            Hold(icon.col, card);
        }

        static void Hold(TouchArea area, long? card) => LongTapHelper.Get(area.Object).OnLongTap = card is { } no ? () => Cards.StaticDialog.CardDetail_InUserCard(no) : null;
    }

    void Logbook()
    {
        var (user, status) = (SysUser.Instance, SysUser.Instance.u_status);
        Show(m_lessons, status?.play_lesson_count);
        Show(m_shows, status?.play_performance_count);
        Show(m_plays, status?.play_theater_count);
        Show(m_spots, user.u_workspot?.Length);
        Show(m_shifts, status?.play_work_count);
        Show(m_talks, user.u_workspot_chara?.Length);
        (m_act.Text, m_episode.Text) = LastEpisode();
        bool known = DateTime.TryParse(user.in_date, CultureInfo.InvariantCulture, out var since);
        m_since.Text = known ? since.ToString("yyyy/M/d", CultureInfo.InvariantCulture) : Text(Words.Pf_Row_Nothing);
        Show(m_days, known ? (int)(AppUser.Date - since).TotalDays + 1 : 1);

        static void Show(Label label, int? count) => label.Text = (count ?? 0).ToString("#,0", CultureInfo.InvariantCulture);
    }

    /// <summary>Its name has three lines: the act, the number, and what it is called.</summary>
    static (string Act, string Name) LastEpisode()
    {
        if (SysUser.Instance.u_story_episode is not [.., { } last]
            || SysMaster.Instance.m_story_episode?.FirstOrDefault(row => row.act_id == last.act_id && row.episode_id == last.episode_id) is not { } episode) return (Text(Words.Pf_Row_Nothing), "");
        string[] lines = (SysString.GetD_StoryMain(episode.episode_name_id) ?? "").Split('\n');
        return lines.Length < 3 ? (lines[0], lines.Length > 1 ? lines[1] : "") : ($"{lines[0]}  {lines[1]}", lines[2]);
    }

    static void Tell(UIDialog.Icon icon, Words title, Words text, Action? then)
    {
        UIDialog dialog = null!;
        dialog = UIDialogManager.CreateSimple_Close(icon, Text(title), Text(text), _ => dialog.Out(_ => then?.Invoke()), App.UI.Front, AppSceneMenuProfile.TagName);
        dialog.InOnce();
    }

    static string Text(Words id) => SysString.GetProfile(id) ?? "";
}
