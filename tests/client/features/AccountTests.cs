/*
 * Plays through what a player can do with an account, using the real client code and a test
 * server: transfer it by code, take it over from another device, link it, agree to terms, enter
 * names and a birthday, write to support. A test begins with TestGame.Start, which has the title
 * still ahead, or with TestGame.SignIn. It then taps things by their visible text or, after a #,
 * by object name. The game answers over several frames, so Until lets it run until a condition
 * holds before the next step. RegisterNames, OpenNamePage and FillField bring a new player through
 * the title, and results are read from static objects such as SysUser.Instance.
 */
using System.Reflection;
using Comm.Api;
using Comm.Core.Api;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Desktop;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;
using Quorel.Engine.Scripts;
using Quorel.Engine.Touching;
using Quorel.Features.Menu;
using Quorel.Features.Title;
using Quorel.Features.Tutorial;
using Quorel.Net;
using Quorel.Net.Requests;
using Quorel.Platform;
using Quorel.Tests.Server;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;
using ScreenType = Quorel.Core.AppScreen.ScreenType;

namespace Quorel.Tests.Features;

/// <summary>
/// xUnit runs the tests of one collection one after another. These need that, since Scene.Current,
/// AppSceneManager, SysUser.Instance and the saved data are static, and two games at once would
/// change them for each other.
/// </summary>
[Collection("scene")]
public sealed class AccountTests
{
    /// <summary>
    /// Robin registers, gets a new code and enters it on a changed device. On the way there, ten
    /// wrong guesses make even the right code wait, while nine in the next hour still let it
    /// through. At the end the restarted title must show Robin's name and progress, and a new code.
    /// </summary>
    [Fact]
    public void A_code_brings_the_player_to_another_device_and_guesses_have_to_wait()
    {
        using var game = TestGame.Start("new");
        RegisterNames(game, "Robin");
        game.Open(ScreenType.Menu_Migration_Code);
        // The pattern asks for exactly one label with some text in it, so a label that is there
        // but still empty keeps the test waiting.
        game.Until(() => game.Texts("LabelCode") is [{ Length: > 0 }]);
        string playerNumber = game.Texts("LabelUserID").Single();
        // Read before the reissue, because the same label shows the new code afterwards, and both
        // the dialog and the label are compared with the old one.
        string oldCode = game.Texts("LabelCode").Single();
        game.Tap("#BtnReissue");
        game.Tap("Yes");
        game.Until(() => game.Sees($"Old code, now retired: {oldCode}"));
        game.Tap("Close");
        game.Until(() => game.Texts("LabelCode").Single() != oldCode);
        string code = game.Texts("LabelCode").Single();
        // The changed device has no progress of its own. The picture on its title, checked after
        // the transfer, therefore shows that this cleared section came along with the account.
        game.Server.ChangePlayer(static visit => visit.User.clear_section_id = 1);

        LocalGame.ChangeDevice();
        game.Until(() => AppSceneManager.CurrentScreen != ScreenType.Title_Top);
        OpenNamePage(game);
        game.Tap("#BtnHandover");
        game.Tap("Enter Code");
        game.Until(() => game.Sees("Never tell anybody your code"));
        // Nothing has been typed yet, so this checks that empty fields are refused just like a
        // wrong pair.
        game.Tap("OK");
        game.Until(() => game.Sees("don't match"));
        game.Tap("Close");
        FillField(game, "UserID", playerNumber);
        FillField(game, "Code", code);
        GuessCode(times: 10);
        game.Tap("OK");
        game.Until(() => game.Sees("after the next full hour"));
        game.Tap("Close");
        // One hour reaches past the next full hour from any minute: 10:05 becomes 11:05, and 10:59
        // becomes 11:59.
        game.Server.Clock.Now += TimeSpan.FromHours(1);
        // Nine is the largest number of guesses that the test expects to leave room for the right
        // code, which is the tenth try of this hour.
        GuessCode(times: 9);
        game.Tap("OK");
        // The name must show up before the transfer is confirmed, so that the player sees whose
        // account it is.
        game.Until(() => game.Sees("Transfer this account?") && game.Texts("LabelName") is ["Robin"]);
        game.Tap("OK");
        game.Until(() => game.Sees("Account transferred"));
        game.Tap("Start");
        // The title is still the current screen when Start is tapped. Without waiting until it is
        // left, WaitForScreen would accept the old title, and the checks below would run before
        // the restart.
        game.Until(() => AppSceneManager.CurrentScreen != ScreenType.Title_Top);
        game.WaitForScreen(ScreenType.Title_Top);
        game.Until(() => SysUser.Instance.player_name == "Robin");
        // A transfer code can be used only once, so the player has a new one.
        Assert.NotEqual(code, SysUser.Instance.transfer_code);
        const int pictureOfFirstSection = 2;
        Assert.Equal(pictureOfFirstSection, AppSceneTitle.Instance!.Prefab_id);
        // The player's own code is refused, also in small letters.
        game.Tap("#BtnMenu");
        game.Tap("Transfer");
        game.Tap("Enter Code");
        game.Until(() => game.Sees("Never tell anybody your code"));
        FillField(game, "UserID", playerNumber);
        FillField(game, "Code", SysUser.Instance.transfer_code!.ToLowerInvariant());
        game.Tap("OK");
        game.Until(() => game.Sees("You're playing this account already"));

        // Sends the guesses as bare requests instead of through the dialog, so the fields keep the
        // right number and code for the next tap on OK. The callback passes OK on whatever the
        // server answered, because a refused guess is what the test wants.
        void GuessCode(int times)
        {
            for (int i = 0; i < times; i++)
                game.Call(static done =>
                    SysRequestHandover.Check(publicId: 1, transferCode: "GUESS", _ => done(enStatusCode.OK)));
        }
    }

