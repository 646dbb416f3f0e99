using Quorel.Assets;

namespace Quorel.Tests.Assets;

public sealed class PathTests
{
    [Fact]
    public void Numbers_lead_to_pictures() => Assert.Equal(
        ["Img/Item01/Item01_006.png", "Img/Item01/Item01_033.png", "Img/Title01/Title01_1234.png", "Img/Card01/Card01_000_000.png", "Img/Card02/Card02_011_001.png", "Img/Card02/Card02_000_000.png",
            "Img/Chr20/Chr20_011_001.png", "Img/Card05/Card05_012_003.png", "Img/Item01/Item01_255.png", "Img/Item01/Item01_099.png", "", ""],
        [SysPath.GetItem(36), SysPath.GetItem(33), SysPath.GetTitle(1234), SysPath.GetCardIcon(0), SysPath.GetCard02(0, 5), SysPath.GetCard02(0),
            SysPath.GetCard20(0), SysPath.GetCard05(12, 3), SysPath.GetIcon(255, null), SysPath.GetIcon(22, 7), SysPath.GetIcon(26, 1), SysPath.GetIcon(4, 1)]);

    [Fact]
    public void Every_folder_lists_its_templates()
    {
        Assert.Empty(SysPath.Prefab.UI.Paths);
        Assert.Equal((81, 15), (SysPath.Prefab.UI.Dialog.Paths.Count, SysPath.Prefab.UI.StoryMain.Paths.Count));
        Assert.Equal("Prefab/UI/Dialog/Belt.prefab", SysPath.Prefab.UI.Dialog.Paths[0]);
        Assert.Equal("Prefab/3D/ShowMain/Sequence/020/ReelManager 1.prefab", SysPath.Prefab._3D.ShowMain.Sequence._020.Path_ReelManager1);
        Assert.EndsWith("/eff_shock_cone1.FBX", SysPath.Prefab._3D.ShowMain.Stage.Stage1005.Path_eff_shock_cone1);
        Assert.Equal(SysPath.Prefab.UI.Dialog.Path_Loading, SysPath.Dialog.Prefab.Loading);
    }
}
