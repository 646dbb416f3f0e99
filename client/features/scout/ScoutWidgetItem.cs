namespace Quorel.Features.Scout;

/// <summary>One of the cards that represent a draw on its page.</summary>
public sealed class ScoutWidgetItem : Component
{
    public const string Path = "Prefab/UI/Scout/Scout_Widget_Item";

    /// <summary>The bloom from which on a card has a plus behind its rarity.</summary>
    const int FirstBloomWithPlus = 2;

    [Authored] Picture m_card = null!;
    [Authored] Sprite m_plus = null!;

    public void Show(int id)
    {
        var card = SysMaster.GetCardObject(id);
        m_card.Texture = AppResourceManager.Load<Texture>(SysPath.GetCard02(id), AppSceneScout.TagName);
        m_plus.Object.Active = card is { bloom: >= FirstBloomWithPlus };
        if (card != null) m_plus.Name = $"Plus02_Rarity{card.rarity:00}";
    }
}