    /// <summary>
    /// The second client uses the same Uuid and so plays the same account. Once it has taken over,
    /// the next request of the game is refused and sends the game to the title. There the game must
    /// leave the other device alone until somebody taps.
    /// </summary>
    [Fact]
    public async Task Whoever_is_sent_to_the_title_takes_the_other_devices_place_with_a_tap_and_not_before()
    {
        using var game = TestGame.SignIn();
        using var otherDevice = new TestClient(game.Server.Address, ApiCommManager.Instance!.Uuid);
        game.Open(ScreenType.Menu_Top);
        await otherDevice.TakeOver();
        // What is asked for doesn't matter, and the callback ignores the answer. The game needs
        // some request to learn that its place is taken.
        SysRequestUnit.DeckLesson([1], static _ => { });
        // TryTap presses the button again on each check and returns false once there is none to
        // press. The wait ends when the message is gone and the title is there.
        game.Until(() => !game.TryTap("Top") && AppSceneManager.CurrentScreen == ScreenType.Title_Top);
        // Gives the title time to sign in by itself, which would already make the other device's
        // next request fail.
        game.RunFrames(120);
        Assert.Equal((int)enStatusCode.OK, (await otherDevice.Ask(Calls.BoxList)).status_code);
        // Taps whichever button is there, at most one on each check, and ends when neither is left
        // and the game has moved on to a screen that comes after the title in the enum.
        game.Until(() => !game.TryTap("Agree") && !game.TryTap("Tap to begin")
            && AppSceneManager.CurrentScreen > ScreenType.Title_Top);
        Assert.Equal((int)enStatusCode.InvalidSignature, (await otherDevice.Ask(Calls.BoxList)).status_code);
    }

    [Fact]
    public void Options_stay_until_another_player_begins_on_the_device()
    {
        // Both values differ from 0, the fallback in the reads below, so a lost option can't pass
        // for a kept one.
        const int titlePicture = 5;
        const int song = 3;
        using var game = TestGame.Start("new");
        RegisterNames(game, "Robin");
        AppSaveDataManager.SetInt(SysOption.localKeyTitleScreen, titlePicture);
        AppSaveDataManager.SetInt(SysOption.localKeyJukebox1, song);
        AppSaveDataManager.Save();
        game.Restart();
        game.WaitForScreen(ScreenType.Title_Top);
        Assert.Equal(titlePicture, AppSceneTitle.Instance!.Prefab_id);
        Assert.Equal(song, AppSaveDataManager.GetInt(SysOption.localKeyJukebox1, defaultValue: 0));

        LocalGame.ChangeDevice();
        // The old title is still current right after the change. OpenNamePage waits for a title
        // and would otherwise take this one for the new player's.
        game.Until(() => AppSceneManager.CurrentScreen != ScreenType.Title_Top);
        OpenNamePage(game);
        // The song was 3 before, so getting the fallback of 0 shows that the first player's choice
        // is gone from the device.
        Assert.Equal(0, AppSaveDataManager.GetInt(SysOption.localKeyJukebox1, defaultValue: 0));
    }

