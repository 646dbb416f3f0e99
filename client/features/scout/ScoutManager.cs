/*
 * Takes a draw from the pressed ticket to the screen where its cards arrive. ScoutDialog and
 * ScoutFreeDialog ask first, except for the tutorial's first draw, then call
 * ScoutResultCommunication, which sends a chance draw through Play or a chosen card through
 * SysRequestScout.Change. Both paths note the draw in UnseenDraw before the request leaves. Both
 * also give the server's status to HandleStatus, which either runs the success step or tells the
 * player what went wrong and goes back to the draw's page.
 */
using Quorel.Features.Exchange;
using Quorel.Features.Scout.Staging;

namespace Quorel.Features.Scout;

/// <summary>Asks the player before a draw, gets the cards from the server, and opens their arrival.</summary>
public static class ScoutManager
{
    public const string ConfirmPath = "Prefab/UI/Scout/DialogContM_ConfirmScout",
        LetterPath = "Prefab/UI/Scout/DialogContM_ConfirmLetter",
        HistoryRowPath = "Prefab/UI/Scout/DialogContL_History_Item";

    /// <param name="chosenCard">The card that the player has chosen, or 0.</param>
    public static void ScoutDialog(MScoutObject scout, Consume payment, int chosenCard = 0)
    {
        // The first draw of the tutorial is a present, so there is no question.
        if (!SysUser.TutorialClear && SysUser.GetMainTutorialID == TutorialStep.FirstDraw)
        {
            TutorialMainManager.Instance?.OffFilter();
            // No chosen card is passed on, so the present takes the path of a draw by chance.
            ScoutResultCommunication(scout, payment);
        }
        else
            ConfirmDraw(scout, payment, chosenCard, AppSceneScout.TagName,
                () => ScoutResultCommunication(scout, payment, chosenCard),
                () => HeaderDialogs.OpenPearlShop(() => AppSceneScout.OpenOrRefresh(scout.scout_id)));
    }

    /// <summary>Asks whether the player wants to pay for the draw.</summary>
    /// <param name="onBuy">Called instead of the draw when the player lacks pearls and wants to buy some.</param>
    public static void ConfirmDraw(MScoutObject scout, Consume payment,
        int chosenCard, Tag tagName, Action onDraw, Action onBuy)
    {
        // Without a price for this payment no dialog opens, and neither callback runs. The rarity
        // matters only for Revival draws, where it selects one of three item prices.
        if (ScoutPrice.Of(scout, payment, SysMaster.GetCardObject(chosenCard)?.rarity ?? 0) is not { } price) return;
        var content = UIDialogManager.CreateContent<DialogContMConfirmScout>(ConfirmPath, tagName, App.UI.Fore);
        bool isCardChosen = chosenCard != 0;
        var tooFewText = payment == Consume.DiamondPurchase ? Sc_Dialog_Text06 : Sc_Dialog_Text07;
        content.Show(isCardChosen ? DescribeChosenCard() : DescribeDraw(), price,
            SysString.GetScout(tooFewText) ?? "", tagName);
        string? title = SysString.GetScout(isCardChosen ? Sc_Dialog_Title04 : Sc_Dialog_Title01);
        // Only pearls can be bought, so a player who lacks another item gets a plain message with
        // nothing to confirm. With a cost of 10 and 3 owned, pearls lead to the shop button and an
        // item to this message; with exactly 10 owned the price is not too high, and OK draws.
        if (price is { IsTooHigh: true, IsPearls: false }) UIDialogManager.Tell(UIDialog.Icon.Caution, title, content);
        else
            UIDialogManager.Open(UIDialog.Icon.Caution, title, content, UIDialog.Button.S_Ne_Po,
                [new(SysString.Cancel),
                    price.IsTooHigh
                        ? new(Common.BuyDiamond.Text(), onBuy)
                        : new(SysString.OK, onDraw)]);
        string DescribeChosenCard() =>
            Sc_Dialog_Text05.Text(price.Name, price.Cost,
                SysString.GetCommon(price.IsPearls ? Common.UnitPiece : Common.UnitSheet),
                SysString.GetCardNameFull_oneLine(chosenCard), 1);
        string DescribeDraw()
        {
            int cardCount = ScoutRules.CardCount((Sys.ScoutType)scout.scout_type, payment);
            // Free days are mentioned only when the player is about to pay for a ten-card draw
            // with pearls or posies; for other payments 0 is handed on.
            int freeDays = payment == Consume.DiamondContinuous
                ? ScoutRules.FreeDays(scout, SysUser.User.u_scout_limited, AppUser.Date)
                : 0;
            return SysString.GetD_Scout(scout.scout_name_id) + "\n"
                + ScoutWords.DescribeOffer(price, cardCount, ScoutRules.Bonus(scout, payment), freeDays);
        }
    }

