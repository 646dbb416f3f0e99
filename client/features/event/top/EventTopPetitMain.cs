using Comm.Core.Api.GenericObjects.Master;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>A small event beside the others: experience counts, somebody wants something, and the main story goes on.</summary>
public sealed class EventTopPetitMain : EventTopMainBase
{
    [Authored] EventTopPetitCtrlChr m_ctrlChr = null!;
    [Authored] EventTopPetitCtrlBanner m_ctrlBanner = null!;

    protected override string?[] Title(bool open)
    {
        string? name = SysString.GetD_Event(m_mEvent.event_name_id);
        return open ? [Words.Ev_Title07.Text(), Words.Ev_Title01_FlowText01.Text(name), Words.Ev_Title07_FlowText02.Text(),
            Words.Ev_Title07_FlowText03.Text()]
            : [Words.Ev_Title07.Text(), Words.Ev_Title03_FlowText01.Text(name), Words.Ev_Text08.Text()];
    }

    public override void Init(MEventObject row, EventTopSubTutorial subTutorial)
    {
        base.Init(row, subTutorial);
        m_ctrlBanner.Init(IsOpen ? SysMaster.Instance.m_event_banner?.LastOrDefault() : null);
    }

    /// <param name="met">Null when nobody is on the stairs.</param>
    public void Meet(EventTopPetitCharaData? met)
    {
        m_ctrlChr.SetActive(met != null);
        if (met != null) m_ctrlChr.Init(met);
    }
}
