namespace Quorel.Features.Scout;

/// <summary>The draw of an event. On its free days a free ticket takes the place of the tickets with a price.</summary>
public sealed class ScoutItemEvent : ScoutItemBase
{
    public override void Fill()
    {
        ShowPearls(1, 0);
        OfferDraw(0, Consume.DiamondContinuous);
        OfferDraw(1, Consume.DiamondSingle);
        setFreePlay();
    }

    void setFreePlay()
    {
        bool isFree = ScoutRules.IsFree(Scout, SysUser.User.u_scout_limited, AppUser.Date);
        (m_draw[0].Object.Active, m_draw[1].Object.Active, m_draw[2].Object.Active) = (!isFree, !isFree, isFree);
        int freeDays = ScoutRules.FreeDays(Scout, SysUser.User.u_scout_limited, AppUser.Date);
        ShowNote(freeDays > 0 ? Sc_EvBtnFree02.Text(freeDays) : "", isFree ? 80 : 0);
        m_draw[2].SetButton(Sc_EvBtnFree01.Text(), null);
        m_draw[2].SetDelegate(_ => ScoutManager.ScoutFreeDialog(Scout, freeDays));
    }
}
