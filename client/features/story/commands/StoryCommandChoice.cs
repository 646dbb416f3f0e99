/*
 * Steers the way through the script with labels, jumps, timed waits, choices and the ends of an
 * episode. Each choice row adds one button and doesn't wait, so the buttons gather until
 * StorycommandChoiceEnd shows the question and holds the script. A tap on a button stores the
 * answer, requests the jump to the row's label and clears the choice status that the buttons
 * share. The end commands stop the sounds, and those with a panel also wait for it.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Commands;

sealed class StoryCommandScenarioLabel(StoryScenarioData row) : StoryCommandBase(row)
{
    /// <summary>
    /// Cuts off the first character just as JumpTarget does, so a jump to "*cafe" finds the row
    /// "*cafe": both give "cafe". The cell must not be empty, or the cut throws.
    /// </summary>
    public override string? GetScenarioLabel() => m_dataScenario.mCommand[1..];
    public override void DoCommand() { }
}

sealed class StoryCommandJump(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.scenarioPlayer.JumpScenarioLabel(JumpTarget);
}

/// <summary>Waits a number of half seconds, which no tap shortens.</summary>
sealed class StoryCommandWait(StoryScenarioData row) : StoryCommandBase(row)
{
    float m_waitTime, m_waitdeltaTime;

    public override void DoCommand()
    {
        const float secondsPerUnit = 0.5f;
        // A cell of "3" gives 1.5 seconds. An empty or unreadable cell gives 0, and then the first
        // Wait lets the script go on.
        m_waitTime = ParseNumber(m_dataScenario.mArg6) * secondsPerUnit;
        m_waitdeltaTime = 0;
    }

    public override sbyte Wait()
    {
        m_waitdeltaTime += AppTime.deltaTime;
        return WaitWhile(m_waitdeltaTime < m_waitTime);
    }
}

/// <summary>One button of a choice.</summary>
sealed class StoryCommandChoice(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        m_engine.choiceManager.setSelectionStatusWaitInupt();
        var page = m_engine.storyMain;
        page.choiceBtn.Active = false;
        // The page's own button is only the template. It stays hidden, and each copy is made
        // visible by itself.
        var button = Template.Of(page.choiceBtn).Copy(page.choiceBase, NewPlace.OfParent, page.choiceBase.Layer);
        button.Scale = Vector3.One;
        button.Active = true;
        string answer = m_dataScenario.mText;
        button.Name = answer;
        var choice = button.FindFirst<StoryChoiceMain>()!;
        m_engine.choiceList.Add(choice);
        // A known place wins here, and the row's own x and y, from its fifth and sixth cells,
        // count only without one. PositionOn does the reverse and reads other cells.
        button.Position = Layer is { } layer
            ? new(x: ParseNumber(layer.mX), y: ParseNumber(layer.mY), z: ParseNumber(layer.mZ))
            : new(x: ParseNumber(m_dataScenario.mArg5), y: ParseNumber(m_dataScenario.mArg6), z: 0);
        choice.choiesUILabel.Text = answer;
        if (m_dataScenario.mArg7 != "") choice.choiesUILabel.FontSize = ParseNumber(m_dataScenario.mArg7);
        // Belongs to this button alone and stops a second tap on it. Taps on the other buttons are
        // stopped by the status that they share.
        bool isChosen = false;
        AppClickSoundEventClick.Get(choice.choies).Click += _ =>
        {
            // When two buttons are tapped at once, the first one counts.
            if (isChosen || m_engine.choiceManager.choiceStatus != StoryChoiceManager.ChoiceStatus._kWaitInput) return;
            isChosen = true;
            m_engine.choiceManager.Answer = answer;
            m_engine.scenarioPlayer.JumpScenarioLabel(JumpTarget);
            m_engine.choiceManager.setChoiceStatusClear();
        };
    }
}

sealed class StorycommandChoiceEnd(StoryScenarioData row) : StoryCommandSystem(row)
{
    public override void DoCommand()
    {
        HideUi();
        m_engine.choiceManager.SetSelectionEnd(uiAfterChoice: m_dataScenario.mArg2);
        m_engine.choiceManager.ShowQuestion();
        Page.choiceAnimator.Restart("In");
    }

    public override sbyte Wait() => m_engine.choiceManager.IsWaitChoiceCommand();
}

/// <summary>An end of the script: sounds stop, and a panel says how the story goes on.</summary>
abstract class StoryCommandEnd(StoryScenarioData row) : StoryCommandBase(row)
{
    protected void EndEpisode()
    {
        m_engine.onEndPanel();
        m_engine.storyUIManager.menuBarOut();
        // Goes over a copy, because a sound that leaves currentCueList when it stops would
        // otherwise disturb the loop.
        foreach (var sound in m_engine.currentCueList.Values.ToArray()) sound.soundStop();
    }

    protected void Show<T>(string path, Func<T, Animator> getAnimator) where T : Component
    {
        EndEpisode();
        m_engine.storyUIManager.windowOut();
        var panel = AppUIManager.CreateInstancePanel(path, AppSceneStoryMain.TagName).FindFirst<T>()!;
        m_engine.animationManager.Play(StorySetting.WaitType.Wait, getAnimator(panel), "In");
    }

    protected sbyte WaitForPanel() =>
        IsAuto ? m_engine.animationManager.WaitAllWaitAnime() : m_engine.animationManager.WaitTap();
}

sealed class StoryCommandStoryClear(StoryScenarioData row) : StoryCommandEnd(row)
{
    public override void DoCommand() =>
        Show<StoryClearMain>("Prefab/UI/StoryMain/StoryMain_Clear", static panel => panel.storyClear);
    public override sbyte Wait() => WaitForPanel();
}

sealed class StoryCommandStoryContinue(StoryScenarioData row) : StoryCommandEnd(row)
{
    /// <summary>
    /// Set while DoCommand runs, since Show calls the function it is given before it returns. Wait
    /// relies on that and must not be asked earlier.
    /// </summary>
    StoryContinueMain m_panel = null!;

    public override void DoCommand() => Show<StoryContinueMain>("Prefab/UI/StoryMain/StoryMain_Continue", panel =>
    {
        m_panel = panel;
        return panel.storyContinue;
    });

    public override sbyte Wait()
    {
        // A player who doesn't tear the ticket himself sees how it tears when he taps to go on.
        if (WaitForPanel() == StorySetting.kNoWait) m_panel.TearTicket();
        // Only IsOver ends the command, not the tap. TearTicket can therefore be called again in
        // each frame until then, and has to bear that.
        return m_panel.IsOver ? StorySetting.kNoWait : StorySetting.kWait;
    }
}

/// <summary>
/// Ends without a panel, so nothing holds the script here. A new kind of end must also be added to
/// EndsEpisode in StoryCommandBase, which lists the types one by one and doesn't look at
/// StoryCommandEnd.
/// </summary>
sealed class StoryCommandStoryEnd(StoryScenarioData row) : StoryCommandEnd(row)
{
    public override void DoCommand() => EndEpisode();
}
