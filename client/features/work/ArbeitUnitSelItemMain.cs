using Comm.Core.Api.GenericObjects.Others;
using Quorel.Ui.List;

namespace Quorel.Features.Work;

/// <summary>A place to work: whether it is ready, or when it will be, and what may be found there.</summary>
public sealed class ArbeitUnitSelItemMain : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/ArbeitUnitSel/ArbeitUnitSel_SpotList_Item";

    [Authored] Sprite m_row = null!, m_icon = null!;
    [Authored] Label m_spotName = null!, m_unlockTime = null!;
    [Authored] SceneObject m_spotNew = null!, m_spotClear = null!, m_possible = null!, m_unlock = null!;

    /// <summary>Each on a plate, which feels the finger.</summary>
    [Authored] Picture[] m_find = [];

    public override void InsideCallBack(int index)
    {
        var main = ArbeitUnitSelMain.Current;
        var spot = main.Data.Spots[index];
        m_icon.Name = ArbeitUnitSelData.PlaceIcon + spot.SpotId;
        m_spotName.Text = spot.SpotName;
        m_spotNew.Active = spot.IsNew;
        m_spotClear.Active = ArbeitUnitSelData.IsClearPair(spot.AreaId, spot.SpotId, main.CharaOf(0), main.CharaOf(1));
        ShowRest(spot.EnableTime > AppUser.Date);
        TimeLeft.Show(m_unlockTime, spot.EnableTime, TimeLeft.HoursAndMinutes, () => ShowRest(false));
        for (int i = 0; i < m_find.Length; i++)
        {
            var plate = m_find[i].Object.Parent!;
            if (!(plate.Active = i < spot.Finds.Length)) continue;
            var find = spot.Finds[i];
            m_find[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(find.type, find.option_id), AppSceneArbeitUnitSel.TagName);
            TouchEvents.Of(plate).Click = _ => Explain(find);
        }
    }

    public override void OutsideCallBack(int index) { }

    void ShowRest(bool rests)
    {
        (m_possible.Active, m_unlock.Active) = (!rests, rests);
        m_row.Name = rests ? "Row_Grey" : "Row_0";
        m_icon.Alpha = rests ? 0.55f : 1;
    }

    static void Explain(ItemEventInfoObject find)
    {
        AppBasicCueSheet.ClickPlay();
        if (Mission.DialogContM_ItemInfo.Knows(find.type)) Mission.RewardDialogs.CreateDialogContM_ItemInfo(null, App.UI.Front, AppSceneArbeitUnitSel.TagName).In(find);
        else WorkDialogs.Say(UIDialog.Icon.Info, SysString.GetRewardItem(find.type, find.option_id, SysString.CardNameType.Default, SysString.TitleNameType.OneLine),
            SysString.GetRewardDetail(find.type, find.option_id), AppSceneArbeitUnitSel.TagName);
    }
}
