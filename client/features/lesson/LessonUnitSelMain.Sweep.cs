using System.Collections;
using Quorel.Data;
using Quorel.Text;
using Quorel.Ui.Chrome;
using Words = Quorel.Text.FixedStringAppStringLessonUnitSel.ID;

namespace Quorel.Features.Lesson;

/// <summary>What a quick run has brought, in words and pictures.</summary>
public sealed class LessonSweepReward : Component
{
    [Authored] public Label text = null!;
    [Authored] public LessonFind[] drop = [];
}

// A lesson that was finished once can be run at once, for the same LP.
public sealed partial class LessonUnitSelMain
{
    void Sweep()
    {
        if (!HasLp()) return;
        Save(() =>
        {
            var before = LessonChr.Of(Page.programId, Page.lessonId, _lessonUnitNumber - 1).FindAll(static one => !one.IsPartner);
            var (exp, rank) = (SysUser.User.u_status!.player_exp, AppUser.Rank);
            SysRequestLesson.Sweep(Page.programId, Page.lessonId, _lessonUnitNumber, Then(() => Run(SweepSucceed(before, exp, rank))));
        });
    }

    IEnumerator SweepSucceed(List<LessonChr> before, long exp, int rank)
    {
        const string tag = AppSceneLessonUnitSel.TagName;
        var answer = ApiCommManager.Instance!.DataStoreReader.LessonSweep?.body;
        var found = answer?.lesson_clear?.item_event_info ?? [];
        AppUICollider.On();
        SysDownload.Download(before.Select(static one => one.picture), tag);
        foreach (var icon in found) SysDownload.Download(icon, tag);
        while (AppResourceManager.IsDownload) yield return null;
        AppUICollider.Off();
        RefreshIntimacy();
        ShowProgress();

        bool closed = false;
        if (answer?.rank_up_flag == 1)
        {
            UIDialogSimple notice = null!;
            notice = UIDialogManager.CreateSimple_Ok(UIDialog.Icon.Reward, LessonText.Of(FixedStringAppStringLessonMain.ID.Lsm_Log_Message007),
                string.Format(LessonText.Of(FixedStringAppStringLessonMain.ID.Lsm_Rank), Math.Max(rank, AppUser.Rank)), _ => notice.Out(_ => closed = true), App.UI.Front, tag);
            notice.In();
            while (!closed) yield return null;
        }

        closed = false;
        UIDialog list = null!;
        list = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Caution, LessonText.Of(Words.Lus_Dialog_Title01), AppSceneLessonUnitSel.RewardPath, UIDialog.Button.S_Mi,
            SysString.GetCommon(FixedStringAppStringCmn.ID.Btn_Close), _ => list.Out(_ => closed = true), App.UI.Overlay, tag);
        var content = list.ui!.First<LessonSweepReward>()!;
        content.text.Text = string.Join('\n', [LessonText.Of(Words.SweepResult_Text01),
            string.Format(LessonText.Of(Words.SweepResult_Text03), SysUser.User.u_status!.player_exp - exp), LessonText.Of(Words.SweepReward)]);
        LessonFind.Fill(content.drop, found, tag);
        list.In();
        while (!closed) yield return null;
        list.Object.Discard();

        StaticMenu.Instance?.MenuOff();
        m_ctrlUnitAnimation.Play("Out");
        m_ctrlStageAnimation.Play("Out");
        var result = AppUIManager.CreateInstance(AppSceneLesson.ResultPath, App.UI.Main, tag).First<LessonResult>()!;
        yield return result.ShowCast(before, tag);
        yield return result.UntilTap();
        result.Object.Discard();
        StaticMenu.Instance?.MenuOn();
        m_ctrlUnitAnimation.Play("In");
        m_ctrlStageAnimation.Play("In");
    }
}
