/*
 * Writes the data of one show onto its poster in a single pass through Show. A duel against a
 * rival takes one branch, with two point goals and no progress; other shows take the other, with a
 * gauge and the points that remain. KindOf and Level supply the two parts of the line about the
 * level. Nothing is kept between calls, so a change in the data appears only after another call.
 */
using Quorel.Features.Departures;
using Quorel.Features.Outing;

namespace Quorel.Features.Casting;

/// <summary>The poster of the show: its figure, its goal, and the time until it closes.</summary>
public sealed class DigestUnitSelCtrlInfo : CommonAnimatorObject
{
    [Authored] DigestUnitSelCtrlChr m_figure = null!;
    [Authored] Sprite m_classIcon = null!, m_attr = null!, m_gauge = null!;
    [Authored]
    Label m_title = null!, m_level = null!, m_percent = null!, m_goal = null!, m_secondLine = null!, m_time = null!,
        m_emergency = null!;
    [Authored] SceneObject m_timeLeft = null!, m_extra = null!, m_progress = null!;

    public void Show(DigestData.Info showInfo, string picturePath)
    {
        var basicInfo = showInfo.BasicInfo;
        m_figure.SetTexture(picturePath);
        m_attr.Name = $"Icon_Type0{(int)basicInfo.attrType}";
        m_title.Text = SysString.GetD_Performance(basicInfo.nameId) ?? "";
        m_classIcon.Object.Active = m_progress.Active = !basicInfo.IsEventEtude;
        m_level.Text = Dg_Level.Text(KindOf(showInfo), Level(basicInfo));
        if (basicInfo.IsEventEtude)
        {
            m_goal.Text = Dg_NeedWin.Text(SysString.CreateSeparatedString(showInfo.Etude.need));
            m_secondLine.Text = Dg_NeedGreat.Text(SysString.CreateSeparatedString(showInfo.Etude.max));
        }
        else
        {
            m_classIcon.Name = ActingUtil.IconOf(showInfo.Digest.teamType);
            // The cast comes before the division, so that whole numbers give a fraction. The
            // percentage below is cut off, not rounded: 398 of 400 is 0.995 and reads 99%.
            float clearedShare = (float)showInfo.Digest.gave / showInfo.Digest.need;
            m_gauge.Filled = clearedShare;
            m_percent.Text = $"{(int)(clearedShare * 100)}%";
            m_goal.Text = Dg_InfoSet03.Text(SysString.CreateSeparatedString(showInfo.Digest.remain));
            m_secondLine.Text = "";
        }
        m_extra.Active = DigestUnitSelUtil.EmergencyFlag;
        m_emergency.Text = (basicInfo.IsEventOuting ? Dg_Emergency02 : Dg_Emergency).Text();
        // For an outing that stays open after its event, the poster tells when the event ends.
        bool staysOpen = basicInfo.IsEventOuting && DigestUnitSelUtil.IsOutingAfterEvent(showInfo);
        m_timeLeft.Active = staysOpen || showInfo.EventInfo.eventCloseDate != null;
        // Without an end or closing time to show, the text stays empty or the whole block is
        // hidden. The countdown uses total hours, so two days and three hours begin with 51, not
        // 03.
        if (staysOpen)
            m_time.Text = showInfo.EventInfo.eventEndDate is { } endTime ? SysString.FormatDayAndTime(endTime) : "";
        else if (showInfo.EventInfo.eventCloseDate is { } closingTime)
            TimeLeft.Show(m_time, closingTime,
                static timeLeft => $"{(int)timeLeft.TotalHours:00}:{timeLeft.Minutes:00}:{timeLeft.Seconds:00}");
    }

    /// <summary>
    /// The first match wins, so a duel is named after its rival even if the outing flag were set as
    /// well.
    /// </summary>
    static string? KindOf(DigestData.Info data) => data.BasicInfo switch
    {
        { IsEventEtude: true } => SysString.GetD_Rival(data.Etude.m_rivalNameId ?? 0),
        { IsEventOuting: true } => OutingMapUtil.NameInProgram(data.BasicInfo.programId, data.Digest.spot_id),
        _ => Common.Digest.Text(),
    };

    /// <summary>
    /// The show's level as text: red at the highest level, green while an event allows levels beyond that.
    /// </summary>
    static string Level(DigestData.BasicInfo basicInfo)
    {
        const string green = "[1D7353]", red = "[B52B3D]";
        string levelText = $"{SysString.Level} {basicInfo.level}";
        if (basicInfo.level < basicInfo.maxLevel) return levelText;
        // With a maxLevel of 10 and 5 added levels, level 9 has returned above without a colour,
        // 10 to 14 are green and 15 is red. With no added levels, 10 is red at once.
        bool hasMoreLevels = basicInfo.level < basicInfo.maxLevel + basicInfo.addPerformanceLevel;
        return $"{(hasMoreLevels ? green : red)}{levelText}[-]";
    }
}
