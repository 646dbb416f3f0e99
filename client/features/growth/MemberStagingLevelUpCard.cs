namespace Quorel.Features.Growth;

/// <summary>A group of up to five used-up cards that fly in, fold into paper boats and sail out.</summary>
public sealed class MemberStagingLevelUpCard : Component
{
    public const int MaxCardsInGroup = 5;

    [Authored, Plays("Card_Sheet_00", "Card_Sheet_01", "Card_Sheet_02", "Card_Sheet_03", "Card_Sheet_04",
        "Card_Sheet_05")]
    Animator m_ctrlCardSheet = null!;
    int m_selectCardCount;

    /// <summary>
    /// The animator of the group. It is on the same object, so that its clips can call <see cref="cardInSe"/>.
    /// </summary>
    public Animator ctrlCard => field ??= Object.Get<Animator>()!;

    /// <summary>Shows as many of the group's five cards as were used up.</summary>
    public void CardCheck(int count)
    {
        m_selectCardCount = Math.Clamp(count, 0, MaxCardsInGroup);
        m_ctrlCardSheet.Play($"Card_Sheet_0{m_selectCardCount}");
    }

    /// <summary>Plays a sound. The clip calls this as each of the five cards passes.</summary>
    public void cardInSe(int index)
    {
        if (index < m_selectCardCount)
            AppCueSheetManager.Instance?.getCueSheet(SysSound.GetCardSe().cueSheetName)
                ?.playSe(GrowthStaging.PageCue);
    }
}
