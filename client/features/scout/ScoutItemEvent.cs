namespace Quorel.Features.Scout;

/// <summary>The draw of an event. On its free days a free ticket takes the place of the tickets with a price.</summary>
public sealed class ScoutItemEvent : ScoutItemBase
{
    const int FreeTicket = 2;

    /// <summary>How far the note moves up on free days, when only one ticket is shown.</summary>
    const float FreeNoteOffsetY = 80;

    public override void Fill()
    {
        ShowPearls(boughtPearlsPanel: 1, givenPearlsPanel: 0);
        OfferDraw(TenCardTicket, Consume.DiamondContinuous);
        OfferDraw(SingleCardTicket, Consume.DiamondSingle);
        setFreePlay();
    }

    void setFreePlay()
    {
        bool isFree = ScoutRules.IsFree(Scout, SysUser.User.u_scout_limited, AppUser.Date);
        m_draw[TenCardTicket].Object.Active = m_draw[SingleCardTicket].Object.Active = !isFree;
        m_draw[FreeTicket].Object.Active = isFree;
        int freeDays = ScoutRules.FreeDays(Scout, SysUser.User.u_scout_limited, AppUser.Date);
        ShowNote(freeDays > 0 ? Sc_EvBtnFree02.Text(freeDays) : "", isFree ? FreeNoteOffsetY : 0);
        m_draw[FreeTicket].SetButton(Sc_EvBtnFree01.Text(), price: null);
        m_draw[FreeTicket].SetDelegate(_ => ScoutManager.ScoutFreeDialog(Scout, freeDays));
    }
}
