/*
 * Builds the dialogs for filtering, checking and confirming an encore, and works out which of its
 * reward cards the player has. FindCards joins the reward rows of the master data with the
 * player's points and his rewards from the original event. The list rows, the filter for completed
 * encores and the member dialog all rest on its result. The dialogs keep no state here: a choice
 * goes back to the page through the callback that was passed in.
 */
using Quorel.Features.Event;
using Filter = Quorel.Ui.Dialog.UIDialogFilterScroll.State.Item.Button;
using FilterRow = Quorel.Ui.Dialog.UIDialogFilterScroll.State.Item;
using Kind = Quorel.Core.Sys.Filter.EventType;
using Year = Quorel.Core.Sys.Filter.Year;
using Words = Quorel.Text.FixedStringAppStringRevivalEventSel.ID;

namespace Quorel.Features.Vote.Revival;

/// <summary>The dialogs of the screen on which the player chooses an encore.</summary>
public static class RevivalEventSelectDialogManager
{
    static Tag Tag => AppSceneRevivalEventSelect.TagName;

    /// <summary>A card of a high rarity that an encore gives as a reward.</summary>
    /// <param name="getFlag">Whether the player has got the card, in this encore or in the original event.</param>
    public sealed record RewardClass(int cardId, int rarity, bool getFlag)
    {
        public bool IsSSR => rarity == (int)Sys.Rarity.SSR;

        /// <summary>The good cards of an encore, the best first, without those that only serve as material.</summary>
        public static List<RewardClass> FindCards(MEventRevivalObject encore)
        {
            // A card can have been won in the original event, so those rewards are needed besides
            // the points of the encore.
            var originalRewards = SysUser.GetOriginalEventRewardList(encore.original_event_id);
            long points = SysUser.GetEventPoint(encore.event_id);
            var cards = new List<RewardClass>();
            // A row counts only if the first item of its reward is a card of rarity SR or higher;
            // further items are not looked at. A card whose character is not found passes the last
            // test, since null is none of the excluded types. A missing reward list gives no
            // cards.
            foreach (var row in SysMaster.GetEventPointRewardObjectList(encore.event_id) ?? [])
                if (row.reward?.item_event_info is [{ type: (int)Sys.ItemType.Card, option_id: { } id }, ..]
                    && SysMaster.GetCardObject(id) is { rarity: >= (int)Sys.Rarity.SR } card
                    && (Sys.CharaType?)SysMaster.GetCharaObject(card.chara_id)?.chara_type
                        is not (Sys.CharaType.ExpOthers or Sys.CharaType.SkillOthers or Sys.CharaType.SellOthers))
                {
                    // Either source is enough. A row that needs 3,000 points is met by 3,200; with
                    // 2,500 it counts only if the original rewards hold the same
                    // event_point_reward_id.
                    bool hasCard = points >= row.min_event_point
                        || originalRewards.Exists(
                            oldReward => oldReward.event_point_reward_id == row.event_point_reward_id);
                    // Inserting at the front reverses the rows: a, b, c come out as c, b, a. The
                    // best card is therefore first only as long as the master rows run from the
                    // lowest reward to the highest.
                    cards.Insert(0, new(id, card.rarity, hasCard));
                }
            return cards;
        }
    }

    /// <summary>
    /// An unknown event or a missing name gives an empty string, so callers need no null check.
    /// </summary>
    public static string NameOf(int event_id) =>
        SysMaster.GetEventObjectPassEventId(event_id) is { } row ? SysString.GetD_Event(row.event_name_id) ?? "" : "";

    /// <summary>
    /// Year.All and Kind.All have no case of their own and reach the default, as would a newly
    /// added value without a case here.
    /// </summary>
    public static string? NameOf(Enum filter) => filter switch
    {
        Year.y2018 => SysString.Year2018,
        Year.y2019 => Common.Year2019.Text(),
        Kind.Normal => Common.Digest.Text(),
        Kind.Season => Common.Season2.Text(),
        _ => SysString.All,
    };

    public static void Tell(Words text) =>
        UIDialogManager.Tell(UIDialog.Icon.Info, Re_Title01.Text(), text.Text(), Tag);

    public static void InFilterDialog(List<Enum> chosenFilters, Action<List<Enum>> onChosen)
    {
        var years = new FilterRow(SysString.ReleaseYear ?? "", GetRowLength: 1, IsMultiPress: true, IsDoublePress: true,
            CreateButton(Year.y2018), CreateButton(Year.y2019), Filter.EmptyPlace, CreateButton(Year.All));
        var kinds = new FilterRow(Common.EventFormat.Text(), GetRowLength: 1, IsMultiPress: true, IsDoublePress: true,
            CreateButton(Kind.Normal), CreateButton(Kind.Season), Filter.EmptyPlace, CreateButton(Kind.All));
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Large, Ev_Dialog_Title19.Text(),
            new(years, kinds), onChosen, App.UI.Front, Tag);
        // The current choice is set before the dialog opens, so that the player starts from the
        // filters now in use.
        dialog.SetEnumList(chosenFilters);
        dialog.InOnce();

        // The last argument marks the button that stands for all values of its row. Both enums are
        // tested, because one helper makes the buttons of both rows.
        static Filter CreateButton(Enum value) => new(value, NameOf(value) ?? "", value is Year.All or Kind.All);
    }

    /// <summary>Shows which of the cards the player has, before he decides.</summary>
    public static void GetMemberDialog(List<RewardClass> cards, Action onConfirmed)
    {
        var content = UIDialogManager.CreateContent<RevivalEventSelectDialogGetMember>(
            RevivalEventSelectDialogGetMember.Path, Tag);
        content.Initialize(cards);
        // Only OK carries the callback, so Cancel leads to no further step.
        UIDialogManager.Open(UIDialog.Icon.Caution, Re_Di_Title01.Text(), content, UIDialog.Button.L_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, onConfirmed)]);
    }

    public static void ConfirmationDialog(int event_id, Action onConfirmed) =>
        UIDialogManager.Open(UIDialog.Icon.Caution, Re_Di_Title02.Text(),
            Re_Di_Text03.Text(NameOf(event_id)), UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, onConfirmed)], Tag, window: UIDialog.Window.Middle);

    public static void RewardListDialog(int event_id)
    {
        var dialog = UIDialogManagerEvent.CreateGetEventRewardList(event_id, outFinishDel: null, App.UI.Front, Tag);
        // Attached before the dialog starts, so that its object is discarded once it has gone out
        // and does not stay behind.
        dialog.FinishOut += dialog.Object.Discard;
        dialog.InRevivalEvent(event_id);
    }
}
