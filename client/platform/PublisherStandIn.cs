using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Quorel.Engine.Net;

namespace Quorel.Platform;

/// <summary>
/// Does the publisher's work on a machine that has no publisher: remembers who plays here, and asks before it "pays".
/// No money moves. The game server is told that an order was paid, and only the server knows the order's price and
/// contents.
/// </summary>
public sealed class PublisherStandIn : Component, IPublisherSdk
{
    sealed record Account(string Uid, string Token, string Name);
    sealed record Order(string? out_trade_no, string? notify_url, string? order_sign);

    /// <summary>The server's bill for an order. Its price is in hundredths of the currency.</summary>
    sealed record Bill(string subject, int price, int num, Gift? gift);
    sealed record Gift(int type, int num, int? option_id);

    /// <summary>The HTTP statuses with which the server refuses a payment.</summary>
    const int Declined = 402, OfferGone = 409;

    /// <summary>The kind of login when the game names none.</summary>
    const int UsualLogin = 0;
    static readonly Tag Tag = new("Publisher");
    const string BackupKey = "PublisherAccounts";

    /// <summary>
    /// How far the middle of the greeting lies below the upper edge of the screen, in the units of the interface.
    /// </summary>
    const float GreetingOffset = 78;

    /// <summary>The file with the accounts of this device. The settings have a copy of them.</summary>
    public static string AccountsPath => Scene.Current.Device.FileFolder + "/publisher.json";

    /// <summary>Forgets all accounts, as on a new device.</summary>
    public static void ForgetAccounts()
    {
        File.Delete(AccountsPath);
        AppSaveDataManager.DeleteString(BackupKey);
        AppSaveDataManager.Save();
    }

    Account? m_account;

    /// <summary>Everything that the game has reported, for developers.</summary>
    public List<string> ReceivedReports { get; } = [];

    public string? Call(string bridge, string method, params object?[] arguments)
    {
        switch (method)
        {
            case "init": Answer(WkCallbackListerner.CALLBACKTYPE_Init, ""); break;
            case "login":
                SignIn(arguments is [int accountKind] ? accountKind : UsualLogin);
                Greet(m_account!.Name);
                break;
            case "checkLogin": Answer(WkCallbackListerner.CALLBACKTYPE_IsLogin, m_account != null); break;
            case "isRealNameAuth": Answer(WkCallbackListerner.CALLBACKTYPE_isRealNameAuth, data: true); break;
            case "getUserInfo" when m_account != null:
                Answer(WkCallbackListerner.CALLBACKTYPE_GetUserInfo, SerializeAccount(m_account));
                break;
            case "logout":
                m_account = null;
                Answer(WkCallbackListerner.CALLBACKTYPE_Logout, "");
                break;
            case "pay": Pay(JsonSerializer.Deserialize<Order>((string)arguments[0]!)!); break;
            case "channel": return $"{(int)QxSdkManagerAndroid.QxSDKChannel.Nimbo}";
            default: ReceivedReports.Add($"{method} {string.Join(' ', arguments)}".Trim()); break;
        }
        return null;
    }

    /// <summary>Logs in while the title comes in, so that the first tap enters the game.</summary>
    public void OnTitleShown()
    {
        if (m_account == null) SignIn(UsualLogin);
    }

    void SignIn(int accountKind)
    {
        m_account = LoadAccount(accountKind);
        Answer(WkCallbackListerner.CALLBACKTYPE_Login, SerializeAccount(m_account));
    }

    /// <summary>Welcomes the player in a strip along the upper edge.</summary>
    static void Greet(string name) => AppResourceManager.Download(SysPath.Dialog.Prefab.Belt, Tag, _ =>
    {
        var belt = UIDialogManager.CreateBelt(App.UI.System, Tag);
        belt.Object.Position = new(0, UiRoot.HeightIn(Canvas.Current.Size) / 2 - GreetingOffset, 0);
        belt.In($"Welcome, {name}.", static _ => AppTagManager.ReleaseTags(Tag));
    });

    static string SerializeAccount(Account account) =>
        JsonSerializer.Serialize(new { username = account.Name, uid = account.Uid, access_token = account.Token });

    /// <summary>Sends a message to the game. It arrives later, never inside the call that asks.</summary>
    void Answer(string callbackType, JsonNode data, int code = WkCallbackListerner.StatusCode_Success) =>
        Scene.Current.RunNextFrame(() =>
        {
            if (IsDiscarded) return;
            var message = new JsonObject { ["callbackType"] = callbackType, ["code"] = code, ["data"] = data };
            Object.Get<QxSdkManagerAndroid>()?.NativeMessageHandler(message.ToJsonString());
        });

