/*
 * Takes a narration script from the manager on trigger, advances its animation by the time between
 * updates, and hands it back through Reset, whether the event finishes or is stopped.
 */
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Shows a text of the narrator.</summary>
public sealed class FNarrationEvent : ReelEvent
{
    [Authored] public FNarrationData m_data = new();

    NarrationScript? m_script;
    float m_prevTime;

    public override string Caption => $"{m_data.m_narrationId}";

    protected override void OnTrigger()
    {
        m_script = ReelManager.Instance?.Narration.GetScript(m_data);
        m_prevTime = 0;
    }

    protected override void OnUpdate(float seconds)
    {
        // UpdateAnimation gets a step, not the total: updates at 0.5 and 0.8 seconds pass on 0.5
        // and 0.3.
        m_script.LiveOrNull()?.UpdateAnimation(seconds - m_prevTime);
        m_prevTime = seconds;
    }

    protected override void OnPause() => m_script.LiveOrNull()?.Pause();
    protected override void OnResume() => m_script.LiveOrNull()?.Resume();
    protected override void OnFinish() => ReelManager.Instance?.Narration.Reset(m_script);
    protected override void OnStop() => OnFinish();
}
