/*
 * Fills a row of the talk list for one partner. The scroll view passes in a character id, not a
 * position, because ArbeitUnitSelTalkCompItemManager starts the list with ids. The other actor is
 * read from UIDialogArbeitUnitSelTalkCompScrollMain.CharaId, which must therefore be set before
 * the list is filled.
 */
namespace Quorel.Features.Work;

/// <summary>A row for a pair: the relation of the two actors, and the places where they have talked.</summary>
public sealed class ArbeitUnitSelTalkCompItemMain : CommonCamScrollViewItem
{
    [Authored]
    public sealed class Spot
    {
        public Sprite m_icon = null!;
        public Label m_spotName = null!;
        public SceneObject m_clear = null!;
    }

    [Authored] Picture[] m_icon = [];
    [Authored] Label m_names = null!, m_relation = null!;
    [Authored] Spot[] m_spot = [];

    public override void InsideCallBack(int charaId)
    {
        var workData = ArbeitUnitSelDataManager.Instance!.Data;
        var places = workData.GetSpotList(ArbeitUnitSelItemManager.Instance!.CurrentAreaId);
        // The chosen actor comes first and the partner second, an order that the pictures and the
        // names share.
        int[] charaIds = [UIDialogArbeitUnitSelTalkCompScrollMain.CharaId, charaId];
        for (int i = 0; i < charaIds.Length; i++)
            m_icon[i].Texture = AppResourceManager.Load<Texture>(ArbeitUnitSelData.GetTalkCompIconPath(charaIds[i]),
                AppSceneArbeitUnitSel.TagName);
        m_names.Text = $"{SysString.GetCharaFirstName(charaIds[0])} & {SysString.GetCharaFirstName(charaIds[1])}";
        m_relation.Text = workData.GetRelationText(charaIds[0], charaIds[1]);
        for (int i = 0; i < m_spot.Length; i++)
        {
            var spotView = m_spot[i];
            // With 6 views and 4 places, views 4 and 5 are hidden and skipped, so places[i] stays
            // within range.
            spotView.m_icon.Object.Active = i < places.Count;
            if (!spotView.m_icon.Object.Active) continue;
            var place = places[i];
            bool isHeard = ArbeitUnitSelData.IsClearPair(place.areaId, place.spotId, charaIds[0], charaIds[1]);
            spotView.m_icon.Name = ArbeitUnitSelData.PlaceIcon + place.spotId;
            spotView.m_icon.Alpha = isHeard ? 1 : 0.35f;
            spotView.m_spotName.Text = place.spotName;
            spotView.m_clear.Active = isHeard;
        }
    }
}
