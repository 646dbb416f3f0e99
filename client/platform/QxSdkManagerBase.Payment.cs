using System.Text.Json;

namespace Quorel.Platform;

// Asks the game server after a payment, until the server has credited it.
public abstract partial class QxSdkManagerBase<T>
{
    const int MaxRetryCount = 4;
    const float RetrySeconds = 3;

    /// <summary>The server's answer when it has credited the payment.</summary>
    const int PayCredited = 1;

    /// <summary>The colour code for the texts of purchase dialogs.</summary>
    protected const string TextColour = "[323232FF]";

    /// <summary>The shop, or null while there is none.</summary>
    protected static IPurchases? Purchases => Scene.Current.Root.FindFirst<IPurchases>();

    sealed class Payed
    {
        public int? diamond_num { get; init; }
        public int? product_id { get; init; }
        public int? must_delete { get; init; }
    }

    /// <param name="callback">Called with the result once the payment is credited.</param>
    public virtual IEnumerator CheckGameServerPayResule(string? out_trade_no,
        string? wk_trade_no, Action<int>? callback)
    {
        bool isOver = false;
        for (int retryCount = 0; ; retryCount++)
        {
            if (retryCount > MaxRetryCount)
            {
                Purchases?.userErrorDialog(TextColour + Notice.Di_Pay_TimeOut.Text(), titleBack: false);
                // If the server says later that the payment is done, OnStatus still handles it.
                yield break;
            }
            // The player goes on with the game while this routine asks, so the player's own calls come first.
            while (AppConnecting.IsOn || AppSceneManager.Instance != null && !AppSceneManager.IsIdle) yield return null;
            yield return SysRequestPurchase.CheckGameServerPayResule(wk_trade_no ?? "",
                out_trade_no ?? "", OnStatus, () => isOver = true);
            yield return Wait.Seconds(RetrySeconds);
            if (isOver) yield break;
        }

        void OnStatus(enStatusCode status)
        {
            if (isOver) return;
            isOver = status != enStatusCode.OK;
            var handleAnswer = SysRequest.OnSuccess(Calls.ShopCheckGameServerPayResule, answer =>
            {
                if (answer.pay_result != PayCredited) return;
                isOver = true;
                // The shop takes the product away once this player can't buy any more of it.
                if (ReadPayed(answer.result_json) is { must_delete: 1, product_id: { } productId })
                {
                    Purchases?.setIgnoreProductIDs(productId);
                    updateBuyDialog?.Invoke();
                }
                callback?.Invoke(answer.pay_result);
                SysRequestMypage.Mypage(SysRequest.OnSuccess(Calls.MypageMypage, EndPurchase));
            });
            handleAnswer(status);
        }
    }

    /// <summary>Reads the details of a credited payment. They only tell which product to hide from now on.</summary>
    static Payed? ReadPayed(string? json)
    {
        try { return JsonSerializer.Deserialize<Payed>(json ?? "null"); }
        catch (JsonException e)
        {
            App.LogException(e);
            return null;
        }
    }

    static void EndPurchase(Api.Mypage.Mypage.Response.Main page)
    {
        Purchases?.OnPurchaseOk();
        Purchases?.setMypageIgnoreProduceIDs(page.product_hide ?? "");
        Purchases?.setAlreadyBuyProduceIDs(page.product_alreadyBuy ?? "");
    }
}
