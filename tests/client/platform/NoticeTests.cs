/*
 * Checks when LocalNotificationsManager shows its notices itself and when it leaves them to the
 * device. The scene's clock decides what is due, so the tests move time on by long frames or by
 * sleeping, without real waiting.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Net;
using Quorel.Platform;
using TesselLib;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class NoticeTests : IDisposable
{
    readonly TestScene m_testScene = new();
    readonly LocalNotificationsManager m_notices;

    public NoticeTests()
    {
        var resource = new SceneObject("Resource");
        resource.Add<AppResourceManager>();
        resource.Add<AppSaveDataManager>();
        resource.Add<ApiCommManager>();
        resource.Add<FixedStringManager>();
        m_notices = resource.Add<LocalNotificationsManager>();
    }

    public void Dispose() => m_testScene.Dispose();

    [Fact]
    public void Full_stamina_is_told_when_it_is_due_unless_somebody_cancelled()
    {
        m_notices.LocalPushReservation(seconds: 60, id: 1);
        m_notices.LocalPushReservation(seconds: 30, id: 2);
        m_notices.LocalPushCancel(id: 1);
        Assert.Equal([2], m_notices.Notices.Select(notice => notice.Id));
        // The frames end at 29, 31 and 91 seconds. Notice 2 appears at the second, and the count
        // staying at 1 after the third shows that notice 1, due at 60, was really cancelled.
        foreach (var (seconds, shownCount) in new[]
        {
            (Seconds: 29, ShownCount: 0), (Seconds: 2, ShownCount: 1), (Seconds: 60, ShownCount: 1),
        })
        {
            m_testScene.RunFrames(count: 1, seconds);
            Assert.Equal(shownCount, m_testScene.Device.Notices.Count);
        }
        m_notices.LocalPushReservation(seconds: 3600, id: 1);
        // The hour passes outside any frame, so the notice must go by the clock and not by added
        // frame times.
        m_testScene.Clock.Sleep(3600);
        m_testScene.RunFrames();
        Assert.Equal(2, m_testScene.Device.Notices.Count);
        AppSaveDataManager.SetInt("Option_Push", 0); // the player wants no notices
        m_notices.LocalPushReservation(seconds: 60, id: 1);
        Assert.Empty(m_notices.Notices);
    }

    [Fact]
    public void Reminders_due_after_the_game_was_closed_are_left_to_the_device()
    {
        m_notices.LocalPushReservation(seconds: 60, id: 1);
        m_notices.LocalPushReservation(seconds: 30, id: 2);
        // Taken before the manager is discarded, to compare with what the device holds later.
        var dueTimes = m_notices.Notices.ToDictionary(static notice => notice.Id, static notice => notice.DueTime);
        m_notices.Object.Discard();
        m_testScene.RunFrames();
        Assert.Equal(dueTimes, m_testScene.Device.PendingNotices);
        var nextManager = new SceneObject("Resource").Add<LocalNotificationsManager>();
        Assert.Equal(dueTimes, m_testScene.Device.PendingNotices);
        // Cancelling id 1 empties the device's whole list, id 2 included.
        nextManager.LocalPushCancel(id: 1);
        Assert.Empty(m_testScene.Device.PendingNotices);
    }
}
