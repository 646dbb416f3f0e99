namespace Quorel.Features.Duel.Chance;

/// <summary>
/// The paper that counts the event points again, after the bonus game. Then the things from the hat land on it.
/// </summary>
public sealed class EtudeChanceResultMain : EtudeMainResult
{
    public new const string Path = "Prefab/UI/EtudeMain/EtudeMain_Chance_Result";

    /// <summary>The seconds between two items from the hat, which land on the paper one after another.</summary>
    const float ItemDelay = 0.2f;

    /// <summary>The parent of all places for rewards, which is moved so that the used places are centred.</summary>
    [Authored] SceneObject m_row = null!;
    [Authored] EtudeChanceDropItem[] m_item = [];
    int m_getItemKindCount;

    public void SetItem(ItemEventInfoObject[] items)
    {
        m_getItemKindCount = Math.Min(items.Length, m_item.Length);
        for (int i = 0; i < m_getItemKindCount; i++) m_item[i].Set(items[i]);
        if (m_getItemKindCount == 0) return;
        float firstX = m_item[0].Object.Position.X;
        float lastX = m_item[m_getItemKindCount - 1].Object.Position.X;
        float middleOfItems = (firstX + lastX) / 2;
        m_row.Position = m_row.Position with { X = -middleOfItems };
    }

    /// <summary>Shows the things one after another, or all at once for a player who hurries.</summary>
    public IEnumerator itemEffect(Func<bool> isSkipped)
    {
        for (int i = 0; i < m_getItemKindCount; i++)
        {
            bool isInstant = isSkipped();
            m_item[i].Show(isInstant);
            if (!isInstant) yield return Wait.Seconds(ItemDelay);
        }
    }
}

/// <summary>A thing from the hat, and how many of it.</summary>
public sealed class EtudeChanceDropItem : Component
{
    [Authored, Plays("Off", "Change", "After")] Animator m_animator = null!;
    [Authored] Picture m_image = null!;
    [Authored] Label m_num = null!;

    public void Set(ItemEventInfoObject item)
    {
        m_image.Texture = AppResourceManager.Load<Texture>(
            SysPath.GetIcon(item.type, item.option_id), AppSceneEtudeMain.TagName);
        m_num.Text = SysString.FormatCount(item.num);
    }

    public void Show(bool atOnce)
    {
        m_animator.Restart(atOnce ? "After" : "Change");
        if (!atOnce) EtudeChanceSoundManager.CardMove();
    }
}