    /// <summary>The account of this device, one for each kind of login; the first login opens it.</summary>
    static Account LoadAccount(int accountKind)
    {
        Dictionary<int, Account>? accounts = null;
        try
        {
            if (File.Exists(AccountsPath))
                accounts = JsonSerializer.Deserialize<Dictionary<int, Account>>(File.ReadAllBytes(AccountsPath));
        }
        catch (JsonException e)
        {
            App.LogException(e);
            File.Move(AccountsPath, AccountsPath + ".broken", overwrite: true);
        }
        // The settings have a copy of the accounts, as these are the only way back to the players.
        accounts ??= JsonSerializer.Deserialize<Dictionary<int, Account>>(
            AppSaveDataManager.GetString(BackupKey, "{}"))!;
        if (accounts.TryGetValue(accountKind, out var account) && File.Exists(AccountsPath)
            && AppSaveDataManager.IsString(BackupKey))
            return account;
        account = accounts[accountKind] = account
            ?? new(Guid.NewGuid().ToString(), RandomNumberGenerator.GetHexString(32, lowercase: true), "Keeper");
        SaveAccounts(accounts);
        return account;
    }

    static void SaveAccounts(Dictionary<int, Account> accounts)
    {
        string text = JsonSerializer.Serialize(accounts);
        AppSaveDataManager.SetString(BackupKey, text);
        AppSaveDataManager.Save();
        if (!new AppFileInfo(new(AccountsPath), Scene.Current.Device.FileFolder).Write(Encoding.UTF8.GetBytes(text)))
            throw new IOException($"{AccountsPath} can't be written");
    }

    static IPurchases? Shop => Scene.Current.Root.FindFirst<IPurchases>();

    void Pay(Order order)
    {
        if (Scene.Current.Root.FindFirst<PaymentWindow>() != null)
            Shop?.OnPurchaseFailed(PurchaseFailure.ExistingPurchasePending);
        else SendRequest(order, HttpMethod.Get, answer => ShowBill(order, JsonSerializer.Deserialize<Bill>(answer)!));
    }

    void ShowBill(Order order, Bill bill)
    {
        string price = (bill.price / 100m).ToString("0.00", CultureInfo.InvariantCulture);
        string subject = bill.gift is { } gift
            ? Notice.Di_Till_WithGift.Text(bill.subject, SysString.GetReward(gift.type, gift.num, gift.option_id))
            : bill.subject;
        PaymentWindow.Open(subject, Notice.Di_Price.Text(price), pays =>
        {
            if (!pays)
            {
                Answer(WkCallbackListerner.CALLBACKTYPE_Pay,
                    JsonSerializer.Serialize(new
                    {
                        message = SysString.GetDialog(Notice.Di_Buy_Text_18), order.out_trade_no
                    }), WkCallbackListerner.StatusCode_Failed);
                return;
            }
            Shop?.OnPurchaseOpen(order.out_trade_no ?? "", order.order_sign ?? "");
            SendRequest(order, HttpMethod.Post,
                _ => Answer(WkCallbackListerner.CALLBACKTYPE_Pay, JsonSerializer.Serialize(new
                {
                    order.out_trade_no, wk_trade_no = Guid.NewGuid().ToString("N"), total_fee = $"{bill.price}",
                    game_money = $"{bill.num}",
                })));
        });
    }

    void SendRequest(Order order, HttpMethod method, Action<byte[]> onSuccess) =>
        new HttpTransfer(Scene.Current.GetService<HttpConnections>(), method, order.notify_url ?? "")
        {
            Timeout = TimeSpan.FromSeconds(10),
            OnEnded = answer =>
            {
                if (answer is { State: TransferState.Finished, IsSuccess: true }) onSuccess(answer.Body);
                else
                {
                    bool isPayment = method == HttpMethod.Post;
                    Shop?.OnPurchaseFailed(answer.Status switch
                    {
                        Declined => PurchaseFailure.PaymentDeclined,
                        OfferGone => PurchaseFailure.ProductUnavailable,
                        // When the answer to a payment is lost, nobody knows whether the money was paid.
                        _ => isPayment ? PurchaseFailure.Unknown : PurchaseFailure.PurchasingUnavailable,
                    });
                }
            },
        }.Send();
}
