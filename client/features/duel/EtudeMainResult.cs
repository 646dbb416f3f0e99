using Quorel.Features.Duel.Widgets;

namespace Quorel.Features.Duel;

/// <summary>
/// The paper that counts the event points of a duel: all that the player has ever earned, and those that are left to
/// spend.
/// </summary>
public class EtudeMainResult : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain_Result";

    /// <summary>The height of the part of the paper that explains where the points come from.</summary>
    const float ExplanationsHeight = 22;

    [Authored] EtudeCtrlResult m_ctrlResult = null!;
    [Authored] EtudeCtrlInfo[] m_ctrlInfo = [];
    [Authored] Sprite m_sheet = null!;
    [Authored] CommonPoint m_pointTotal = null!, m_pointHave = null!;

    (long Before, long After) m_totalPoints, m_unspentPoints;
    long m_gainedPoints;

    /// <param name="boost">Points for cards that the event favours; null without any.</param>
    /// <param name="greatVictoryFactor">The factor by which a great victory has multiplied the points; null
    /// without one.</param>
    public void OnInit((long Before, long After) totalPoints,
        (long Before, long After) unspentPoints, int? cardBonus, string? greatVictoryFactor, int? unit_name_id)
    {
        m_totalPoints = totalPoints;
        m_unspentPoints = unspentPoints;
        m_gainedPoints = unspentPoints.After - unspentPoints.Before;
        List<string> explanations = [];
        if (cardBonus > 0)
            explanations.Add(Common.ResultBoost.Text(SysString.CreateSeparatedString(cardBonus.Value),
                SysString.GetEventUnitName(unit_name_id)));
        if (greatVictoryFactor != null) explanations.Add(Common.ResultBoost_2.Text(greatVictoryFactor));
        for (int i = 0; i < m_ctrlInfo.Length; i++)
        {
            m_ctrlInfo[i].SetActive(i < explanations.Count);
            if (i < explanations.Count) m_ctrlInfo[i].SetLabel(explanations[i]);
        }
        // Without explanations the paper is shorter.
        if (explanations.Count == 0)
        {
            m_sheet.Height -= ExplanationsHeight;
            m_sheet.Object.Position -= new Vector3(0, ExplanationsHeight, 0);
        }
        m_pointTotal.SetNumPt(m_gainedPoints, totalPoints.Before);
        m_pointHave.SetNumPt(m_gainedPoints, unspentPoints.Before);
    }

    /// <summary>Shows the paper and lets both counters run.</summary>
    public IEnumerator Show()
    {
        yield return m_ctrlResult.In();
        if (AppSceneEtudeMain.Se is not { } cueSheet) yield break;
        var totalCounting = Run(m_pointTotal.PointEffect(cueSheet, DuelSound.Count.GetCueName(),
            repeatsSound: true, m_gainedPoints, m_totalPoints.Before, m_totalPoints.After));
        var remainingCounting = Run(m_pointHave.PointEffect(playSe: null, cueName: "", repeatsSound: true,
            m_gainedPoints, m_unspentPoints.Before, m_unspentPoints.After));
        while (totalCounting.IsPending || remainingCounting.IsPending) yield return null;
    }

    public IEnumerator Out() => m_ctrlResult.Out();

    public void Finish()
    {
        m_pointTotal.SetPoint(m_gainedPoints, m_totalPoints.Before, m_totalPoints.After);
        m_pointHave.SetPoint(m_gainedPoints, m_unspentPoints.Before, m_unspentPoints.After);
    }
}
