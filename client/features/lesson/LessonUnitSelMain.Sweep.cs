using System.Collections;
using Quorel.Features.Shop;
using Quorel.Ui.List;
using Notice = Quorel.Text.FixedStringAppStringDialog.ID;
using Words = Quorel.Text.FixedStringAppStringLessonUnitSel.ID;

namespace Quorel.Features.Lesson;

/// <summary>What a quick run has brought: a long text, and below it the finds.</summary>
public sealed class LessonSweepReward : UIScrollViewItem
{
    const float Finds = 112;

    [Authored] Label m_text = null!;
    [Authored] SceneObject m_found = null!;
    [Authored] LessonFind[] m_drop = [];
    [Authored] TouchArea m_area = null!;

    /// <returns>How high it is.</returns>
    public float Init(string text, Comm.Core.Api.GenericObjects.Others.ItemEventInfoObject[] found, string tagName)
    {
        m_text.Text = text;
        m_found.Active = found.Length > 0;
        m_found.Place = m_found.Place with { Y = -m_text.Height - Finds / 2 };
        LessonFind.Fill(m_drop, found, tagName, open: true);
        float height = m_text.Height + (found.Length > 0 ? Finds : 0);
        (m_area.Extent, m_area.Centre) = (m_area.Extent with { Y = height }, new(0, -height / 2, 0));
        return height;
    }
}

// A lesson that was finished once can be run at once, for the same LP.
public sealed partial class LessonUnitSelMain
{
    void Sweep()
    {
        if (Done?.lesson_clear_flag != 1)
        {
            UIDialogSimple refusal = null!;
            refusal = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Caution, SysString.GetDialog(Notice.Di_Cant_Sweep), SysString.GetDialog(Notice.Di_Sweep_Need),
                _ => refusal.Out(), App.UI.Front, AppSceneLessonUnitSel.TagName);
            refusal.InOnce();
            return;
        }
        if (!HasLp(null)) return;
        Save(() =>
        {
            var before = LessonChr.Of(Page.programId, Page.lessonId, _lessonUnitNumber - 1).FindAll(static one => !one.IsPartner);
            var (exp, rank) = (SysUser.User.u_status!.player_exp, AppUser.Rank);
            SysRequestLesson.Sweep(Page.programId, Page.lessonId, _lessonUnitNumber, SysRequest.Then(() => Run(SweepSucceed(before, exp, rank))));
        });
    }

    IEnumerator SweepSucceed(List<LessonChr> before, long exp, int rank)
    {
        const string tag = AppSceneLessonUnitSel.TagName;
        var answer = ApiCommManager.Instance!.DataStoreReader.LessonSweep?.body;
        var found = answer?.lesson_clear?.item_event_info ?? [];
        AppUICollider.On();
        SysDownload.Download(before.Select(static one => one.picture), tag);
        yield return SysDownload.Gained(found, tag);
        AppUICollider.Off();
        RefreshIntimacy();
        ShowProgress();

        bool closed = false;
        if (answer?.rank_up_flag == 1)
        {
            var opened = answer.rank_up_event_info;
            UIDialogManager.CreateRankUp(tag).In(() => closed = true, rank, AppUser.Rank, opened is { story_open_flag: 1 }, opened is { program_open_flag: 1 }, opened is { spot_open_flag: 1 },
                opened is { friend_open_flag: 1 }, answer.rank_up?.item_event_info);
            while (!closed) yield return null;
        }

        yield return OpenRewardDialog(TextOf(before, exp, found.Length > 0), found);

        StaticMenu.Instance?.MenuOff();
        AppUICollider.On();
        m_ctrlUnitAnimation.Play("Out");
        m_ctrlStageAnimation.Play("Out", 0);
        yield return Wait.Seconds(m_ctrlStageAnimation.Length);
        AppUICollider.Off();
        // Nobody shall start a lesson by a button that can't be seen.
        m_ctrlUnitAnimation.Object.Active = m_ctrlStageAnimation.Object.Active = false;
        var result = AppUIManager.CreateInstance(AppSceneLesson.ResultPath, App.UI.Main, tag).First<LessonResult>()!;
        yield return result.ShowCast(before, tag);
        yield return result.UntilTap();
        result.Object.Discard();
        StaticMenu.Instance?.MenuOn();
        m_ctrlUnitAnimation.Object.Active = m_ctrlStageAnimation.Object.Active = true;
        m_ctrlUnitAnimation.Play("In");
        m_ctrlStageAnimation.Play("In");
    }

    string TextOf(List<LessonChr> before, long exp, bool hasFound)
    {
        string line = LessonText.Of(Words.SweepResult_Line) + "\n";
        // From left to right, as they stand in the unit.
        var cast = SysUser.ShownSlots.Select(slot => before.Find(one => one.positionNumber == slot)).OfType<LessonChr>().Select(one => string.Format(LessonText.Of(Words.SweepResult_Text02),
            SysString.GetCardNameFull_oneLine(one.cardID), _needLp, SysUser.GetIntimacy(one.cardID) - one.crosenessValue) + "\n" + line);
        string finds = hasFound ? $"\n{line}{LessonText.Of(Words.SweepReward)}" : "";
        return $"{LessonText.Of(Words.SweepResult_Text01)}\n{line}{string.Concat(cast)}{string.Format(LessonText.Of(Words.SweepResult_Text03), SysUser.User.u_status!.player_exp - exp)}{finds}";
    }

    static UIDialog OpenRewardDialog(string text, Comm.Core.Api.GenericObjects.Others.ItemEventInfoObject[] found)
    {
        const string tag = AppSceneLessonUnitSel.TagName;
        UIDialog dialog = null!;
        dialog = UIDialogManager.Create(UIDialog.Window.Large, UIDialog.Icon.Caution, LessonText.Of(Words.Lus_Dialog_Title01), "Prefab/UI/Dialog/DialogContL_Scroll_V", UIDialog.Button.S_Mi,
            SysString.GetCommon(FixedStringAppStringCmn.ID.Btn_Close), _ => dialog.Out(), App.UI.Overlay, tag);
        var list = dialog.ui!.First<UIDialogScrollView>()!;
        list.StartAtEnd(AppUIManager.CreateInstance(AppSceneLessonUnitSel.RewardPath, list.linkItem!, tag).First<LessonSweepReward>()!.Init(text, found, tag));
        return dialog.InOnce();
    }
}
