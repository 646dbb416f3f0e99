/*
 * Fills the part of the profile page that tells about the player and connects its rows to their
 * actions. Init copies the data of SysUser and AppUser into the labels and pictures, then sets the
 * tap handlers. Name, heroine and comment are edited through m_textDialogs, whose callback writes
 * the new text straight into the label. The birthday has its own path: ShowBirthday draws it from
 * the user data and a setting on the device, and runs again after either changes. ShowLineUp draws
 * the favourites and calls itself when a card is tapped.
 */
using Words = Quorel.Text.FixedStringAppStringProfile.ID;

namespace Quorel.Features.Menu;

/// <summary>What the player says about himself, most of which he can change, and his favourite cards.</summary>
public sealed class MenuProfileUserInfo : Component
{
    /// <summary>The key of the setting whether this device shows the birthday on the page.</summary>
    const string BrthdayActiveKey = "BRTHDAYACTIVEKEY";

    [Authored] UICard m_card = null!;
    [Authored] SceneObject m_lead = null!;
    [Authored] TouchArea m_cardTouch = null!;
    /// <summary>
    /// The places behind the front card: icon i shows card i + 1 of the line-up, so a line-up of
    /// six has room for at most five icons.
    /// </summary>
    [Authored] CommonLinkIcon[] m_link = [];
    [Authored] Picture m_title1 = null!, m_title2 = null!;
    [Authored]
    Label m_rank = null!, m_exp = null!, m_name = null!, m_heroine = null!, m_number = null!, m_birthday = null!,
        m_comment = null!;
    [Authored] Sprite m_gauge = null!;
    [Authored] TouchArea m_nameRow = null!, m_heroineRow = null!, m_numberRow = null!, m_commentRow = null!;
    [Authored] CommonButton m_birthdayButton = null!;

    readonly MenuProfileDialogManager m_textDialogs = new();

    public void Init()
    {
        ShowLineUp(MenuProfileMain.LineUp);
        var user = SysUser.Instance;
        m_title1.Texture = AppResourceManager.Load<Texture>(SysPath.GetTitle(user.title_id),
            AppSceneMenuProfile.TagName);
        // Without a second title the picture is set to null, so a repeated Init leaves no earlier
        // plate behind.
        m_title2.Texture = user.title_id2 is { } secondTitle
            ? AppResourceManager.Load<Texture>(SysPath.GetTitle(secondTitle), AppSceneMenuProfile.TagName)
            : null;
        m_rank.Text = Pf_Row_Rank.Text(AppUser.Rank);
        // Below the highest rank and at it, the same number is shown with different words.
        m_exp.Text = AppUser.Rank < AppUser.RankMax
            ? Pf_InfoSet01.Text(SysUser.NeedEXP)
            : Notice.Di_Exp_NeedTop.Text(SysUser.NeedEXP);
        m_gauge.Filled = SysUser.ExpFillAmount;
        m_name.Text = Label.EscapeColourCodes(user.player_name ?? "");
        m_heroine.Text = Label.EscapeColourCodes(user.heroine_name ?? "");
        m_comment.Text = Label.EscapeColourCodes(user.self_introduction ?? "");
        m_comment.ShrinkToFit();
        m_number.Text = user.public_id.ToString(CultureInfo.InvariantCulture);
        MakeEditable(m_nameRow, MenuProfileDialogManager.InputDialogType.UserName, m_name);
        MakeEditable(m_heroineRow, MenuProfileDialogManager.InputDialogType.HeroineName, m_heroine);
        MakeEditable(m_commentRow, MenuProfileDialogManager.InputDialogType.Comment, m_comment);
        // Copies what the label shows, which Init has written above as plain digits in the
        // invariant culture.
        TouchEvents.Of(m_numberRow).Click = _ =>
        {
            PluginManager.ClipboardCopy(m_number.Text);
            Tell(UIDialog.Icon.Edit, Pf_Dialog_Title01, Pf_Dialog_Text01, onRead: null);
        };
        m_birthdayButton.SetDelegate(_ => Birthday());
        ShowBirthday();

        // Assigns the handler instead of adding one, so a second Init doesn't open two dialogs for
        // a tap. The callback escapes the text just as Init does, and so the row is up to date
        // without another Init.
        void MakeEditable(TouchArea row, MenuProfileDialogManager.InputDialogType kind, Label label) =>
            TouchEvents.Of(row).Click = _ => m_textDialogs.Open(kind, text =>
            {
                label.Text = Label.EscapeColourCodes(text);
                label.ShrinkToFit();
            });
    }

