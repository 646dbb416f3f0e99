namespace Quorel.Features.Event.Top;

/// <summary>What is there while an event runs, what after its end, and what when an encore has been played to its end.</summary>
public sealed class EventTopCtrlOpenOrClose : Component
{
    [Authored] public SceneObject[] m_openObjList = [], m_closeObjList = [], m_clearObjList = [];

    /// <summary>What stands in several lists is there in each of these cases.</summary>
    public void Init(bool open, bool cleared = false)
    {
        foreach (var one in (SceneObject[])[.. m_openObjList, .. m_closeObjList, .. m_clearObjList]) one.Active = false;
        foreach (var one in !open ? m_closeObjList : cleared ? m_clearObjList : m_openObjList) one.Active = true;
    }
}
