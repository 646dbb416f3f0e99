namespace Quorel.Features.Work;

/// <summary>
/// The place on top of the town: what may be found there, and whether it is ready or until when it rests.
/// </summary>
public sealed class ArbeitMainSpotInfo : CommonAnimatorObject
{
    [Authored] Label m_spotName = null!, m_time = null!;
    [Authored] SceneObject m_readySign = null!, m_restingSign = null!;
    [Authored] Picture[] m_findPictures = [];
    [Authored] CommonButton m_btnStart = null!;

    public bool IsDisp { get; private set; }

    public void RegitBtnStart(Action handler) => m_btnStart.SetDelegate(_ => handler());

    public void SpotChange(ArbeitDataSpot.SpotData spot)
    {
        m_spotName.Text = spot.spotName;
        for (int i = 0; i < m_findPictures.Length; i++)
        {
            bool hasItem = i < spot.dropItemList.Length;
            m_findPictures[i].Object.Parent!.Active = hasItem;
            if (hasItem)
                m_findPictures[i].Texture = AppResourceManager.Load<Texture>(
                    SysPath.GetIcon(spot.dropItemList[i].type, spot.dropItemList[i].option_id), AppSceneArbeit.TagName);
        }
        ShowReady(spot.enableTime <= AppUser.Date);
        TimeLeft.Show(m_time, spot.enableTime,
            static timeLeft => $"{(int)timeLeft.TotalHours:00}:{timeLeft.Minutes:00}:{timeLeft.Seconds:00}",
            () => ShowReady(true));
    }

    // The panel comes and goes while a finger turns the town, so it mustn't block touches as the inherited methods do.

    public void In(ArbeitDataSpot.SpotData spot)
    {
        SpotChange(spot);
        if (IsDisp) return;
        IsDisp = true;
        Anime?.Play(anim_in);
    }

    public void Out()
    {
        if (!IsDisp) return;
        IsDisp = false;
        Anime?.Play(anim_out);
    }

    void ShowReady(bool isReady)
    {
        (m_readySign.Active, m_restingSign.Active) = (isReady, !isReady);
        if (isReady) m_btnStart.Enable();
        else m_btnStart.Disable();
    }
}