    /// <param name="days">The number of free days that are left, including today.</param>
    public static void ScoutFreeDialog(MScoutObject scout, int days)
    {
        int cardCount = ScoutRules.CardCount((Sys.ScoutType)scout.scout_type, Consume.FreeContinuous);
        // The count includes today, so the second line appears only when another free day follows:
        // with 3 days it is added, with 1 it is left out.
        string text = Sc_Dialog_Text08.Text(cardCount) + (days > 1 ? "\n" + Sc_Dialog_Text09.Text() : "");
        UIDialogManager.OfferChoice(UIDialog.Icon.Caution, Sc_Dialog_Title01.Text(), text, new(SysString.Cancel),
            new(SysString.OK, () => ScoutResultCommunication(scout, Consume.FreeContinuous)),
            AppSceneScout.TagName, App.UI.Fore);
    }

    /// <summary>Draws, and opens the arrival of the cards.</summary>
    public static void ScoutResultCommunication(MScoutObject scout, Consume payment, int chosenCard = 0)
    {
        // Card 0 stands for no choice, and decides which of the two server requests is sent.
        bool isDrawnByChance = chosenCard == 0;
        if (isDrawnByChance) Play(scout, payment, AppSceneScout.TagName, cards =>
        {
            // In the tutorial the arrival opens only after the server has accepted the next step,
            // so the saved progress is already past the first draw when the cards are shown.
            if (!SysUser.TutorialClear && SysUser.GetMainTutorialID == TutorialStep.FirstDraw)
                SysRequestTutorial.SetMainTutorialID(TutorialStep.FirstDraw + 1, SysRequest.OnSuccess(Open));
            else Open();

            void Open() => AppSceneScoutMain.Open(scout.scout_id, payment, cards);
        });
        else
        {
            UnseenDraw.Remember(scout.scout_id, payment);
            // The server is also told which item pays for the card; 0 is sent when the draw has no
            // price for this payment.
            SysRequestScout.Change(scout.scout_id, chosenCard,
                ScoutPrice.Of(scout, payment, SysMaster.GetCardObject(chosenCard)?.rarity ?? 0)?.Item ?? 0,
                HandleStatus(Calls.ScoutChange, scout, AppSceneScout.TagName,
                    answer => AppSceneScoutMain.Open(scout.scout_id, payment, answer.scout!)));
        }
    }

    /// <summary>Draws, shows the gifts that came with the cards, and hands the cards on.</summary>
    public static void Play(MScoutObject scout, Consume payment, Tag tagName, Action<ItemEventInfoRootObject> onDrawn)
    {
        // Noted before the request goes out, so the note exists even if no answer comes back.
        UnseenDraw.Remember(scout.scout_id, payment);
        SysRequestScout.Play(scout.scout_id, (int)payment, HandleStatus(Calls.ScoutPlay, scout, tagName, answer =>
        {
            // Letters and food aren't among these gifts, because they are shown together with the cards.
            var bonusCheers = (answer.bonus?.item_event_info ?? [])
                .Where(static item => item?.type == (int)Sys.ItemType.VotePoint);
            // Tickets come before cheers. During the tutorial the list stays empty, so the cards
            // follow without any gift dialogs.
            ItemEventInfoObject?[] gifts = SysUser.TutorialClear
                ? [.. answer.ticket?.item_event_info ?? [], .. bonusCheers]
                : [];
            // A static class can't run a coroutine itself, so the scene manager runs it.
            AppSceneManager.Instance!.Run(ShowGifts());

            IEnumerator ShowGifts()
            {
                // The gifts' downloads are waited for before the first dialog is built; with no
                // gifts this step is skipped.
                if (gifts.Length > 0) yield return SysDownload.DownloadGained(gifts, tagName);
                // The server's lists may hold null entries, which OfType drops.
                foreach (var gift in gifts.OfType<ItemEventInfoObject>()) yield return ShowGift(gift, tagName);
                // Comes last, so the caller gets the cards only after the gift loop has ended, or
                // at once when there are no gifts.
                onDrawn(answer.scout!);
            }
        }));
    }

