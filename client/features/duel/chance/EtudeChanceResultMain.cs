using Comm.Core.Api.GenericObjects.Others;

namespace Quorel.Features.Duel;

/// <summary>The paper with the points once more, and with the things that were in the hat.</summary>
public sealed class EtudeChanceResultMain : EtudeMainResult
{
    public new const string Path = "Prefab/UI/EtudeMain/EtudeMain_Chance_Result";

    [Authored] Picture[] m_item = [];
    [Authored] Label[] m_itemNum = [];

    public void SetItem(ItemEventInfoObject[] items)
    {
        for (int i = 0; i < m_item.Length; i++)
        {
            m_item[i].Object.Active = m_itemNum[i].Object.Active = i < items.Length;
            if (i >= items.Length) continue;
            m_item[i].Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(items[i].type, items[i].option_id), AppSceneEtudeMain.TagName);
            m_itemNum[i].Text = $"×{items[i].num:#,0}";
        }
    }
}
