using System.Text.Json;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Platform;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class PublisherTests : IDisposable
{
    /// <summary>
    /// The id that an account has until a login is finished, and again after a logout.
    /// </summary>
    const string Nobody = "00000000-0000-0000-0000-000000000000";
    const int Success = WkCallbackListerner.StatusCode_Success;

    sealed class Recorder : Component, IPublisherSdk
    {
        public List<string> Calls { get; } = [];

        public string? Call(string bridgeClass, string method, params object?[] arguments)
        {
            // Trim removes the space that would be left after the method's name when a call has no
            // arguments.
            Calls.Add($"{method} {string.Join(' ', arguments)}".Trim());
            return "33"; // the channel
        }
    }

    readonly TestScene m_testScene = new();

    public void Dispose() => m_testScene.Dispose();

    static string CreateMessage(string type, int code, object data) =>
        JsonSerializer.Serialize(new { callbackType = type, code, data });

    /// <summary>
    /// Each case starts with Ada signed in and an IsLogin message, then sends one more message.
    /// Fields that a login leaves out keep their old values, so {"uid":"a"} still gives Ada and s.
    /// GetUserInfo takes the new token but not the new id, and a logout resets the id alone. An id
    /// of the wrong type or text that is no JSON changes nothing and must not throw.
    /// </summary>
    [Theory]
    [InlineData("Login", Success, """{"uid":"b","username":"Bea","access_token":"t"}""", "OnLine b Bea t")]
    [InlineData("Login", Success, """{"uid":"a"}""", "LoginLoading a Ada s")]
    [InlineData("Login", WkCallbackListerner.StatusCode_Failed, "", "OffLine a Ada s")]
    [InlineData("GetUserInfo", Success, """{"uid":"b","access_token":"t"}""", "OnLine a Ada t")]
    [InlineData("Logout", Success, "", "OffLine " + Nobody + " Ada s")]
    [InlineData("Logout", WkCallbackListerner.StatusCode_Error, "", "OnLine a Ada s")]
    [InlineData("Login", Success, """{"uid":7}""", "LoginLoading a Ada s")]
    [InlineData("Login", Success, "no json", "LoginLoading a Ada s")]
    [InlineData("Exit", Success, "", "LoginLoading a Ada s")]
    public void The_account_follows_the_publishers_messages(string messageType,
        int code, string messageData, string expected)
    {
        var publisher = new SceneObject("Publisher");
        publisher.Add<Recorder>();
        var account = publisher.Add<QxSdkManagerAndroid>();
        account.NativeMessageHandler(
            CreateMessage("Login", Success, """{"uid":"a","username":"Ada","access_token":"s"}"""));
        account.NativeMessageHandler("""{"callbackType":"IsLogin","code":10010,"data":true}""");
        account.NativeMessageHandler(CreateMessage(messageType, code, messageData));
        Assert.Equal(expected, $"{account.QxSdkLoginState} {account.Uid} {account.Name} {account.AccessToken}");
        // NativeMessageHandler does not quit the game, even on Exit. The same message does so
        // through OnWkGameSdkCallback, as the last step shows.
        Assert.False(m_testScene.Device.HasQuit);
        if (messageType == "Exit")
        {
            account.OnWkGameSdkCallback(CreateMessage(messageType, code, messageData));
            Assert.True(m_testScene.Device.HasQuit);
        }
    }

    [Fact]
    public void Earnings_are_told_in_whole_money()
    {
        var publisher = new SceneObject("Publisher");
        var sdk = publisher.Add<Recorder>();
        publisher.Add<QxSdkManagerAndroid>();
        // Four fees lead to two reports: 600 cents become 6.00, and of the three that are no
        // number just one is sent, as 0.00. Skip(1) below passes over a call recorded before the
        // purchases.
        foreach (string? feeInCents in (string?[])["600", "abc", "", null])
            AppSdkHelper.SendPurchaseSuccessData(feeInCents, gameMoney: "60");
        Assert.Equal(["trackEvent af_purchase af_revenue 6.00 af_currency CNY",
            "trackEvent af_purchase af_revenue 0.00 af_currency CNY"], sdk.Calls.Skip(1));
    }

    [Fact]
    public void The_stand_in_knows_its_player_again()
    {
        new SceneObject("Resource").Add<AppSaveDataManager>();
        string Login(int? accountKind)
        {
            var publisher = new SceneObject("Publisher");
            var account = publisher.Add<QxSdkManagerAndroid>();
            account.SdkLogin(accountKind);
            // The login is not finished inside SdkLogin. The id is still empty here and arrives
            // with the frame that follows.
            Assert.Equal(Nobody, account.Uid);
            m_testScene.RunFrames(count: 1, frameSeconds: 0.1);
            var uid = account.Uid;
            publisher.Discard();
            m_testScene.Scene.RunFrame();
            return uid;
        }
        var firstUid = Login(accountKind: null);
        Assert.Equal(firstUid, Login(accountKind: null));
        Assert.NotEqual(firstUid, Login(accountKind: 1));
        // An emptied or a deleted accounts file must lead to the same id as before, so the player
        // is not lost with the file.
        File.WriteAllText(PublisherStandIn.AccountsPath, "");
        Assert.Equal(firstUid, Login(accountKind: null));
        File.Delete(PublisherStandIn.AccountsPath);
        Assert.Equal(firstUid, Login(accountKind: null));
    }

    [Fact]
    public void The_attribution_service_learns_the_edition_and_its_key()
    {
        // Both assets must be in place before the start-up component runs its first frame. The
        // channel android_uo from the first asset is the name under which the second one holds the
        // key "app", which AppKey returns at the end.
        m_testScene.Scene.Assets.PutJson("System/version_android.asset",
            "{\"m_OvoChannel\":\"android_uo\"}"u8.ToArray()); // the edition for the store "uo"
        m_testScene.Scene.Assets.PutJson("System/PublisherKeys.asset",
            "{\"attribution\":\"key\",\"android_uo\":\"app\"}"u8.ToArray());
        var start = new SceneObject(AttributionStartUp.ObjectName).Add<AttributionStartUp>();
        m_testScene.Scene.RunFrame();
        Assert.Equal(["app example.quorel.uo", "begin key AttributionStartUp"],
            start.Object.Get<AttributionStandIn>()!.ReceivedReports);
        Assert.Equal("app", new SceneObject("Publisher").Add<QxSdkManagerAndroid>().AppKey);
    }
}
