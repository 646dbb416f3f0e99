using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Digest;

/// <summary>A chest that row A hands back: it opens, and something hops out.</summary>
public sealed class DigestMainResultItem : Component
{
    [Authored, Plays("Closed", "Change", "After")] Animator m_drop = null!;
    [Authored] Picture m_icon = null!;
    [Authored] Label m_num = null!;

    public void Init(ItemEventInfoObject? found, string tagName)
    {
        Object.Active = found != null;
        if (found == null) return;
        m_icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(found.type, found.option_id), tagName);
        m_num.Text = SysString.GetRewardCount(found.type, found.num, found.option_id);
    }

    public void Open() => m_drop.Restart("Change");
    public void Opened() => m_drop.Restart("After");
    public float Length => m_drop.Length;
}