    /// <summary>Shows a ticket or cheers, and says what to do with them.</summary>
    static UIDialog ShowGift(ItemEventInfoObject gift, Tag tagName)
    {
        // The type selects the text, the title and the kind of dialog together; whatever isn't
        // cheers is presented as a ticket.
        bool isCheers = gift.type == (int)Sys.ItemType.VotePoint;
        var content = UIDialogManager.CreateContent<UIDialogRewardItem>(UIDialogRewardItem.MessagePath, tagName);
        content.Init(gift, (isCheers ? Sc_Dialog_Text10 : Sc_Dialog_Text03).Text(), tagName);
        return isCheers
            ? UIDialogManager.Tell(UIDialog.Icon.Reward, Sc_Dialog_Title07.Text(), content)
            : UIDialogManager.Open(UIDialog.Icon.Reward, Sc_Dialog_Title02.Text(),
                content, UIDialog.Button.S_Po, [new(SysString.OK)]);
    }

    /// <param name="leave">Lets the screen leave, then calls the given action.</param>
    public static void HaveScoutLetterDialog(Action<Action?> leave)
    {
        var letters = UIDialogManager.CreateContent<DialogContMConfirmLetter>(LetterPath,
            AppSceneScout.TagName, App.UI.Fore);
        letters.Show();
        // The exchange is opened from inside the leave action, so the current screen can finish
        // going out before the next one comes.
        UIDialogManager.Open(UIDialog.Icon.Caution, Sc_Btn05.Text(), letters, UIDialog.Button.S_Mi_Po,
            [new(SysString.Close), new(Common.ToExchange.Text(), () => leave(static () => AppSceneExchange.Next()))]);
    }

    /// <summary>
    /// Builds the callback for a request. Three outcomes are explained here: too few items, a
    /// closed draw, and a draw that is used up or at its limit. Any other status, success included,
    /// keeps a null title and goes on to SysRequest.OnSuccess.
    /// </summary>
    static Action<enStatusCode> HandleStatus<TBody>(Api.Call<Api.Root<TBody>> call, MScoutObject scout, Tag tagName,
        Action<TBody> onSuccess) where TBody : class, IMessage, new() => status =>
        {
            (string? errorTitle, string? errorText) = status switch
            {
                enStatusCode.NotEnoughItem => (SysString.Error, SysString.GetErrorNetWork(status)),
                enStatusCode.Closed => (SysString.GetD_Scout(scout.scout_name_id), Sc_Dialog_Text15.Text()),
                enStatusCode.ConsumeLimit or enStatusCode.Used =>
                    (SysString.GetD_Scout(scout.scout_name_id), Sc_Dialog_Text12.Text()),
                _ => (null, null),
            };
            // A null title marks a status that isn't explained here. After an explained one,
            // onSuccess is not called, and the dialog's action opens or refreshes the draw's page,
            // so that it can show the current state.
            if (errorTitle == null) SysRequest.OnSuccess(call, onSuccess)(status);
            else
                UIDialogManager.Tell(UIDialog.Icon.Caution, errorTitle, errorText, tagName,
                    () => AppSceneScout.OpenOrRefresh(scout.scout_id), App.UI.Overlay);
        };
}
