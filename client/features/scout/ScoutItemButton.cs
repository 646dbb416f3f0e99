using Quorel.Engine.Layout;

namespace Quorel.Features.Scout;

/// <summary>A ticket that draws: what it does, and what it costs. Greyed out, it can't be pressed.</summary>
public sealed class ScoutItemButton : CommonButton
{
    [Authored] Table m_row = null!;
    [Authored] Label m_info = null!, m_num = null!;
    [Authored] Picture m_icon = null!;

    /// <param name="info">Null keeps the template's words.</param>
    /// <param name="price">Null for a draw that costs nothing, or whose price stands elsewhere.</param>
    public void Show(string? info, ScoutPrice? price, string tagName = AppSceneScout.TagName)
    {
        string? own = Sys.GetFixedString(m_info);
        m_info.Text = info ?? own ?? "";
        m_icon.Object.Active = m_num.Object.Active = price != null;
        if (price is { } cost)
        {
            m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetItem(cost.Item), tagName);
            m_num.Text = $"{cost.Cost:#,0}";
        }
        m_row.Arrange();
    }

    public override void SetGreyedOut(bool isGreyedOut)
    {
        base.SetGreyedOut(isGreyedOut);
        EnableCollider(!isGreyedOut);
        m_icon.Alpha = isGreyedOut ? 0.5f : 1;
    }
}
