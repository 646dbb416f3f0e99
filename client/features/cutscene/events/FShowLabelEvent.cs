using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

/// <summary>A label on the stage.</summary>
public sealed class FShowLabelEvent : ReelEvent
{
    [Authored] public SceneObject? m_parent;
    [Authored] public string m_path = "";
    [Authored] public FShowLabelData m_data = new();

    SceneObject? m_labelObj;

    public override string Caption => $"[{m_data.m_labelId} : {m_data.m_textId}]";

    protected override void OnInit() => (m_parent, m_path) = ObjectPaths.Join(m_parent, m_path);
    protected override void OnTrigger() => m_labelObj = ReelManager.Instance?.ShowLabel.GetObject(m_data, m_parent ?? Owner);

    protected override void OnFinish()
    {
        ReelManager.Instance?.ShowLabel.Remove(m_labelObj);
        m_labelObj = null;
    }

    protected override void OnStop() => OnFinish();
}
