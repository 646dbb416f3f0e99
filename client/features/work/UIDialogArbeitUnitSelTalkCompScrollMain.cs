using Comm.Core.Api.GenericObjects.Master;
using Quorel.Ui.List;

namespace Quorel.Features.Work;

/// <summary>Whom one actor has worked with, and where. It remembers the actor and the order until the game ends.</summary>
public sealed class UIDialogArbeitUnitSelTalkCompScrollMain : Component
{
    const string FilterKey = "arbeitUnitSelTalkComp_filter", SortKey = "arbeitUnitSelTalkComp_sort";

    [Authored] CommonButton m_btnSort = null!, m_btnFilter = null!;
    [Authored] Label m_compAll = null!, m_compChara = null!;
    [Authored] CommonCamScrollView m_list = null!;

    int m_charaFromPair;

    public ArbeitUnitSelData Data { get; private set; } = null!;
    public static int CharaId { get => AppGlobalManager.GetInt(FilterKey, 1); private set => AppGlobalManager.SetInt(FilterKey, value); }
    static bool IsAscending { get => AppGlobalManager.GetInt(SortKey, 1) > 0; set => AppGlobalManager.SetInt(SortKey, value ? 1 : 0); }

    /// <param name="charaId">Shown when somebody else stands first in the pair than the last time.</param>
    /// <param name="choose">Lets the player choose another actor.</param>
    public void Change(ArbeitUnitSelData data, int charaId, Action<int, Action<int>> choose)
    {
        Data = data;
        if (charaId > 0 && charaId != m_charaFromPair) CharaId = m_charaFromPair = charaId;
        m_btnFilter.SetDelegate(_ => choose(CharaId, chosen =>
        {
            CharaId = chosen;
            Show();
        }));
        m_btnSort.SetDelegate(_ =>
        {
            IsAscending = !IsAscending;
            Show();
        });
        Show();
    }

    void Show()
    {
        m_btnSort.SetSprite(IsAscending ? "SortBtn_Up" : "SortBtn_Dw");
        m_btnFilter.SetLabel(SysString.GetCharaFullName(CharaId));
        var own = ArbeitUnitSelData.GetUserTypeMain();
        int all = ArbeitUnitSelData.GetMasterTypeMain().Count, places = (SysMaster.Instance.m_workspot ?? []).Count(static row => row.workarea_id == ArbeitUnitSelMain.AreaId);
        m_compChara.Text = $"{own.Sum(chara => Heard(CharaId, chara))}/{places * (all - 1)}";
        m_compAll.Text = $"{own.Sum(one => own.Where(other => other.chara_id > one.chara_id).Sum(other => Heard(one.chara_id, other)))}/{places * all * (all - 1) / 2}";
        var partners = own.Where(static chara => chara.chara_id != CharaId).Select(static chara => chara.chara_id);
        m_list.OnStart(ArbeitUnitSelTalkCompItemMain.Path, [.. IsAscending ? partners : partners.Reverse()], ArbeitTalksHeard.Tag);
    }

    int Heard(int one, MCharaObject other) =>
        one == other.chara_id ? 0 : Data.Spots.Count(spot => ArbeitUnitSelData.IsClearPair(spot.AreaId, spot.SpotId, one, other.chara_id));
}
