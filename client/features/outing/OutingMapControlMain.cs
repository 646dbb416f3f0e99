using Quorel.Features.Departures;
using Words = Quorel.Text.FixedStringAppStringOutingSpotSel.ID;

namespace Quorel.Features.Outing;

/// <summary>The panel beside the map: what there is at the chosen spot. Another one while the event runs than after it.</summary>
public sealed class OutingMapControlMain : ScreenPage
{
    [Authored, Plays("On", "Turn")] Animator m_page = null!;
    [Authored] Label m_spotName = null!, m_spotWay = null!;
    [Authored] OutingMapSpotSelectOnGoing m_onGoing = null!;
    [Authored] OutingMapSpotSelectOnFree m_onFree = null!;
    OutingMapEventData m_data = null!;

    public OutingMapSpotSelectBase CurrentSelect => m_data.IsEventEnd ? m_onFree : m_onGoing;

    public void Init(OutingMapEventData data)
    {
        m_data = data;
        (m_onGoing.Object.Active, m_onFree.Object.Active) = (!data.IsEventEnd, data.IsEventEnd);
        CurrentSelect.Init(data);
    }

    public void SetSpotData(OutingMapSpotData spot)
    {
        int number = (int)spot.OutingSpot;
        m_page.Restart("Turn");
        (m_spotName.Text, m_spotWay.Text) = (OutingMapUtil.NameOf(m_data.OutingMapId, number), OutingMapUtil.WayOf(m_data.OutingMapId, number));
        CurrentSelect.SetSpotData(spot);
    }
}

public abstract class OutingMapSpotSelectBase : Component
{
    protected OutingMapSpotData CurrentSpotData { get; set; } = null!;

    public abstract void Init(OutingMapEventData data);
    public abstract void SetSpotData(OutingMapSpotData spot);

    protected static AppSceneOutingMap Page => AppSceneOutingMap.Instance!;
}

/// <summary>The spot's lesson, the outing that leaves from it with the time that is left, or how it opens.</summary>
public sealed class OutingMapSpotSelectOnGoing : OutingMapSpotSelectBase
{
    [Authored] SceneObject m_onOpen = null!, m_onClose = null!, m_outing = null!, m_noOuting = null!;
    [Authored] ActingModeSelectItem m_lesson = null!;
    [Authored] CommonButton m_btnLesson = null!, m_btnDetail = null!, m_btnActPrep = null!;
    [Authored] Label m_actName = null!, m_actType = null!, m_actTime = null!, m_howToOpen = null!;

    public override void Init(OutingMapEventData data)
    {
        m_btnLesson.SetDelegate(_ => GoToLesson());
        m_btnActPrep.SetDelegate(_ =>
        {
            if (CurrentSpotData is { IsAct: true, Act: { } act }) Page.NextDigestTop(act.ProgramId, act.OutingId, (int)CurrentSpotData.OutingSpot);
        });
        m_btnDetail.SetDelegate(_ =>
        {
            if (CurrentSpotData.Lesson is not { } lesson) return;
            var dialog = UIDialogManager.CreateLessonPartner(App.UI.Front, AppSceneOutingMap.TagName, null);
            dialog.FinishOut += dialog.Object.Discard;
            dialog.In(lesson.ProgramId, lesson.LessonId);
        });
    }

    public override void SetSpotData(OutingMapSpotData spot)
    {
        CurrentSpotData = spot;
        (m_onOpen.Active, m_onClose.Active) = (spot.IsOpenWithoutNew, !spot.IsOpenWithoutNew);
        m_howToOpen.Text = string.Format(SysString.GetOutingSpotSel(Words.Ot_Dialog_Text02) ?? "", (int)spot.OutingSpot, (int)spot.OutingSpot - 1);
        m_lesson.Object.Active = m_btnLesson.Object.Active = m_btnDetail.Object.Active = spot.Lesson != null;
        if (spot.Lesson is { } lesson) m_lesson.Init(lesson.ProgramId, lesson.LessonId, (_, _) => GoToLesson(), AppSceneOutingMap.TagName);
        ShowAct();
    }

    void GoToLesson()
    {
        if (CurrentSpotData.Lesson is { } lesson) Page.NextLessonTop(lesson.ProgramId, lesson.LessonId);
    }

    void ShowAct()
    {
        bool goes = CurrentSpotData.IsAct;
        (m_outing.Active, m_noOuting.Active) = (goes, !goes);
        if (!goes || CurrentSpotData.Act is not { } act) return;
        m_actName.Text = SysString.GetD_Performance(act.NameId) ?? "";
        m_actType.Text = string.Format(SysString.GetOutingSpotSel(Words.Ot_InfoSet01) ?? "", OutingMapUtil.LevelOf(act.OutingType), "").TrimEnd();
        TimeLeft.Show(m_actTime, act.LimitDate, static left => $"{(int)left.TotalMinutes:000}:{left.Seconds:00}", ShowAct);
    }
}

/// <summary>After the event everybody goes out as they like.</summary>
public sealed class OutingMapSpotSelectOnFree : OutingMapSpotSelectBase
{
    [Authored] CommonButton m_btnFreeAct = null!;
    [Authored] Label m_until = null!;
    OutingMapEventData m_data = null!;

    public override void Init(OutingMapEventData data)
    {
        m_data = data;
        m_btnFreeAct.SetDelegate(_ => GoOut());
        m_until.Text = string.Format(System.Globalization.CultureInfo.InvariantCulture, SysString.GetOutingSpotSel(Words.Ot_FreeUntil) ?? "", data.EndDate);
    }

    public override void SetSpotData(OutingMapSpotData spot)
    {
        CurrentSpotData = spot;
        m_btnFreeAct.SetGreyedOut(!spot.IsAct);
    }

    /// <summary>One that waits at another spot is given up first.</summary>
    void GoOut()
    {
        if (CurrentSpotData is not { IsAct: true, Act: { } act }) return;
        int spot = (int)CurrentSpotData.OutingSpot;
        if (act.OccuredSpot is not { } other || (int)other == spot) Page.NextDigestTop(act.ProgramId, act.OutingId, spot);
        else SysRequestOuting.Retire(act.ProgramId, act.OutingId, (int)other, SysRequest.Then(() =>
        {
            var fresh = new OutingMapActData(m_data);
            Page.NextDigestTop(fresh.ProgramId, fresh.OutingId, spot);
        }));
    }
}
