/*
 * Writes a level into a label and switches a sprite beside it. The two are set independently, so
 * the caller must decide whether the level is the highest; a missing part is skipped.
 */
namespace Quorel.Ui.Widgets;

/// <summary>A card's level, with a mark when it is the highest one.</summary>
public sealed class CommonCardLevel : AutoHierarchy
{
    [Authored] Label? m_label_num;
    [Authored] Sprite? m_sprite_max;

    public void SetLabel(int level_num) => SetLabel(NumberText.Of(level_num));

    public void SetLabel(string level_num)
    {
        if (m_label_num != null) m_label_num.Text = level_num;
    }

    public void EnableMax(bool enable)
    {
        if (m_sprite_max != null) m_sprite_max.Enabled = enable;
    }

    protected override void Reset()
    {
        setHierarchy(out m_label_num, "Num", matchesWholeName: false);
        setHierarchy(out m_sprite_max, "Max", matchesWholeName: false);
    }
}
