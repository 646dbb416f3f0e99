namespace Quorel.Features.Work;

/// <summary>All actors by name. The player can choose one who is in the company.</summary>
public sealed class UIDialogArbeitUnitSelFilterBtnChrName : Component
{
    /// <summary>The buttons in rows, with ten character ids for each row.</summary>
    [Authored] CommonSortButton[] m_btnFilter = [];

    const int RowCount = 4, IdsPerRow = 10;

    public void Set(int charaId, Action<int> onChosen)
    {
        var actors = ArbeitUnitSelData.AllActors;
        var ownIds = ArbeitUnitSelData.ActorsOfPlayer.ConvertAll(static chara => chara.chara_id);
        int nextIndex = 0;
        int buttonsPerRow = Math.Max(1, m_btnFilter.Length / RowCount);
        for (int i = 0; i < m_btnFilter.Length; i++)
        {
            var button = m_btnFilter[i];
            // The first row has the actors with ids up to 10, the second row those up to 20.
            int rowNumber = i / buttonsPerRow + 1;
            int maxId = IdsPerRow * rowNumber;
            button.Object.Active = nextIndex < actors.Count && actors[nextIndex].chara_id <= maxId;
            if (!button.Object.Active) continue;
            int id = actors[nextIndex].chara_id;
            nextIndex++;
            button.Value = id;
            button.SetLabel(SysString.GetCharaFirstName(id));
            button.EnableButtonColor(id == charaId);
            if (ownIds.Contains(id)) button.Enable();
            else button.Disable();
            // The actor of the lit button is chosen already, so that button can't be pressed.
            button.EnableCollider(ownIds.Contains(id) && id != charaId);
            button.SetDelegate(_ => onChosen(id));
        }
    }
}
