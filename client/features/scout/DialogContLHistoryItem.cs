/*
 * Fills one history row from a record; a row can be filled again for another card, as its texts
 * are overwritten and its icon is kept.
 */
namespace Quorel.Features.Scout;

/// <summary>A row of the history: a card that came earlier, from which draw and when.</summary>
public sealed class DialogContLHistoryItem : Component
{
    [Authored] SceneObject m_link = null!;
    [Authored] Label m_name = null!, m_scout = null!, m_date = null!;
    UICardIcon? m_icon;

    public void CardSetting(UScoutHistoryObject row)
    {
        m_name.Text = SysString.GetCardNameFull_oneLine(row.card_id);
        m_scout.Text = SysString.GetD_Scout(row.scout_name_id) ?? "";
        m_date.Text = Sc_InfoSet03.Text(row.in_date is { } date ? SysRequest.StringToDate(date) : null);
        // Created under m_link on the first call only, so refilling the row doesn't stack icons.
        m_icon ??= AppUIManager.CreateInstance(SysPath.Card.Prefab.Icon, m_link, AppSceneScout.TagName)
            .Get<UICardIcon>();
        m_icon!.Show(row.card_id, AppSceneScout.TagName, isLoadAsync: false);
    }
}
