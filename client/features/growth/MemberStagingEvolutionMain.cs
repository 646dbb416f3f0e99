using Quorel.Ui.People;

namespace Quorel.Features.Growth;

/// <summary>
/// The animation of a bloom: the lights go down, everything leans towards the card's old picture and stops for a
/// moment, and then the new picture stands there.
/// </summary>
public sealed class MemberStagingEvolutionMain : GrowthStaging
{
    const string Off = "Off", In = "In", On = "On";

    [Authored, Plays(Off, In, On)] Animator m_ctrlStagingEvolutin = null!;

    /// <summary>A wreath of flowers around the picture, for the last bloom.</summary>
    [Authored, Plays(Off, In)] Animator m_wreath = null!;

    /// <summary>The actor before and after the bloom.</summary>
    [Authored] LivingFigure m_imgChr01 = null!, m_imgChr02 = null!;
    LivingFigure FigureBefore => m_imgChr01;
    LivingFigure FigureAfter => m_imgChr02;
    [Authored] Scenery m_placeBefore = null!, m_placeAfter = null!;

    /// <summary>The circle within which the actor and the harbour are seen as they are after the bloom.</summary>
    [Authored] CircleShow m_circle = null!;

    /// <summary>
    /// What falls at the end, by troupe: petals, gulls, leaves or snow; tickets for actors without a troupe.
    /// </summary>
    [Authored] SceneObject[] m_fall = [];
    int m_troupe;
    bool m_isLastBloom;

    /// <summary>
    /// Returns the scenery before and after a bloom: the same quay by night and in the morning. After the last bloom
    /// it is evening there, when the harbour's windows are lit as well.
    /// </summary>
    public static string[] GetSceneryNames(MCardObject card)
    {
        string season = (Sys.TeamType)TroupeOf(card) switch
        {
            Sys.TeamType.Summer => "summer",
            Sys.TeamType.Autumn => "autumn",
            Sys.TeamType.Winter => "winter",
            _ => "spring",
        };
        string timeOfDay = card.bloom == Sys.BloomCountMax ? "evening" : "morning";
        return [$"home-{season}-night", $"home-{season}-{timeOfDay}"];
    }

    /// <summary>
    /// Whether the player has another card of the same kind, with which this card could bloom once more.
    /// </summary>
    public static bool checkSumBloomGroupCard(UCardObject card)
    {
        int? bloomGroup = SysMaster.GetCardObject(card.card_id)?.bloom_group_id;
        return (SysUser.User.u_card ?? []).Any(other => other.card_no != card.card_no
            && SysMaster.GetCardObject(other.card_id)?.bloom_group_id == bloomGroup);
    }

    static int TroupeOf(MCardObject card) => SysMaster.GetCharaObject(card)?.team_type ?? 0;

    public void Show(MCardObject card, Atlas? figureBefore, Atlas? figureAfter)
    {
        string[] sceneryNames = GetSceneryNames(card);
        m_placeBefore.Show(sceneryNames[0], AppSceneMemberStaging.TagName);
        m_placeAfter.Show(sceneryNames[1], AppSceneMemberStaging.TagName);
        FigureBefore.Show(figureBefore, card.chara_id);
        FigureAfter.Show(figureAfter, card.chara_id);
        FigureBefore.Face = "calm";
        FigureAfter.Face = "laugh";
        m_troupe = TroupeOf(card);
        m_isLastBloom = card.bloom == Sys.BloomCountMax;
        foreach (var fallingObject in m_fall) fallingObject.Active = false;
        m_circle.HideAllOutside(); // the circle grows over the window
    }

    protected override IEnumerator PlayStaging()
    {
        yield return RunUntilTap(PlayBloom());
        SetActorAndHarbourMoving(true);
        if (m_ctrlStagingEvolutin.State != On) m_ctrlStagingEvolutin.Restart(On);
        if (m_isLastBloom && m_wreath.State != In) m_wreath.Restart(In);
        StartFalling();
    }

    IEnumerator PlayBloom()
    {
        PlaySound(BreathCue);
        m_ctrlStagingEvolutin.Restart(In);
        yield return Wait.Seconds(0.9f);
        // For a moment the actor stands still, and so does the harbour with its waves.
        SetActorAndHarbourMoving(false);
        yield return Wait.Seconds(0.05f);
        PlaySound(BloomCue);
        yield return Wait.Seconds(0.35f);
        SetActorAndHarbourMoving(true);
        yield return Wait.Seconds(0.2f);
        PlayVoice(ExclamationVoice);
        yield return Wait.Seconds(0.4f);
        PlaySound(SighCue);
        if (m_isLastBloom) m_wreath.Restart(In);
        StartFalling();
        while (m_ctrlStagingEvolutin.Progress < 1) yield return null;
    }

    void SetActorAndHarbourMoving(bool isMoving) =>
        FigureBefore.Enabled = FigureAfter.Enabled = m_placeBefore.Enabled = m_placeAfter.Enabled = isMoving;

    void StartFalling()
    {
        bool hasTroupe = m_troupe is >= (int)Sys.TeamType.Spring and <= (int)Sys.TeamType.Winter;
        // The last of the objects is for actors without a troupe.
        m_fall[hasTroupe ? m_troupe - 1 : ^1].Active = true;
    }
}