    [Fact]
    public void Who_links_an_account_can_unlink_it()
    {
        using var game = TestGame.SignIn();
        game.Open(ScreenType.Menu_Migration_Backup);
        game.Tap("#BtnTwitter");
        game.Tap("Link This Account");
        game.Until(() => game.Sees("Account linked"));
        game.Tap("Close");
        game.Until(() => game.Sees("Linked with your web account"));
        // The title screen asks whether an account was transferred to this device, and restarts the game if so. A link
        // is no transfer.
        game.Call(SysRequestHandover.SnsRegister);
        Assert.Equal(0, ApiCommManager.Instance!.DataStoreReader.TransferSnsregister!.body!.transfer_flag);
        const string transferCodeTab = "#Tab2";
        game.Tap(transferCodeTab);
        game.Until(() => game.Texts("LabelCode") is [{ Length: > 0 }]);
        // Unlinking belongs to the web account tab. Seeing the button here would mean that the
        // page of the other tab is still shown.
        Assert.False(game.Sees("Unlink"));
        game.Tap("#BtnCopy");
        game.Until(() => game.Sees("Paste them somewhere safe"));
        Assert.Contains($"{SysUser.Instance.public_id}\nTransfer code: {SysUser.Instance.transfer_code}",
            Scene.Current.Device.Clipboard);
        game.Tap("Close");
        const string webAccountTab = "#Tab1";
        game.Tap(webAccountTab);
        game.Tap("Unlink");
        game.Until(() => game.Sees("Account unlinked"));
        game.Tap("Close");
        game.Until(() => game.Sees("Link Web Account"));
        // While AppUICollider is on, the screen counts as busy. It has to be off again when the
        // dialogs of linking and unlinking are closed.
        Assert.False(AppUICollider.IsOn);
    }

    [Fact]
    public void A_first_time_player_agrees_and_then_chooses()
    {
        using var game = TestGame.Start("new");
        OpenNamePage(game);
        // Stands in for the page where a code is entered. Instead of opening that page,
        // HandoverDel keeps the callback that leads back to the choice, and the test calls it
        // later as if the player had turned back.
        Action? goBack = null;
        TitleUserPolicyMain policy = null!;
        TitleUserPolicyMain.CreateIn(newPolicy =>
        {
            policy = newPolicy;
            policy.HandoverDel = returnToChoice => goBack = returnToChoice;
        });
        game.Until(() => game.Sees("Before the curtain goes up"));
        game.Tap("Decline");
        game.Until(() => game.Sees("Without the terms"));
        game.Tap("Close");
        game.Until(() => !game.Sees("Without the terms"));
        // Declining has put the policy dialog away, so the test brings it in again itself before
        // it agrees.
        policy.Dialog!.In();
        game.Tap("Agree");
        game.Until(() => game.Sees("First time in Quorel?"));
        game.Tap("Transfer");
        game.Until(() => goBack != null);
        goBack!();
        game.Until(() => game.Sees("First time in Quorel?"));
        game.Tap("New Game");
        // The name page was open before the policy came up. Its text alone proves little, so the
        // choice must be gone as well.
        game.Until(() => !game.Sees("First time in Quorel?") && game.Sees("What shall we call you?"));
    }

    [Fact]
    public void Changed_terms_can_be_read_before_somebody_agrees()
    {
        using var game = TestGame.Start("new");
        OpenNamePage(game);
        // Creates the dialog directly over the open title, so the server needs no changed terms
        // for this test.
        TitleDialogTermsConfirm.CreateIn(Scene.Current.Root.FindFirst<TitleMain>()!,
            AppSceneTitle.TagName, onCreated: null);
        game.Until(() => game.Sees("Please read our terms of use"));
        game.Tap("#Terms");
        game.Until(() => game.Sees("Quorel is a game about a theatre"));
    }

