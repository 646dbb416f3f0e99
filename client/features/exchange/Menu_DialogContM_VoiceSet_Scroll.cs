namespace Quorel.Features.Exchange;

/// <summary>
/// The lines of an offered voice set. Only the beginning of each line shows: the rest is for players who have the set.
/// </summary>
public sealed class Menu_DialogContM_VoiceSet_Scroll : Component
{
    public const string Path = "Prefab/UI/Menu/DialogContM_VoiceSet_Scroll";

    [Authored] Label m_label_year = null!, m_label_title = null!;
    [Authored] CommonCamScrollView m_scrollView = null!;

    public void Init(ItemEventInfoObject voiceSet)
    {
        int voiceSetId = voiceSet.option_id ?? 0;
        m_label_year.Text = Offer.YearOf(voiceSetId);
        m_label_title.Text = SysString.GetRewardItem(voiceSet.type, voiceSet.option_id,
            SysString.CardNameType.CardNameOnly, SysString.TitleNameType.TwoLine);
        m_scrollView.Fill(Menu_DialogContM_VoiceSet_Item.Path,
            [.. (SysMaster.GetVoiceObjectList(voiceSetId) ?? []).Select(static voice => voice.voice_id)],
            AppSceneExchange.TagName);
    }
}

/// <summary>A line of a voice set: who speaks it, and how it begins.</summary>
public sealed class Menu_DialogContM_VoiceSet_Item : CommonCamScrollViewItem
{
    public const string Path = "Prefab/UI/Menu/DialogContM_VoiceSet_Item";

    [Authored] Label m_label_name = null!, m_label_voice = null!;

    /// <summary>A colour for each troupe.</summary>
    [Authored] WidgetColorContainer m_widgetColorContainer = null!;

    public override void InsideCallBack(int voice_id)
    {
        if (SysMaster.GetVoiceObject(voice_id) is not { } voice) return;
        m_label_name.Text = SysString.GetCharaFirstName(voice.chara_id);
        int troupe = SysMaster.GetCharaObject(voice.chara_id)?.team_type ?? 1;
        m_widgetColorContainer.ApplyColor(troupe - 1);
        m_label_voice.Text = (voice.serif ?? "").Replace("\r", "").Replace('\n', ' ');
        m_label_voice.ShortenToFit();
    }
}
