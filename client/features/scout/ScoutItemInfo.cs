namespace Quorel.Features.Scout;

/// <summary>A small plate on a draw's page, with the number of one of the player's items.</summary>
public sealed class ScoutItemInfo : Component
{
    [Authored] Picture m_icon = null!;
    [Authored] Label m_title = null!, m_num = null!;

    public void SetInfo(int item, string title, int count)
    {
        m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(item), AppSceneScout.TagName);
        (m_title.Text, m_num.Text) = (title, $"{count:#,0}");
    }
}
