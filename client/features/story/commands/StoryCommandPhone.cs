namespace Quorel.Features.Story.Commands;

/// <summary>Opens the messenger, or closes it.</summary>
sealed class StoryCommandZoreStart(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.zoreManager.Open(m_dataScenario);
    public override sbyte Wait() => Not(m_dataScenario.mArg4 != "Off" && m_engine.zoreManager.IsMoving);
}

sealed class StoryCommandZoreEnd(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.zoreManager.Close(m_dataScenario);
    public override sbyte Wait() => Not(m_dataScenario.mArg4 != "Off" && m_engine.zoreManager.IsMoving);
}

/// <summary>A message or a stamp.</summary>
sealed class StoryCommandZore(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.zoreManager.Add(m_dataScenario, "Stamp", m_dataScenario.mArg3);
    public override sbyte Wait() => m_dataScenario.mArg4 == "Off" ? StorySetting.kNoWait : m_engine.zoreManager.Wait();
    public override bool IsHistory() => m_dataScenario.mArg4 != "Off";
}

sealed class StoryCommandZoreRead(StoryScenarioData row) : StoryCommandBase(row)
{
    const float Pause = 0.5f;

    public override void DoCommand() => m_engine.zoreManager.MarkRead(m_dataScenario.mArg1, m_dataScenario.mArg2, Number(m_dataScenario.mArg6, Pause));
    public override sbyte Wait() => Not(m_engine.zoreManager.IsMarking);
}

/// <summary>Leads back to a message.</summary>
sealed class StoryCommandZoreOn(StoryScenarioData row) : StoryCommandBase(row), IStartsAfterBack
{
    public override void DoCommand() => DoCommand(false);
    public void DoCommand(bool isBack) => m_engine.zoreManager.Seek(m_dataScenario.mArg1, isBack || m_dataScenario.mArg4 == "Off");
    public override sbyte Wait() => m_dataScenario.mArg4 == "Off" ? StorySetting.kNoWait : m_engine.zoreManager.Wait();
    public override bool IsHistory() => m_dataScenario.mArg4 != "Off";
}

/// <summary>Opens the photo feed, or closes it.</summary>
sealed class StoryCommandDuzurStart(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.duzurManager.Open(m_dataScenario);
    public override sbyte Wait() => Not(m_dataScenario.mArg4 != "Off" && m_engine.duzurManager.IsMoving);
}

sealed class StoryCommandDuzurEnd(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.duzurManager.Close(m_dataScenario);
    public override sbyte Wait() => Not(m_engine.duzurManager.IsMoving);
}

sealed class StoryCommandDuzur(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.duzurManager.Add(m_dataScenario, "Duzur", m_dataScenario.mArg2);
    public override sbyte Wait() => m_dataScenario.mPageCtrl == StorySetting.WaitType.NoWait ? StorySetting.kNoWait : m_engine.duzurManager.Wait();
    public override bool IsHistory() => m_dataScenario.mPageCtrl != StorySetting.WaitType.NoWait;
}

/// <summary>Leads back to a photo.</summary>
sealed class StoryCommandDuzurOn(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.duzurManager.Seek(m_dataScenario.mArg1, m_dataScenario.mArg2 == "Off");
    public override sbyte Wait() => m_engine.duzurManager.Wait();
    public override bool IsHistory() => true;
}
