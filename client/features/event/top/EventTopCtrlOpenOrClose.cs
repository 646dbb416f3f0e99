namespace Quorel.Features.Event.Top;

/// <summary>What is there while an event runs, and what after its end.</summary>
public class EventTopCtrlOpenOrClose : Component
{
    [Authored] public SceneObject[] m_openObjList = [], m_closeObjList = [];

    public void Init(bool open) => Show(open ? m_openObjList : m_closeObjList, m_openObjList, m_closeObjList);

    /// <summary>What stands in several lists is there in each of these cases.</summary>
    protected static void Show(SceneObject[] shown, params SceneObject[][] all)
    {
        foreach (var list in all) foreach (var one in list) one.Active = false;
        foreach (var one in shown) one.Active = true;
    }
}
