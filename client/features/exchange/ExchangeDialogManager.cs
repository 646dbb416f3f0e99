/*
 * Opens the dialogs of the exchange, from filter and item details to the exchange itself.
 * InCountExchange passes the chosen number to InConfirmExchange, which sends the request; after a
 * success InResultExchange loads the reward, refreshes the list and tells the outcome, while a
 * closed offer goes to InEndLimited. The class keeps no state: offer and count travel as
 * arguments, and the page is reached through ExchangeMain.Instance, which therefore has to exist
 * by then.
 */
using Quorel.Features.Shop;
using FilterRow = Quorel.Ui.Dialog.UIDialogFilterScroll.State.Item;
using Words = Quorel.Text.FixedStringAppStringExchange.ID;

namespace Quorel.Features.Exchange;

/// <summary>Dialogs that filter the offers, show what one holds, and ask before an exchange.</summary>
public static class ExchangeDialogManager
{
    /// <param name="onChosen">Called with the filters that the player has chosen.</param>
    public static void InFilterDialog(List<Enum> selectedFilters, Action<List<Enum>> onChosen)
    {
        // A null keeps a place in a row free. Each row has five places, so the button for all
        // stands last in each: two years, two gaps and All, or four troupes and All.
        FilterRow.Button? emptyPlace = null;
        var yearRow = CreateRow(SysString.ReleaseYear, canChooseSeveral: true,
            new(Sys.Filter.Year.y2018, SysString.Year2018 ?? ""), new(Sys.Filter.Year.y2019, SysString.Year2019 ?? ""),
            emptyPlace, emptyPlace, CreateAllButton(Sys.Filter.Year.All));
        var troupeRow = CreateRow(SysString.ClassType, canChooseSeveral: true,
            new(Sys.Filter.Class.Spring, SysString.ClassSpring ?? ""),
            new(Sys.Filter.Class.Summer, SysString.ClassSummer ?? ""),
            new(Sys.Filter.Class.Autumn, SysString.ClassAutumn ?? ""),
            new(Sys.Filter.Class.Winter, SysString.ClassWinter ?? ""), CreateAllButton(Sys.Filter.Class.All));
        // Here one choice rules out the other, so unlike the rows above this one doesn't allow
        // several.
        var obtainedRow = CreateRow(SysString.GetSituation, canChooseSeveral: false,
            new(Sys.Filter.ObtainState.Yet, SysString.NotGet ?? ""), emptyPlace, emptyPlace, emptyPlace,
            CreateAllButton(Sys.Filter.ObtainState.All));
        var dialog = UIDialogManager.CreateFilterScroll(UIDialog.Window.Wide, Ec_Dialog_Title08.Text(),
            new(yearRow, troupeRow, obtainedRow),
            onChosen, App.UI.Front, AppSceneExchange.TagName);
        // The current filters are marked before the dialog comes in, so the player changes the
        // last choice instead of starting over.
        dialog.SetEnumList(selectedFilters);
        dialog.InOnce();

        static FilterRow CreateRow(string? title, bool canChooseSeveral, params FilterRow.Button?[] buttons) =>
            new(title ?? "", GetRowLength: 1, IsMultiPress: canChooseSeveral, IsDoublePress: true, buttons);
        static FilterRow.Button CreateAllButton(Enum value) => new(value, SysString.All ?? "", IsAll: true);
    }

    /// <summary>
    /// Shows the details of an offered thing, or of a part of its price. Coins and pearls have none, so nothing opens.
    /// </summary>
    public static void InItemInfo(ItemEventInfoObject item)
    {
        // Cards and voice sets have dialogs of their own and are tested first; HasInfo is asked
        // just for the remaining types. Its early return also skips the click sound, so a tap that
        // opens nothing stays silent. A card without an id is passed on as 0.
        if (item.type == (int)Sys.ItemType.Card) InCardDetail(item.option_id ?? 0);
        else if (item.type == (int)Sys.ItemType.VoiceSet) InViceSet(item);
        else if (!DialogContM_ItemInfo.HasInfo(item.type)) return;
        else UIDialogManager.CreateDialogContM_ItemInfo(outFinishDel: null,
            App.UI.Fore, AppSceneExchange.TagName).In(item);
        AppBasicCueSheet.ClickPlay();
    }

    /// <summary>
    /// The badges come from the cards that an event favours at this moment, narrowed down to this
    /// card.
    /// </summary>
    static void InCardDetail(int cardId) =>
        StaticDialog.CardDetail_InScoutCard(cardId,
            seasonBadges: SysMaster.GetSeasonBadgeList(AppSceneExchange.BoostList, cardId));

    static void InViceSet(ItemEventInfoObject voiceSet)
    {
        var voiceList = UIDialogManager.CreateContent<Menu_DialogContM_VoiceSet_Scroll>(
            Menu_DialogContM_VoiceSet_Scroll.Path, AppSceneExchange.TagName);
        voiceList.Init(voiceSet);
        UIDialogManager.Tell(UIDialog.Icon.Info, Ec_Dialog_Title06.Text(), voiceList);
    }

