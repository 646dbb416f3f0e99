/*
 * Ties things borrowed from a service to the length of an event. On trigger the base class asks
 * the subclass for an Appearance and gives it to its AppearancePlayer, which plays the enter, stay
 * and leave states and returns the object to its service. Subclasses only choose the service and
 * settle the objects their data refers to.
 */
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Services;

namespace Quorel.Features.Cutscene.Events;

/// <summary>Shows something on the stage as long as the event lasts, but not when the sequence is skipped.</summary>
public abstract class ShownEvent : ReelEvent
{
    readonly AppearancePlayer m_appearancePlayer = new();

    private protected abstract Appearance? CreateAppearance();

    protected override void OnTrigger()
    {
        // The check comes before CreateAppearance, so that a skipped event takes nothing from a
        // pool.
        if (Sequence.Speed != ReelSequence.SkipSpeed) m_appearancePlayer.Begin(CreateAppearance());
    }

    protected override void OnUpdate(float seconds) => m_appearancePlayer.playSync(seconds);

    protected override void OnFinish()
    {
        // End would leave the object on stage until its leave state has played; when skipping, it
        // is returned at once.
        if (Sequence.Speed == ReelSequence.SkipSpeed) m_appearancePlayer.EndAtOnce();
        else m_appearancePlayer.End();
    }

    protected override void OnPause() => m_appearancePlayer.Pause();
    protected override void OnStop() => m_appearancePlayer.EndAtOnce();
}

/// <summary>Shows a speech balloon.</summary>
public sealed class FMessageEvent : ShownEvent
{
    [Authored] public FMessageData m_data = new();

    public override string Caption => $"{m_data.m_messageId}";

    protected override void OnInit() =>
        (m_data.m_otherObj, m_data.m_otherPath) = ObjectPaths.Resolve(m_data.m_otherObj, m_data.m_otherPath);
    private protected override Appearance? CreateAppearance() => ReelManager.Instance?.Message.Show(m_data);
}

/// <summary>Shows a sign over a figure's head.</summary>
public sealed class FEmotionIconEvent : ShownEvent
{
    [Authored] public FEmotionIconData m_data = new();

    public override string Caption => m_data.m_type.ToString();

    protected override void OnInit() =>
        (m_data.m_otherObj, m_data.m_otherPath) = ObjectPaths.Resolve(m_data.m_otherObj, m_data.m_otherPath);
    /// <summary>
    /// Show gives null when the figure or sign is missing; the player then has nothing to play, and
    /// later calls do nothing.
    /// </summary>
    private protected override Appearance? CreateAppearance() => ReelManager.Instance?.EmoIcon.Show(m_data);
}

/// <summary>Shows a line of a song while it is sung.</summary>
public sealed class FSongWordsEvent : ShownEvent
{
    [Authored] public FSongWordsData m_data = new();

    public override string Caption => $"{m_data.m_wordsId}";

    private protected override Appearance? CreateAppearance() => ReelManager.Instance?.SongWords.Show(m_data);
}
