using System.Collections;
using Comm.Core.Api.GenericObjects.Others;
using Quorel.Features.Mission;
using Words = Quorel.Text.FixedStringAppStringShowUnitSel.ID;

namespace Quorel.Features.Theater.Casting.Dialogs;

/// <summary>The first evening of a play has brought something: somebody knocks at the dressing room, and there it is.</summary>
public sealed class PerformanceUnitSelDialogReward
{
    public IEnumerator In(ItemEventInfoObject[]? rewards)
    {
        if (rewards is not { Length: > 0 }) yield break;
        AppCueSheetManager.Instance?.getCueSheet(SysSound.GetPeformanceSe(1).cueSheetName)?.playSe("knock");
        yield return Wait.Seconds(0.7f);
        yield return UIDialogManager.ShowRewards(Words.Sh_Dialog_Title04.Text(), rewards.Take(1), App.UI.Front,
            AppScenePerformanceUnitSel.TagName, inPresents: true);
    }
}
