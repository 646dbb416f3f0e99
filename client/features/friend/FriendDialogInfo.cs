/*
 * Shows one player's profile in a dialog with tabs, whose buttons depend on the list that the
 * player was tapped in. CreateIn starts the downloads and opens the dialog when they are done;
 * Show then fills the new content once from the FriendData, and ShowPage switches between the
 * tabs. The buttons send nothing themselves: they lead to AppSceneFriend.OpenDialogConfirm, which
 * asks first. FriendDegreeItem draws one row of the list of titles.
 */
using ItemType = Quorel.Features.Friend.AppSceneFriend.ItemType;
using RequestType = Quorel.Features.Friend.AppSceneFriend.RequestType;
using Words = Quorel.Text.FixedStringAppStringFriend.ID;

namespace Quorel.Features.Friend;

/// <summary>
/// The content of the dialog about another player: the profile, the cards that they lend, and their titles.
/// </summary>
public sealed class FriendDialogInfo : Component
{
    public const string Path = "Prefab/UI/Friend/DialogContW_FriendInfo";

    [Authored] CommonDialogTabButton[] m_tab = [];
    [Authored] SceneObject[] m_page = [];
    [Authored] UICard m_leader = null!;
    [Authored] TouchArea m_leaderTouch = null!;
    [Authored] AppSceneFriend.CardIcon[] m_line = [];
    [Authored] Label m_rank = null!, m_seen = null!, m_number = null!, m_profile = null!;
    [Authored] Picture m_title1 = null!, m_title2 = null!;
    [Authored] AppSceneFriend.CardIcon[] m_guest = [];
    [Authored] Label[] m_guestName = [], m_guestCard = [], m_guestSkill = [], m_guestEffect = [];
    [Authored] CommonCardParamObject[] m_guestParam = [];
    [Authored] CommonCamScrollView m_titles = null!;

    /// <summary>Opens the dialog as soon as all its pictures are there.</summary>
    public static void CreateIn(FriendData friend, ItemType listType)
    {
        friend.Download();
        // An empty place counts as card 0, and Distinct leaves each path only once, however many
        // places share it. OpenDialog serves both outcomes below, so a missing picture doesn't
        // keep the dialog shut.
        string[] pictures = [.. friend.titles.Append(friend.titleId).Select(SysPath.GetTitle),
            .. friend.favorite.Concat(friend.digest).Select(static card => SysPath.GetCardIcon(card?.id ?? 0)),
                SysPath.GetCard05(friend.CardLeader?.id ?? 0)];
        SysDownload.DownloadThen(FriendMain.Instance, FriendData.TagName, pictures.Distinct(),
            onLoaded: OpenDialog, onMissing: OpenDialog);

        DialogButton RequestButton(Words caption, RequestType type) =>
            new(caption.Text(), () => AppSceneFriend.OpenDialogConfirm(friend, type));

        void OpenDialog()
        {
            var content = UIDialogManager.CreateContent<FriendDialogInfo>(Path, FriendData.TagName);
            content.Show(friend);
            // The set of buttons must fit the actions, which follow Close in the same order: a
            // friend gets Close alone, an asked player or a stranger two buttons, a waiting player
            // three. The cast in the first arm gives the tuple its type, which the bare collection
            // expressions of the other arms lack.
            var (buttons, actions) = listType switch
            {
                ItemType.Friend => (UIDialog.Button.L_Mi, (DialogButton[])[]),
                ItemType.Ask => (UIDialog.Button.L_Mi_Ne, [RequestButton(caption: CancelApp, RequestType.Cancel)]),
                ItemType.Wait => (UIDialog.Button.S_Mi_Ne_Po,
                [
                    RequestButton(caption: Denial, RequestType.Deny),
                    RequestButton(caption: Approval, RequestType.Agree),
                ]),
                _ => (UIDialog.Button.L_Mi_Po, [RequestButton(caption: Application, RequestType.Request)]),
            };
            UIDialogManager.Open(UIDialog.Icon.Info, Label.EscapeColourCodes(friend.name),
                content, buttons, [new(SysString.Close), .. actions]);
        }
    }

