/*
 * Plays the scenes on a phone, in a messenger and a photo feed, by handing rows to the engine's
 * zoreManager and duzurManager. DoCommand gives the row to its manager, and Wait passes on the
 * manager's answer, unless the row is one that goes on at once. Commands based on
 * StoryCommandPause stay a little longer in auto mode after their manager is done.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Commands;

/// <summary>Opens the messenger, which the story calls the Bottle.</summary>
sealed class StoryCommandZoreStart(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.zoreManager.ZoreStart(m_dataScenario);
    public override sbyte Wait() =>
        m_dataScenario.IsInstant() ? StorySetting.kNoWait : m_engine.zoreManager.IsWaitZoreStart();
}

sealed class StoryCommandZoreEnd(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.zoreManager.ZoreEnd(m_dataScenario);
    public override sbyte Wait() =>
        m_dataScenario.IsInstant() ? StorySetting.kNoWait : m_engine.zoreManager.IsWaitZoreEnd();
}

/// <summary>Shows a message or a stamp in the messenger.</summary>
sealed class StoryCommandZore(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        // Undoes what StoryCommandZoreOn has set, before the new item is added, so that the list
        // doesn't stay at the older message.
        m_engine.storyZoreMain.StaysWhereScrolled = false;
        m_engine.zoreManager.SetZoreItem(m_dataScenario);
    }

    public override sbyte Wait() =>
        m_dataScenario.IsInstant() ? StorySetting.kNoWait : m_engine.zoreManager.IsWaitZore();
    public override bool IsHistory() => !m_dataScenario.IsInstant(); // can the player step back to it?
}

sealed class StoryCommandZoreRead(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.zoreManager.SetRead(m_dataScenario);
    /// <summary>
    /// Asks the manager even if the row is instant, unlike the other messenger commands.
    /// </summary>
    public override sbyte Wait() => m_engine.zoreManager.IsWaitZoreRead();
}

/// <summary>Scrolls back to a message.</summary>
sealed class StoryCommandZoreOn(StoryScenarioData row) : StoryCommandPause(row), IStartsAfterBack
{
    /// <summary>
    /// A plain start counts as one without a step back; a caller that knows of a step back has to
    /// use the overload.
    /// </summary>
    public override void DoCommand() => DoCommand(hasSteppedBack: false);

    public void DoCommand(bool hasSteppedBack)
    {
        // Set before the scrolling starts, and it stays set after this command, until the next
        // StoryCommandZore row.
        m_engine.storyZoreMain.StaysWhereScrolled = true;
        m_engine.zoreManager.ScrollToMessage(m_dataScenario, isRestoring: false, hasSteppedBack);
    }

    /// <summary>
    /// Once auto mode is off, StayInAutoMode no longer holds the row, so the manager has to wait
    /// for the tap.
    /// </summary>
    public override void WaitForTap() => m_engine.zoreManager.WaitForTap();
    public override sbyte Wait() =>
        m_dataScenario.IsInstant() ? StorySetting.kNoWait : StayInAutoMode(m_engine.zoreManager.IsWaitZore());
    public override bool IsHistory() => !m_dataScenario.IsInstant(); // can the player step back to it?
}

/// <summary>Opens the photo feed, which the story calls the Porthole.</summary>
sealed class StoryCommandDuzurStart(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.duzurManager.DuzurStart(m_dataScenario);
    public override sbyte Wait() =>
        m_dataScenario.IsInstant() ? StorySetting.kNoWait : m_engine.duzurManager.IsWaitDuzurMain();
}

sealed class StoryCommandDuzurEnd(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.duzurManager.DuzurEnd(m_dataScenario);
    public override sbyte Wait() => m_engine.duzurManager.IsWaitDuzurMain();
}

sealed class StoryCommandDuzur(StoryScenarioData row) : StoryCommandPause(row)
{
    public override void DoCommand() => m_engine.duzurManager.SetDuzur(m_dataScenario);
    public override void WaitForTap() => m_engine.duzurManager.WaitForTap();
    /// <summary>
    /// Goes by the page cell and not by IsInstant: only NoWait lets the script go on at once.
    /// IsHistory makes the same test, so the two should change together.
    /// </summary>
    public override sbyte Wait() =>
        WaitType == StorySetting.WaitType.NoWait
            ? StorySetting.kNoWait
            : StayInAutoMode(m_engine.duzurManager.IsWaitDuzurCommand());
    public override bool IsHistory() => WaitType != StorySetting.WaitType.NoWait; // can the player step back to it?
}

/// <summary>Scrolls back to a photo.</summary>
sealed class StoryCommandDuzurOn(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.duzurManager.SetCenter(m_dataScenario); // scrolls to the photo
    /// <summary>
    /// There is no extra pause here: in auto mode the script goes on as soon as the manager is
    /// done.
    /// </summary>
    public override sbyte Wait() => m_engine.duzurManager.IsWaitDuzurCommand();
    public override bool IsHistory() => true; // can the player step back to it?
}

/// <summary>A command whose result stays for a while in auto mode.</summary>
abstract class StoryCommandPause(StoryScenarioData row) : StoryCommandBase(row)
{
    const float WaitTime = 2;

    float m_currentTime;

    /// <summary>
    /// Passes on the manager's answer while it is busy, and only then counts the pause, so a slow
    /// animation doesn't shorten it. With frames of 0.5 seconds the fourth frame reaches 2.0, which
    /// still waits, and the fifth reaches 2.5 and ends the pause. By hand there is no pause.
    /// </summary>
    protected sbyte StayInAutoMode(sbyte waitResult)
    {
        if (waitResult != StorySetting.kNoWait) return waitResult;
        if (m_engine.scenarioPlayer.isAuto)
        {
            m_currentTime += AppTime.deltaTime;
            if (m_currentTime <= WaitTime) return StorySetting.kWait;
        }
        // Cleared on the way out, because no DoCommand here resets it and the next run has to
        // count from zero.
        m_currentTime = 0;
        return StorySetting.kNoWait;
    }
}
