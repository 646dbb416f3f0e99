namespace Quorel.Features.Lesson;

/// <summary>
/// The content of a dialog that shows what a quick run has brought: to the player, to each of the five cards, and in
/// chests.
/// </summary>
public sealed class LessonSweepReward : UIScrollViewItem
{
    const float OpenDelay = 0.08f, PackDuration = 0.25f;

    [Authored] Picture[] m_head = [];
    [Authored] Label[] m_gain = [];
    [Authored] Label m_player = null!, m_text = null!;
    [Authored] SceneObject m_found = null!;
    [Authored] Label m_foundNames = null!;
    [Authored] LessonFind[] m_drop = [];
    [Authored] TouchArea m_area = null!;

    LessonFind[] m_chests = [];
    string m_foundItemNames = "";
    bool m_hasBegunPacking;

    /// <param name="cast">The cast as it was before the run, from left to right.</param>
    /// <param name="points">The event points as they were before the run.</param>
    /// <returns>The height of the content.</returns>
    public float Init(IReadOnlyList<LessonChr> cast, long playerExp,
        EventPoints points, ItemEventInfoObject[] rewards, Tag tagName)
    {
        for (int i = 0; i < cast.Count && i < m_gain.Length; i++)
        {
            m_head[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetCardIcon(cast[i].cardID), tagName);
            m_gain[i].Text = GainText(cast[i]);
        }
        m_player.Text = SweepResult_Text03.Text(playerExp);
        m_text.Text = string.Join(", ", points.GainTexts) is { Length: > 0 } gainTexts
            ? gainTexts
            : SweepResult_Text01.Text();
        m_found.Active = rewards.Length > 0;
        // A reward of an event has the points for which the player gets it.
        var eventRewards = Array.FindAll(rewards, static one => one.min_event_point > 0);
        var chests = LessonFind.FillChests(m_drop, [.. rewards.Except(eventRewards)], eventRewards, tagName);
        m_chests = [.. chests.Finds, .. chests.EventRewards];
        foreach (var chest in m_chests) chest.ShowCount();
        m_foundItemNames = points.RewardNames(chests.Finds, eventRewards);
        // Without finds the content ends where their part would begin.
        float heightWithoutFinds = -m_found.Position.Y;
        float height = m_found.Active ? m_area.Extent.Y + MoveChestsBelowNames() : heightWithoutFinds;
        widget!.Height = height;
        (m_area.Extent, m_area.Centre) = (m_area.Extent with { Y = height }, new(0, -height / 2, 0));
        return height;
    }

    /// <summary>Moves the chests below all lines with the names of the finds, and returns by how much.</summary>
    float MoveChestsBelowNames()
    {
        m_foundNames.Text = m_foundItemNames;
        float extraHeight = Math.Max(0, m_foundNames.TextHeight - m_foundNames.Height);
        m_foundNames.Text = "";
        m_foundNames.Object.Position -= new Vector3(0, extraHeight / 2, 0);
        foreach (var chest in m_drop) chest.Object.Position -= new Vector3(0, extraHeight, 0);
        return extraHeight;
    }

    /// <summary>
    /// Returns what a card has gained. A card at its highest level or closeness gains nothing more there.
    /// </summary>
    static string GainText(LessonChr cardBefore)
    {
        long exp = (SysUser.GetCardObject(cardBefore.cardNo)?.card_exp ?? 0) - cardBefore.chrExp;
        int closeness = SysUser.GetIntimacy(cardBefore.cardNo) - cardBefore.crosenessValue;
        return (exp > 0, closeness > 0) switch
        {
            (true, true) => SweepResult_Text02.Text(cardBefore.chrName, exp, closeness),
            (true, false) => SweepResult_OnlyExp.Text(cardBefore.chrName, exp),
            (false, true) => SweepResult_OnlyClose.Text(cardBefore.chrName, closeness),
            _ => SweepResult_Nothing.Text(cardBefore.chrName),
        };
    }

    /// <summary>Opens the chests, one after another.</summary>
    public void OpenChests() => Run(OpenChestsInTurn());

    IEnumerator OpenChestsInTurn()
    {
        foreach (var chest in m_chests)
        {
            if (m_hasBegunPacking) yield break;
            chest.Open();
            LessonSound.Coin.Play();
            yield return Wait.Seconds(OpenDelay);
        }
        m_foundNames.Text = m_foundItemNames;
    }

    /// <summary>Lets all finds jump into the last chest, and shuts it.</summary>
    public void PackFoundItems(Action onDone)
    {
        if (m_hasBegunPacking) return;
        m_hasBegunPacking = true;
        Run(PackFoundItemsInTurn(onDone));
    }

    IEnumerator PackFoundItemsInTurn(Action onDone)
    {
        if (m_chests is [.., var lastChest])
        {
            foreach (var chest in m_chests) chest.ShowAsOpen();
            var itemPositions = Array.ConvertAll(m_chests, static chest => chest.ItemPosition);
            for (float progress = 0; progress < 1; progress += Time.Step / PackDuration)
            {
                for (int i = 0; i < m_chests.Length; i++)
                    m_chests[i].MoveItemToChest(lastChest, itemPositions[i], progress);
                yield return null;
            }
            foreach (var chest in m_chests) chest.Object.Active = chest == lastChest;
            lastChest.Shut();
            yield return Wait.Seconds(OpenDelay);
        }
        onDone();
    }
}
