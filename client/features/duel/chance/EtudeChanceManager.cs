namespace Quorel.Features.Duel.Chance;

/// <summary>
/// The bonus game after some victories: a hat rolls in, the player swaps cards in it, and the server pays for them.
/// </summary>
public sealed class EtudeChanceManager(int event_id)
{
    static Tag Tag => AppSceneEtudeMain.TagName;
    const string MusicCue = "bgm_Etude02";

    readonly EtudeChanceTutorialSub m_sub = new(Tag);

    /// <summary>The four cards that the server has put into the hat; null when there is no bonus game.</summary>
    public static int[]? HatCards =>
        AppSceneEtudeMain.StartAnswer is { tipping_flag: 1, tipping_chara_icon_list: { Length: 4 } hatCards }
            ? hatCards
            : null;
    public static bool IsTipping => HatCards != null;

    public void Download()
    {
        if (!IsTipping) return;
        SysDownload.DownloadAll(Tag, EtudeChanceMain.Path, EtudeChanceCutin.Path,
            EtudeChanceRewardMain.Path, EtudeChanceResultMain.Path);
        SysDownload.Download(EtudeChanceCardIcon.FacePaths, Tag);
        m_sub.DownloadResource(); // the help for the game with the hat
    }

    /// <param name="duel">The duel's manager, which counts the points and shows their rewards once more.</param>
    /// <param name="removeResults">Removes the results of the duel before the hat comes.</param>
    public IEnumerator In(EtudeMainManager duel, Func<IEnumerator> removeResults)
    {
        if (!IsTipping) yield break;
        yield return removeResults();
        DuelSound.FullSteam.Play();
        yield return AppUIManager.CreateInstance<EtudeChanceCutin>(EtudeChanceCutin.Path, App.UI.Front, Tag).Play();
        AppBgmManager.Instance?.PlayStop();
        var music = AppCueSheetManager.Instance?.getCueSheet(SysSound.GetEtudeBGm().cueSheetName);
        music?.playBgm(MusicCue);
        long totalBefore = duel.TotalPoints, unspentBefore = duel.UnspentPoints;
        Comm.Core.Api.Tipping.Change.Response.Main? chanceAnswer = null;
        yield return AppUIManager.CreateInstance<EtudeChanceMain>(EtudeChanceMain.Path, App.UI.Main, Tag)
            .Play(event_id, guide: m_sub, answer => chanceAnswer = answer);
        yield return AppUIManager.CreateInstance<EtudeChanceRewardMain>(EtudeChanceRewardMain.Path, App.UI.Main, Tag)
            .Play();

        var resultPaper =
            AppUIManager.CreateInstance<EtudeChanceResultMain>(EtudeChanceResultMain.Path, App.UI.Main, Tag);
        resultPaper.OnInit((totalBefore, duel.TotalPoints), (unspentBefore, duel.UnspentPoints),
            cardBonus: null, greatVictoryFactor: null, unit_name_id: null);
        resultPaper.SetItem([.. (chanceAnswer?.tipping_list?.item_event_info ?? []).OfType<ItemEventInfoObject>()]);
        yield return duel.CountPoints(resultPaper);
        yield return resultPaper.itemEffect(() => duel.IsTapped);
        yield return Wait.Seconds(1);
        if (chanceAnswer?.tipping_list is { over_flag: 1 }) yield return UIDialogManager.ShowWentToPresents(Tag);
        yield return duel.inEventPtRewardDialog(chanceAnswer?.event_point_achievement);
        music?.stop(MusicCue);
        AppBgmManager.Instance?.PlayStart(AppBgmManager.UsualMusic);
    }
}
