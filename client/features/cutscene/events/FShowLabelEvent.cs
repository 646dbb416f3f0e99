/*
 * Shows a label through the base class, which decides when it appears and goes; it hangs under the
 * resolved parent, or under the timeline's object when m_parent is null.
 */
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

public sealed class FShowLabelEvent : ShownEvent
{
    [Authored] public SceneObject? m_parent;
    [Authored] public string m_path = "";
    [Authored] public FShowLabelData m_data = new();

    public override string Caption => $"[{m_data.m_labelId} : {m_data.m_textId}]";

    protected override void OnInit() => (m_parent, m_path) = ObjectPaths.Resolve(m_parent, m_path);
    private protected override Appearance? CreateAppearance() =>
        ReelManager.Instance?.ShowLabel.Show(m_data, m_parent ?? Owner);
}
