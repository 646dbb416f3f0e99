/*
 * Drives the developers' panel in a signed-in game, by taps and typing, to fetch the server's data
 * for chosen times. The panel writes each answer to a file under AppDataPath, and the tests wait
 * for its closing message before they read the files.
 */
using Comm.Core.Api;
using Quorel.Messages;
using Quorel.Platform;
using InfoBasic = Comm.Core.Api.Info.Basic.Response.Main;

namespace Quorel.Tests.Platform;

[Collection("scene")]
public sealed class GMToolTests
{
    const string AllTimesAreFetched = "时间队列执行完毕！";

    [Fact]
    public void The_developers_panel_saves_the_servers_data_of_another_time()
    {
        using var game = TestGame.SignIn();
        GMTools.ShowGMTools();
        game.Tap("#MakeInfoBasicTime");
        game.Type("2019-12-23 12:00:00");
        game.Tap("Fetch");
        game.Until(() => game.Sees(AllTimesAreFetched));
        // The file is named after the time, without its hyphens and colons. The event must be in
        // the file but not in the running game's master data.
        var laterMaster = Wire.Unpack<Root<InfoBasic>>(File.ReadAllBytes(GMTools.AppDataPath
            + "infobasic_20191223 120000.bin")).body!.master!;
        Assert.Contains(laterMaster.m_event!, eventRow => eventRow.event_id == EventIds.Outing);
        Assert.DoesNotContain(Quorel.Data.SysMaster.Instance.m_event!,
            eventRow => eventRow.event_id == EventIds.Outing);
    }

    [Fact]
    public void The_servers_data_are_fetched_for_each_time_of_a_list()
    {
        using var game = TestGame.SignIn();
        GMTools.ShowGMTools();
        Directory.CreateDirectory(GMTools.AppDataPath);
        // The blank line and the word that is no time must be passed over without stopping the
        // queue, so four lines give two files.
        File.WriteAllLines(GMTools.AppDataPath + "GetInfoBasic.txt",
            ["2020-01-31 12:00:00", "", "soon", "2021-01-31 12:00:00"]);
        game.Tap("Fetch List");
        game.Until(() => game.Sees(AllTimesAreFetched));
        Assert.Equal(["infobasic_20200131 120000.bin", "infobasic_20210131 120000.bin"],
            Directory.GetFiles(GMTools.AppDataPath, "*.bin").Select(Path.GetFileName).Order());
        game.Tap("Close");
        game.Until(() => !game.Sees("Fetch List"));
    }
}
