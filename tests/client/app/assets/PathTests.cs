/*
 * Checks the paths that SysPath gives for pictures and templates, the cutting of a file's ending,
 * and which paths a device is told to keep out of backups. The first three tests only compare
 * strings and lists. The last works in a real temporary folder, where a SilentDevice notes the
 * paths; its steps must keep their order, because the expected list follows it.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Devices;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Assets;

[Collection("scene")]
public sealed class PathTests
{
    [Fact]
    public void Paths_of_pictures_follow_from_numbers()
    {
        // Item 36 uses the picture numbered 006, while 33 keeps its own number, so an ID can't
        // simply be formatted into the path.
        Assert.Equal("Img/Item01/Item01_006.png", SysPath.GetItem(itemID: 36));
        Assert.Equal("Img/Item01/Item01_033.png", SysPath.GetItem(itemID: 33));
        Assert.Equal("Img/Title01/Title01_1234.png", SysPath.GetTitle(titleId: 1234));
        Assert.Equal("Img/Card01/Card01_000_000.png", SysPath.GetCardIcon(cardID: 0));
        const int nobody = 0;
        // For character 0 the variation 5 doesn't reach the path, yet asking for one matters: with
        // it the result is 011_001, without it 000_000. GetCard20 gives 011_001 even without a
        // variation.
        Assert.Equal("Img/Card02/Card02_011_001.png", SysPath.GetCard02(charaID: nobody, variationID: 5));
        Assert.Equal("Img/Card02/Card02_000_000.png", SysPath.GetCard02(nobody));
        Assert.Equal("Img/Chr20/Chr20_011_001.png", SysPath.GetCard20(nobody));
        Assert.Equal("Img/Card05/Card05_012_003.png", SysPath.GetCard05(charaID: 12, variationID: 3));
        Assert.Equal("Img/Item01/Item01_255.png", SysPath.GetIcon((int)Sys.ItemType.PaidDiamomd, option_id: null));
        Assert.Equal("Img/Item01/Item01_099.png", SysPath.GetIcon((int)Sys.ItemType.EventStory, option_id: 7));
        const int unknownItemType = 4;
        // A type without an icon gives an empty path instead of an exception.
        Assert.Equal("", SysPath.GetIcon(unknownItemType, option_id: 1));
    }

    [Fact]
    public void Every_folder_lists_its_templates()
    {
        // A folder lists only its own templates, not those of its subfolders: UI is empty although
        // Dialog within it has 81.
        Assert.Empty(SysPath.Prefab.UI.Paths);
        Assert.Equal(81, SysPath.Prefab.UI.Dialog.Paths.Count);
        Assert.Equal(15, SysPath.Prefab.UI.StoryMain.Paths.Count);
        Assert.Equal("Prefab/UI/Dialog/Belt.prefab", SysPath.Prefab.UI.Dialog.Paths[0]);
        Assert.Equal("Prefab/3D/ShowMain/Sequence/020/ReelManager 1.prefab",
            SysPath.Prefab._3D.ShowMain.Sequence._020.Path_ReelManager1);
        Assert.EndsWith("/eff_shock_cone1.FBX", SysPath.Prefab._3D.ShowMain.Stage.Stage1005.Path_eff_shock_cone1);
        Assert.Equal(SysPath.Prefab.UI.Dialog.Path_Loading, SysPath.Dialog.Prefab.Loading);
    }

    [Theory]
    [InlineData("Img/a.png", "Img/a")]
    [InlineData("Img.png/a.png.png", "Img.png/a")]
    [InlineData("a.b/c", "a.b/c")]
    [InlineData("a/b.", "a/b.")]
    public void A_files_ending_is_cut_however_often_the_path_has_it(string path, string expected) =>
        Assert.Equal(expected, StringUtil.GetPathWithoutExtension(path));

    [Fact]
    public void New_files_stay_out_of_backups()
    {
        string folder = Directory.CreateTempSubdirectory("quorel-paths").FullName;
        var device = new SilentDevice(folder);
        using var scene = new Scene(new ManualClock(), new SilentPainter(), new ManualTouches()) { Device = device };
        AppPath.CreateDirectory("", AppPath.Type.Private);
        new AppDirectoryInfo("a/b").Create();
        new AppFileInfo("a/one").OpenWrite().Dispose();
        new AppFileInfo("a/one").Create().Dispose();
        var file = new AppFileInfo("a/one");
        file.Delete();
        // This opens "a/one" for writing the third time, but the list below has it only twice.
        file.Create().Dispose();
        file.CopyTo(AppPath.Private + "two", overwrite: true);
        Assert.True(new AppFileInfo("two").Write(new byte[2]));
        // "a/b" is a folder, so the write must fail, report that by its result, and leave no
        // "a/b.new" behind.
        Assert.False(new AppFileInfo("a/b").Write(new byte[2]));
        Assert.False(File.Exists(AppPath.Private + "a/b.new"));
        var pathsWithoutBackup = device.PathsWithoutBackup.Select(path => path.Length < AppPath.Private.Length
            ? ""
            : path[AppPath.Private.Length..]);
        Assert.Equal(["", "a/b", "a", "a/one", "a/one", "two", "two"], pathsWithoutBackup);
        Directory.Delete(folder, recursive: true);
    }
}
