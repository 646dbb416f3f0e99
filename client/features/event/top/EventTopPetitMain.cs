using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Features.Event.Top;

/// <summary>A small event beside the others: experience counts, somebody wants something, and the main story goes on.</summary>
public sealed class EventTopPetitMain : EventTopMainBase
{
    public const string PathBannerBlank = "Img/Banner01/Banner01_00_000.png";

    [Authored] EventTopCtrlChara m_ctrlChr = null!;
    [Authored] EventTopPetitBanner m_btnBanner = null!;
    [Authored] EventTopPetitCtrlMainStory m_ctrlMainStory = null!;
    [Authored] EventTopPetitButtonActing m_btnActing = null!;

    protected override string?[] Title(bool open)
    {
        string? name = SysString.GetD_Event(m_mEvent.event_name_id);
        return open ? [Text(Words.Ev_Title07), Text(Words.Ev_Title01_FlowText01, name), Text(Words.Ev_Title07_FlowText02), Text(Words.Ev_Title07_FlowText03)]
            : [Text(Words.Ev_Title07), Text(Words.Ev_Title03_FlowText01, name), Text(Words.Ev_Text08)];
    }

    /// <summary>Each tap brings the next line.</summary>
    public void Meet(EventTopPetitCharaData? met)
    {
        m_ctrlChr.Object.Active = met != null;
        if (met != null) m_ctrlChr.Init(met.cardId, () =>
        {
            var voice = met.Next();
            m_ctrlChr.PlayVoice(voice.CueSheet, $"{voice.Type}/{voice.CueSheet}", voice.CueName.ToString(), voice.Serif);
        });
    }

    protected override void Init(bool open)
    {
        var banner = open ? SysMaster.Instance.m_event_banner?.LastOrDefault() : null;
        m_btnBanner.SetActive(banner != null);
        if (banner != null) m_btnBanner.Init(banner);
        if (!open) return;
        m_btnActing.Init();
        m_ctrlMainStory.Init();
    }
}