    [Fact]
    public void Whoever_writes_to_us_first_says_what_about()
    {
        using var game = TestGame.SignIn();
        var inquiry = UIDialogManager.CreateInquiry(animeFinishDel: null, App.UI.Front, AppSceneTitle.TagName);
        inquiry.In();
        game.Until(() => game.Sees("What is it about?"));
        // The button stays off until a topic is chosen.
        Assert.False(inquiry.ui!.FindFirst<UIDialogSupportContact>()!.buttonCol.Enabled);
        // Two topics are tapped in a row, and only the later one may end up in the subject of the
        // mail.
        game.Tap("Payment");
        game.Tap("An idea");
        game.Tap("Write Email");
        // This device keeps a list of the addresses that it was asked to open, which lets the test
        // read the finished mail link.
        var openedAddresses = ((SilentDevice)Scene.Current.Device).OpenedAddresses;
        game.Until(() => openedAddresses.Count == 1);
        Assert.Contains("?subject=An%20idea&body=", openedAddresses[0]);
        // The link holds escaped text, so "Player number: 12" has to appear as
        // "Player%20number%3A%2012".
        Assert.Contains(Uri.EscapeDataString($"Player number: {SysUser.Instance.public_id}"), openedAddresses[0]);

        ((SilentDevice)Scene.Current.Device).CanOpenAddresses = false;
        // When the device can't open a mail program, the dialog shows the address instead and puts
        // the text of the mail on the clipboard, where it is not escaped.
        game.Tap("Write Email");
        game.Until(() => game.Sees($"Write to {Sys.MailAddress}"));
        Assert.Contains($"Player number: {SysUser.Instance.public_id}", Scene.Current.Device.Clipboard);
    }

    [Fact]
    public void Whoever_wants_to_leave_while_the_curtain_opens_is_asked()
    {
        using var game = TestGame.Start("middle");
        // Goes on as soon as the title is current and no change of screen is running, so the back
        // key comes before any tap has begun the game.
        game.Until(() => AppSceneManager.CurrentScreen == ScreenType.Title_Top && AppSceneManager.IsIdle);
        game.Back();
        game.Until(() => game.Sees("Leave the game?"));
    }

    [Fact]
    public void A_birthday_keeps_to_days_that_exist()
    {
        using var game = TestGame.SignIn();
        SysDownload.CreateBirthDay(AppTag.Dynamic);
        // The dialog is built from downloaded assets, so it is created only when they are there.
        game.Until(() => !AppResourceManager.IsDownload);
        TutorialBirthdayMain.Birthday? chosenDate = null;
        var dialog = UIDialogManager.CreateBirthDay(date => chosenDate = date, App.UI.Front, AppTag.Dynamic);
        dialog.In();
        game.Until(() => !dialog.IsCollider);
        // OK is missing until a wheel has been turned, so nobody confirms the date that the dialog
        // happens to start with.
        Assert.DoesNotContain(dialog.button.GetActiveList(), button => button.Text == "OK");
        var dateWheels = dialog.ui!.Get<TutorialBirthdayMain>()!;
        Assert.Equal(new(1990, 2, 2), dateWheels.GetBirthDay);

        // Numbers grow downwards, and a wheel ends where its numbers end.
        const float distanceToEnd = 200;
        // At 40 for each month, the 200 of distanceToEnd would cover five months. Only one lies
        // before February, so the first turn runs into the end of the wheel and stops at January.
        const float distancePerMonth = 40;
        TurnWheel("Month", -distanceToEnd);
        Assert.Equal(1, dateWheels.GetBirthDay.month);
        // One drag may not reach the end of the days, so it is repeated. The limit of 12 turns
        // makes a stuck wheel fail at the next check instead of looping forever.
        for (int turn = 0; turn < 12 && dateWheels.GetBirthDay.day < 31; turn++) TurnWheel("Day", distanceToEnd);
        Assert.Equal(31, dateWheels.GetBirthDay.day);
        // From January 31 the month goes on to February. 1990 is no leap year, so the day has to
        // drop to 28.
        TurnWheel("Month", distancePerMonth);
        Assert.Equal(new(1990, 2, 28), dateWheels.GetBirthDay);
        game.Tap("OK");
        game.Until(() => chosenDate != null);
        Assert.Equal(new(1990, 2, 28), chosenDate);

        // Waits for all three wheels, not just the one that was dragged, because a new month or
        // year can move the wheel of days too.
        void TurnWheel(string wheel, float distance)
        {
            game.Drag("#" + wheel, 0, distance);
            game.Until(() => dateWheels.m_year.IsAtRest && dateWheels.m_month.IsAtRest && dateWheels.m_day.IsAtRest);
        }
    }

