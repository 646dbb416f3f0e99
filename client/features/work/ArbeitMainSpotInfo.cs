namespace Quorel.Features.Work;

/// <summary>The place on top of the town: what may be found there, and whether it is ready or until when it rests.</summary>
public sealed class ArbeitMainSpotInfo : CommonAnimatorObject
{
    [Authored] Label m_spotName = null!, m_time = null!;
    [Authored] SceneObject m_possible = null!, m_unlock = null!;
    [Authored] Picture[] m_find = [];
    [Authored] CommonButton m_start = null!;

    public bool IsDisp { get; private set; }

    public void RegitBtnStart(Action action) => m_start.SetDelegate(_ => action());

    public void SpotChange(ArbeitDataSpot.SpotData spot)
    {
        m_spotName.Text = spot.SpotName;
        for (int i = 0; i < m_find.Length; i++)
            if (m_find[i].Object.Parent!.Active = i < spot.Finds.Length)
                m_find[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(spot.Finds[i].type, spot.Finds[i].option_id), AppSceneArbeit.TagName);
        ShowReady(spot.IsReady);
        TimeLeft.Show(m_time, spot.EnableTime, static left => $"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}", () => ShowReady(true));
    }

    public void Show(ArbeitDataSpot.SpotData spot)
    {
        SpotChange(spot);
        if (IsDisp) return;
        IsDisp = true;
        In(null, true);
    }

    public void Hide()
    {
        if (!IsDisp) return;
        IsDisp = false;
        Out(null, true);
    }

    void ShowReady(bool ready)
    {
        (m_possible.Active, m_unlock.Active) = (ready, !ready);
        if (ready) m_start.Enable();
        else m_start.Disable();
    }
}