    static bool IsBirthdayShown
    {
        // A device without this setting reads 0, so the birthday stays hidden until the player
        // agrees to show it.
        get => AppSaveDataManager.GetInt(BrthdayActiveKey, 0) == 1;
        set
        {
            AppSaveDataManager.SetInt(BrthdayActiveKey, value ? 1 : 0);
            AppSaveDataManager.Save();
        }
    }

    void ShowBirthday()
    {
        // Parsing fails for a missing birthday, and then the button offers to enter one whatever
        // the setting says. With a valid date and the setting at 0, the label is empty and the
        // button shows the caption for off.
        bool hasBirthday = DateTime.TryParse(SysUser.Instance.birthday, CultureInfo.InvariantCulture, out var date);
        m_birthday.Text = hasBirthday && IsBirthdayShown ? SysString.FormatDay(date) : "";
        var switchCaption = IsBirthdayShown ? Common.Btn_On : Common.Btn_Off;
        m_birthdayButton.SetLabel(hasBirthday ? switchCaption.Text() : EntryBirthday.Text());
    }

    /// <summary>
    /// Lets the player enter his birthday, which is possible once, and later show or hide the birthday.
    /// </summary>
    void Birthday()
    {
        // Hiding takes effect at once, but showing first opens a notice and changes the setting
        // only in its onRead callback.
        if (string.IsNullOrEmpty(SysUser.Instance.birthday))
            MenuProfileDialogManager.AskBirthday(AppSceneMenuProfile.TagName, ShowBirthday);
        else if (IsBirthdayShown) Show(isShown: false);
        else Tell(UIDialog.Icon.Caution, Pf_Dialog_Title05, Pf_Dialog_Text03, () => Show(isShown: true));

        void Show(bool isShown)
        {
            // Must come before ShowBirthday, which reads the setting again.
            IsBirthdayShown = isShown;
            ShowBirthday();
        }
    }

    /// <summary>Shows the favourites. A tapped card comes to the front, and the other cards keep their order.</summary>
    void ShowLineUp(IReadOnlyList<long?> cards)
    {
        // Read from the stored line-up and not from cards, whose first entry is merely the card in
        // front after a tap.
        long? leadCard = MenuProfileMain.LineUp[0];
        m_card.Init(cards[0] is { } frontCard ? SysUser.GetCardObject(frontCard) : null, AppSceneMenuProfile.TagName);
        // The null check matters for an empty line-up, where null would equal null and mark an
        // empty place as the lead.
        m_lead.Active = cards[0] != null && cards[0] == leadCard;
        OpenCardOnLongTap(m_cardTouch, cards[0]);
        for (int i = 0; i < m_link.Length; i++)
        {
            var icon = m_link[i].GetIcon(AppSceneMenuProfile.TagName);
            // An empty icon asks the player to add a card, which isn't possible here.
            icon.Object.Active = cards[i + 1] != null;
            if (cards[i + 1] is not { } card) continue;
            icon.Show(SysUser.GetCardObject(card), AppSceneMenuProfile.TagName);
            icon.EnableLevel(false);
            icon.SetRibbon(UICardIcon.Ribbon.Lead);
            icon.EnableRibbon(card == leadCard);
            TouchEvents.Of(icon.col).Click = _ =>
            {
                AppBasicCueSheet.ClickPlay();
                // Starts from the stored line-up each time, so taps don't add up: with A, B, C
                // stored, tapping C gives C, A, B, and tapping B after that gives B, A, C. Free
                // places are kept, as null differs from the card, so the list keeps its length as
                // long as the card is in it once.
                ShowLineUp([card, .. MenuProfileMain.LineUp.Where(other => other != card)]);
            };
            OpenCardOnLongTap(icon.col, card);
        }

        // An empty place gets null, which removes the handler that an earlier card may have left
        // on the same area.
        static void OpenCardOnLongTap(TouchArea area, long? card) =>
            LongTapHelper.Get(area.Object).OnLongTap = card is { } cardNo
                ? () => Cards.StaticDialog.CardDetail_InUserCard(cardNo)
                : null;
    }

    static void Tell(UIDialog.Icon icon, Words title, Words text, Action? onRead) =>
        UIDialogManager.Tell(icon, title.Text(), text.Text(), AppSceneMenuProfile.TagName, onRead);
}