    /// <summary>
    /// Goes through the 24 months of 1991 and 1992. In each it starts at day 28, checks whether a
    /// 29 is offered, and scrolls notch by notch to the last day.
    /// </summary>
    [Fact]
    public void The_wheel_of_days_leads_to_the_last_of_each_month()
    {
        const int leapYear = 1992;
        const int shortestMonthDays = 28;
        using var game = TestGame.SignIn();
        SysDownload.CreateBirthDay(AppTag.Dynamic);
        game.Until(() => !AppResourceManager.IsDownload);
        var dialog = UIDialogManager.CreateBirthDay(static _ => { }, App.UI.Front, AppTag.Dynamic);
        dialog.In();
        game.Until(() => !dialog.IsCollider);
        var dateWheels = dialog.ui!.Get<TutorialBirthdayMain>()!;
        var dayGrid = dateWheels.m_day.m_gridMain;
        // Day 28 exists in every month, so the coming changes of month and year don't have to
        // correct the day.
        dateWheels.m_day.Set(shortestMonthDays);
        foreach (int year in (int[])[leapYear - 1, leapYear])
            for (int month = 1; month <= 12; month++)
            {
                // The wheel of days isn't turned while the month changes.
                dateWheels.m_year.Set(year);
                dateWheels.m_month.Set(month);
                // One frame lets the wheel of days take in the new month before its labels are
                // read.
                game.RunFrame();
                int lastDay = DateTime.DaysInMonth(year, month);
                bool showsNextDay = dayGrid.FindAll<TutorialBirthdayItemMain>(includesInactive: false)
                    .Any(static day => day.Label == $"{shortestMonthDays + 1}");
                // February 1991 is the only one of these months that ends at 28, so only there
                // must the 29 be missing. February 1992 has it.
                Assert.Equal(lastDay > shortestMonthDays, showsNextDay);
                while (dateWheels.GetBirthDay.day < lastDay)
                {
                    int dayBefore = dateWheels.GetBirthDay.day;
                    const float oneNotchDown = -1;
                    // Calls the scroll handler directly, without frames in between. A notch of -1
                    // must add exactly one day, so January takes three notches from 28 to 31 and
                    // February 1992 takes one.
                    TouchEvents.Of(dateWheels.m_day.m_col).Scroll!(null, oneNotchDown);
                    Assert.Equal(dayBefore + 1, dateWheels.GetBirthDay.day);
                }
                // Back to 28, since a day such as 31 would be corrected by itself in a shorter
                // month and the next round would start elsewhere.
                dateWheels.m_day.Set(shortestMonthDays);
            }
    }

    [Fact]
    public void Only_developers_can_sign_in_as_any_player()
    {
        using var game = TestGame.Start();
        game.WaitForScreen(ScreenType.Title_Top);
        // The .NET SDK writes the build configuration into this attribute, so the test knows which
        // of the two behaviours to expect from the assembly it runs against.
        bool isDebugBuild =
            typeof(App).Assembly.GetCustomAttribute<AssemblyConfigurationAttribute>()!.Configuration == "Debug";
        if (!isDebugBuild)
        {
            // In other builds the script call itself has to fail, so that no dialog can come up at
            // all.
            Assert.Throws<ScriptException>(OpenSignIn);
            return;
        }
        OpenSignIn();
        const string signInForTests = "测试用 Uid 登录";
        game.Until(() => game.Sees(signInForTests));
        FillField(game, "User", "somebody");
        game.Tap("Done");
        game.Until(() => ApiCommManager.Instance!.Uuid == "somebody");

        static void OpenSignIn() => LuaSys.GlobalEnv.Run("show_uid_login()"u8.ToArray(), "test");
    }

    [Theory, InlineData("#User"), InlineData("#Heroine")]
    public void Both_names_are_needed_to_go_on(string field)
    {
        using var game = TestGame.Start("new");
        OpenNamePage(game);
        game.Tap(field);
        const string name = "Robin";
        game.Type(name);
        game.Until(() => game.Sees($"{name.Length}/")); // the letters are counted
        game.RunFrames(60);
        game.Tap("OK");
        game.Until(() => game.Texts("UIDialogUIInput").Count == 0);
        // That something doesn't appear can be judged only after some time, so Done is tried on
        // each of 60 frames before the check.
        for (int frame = 0; frame < 60; frame++)
        {
            game.TryTap("Done");
            game.RunFrame();
        }
        Assert.False(game.Sees("Are both names right?"));
    }

    [Fact]
    public void The_Tab_key_leads_from_one_name_field_to_the_next()
    {
        using var game = TestGame.Start("new");
        OpenNamePage(game);
        game.Tap("#User");
        game.Type("Robin");
        // Robin has 5 letters and the first field takes 10. The second field takes 5, so "0/5" can
        // come only from the second field while it is empty, and shows that Tab has moved on.
        const string letterCountOfRobin = "5/10";
        game.Until(() => game.Sees(letterCountOfRobin));
        game.RunFrames(60);
        game.PressKey(Quorel.Engine.Devices.Key.Tab);
        const string letterCountOfEmptyField = "0/5";
        game.Until(() => game.Sees(letterCountOfEmptyField));
        game.Type("Ada");
        game.Tap("OK");
        game.Until(() => game.Texts("UIDialogUIInput").Count == 0);
        game.Tap("Done");
        // The question comes only when both names are filled in. It therefore also shows that
        // Robin, typed before Tab was pressed, has been kept.
        game.Until(() => game.Sees("Are both names right?"));
    }

