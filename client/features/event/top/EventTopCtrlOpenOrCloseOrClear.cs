namespace Quorel.Features.Event.Top;

/// <summary>An encore can also have been played to its end before it is over.</summary>
public sealed class EventTopCtrlOpenOrCloseOrClear : EventTopCtrlOpenOrClose
{
    [Authored] public SceneObject[] m_clearObjList = [];

    public void Init(bool open, bool cleared) =>
        Show(!open ? m_closeObjList : cleared ? m_clearObjList : m_openObjList, m_openObjList, m_closeObjList, m_clearObjList);
}
