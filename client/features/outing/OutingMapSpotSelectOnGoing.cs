using Quorel.Features.Departures;
using Quorel.Features.Event.Top;

namespace Quorel.Features.Outing;

/// <summary>
/// The panel while the event runs: the spot's lesson, its outing with the time that is left, or how the spot opens.
/// </summary>
public sealed class OutingMapSpotSelectOnGoing : OutingMapSpotSelectBase
{
    [Authored] SceneObject m_onOpen = null!, m_onClose = null!, m_outing = null!, m_noOuting = null!, m_hint = null!;
    [Authored] ActingModeSelectItem m_lesson = null!;
    [Authored] CommonButton m_btnLesson = null!, m_btnDetail = null!, m_btnLessonDetail = null!, m_btnActPrep = null!;
    [Authored] Label m_actName = null!, m_actType = null!, m_actTime = null!, m_howToOpen = null!;
    OutingMapEventData m_outingData = null!;

    public override void Init(OutingMapEventData data)
    {
        m_outingData = data;
        // The hint speaks of locked spots, of which there are none once the player has reached the last one.
        const int lastSpot = (int)Sys.OutingSpot.Fourth;
        int? reachedSpot = EventTopOutingCtrlMain.getCurrentRewardSpot(data.EventId);
        m_hint.Active = reachedSpot < lastSpot;
        m_btnLesson.SetDelegate(_ => GoToLesson());
        m_btnActPrep.SetDelegate(_ => // leads to the outing
        {
            if (CurrentSpotData is { HasOuting: true, Outing: { } outing })
                MapScene.NextDigestTop(outing.ProgramId, outing.OutingId, (int)CurrentSpotData.OutingSpot);
        });
        // The details of a lesson can be seen at locked spots, too: the player may need time to prepare a cast.
        foreach (var button in (CommonButton[])[m_btnDetail, m_btnLessonDetail])
            button.SetDelegate(_ =>
            {
                if (CurrentSpotData.Lesson is { } lesson)
                    OutingMapDialogManager.InLessonPartnerDialog(lesson.ProgramId, lesson.LessonId);
            });
    }

    public override void SetSpotData(OutingMapSpotData spot)
    {
        CurrentSpotData = spot;
        (m_onOpen.Active, m_onClose.Active) = (spot.IsOpen, !spot.IsOpen);
        int spotNumber = (int)spot.OutingSpot, previousSpotNumber = spotNumber - 1;
        m_howToOpen.Text = Ot_Dialog_Text02.Text(spotNumber, previousSpotNumber);
        m_lesson.Object.Active = m_btnLesson.Object.Active = m_btnDetail.Object.Active =
            m_btnLessonDetail.Object.Active = spot.Lesson != null;
        if (spot.Lesson is { } lesson)
            m_lesson.Init(lesson.ProgramId, lesson.LessonId, (_, _) => GoToLesson(), AppSceneOutingMap.TagName);
        ShowOuting();
    }

    void GoToLesson()
    {
        if (CurrentSpotData.Lesson is { } lesson) MapScene.NextLessonTop(lesson.ProgramId, lesson.LessonId);
    }

    void ShowOuting()
    {
        bool hasOuting = CurrentSpotData.HasOuting;
        (m_outing.Active, m_noOuting.Active) = (hasOuting, !hasOuting);
        // There is one outing at a time. While an outing waits at another spot, no lesson here opens one.
        var currentOuting = new OutingMapActData(m_outingData);
        bool isOutingElsewhere = currentOuting is { CanStillStart: true, StartSpot: { } outingSpot }
            && outingSpot != CurrentSpotData.OutingSpot;
        m_noOuting.FindFirst<Label>()!.Text = isOutingElsewhere
            ? Ot_WaitsAt.Text(OutingMapUtil.NameOf(m_outingData.OutingMapId, (int)currentOuting.StartSpot!))
            : Ot_InfoSet02.Text();
        if (!hasOuting || CurrentSpotData.Outing is not { } outing) return;
        m_actName.Text = SysString.GetD_Performance(outing.NameId) ?? "";
        m_actType.Text = Ot_InfoSet01.Text(OutingMapUtil.LevelOf(outing.OutingType), "").TrimEnd();
        TimeLeft.Show(m_actTime, outing.LimitDate,
            static timeLeft => $"{(int)timeLeft.TotalMinutes:000}:{timeLeft.Seconds:00}", ShowOuting);
    }
}