    [Fact]
    public void A_tap_beside_the_plate_keeps_what_was_typed_and_the_back_key_drops_it()
    {
        using var game = TestGame.Start("new");
        OpenNamePage(game);
        var namePage = Scene.Current.Root.FindFirst<TitleUserNameInputMain>()!;
        game.Tap("#User");
        var inputPlate = Scene.Current.Root.FindFirst<UIDialogUIInput>()!;
        TypeName("Robin", () => game.TapAt(new(20, 20)));
        game.Tap("#User");
        TypeName("a", game.Back);

        // Expects "Robin" after both ways of closing: the first time because the tap keeps the
        // text, the second time because the back key drops the added "a". Waiting for the end of
        // the value, not the whole, allows for the name that is already in the field.
        void TypeName(string text, Action close)
        {
            game.Until(() => inputPlate.FrontCollider.Enabled);
            game.Type(text);
            game.Until(() => inputPlate.UiInput.Value.EndsWith(text, StringComparison.Ordinal));
            close();
            game.Until(() => !inputPlate.Object.Active);
            Assert.Equal("Robin", namePage.m_user.m_label.Text);
        }
    }

    [Fact]
    public void A_name_can_be_confirmed_while_its_plate_still_comes_down()
    {
        using var game = TestGame.Start("new");
        OpenNamePage(game);
        game.Tap("#User");
        var namePage = Scene.Current.Root.FindFirst<TitleUserNameInputMain>()!;
        var inputPlate = Scene.Current.Root.FindFirst<UIDialogUIInput>()!;
        game.Until(HasPlateArrived);
        // Measured while the plate is at rest. The taps below aim at this point even when the
        // plate is still on its way there.
        var okPosition = AppUIManager.GetCamera(inputPlate.Object).SceneToScreen(inputPlate.Ok.Object.ScenePosition);
        game.Back();
        // Taps 0, 3, 6 and 9 frames after the plate starts to come in. The frame count is part of
        // the name, so a label left over from the round before can't pass.
        for (int frameCount = 0; frameCount < 12; frameCount += 3)
        {
            game.Until(() => !inputPlate.Object.Active);
            inputPlate.In($"Robin {frameCount}");
            game.RunFrames(frameCount);
            game.TapAt(new(okPosition.X, okPosition.Y));
            game.Until(() => !inputPlate.Object.Active);
            Assert.Equal($"Robin {frameCount}", namePage.m_user.m_label.Text);
        }

        bool HasPlateArrived() => inputPlate.FrontCollider.Enabled;
    }

    /// <summary>
    /// Leaves the game at the announcement of the first story, with both names registered. Tests
    /// that need an existing account start from here.
    /// </summary>
    static void RegisterNames(TestGame game, string name)
    {
        OpenNamePage(game);
        FillField(game, "User", name);
        FillField(game, "Heroine", "Wilma");
        game.Tap("Done");
        game.Until(() => game.Sees("Are both names right?"));
        game.Tap("OK");
        game.Until(() => game.Sees("A story comes next"));
    }

    /// <summary>Signs in as a new player, up to the page that asks for the names.</summary>
    static void OpenNamePage(TestGame game)
    {
        game.WaitForScreen(ScreenType.Title_Top);
        game.Tap("Tap to begin");
        game.Tap("Agree");
        // The title can ask for a tap again after the terms, so the condition itself taps as long
        // as the name page isn't there. It looks for that page first, because a tap meant for the
        // title makes no sense on it.
        game.Until(() =>
        {
            if (game.TakesTaps && !game.Sees("What shall we call you?")) game.Tap("Tap to begin");
            return game.Sees("What shall we call you?");
        });
    }

    /// <summary>
    /// Takes the object name of the field without the #. The editor must be closed when this is
    /// called, and it is closed again on return, so calls can follow one another.
    /// </summary>
    static void FillField(TestGame game, string field, string text)
    {
        game.Tap("#" + field);
        game.Type(text);
        game.Tap("OK");
        // The text editor has an OK button, too, so the next tap waits until the editor is closed.
        game.Until(() => game.Texts("UIDialogUIInput").Count == 0);
    }
}
