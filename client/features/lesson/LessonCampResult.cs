/*
 * Plays the camp card's progress as a coroutine: the panel comes in, the gauge climbs while
 * CountUp runs beside it, and a tap sends the panel out. Progress is held as one number whose
 * whole part is the stage and whose fraction is the way to the next, so a single loop can cross
 * several stages.
 */
namespace Quorel.Features.Lesson;

/// <summary>The panel that shows how much further the camp's card has come in a lesson.</summary>
public sealed class LessonCampResult : Component
{
    public const string Path = "Prefab/UI/LessonMain/LessonMain_CampResult";
    const string CountCue = "1";

    /// <summary>The share of a training stage by which the gauge fills in a second.</summary>
    const float FillSpeed = 1.2f;

    /// <summary>The seconds for which each counted turn is shown.</summary>
    const float TurnDuration = 0.1f;

    [Authored] CommonCardGauges m_commonCardGauges = null!;
    [Authored] SceneObject m_commonLinkIcon = null!, m_tapHint = null!;
    [Authored] Label m_text01 = null!, m_text02 = null!, m_trainingNum = null!;
    [Authored, Plays("In", "Out")] Animator m_resultAnimation = null!;
    [Authored] TouchArea m_tapArea = null!;

    /// <summary>
    /// The old row must hold the values from before the lesson, since the turns and the gauge's
    /// start are taken from it.
    /// </summary>
    public IEnumerator Show(UEventTrainingCardObject oldTraining, UEventTrainingCardObject newTraining, Tag tagName)
    {
        var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon, m_commonLinkIcon, tagName);
        icon.DisableAll();
        icon.SetTexture(newTraining.card_id, isLoadAsync: false, tagName);
        icon.EnableJoin(true);
        icon.SetJoin(newTraining.get_flag == 1 ? UICardIcon.JoinType.Joined : UICardIcon.JoinType.NotJoin);
        m_tapHint.Active = false;
        m_text02.Text = SysUser.CampCardTrainingTextAfterLesson(newTraining); // what the next stage takes
        int maxStage = SysMaster.GetEventCardMaxSpecialtraining(newTraining.event_id);
        // With no difference CountUp takes no step, and the text stays at 0.
        int campTurnCount = newTraining.cutin_count - oldTraining.cutin_count;
        int stage = oldTraining.specialtraining;
        // Stage 1 with half of the next one done starts at 1.5. A target of 2.7 is then 1.2 away,
        // which takes one second.
        float trainingProgress = oldTraining.specialtraining + SysUser.CampCardTrainingProgress(oldTraining);
        // After the last stage of special training the gauge stays full.
        float targetProgress = Math.Min(maxStage,
            newTraining.specialtraining + SysUser.CampCardTrainingProgress(newTraining));
        m_text01.Text = Lsm_CampTurns.Text(0); // counts up from here
        DrawGauge();
        m_resultAnimation.Play("In", startProgress: 0);
        yield return Wait.Seconds(m_resultAnimation.Length);

        // The counting is started but not awaited, so it runs beside the gauge. The handle lets
        // the end of the method wait for it.
        var turnCounting = Run(CountUp(campTurnCount));
        while (trainingProgress < targetProgress)
        {
            // The cap makes the last step land exactly on the target, which ends the loop.
            trainingProgress = Math.Min(trainingProgress + FillSpeed * Time.Step, targetProgress);
            // The cast drops the fraction, so this holds only in a frame where the progress has
            // passed into a higher stage.
            if ((int)trainingProgress > stage)
            {
                stage = (int)trainingProgress;
                LessonSound.Sparkle.Play();
            }
            DrawGauge();
            yield return null;
        }
        (newTraining.specialtraining == maxStage ? LessonSound.SmallApplause : LessonSound.Turn).Play();

        bool isTapped = false;
        // Listening starts only after the gauge has stopped, so earlier taps don't count. A tap
        // while turns are still being counted is remembered and takes effect when the counting
        // ends.
        TouchEvents.Of(m_tapArea).Click = _ => isTapped = true;
        m_tapHint.Active = true;
        while (!isTapped || turnCounting.IsPending) yield return null;
        m_resultAnimation.Play("Out", startProgress: 0);
        yield return Wait.Seconds(m_resultAnimation.Length);

        void DrawGauge()
        {
            // A progress of 2.25 is drawn as stage 2 with 0.25 of the next.
            m_commonCardGauges.SetTraining(stage, trainingProgress - stage);
            string colour = stage > oldTraining.specialtraining
                ? SysString.LabelColor_Positive
                : SysString.LabelColor_Black;
            m_trainingNum.Text = $"{colour}{stage}{SysString.LabelColor_Black}/{maxStage}";
        }
    }

    /// <summary>Counts the turns of the lesson up, also while the gauge stands still.</summary>
    IEnumerator CountUp(int turns)
    {
        // Without a sheet the turns are still counted, only silently.
        var sound = AppCueSheetManager.Instance?.getCueSheet(SysSound.GeResultSe().cueSheetName);
        for (int i = 1; i <= turns; i++)
        {
            sound?.playSe(CountCue);
            m_text01.Text = Lsm_CampTurns.Text(i);
            yield return Wait.Seconds(TurnDuration);
            // Ends the cue with its turn, before the next one plays it again.
            sound?.stop(CountCue);
        }
    }
}
