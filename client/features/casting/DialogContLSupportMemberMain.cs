/*
 * Puts an icon for each supporting card into the dialog's places, in the order of the list.
 */
namespace Quorel.Features.Casting;

/// <summary>A dialog's list of the cards that support a show without being in the unit.</summary>
public sealed class DialogContLSupportMemberMain : Component
{
    [Authored] SceneObject[] m_linkIconList = [];

    public void Init(List<long> cards)
    {
        // Stops at the shorter of the two: surplus cards are left out, surplus places get no icon.
        for (int i = 0; i < m_linkIconList.Length && i < cards.Count; i++)
        {
            var card = SysUser.GetCardObject(cards[i])!;
            var icon = AppUIManager.CreateInstance<UICardIcon>(SysPath.Card.Prefab.Icon,
                m_linkIconList[i], AppSceneDigest.TagName);
            icon.DisabledScrollViewItem();
            icon.Show(card, AppSceneDigest.TagName, isLoadAsync: false);
            // The card is declared inside the loop, so each icon opens its own details.
            LongTapHelper.Get(icon.col.Object).OnLongTap = () => StaticDialog.CardDetail_InUserCard(card,
                OnIn: null, OnOut: null);
        }
    }
}
