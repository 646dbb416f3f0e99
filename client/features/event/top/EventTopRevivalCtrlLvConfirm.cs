/*
 * Shows the chosen levels beside the names of their shows, and keeps them in StartLevelList for
 * whoever reads them afterwards.
 */
using Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList;

namespace Quorel.Features.Event.Top;

/// <summary>The levels that the player has chosen, once more.</summary>
public sealed class EventTopRevivalCtrlLvConfirm : Component
{
    public const string Path = "Prefab/UI/Event/DialogContL_DigestLvConfirm";

    [Authored] Label[] m_labelName = [];
    [Authored] EventTopLabelLvNum[] m_labelLv = [];

    public PerformanceLevelListObject[] StartLevelList { get; private set; } = [];

    public void SetStartLevel(int event_id, int program_id, PerformanceLevelListObject[] levels)
    {
        // This is the caller's own array, not a copy, so later changes to its levels appear here
        // but not in the labels.
        StartLevelList = levels;
        // Names and levels are paired by position alone, without comparing performance_id, so
        // levels must follow the order of ShowsOf and be no longer than the rows or either label
        // array.
        var rows = EventTopRevivalCtrlLvSelect.ShowsOf(event_id, program_id);
        for (int i = 0; i < levels.Length; i++)
        {
            m_labelName[i].Text = SysString.GetD_Performance(rows[i].performance_name_id) ?? "";
            m_labelLv[i].SetLevel(levels[i].performance_level);
        }
    }
}
