/*
 * Starts and stops sound effects and music for script rows. DoCommand hands the row to the
 * engine's sound manager, and the commands that can hold the script ask the same manager in Wait
 * whether the sound still needs time.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Commands;

sealed class StoryCommandSe(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() =>
        m_engine.soundManager.SoundPlay(m_dataScenario, StorySetting.kSoundSe, isRestored: false);
    public override sbyte Wait() => WaitWhile(m_engine.soundManager.IsWaitSoundCommand(WaitType));
}

/// <summary>Starts music. The script never waits for music.</summary>
sealed class StoryCommandBgm(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() =>
        m_engine.soundManager.SoundPlay(m_dataScenario, StorySetting.kSoundBgm, isRestored: false);
}

class StoryCommandSeOff(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.soundManager.SoundOff(m_dataScenario);
    /// <summary>
    /// With NoWait the &amp;&amp; ends before the manager is asked about mArg1, so nothing holds
    /// the script.
    /// </summary>
    public override sbyte Wait() =>
        WaitWhile(WaitType != StorySetting.WaitType.NoWait
            && m_engine.soundManager.IsWaitSoundOffCommand(m_dataScenario.mArg1));
}

/// <summary>
/// Inherits both the stopping and the waiting, so a change to StoryCommandSeOff changes music too.
/// </summary>
sealed class StoryCommandBgmOff(StoryScenarioData row) : StoryCommandSeOff(row);

sealed class StoryCommandSeAllOff(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.soundManager.SoundAllOff(m_dataScenario);
    public override sbyte Wait() => WaitWhile(m_engine.soundManager.IsWaitSoundAllOffCommand(m_dataScenario.mArg1));
}