    void Show(FriendData friend)
    {
        for (int i = 0; i < m_tab.Length; i++)
        {
            int page = i; // i changes before the player taps
            m_tab[i].SetDelegate(_ => ShowPage(page));
        }
        ShowPage(page: 0);
        var leader = friend.CardLeader;
        m_leader.Init(leader == null
            ? null
            : new UCardObject
            {
                card_id = leader.id, card_level = leader.lv, specialtraining = leader.training,
                star_level = leader.skillLvStar
            }, FriendData.TagName);
        LongTapHelper.Get(m_leaderTouch.Object).OnLongTap = leader == null
            ? null
            : () => AppSceneFriend.OpenDialogProfile(leader);
        // The leader at place 0 is shown large above, so the small icons start at place 1: with 3
        // cards in the line-up, icons 0 and 1 show places 1 and 2, and icon 2 asks for place 3,
        // gets null and stays empty.
        for (int i = 0; i < m_line.Length; i++)
        {
            int placeAfterLeader = i + 1;
            m_line[i].Setup(friend.favorite.ElementAtOrDefault(placeAfterLeader), FriendData.TagName,
                showsLevel: false);
        }
        m_rank.Text = $"{Common.Rank.Text()} {friend.rank}";
        AppSceneFriend.SetLoginTimeLabel(m_seen, friend.dateLogin);
        m_number.Text = $"{Fr_Dialog_Title15.Text()} {friend.publicId}";
        m_profile.Text = Label.EscapeColourCodes(friend.profile);
        m_title1.Texture = FriendScrollItem.LoadTitlePicture(friend.titleId);
        m_title2.Texture = friend.titleId2 is { } secondTitle ? FriendScrollItem.LoadTitlePicture(secondTitle) : null;
        // The boxes follow the order of digest: comedy, action, serious. An empty place there is a
        // card with id 0, not null, so it is turned into null first to clear the box. Names,
        // values and skill texts can be read here because FriendData fills them in for lent cards;
        // cards of the line-up don't have them. The other guest arrays need at least as many
        // entries as m_guest.
        for (int i = 0; i < m_guest.Length; i++)
        {
            var card = friend.digest[i].id > 0 ? friend.digest[i] : null;
            m_guest[i].Setup(card, FriendData.TagName);
            m_guestCard[i].Text = card == null ? "" : SysString.GetCardName_bracket(card.id).Trim();
            m_guestParam[i].Object.Active = card != null;
            m_guestParam[i].SetNum(card?.comedy ?? 0, card?.action ?? 0, card?.serious ?? 0);
            m_guestName[i].Text = card?.charaName ?? "";
            m_guestSkill[i].Text = card == null ? "" : $"{card.skillName} {card.skillLvStar}";
            m_guestEffect[i].Text = card?.skillNameInfo ?? "";
        }
        // FriendData has already sorted the titles by number, so the rows stand in ascending
        // order.
        m_titles.Fill(FriendDegreeItem.Path, friend.titles, FriendData.TagName);
    }

    /// <summary>
    /// Tabs and pages are paired by index, so m_page needs at least as many entries as m_tab.
    /// </summary>
    void ShowPage(int page)
    {
        for (int i = 0; i < m_tab.Length; i++)
        {
            m_tab[i].EnableTabColor(i == page);
            m_page[i].Active = i == page;
        }
    }
}

/// <summary>A title in the dialog about another player.</summary>
public sealed class FriendDegreeItem : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Friend/DialogContW_FriendInfo_Item";

    [Authored] Picture m_img = null!;

    public override void InsideCallBack(int title) => m_img.Texture = FriendScrollItem.LoadTitlePicture(title);
}
