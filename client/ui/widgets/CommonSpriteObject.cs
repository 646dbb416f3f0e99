namespace Quorel.Ui.Widgets;

/// <summary>A sprite that is set by code.</summary>
public class CommonSpriteObject : AutoHierarchy
{
    [Authored] protected Sprite? m_sprite;

    /// <summary>A part of the sprite's name; empty for the first sprite below the object.</summary>
    [Authored] protected string m_keyword = "";

    /// <summary>A name with "{0}" where a number or word comes in.</summary>
    [Authored] public string m_spriteNameBase = "{0}";
    [Authored] protected WidgetColorContainer? m_spriteColor;

    public void SetSprite(string spriteName)
    {
        if (m_sprite != null) m_sprite.Name = spriteName;
    }

    public void SetSpriteInt(int sprite_int) =>
        SetSprite(string.Format(CultureInfo.InvariantCulture, m_spriteNameBase, sprite_int));
    public void SetSpriteStr(string keyword) =>
        SetSprite(string.Format(CultureInfo.InvariantCulture, m_spriteNameBase, keyword));

    /// <param name="fillAmount">0 to 1.</param>
    [ForPatches] public void SetFillAmount(float fillAmount)
    {
        if (m_sprite != null) m_sprite.Filled = fillAmount;
    }

    /// <summary>Gives the sprite one of its tints.</summary>
    [ForPatches] public void SetColor(int index) => m_spriteColor?.ApplyColor(index);

    protected override void Reset() => setHierarchy();

    protected void setHierarchy()
    {
        setHierarchy(out m_sprite, m_keyword, matchesWholeName: false);
        setHierarchy(out m_spriteColor);
    }
}