    public static void InCountExchange(Offer offer)
    {
        var content = UIDialogManager.CreateContent<Menu_DialogContM_CountExchange>(
            Menu_DialogContM_CountExchange.Path, AppSceneExchange.TagName);
        content.Init(offer);
        // The count is read from the content when OK is tapped, not when the dialog is built, so
        // the player's last choice goes into the confirmation.
        UIDialogManager.Open(UIDialog.Icon.Info, Ec_Dialog_Title07.Text(), content, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, () => InConfirmExchange(content.Count, offer))]);
    }

    /// <summary>Shows what the player gives and gets, and exchanges it after an OK.</summary>
    public static void InConfirmExchange(int exchangeCount, Offer offer)
    {
        var content = UIDialogManager.CreateContent<Menu_DialogContM_ConfirmExchange>(
            Menu_DialogContM_ConfirmExchange.Path, AppSceneExchange.TagName);
        content.Setup(exchangeCount, offer);
        UIDialogManager.Open(UIDialog.Icon.Info, Ec_Dialog_Title02.Text(), content, UIDialog.Button.S_Ne_Po,
            [new(SysString.Cancel), new(SysString.OK, dialog =>
            {
                // Too few pearls are noticed here, before a request is sent, and the player is led
                // to the shop's dialog instead. The whole count matters, since an offer may be
                // affordable once but not three times.
                if (offer.LacksPearls(exchangeCount)) ShopDialogManager.InLackJewel(AppSceneExchange.TagName, dialog);
                else
                    SysRequestExchange.Exchange(offer.Row.exchange_id, exchangeCount, status =>
                    {
                        // This status is taken out before the general handling, because here the
                        // list has to be refreshed and the player told that the offer has ended.
                        if (status == enStatusCode.Closed)
                        {
                            dialog.Out(_ => InEndLimited()); // tells the player that the offer has ended
                            return;
                        }
                        // This only builds the handler; nothing happens until it is called with
                        // the status below. The inner callback gets the answer of a successful
                        // exchange.
                        var handleAnswer = dialog.CloseOnRefusal(SysRequest.OnSuccess(Calls.ExchangeChange, answer =>
                        {
                            // An answer without a reward entry counts as no, because null is not
                            // equal to 1.
                            bool wentToPresents = answer.exchange_reward?.over_flag == 1;
                            // The result is a routine, and this static class can't run one itself,
                            // so the page runs it, once the confirmation is gone.
                            dialog.Out(_ => ExchangeMain.Instance.Run(
                                InResultExchange(offer.Reward, exchangeCount, wentToPresents)));
                        }));
                        handleAnswer(status);
                    });
            })]);
    }

    /// <param name="wentToPresents">Whether the reward went to the presents, because there was no room for it
    /// elsewhere.</param>
    static IEnumerator InResultExchange(ItemEventInfoObject reward, int exchangeCount, bool wentToPresents)
    {
        // A new object holds the total, so the offer's own reward keeps its number: a reward of 5
        // exchanged 3 times becomes 15 here.
        var gainedReward = new ItemEventInfoObject
        {
            type = reward.type, option_id = reward.option_id, num = reward.num * exchangeCount
        };
        // The download is waited for, so that what the result needs is there before the list is
        // refreshed and the dialog opens.
        yield return SysDownload.DownloadGained([gainedReward], AppSceneExchange.TagName);
        ExchangeMain.Instance.RefreshList();
        // The arms are tried from the top, so the words about the presents win for any type. The
        // choice of buttons below goes by type alone, and voices that went to the presents still
        // get the second button.
        var resultWords = (Sys.ItemType)reward.type switch
        {
            _ when wentToPresents => Ec_Dialog_Text03,
            Sys.ItemType.VotePoint => Ec_Dialog_Text06,
            Sys.ItemType.VoiceSet => Ec_Dialog_Text07,
            _ => Ec_Dialog_Text02,
        };
        string resultText = resultWords.Text(
            SysString.GetReward(gainedReward.type, gainedReward.num, gainedReward.option_id));
        if ((Sys.ItemType)reward.type != Sys.ItemType.VoiceSet)
            UIDialogManager.Tell(UIDialog.Icon.Reward, Ec_Dialog_Title03.Text(), resultText, AppSceneExchange.TagName);
        // When the reward is voices, a second button leads to the screen where they can be heard.
        else
        {
            // Without a character, that screen first asks the player whose voices it shall show.
            const int noCharacter = -1;
            UIDialogManager.OfferChoice(UIDialog.Icon.Reward, Ec_Dialog_Title03.Text(), resultText,
                new(SysString.Close), new(Ec_ToVoice.Text(),
                    static () => ExchangeMain.Instance.Leave(ScreenType.Menu_Voice_Chara, ("chara_id", noCharacter))),
                AppSceneExchange.TagName);
        }
    }

    /// <summary>Tells the player that the offer has ended.</summary>
    static void InEndLimited()
    {
        // The list is refreshed first, so the page behind the message already shows the present
        // offers.
        ExchangeMain.Instance.RefreshList();
        InSimpleMi(Ec_Dialog_Title05, Ec_Dialog_Text05, onClosed: null);
    }

    /// <summary>Tells the player that a tab has no offers now.</summary>
    public static void InCloseLimited(Action? onClosed) =>
        InSimpleMi(Ec_Dialog_Title04, Ec_Dialog_Text04, onClosed);

    /// <summary>
    /// Shared by both messages about ended offers. InCloseLimited hands on its caller's action for
    /// when the player closes the message, while InEndLimited has none and passes null.
    /// </summary>
    static void InSimpleMi(Words title, Words text, Action? onClosed) =>
        UIDialogManager.Tell(UIDialog.Icon.Caution, title.Text(), text.Text(), AppSceneExchange.TagName, onClosed);
}
