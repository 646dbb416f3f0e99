/*
 * Runs the titles, the text window, the menu bar and the monologue page for script rows. DoCommand
 * fills labels or sets flags and starts the change; where a command overrides Wait, that method
 * holds the script until the animation, tap or monologue is over. StoryCommandSystem picks the
 * title animator and holds the shared steps for showing and hiding. The flags live in the UI
 * manager, so what one command sets is still there for the next.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Commands;

/// <summary>The base of commands about titles and the text window.</summary>
abstract class StoryCommandSystem(StoryScenarioData row) : StoryCommandBase(row)
{
    protected const string Subtitle = "2", PlainSubtitle = "3", Out = "Out";

    protected StoryMain Page => m_engine.storyMain;
    protected StoryUIManager Ui => m_engine.storyUIManager;
    /// <summary>
    /// Showing and taking away a title both choose by the row's label, so the two rows need
    /// matching labels; otherwise "Out" plays on the other animator.
    /// </summary>
    protected Animator TitleAnimator =>
        SubjectLabel is Subtitle or PlainSubtitle ? Page.subTitleAnimator : Page.titleAnimator;

    /// <summary>Whether the text window and the menu bar stay away when the command is done.</summary>
    protected bool KeepsUiHidden => m_dataScenario.mArg2 == Out;

    /// <summary>Brings back the text window and the menu bar.</summary>
    protected void ShowUi()
    {
        Ui.IsTextWindowRemovedByScript = false;
        Ui.menuBarIn();
        Ui.BringInEmptyWindow();
        Ui.IsMenuBarWanted = true;
        Ui.IsTextWindowWanted = true;
    }

    protected void HideUi()
    {
        Ui.IsMenuBarWanted = false;
        Ui.IsTextWindowWanted = false;
        Ui.IsTextWindowRemovedByScript = true;
        Ui.menuBarOut();
        Ui.windowOut();
    }
}

/// <summary>Shows the title of an act, or an episode's number and name.</summary>
sealed class StoryCommandTitle(StoryScenarioData row) : StoryCommandSystem(row)
{
    const float WaitTime = 2;
    float m_currentTime;
    bool m_isAnimeEnd;

    public override bool IsHistory() => true; // can the player step back to it?

    public override void DoCommand()
    {
        switch (SubjectLabel)
        {
            case Subtitle:
                Page.subTitleUILabel.Text = m_dataScenario.mText;
                string act = m_dataScenario.mArg5;
                string episode = m_dataScenario.mArg6;
                Page.txtDai01.Active = Page.txtMaku.Active = act != ""; // the words beside the act's number
                // The act's whole text goes into one sprite name, while the episode is split by
                // character: "12" gives SubNum01_1 and SubNum02_2, and "7" gives SubNum01_7 with
                // the last sprite hidden. Characters after the second are ignored.
                ShowDigit(Page.subTitleNum01UISprite, act == "" ? "" : "SubNum01_" + act);
                Page.txtDai02.Active = Page.txtWa.Active = episode != ""; // beside the episode's number
                ShowDigit(Page.subTitleNum02UISprite, episode == "" ? "" : "SubNum01_" + episode[0]);
                ShowDigit(Page.subTitleNum03UISprite, episode.Length < 2 ? "" : "SubNum02_" + episode[1]);
                // Comes after the words and digits are switched on or off, so that the table is
                // arranged for what this title shows.
                Page.subTitleUITable.Arrange();
                break;
            case PlainSubtitle:
                Page.subTitleUILabel.Text = m_dataScenario.mText;
                // The words beside the act's and the episode's number.
                SceneObject[] words = [Page.txtDai01, Page.txtMaku, Page.txtDai02, Page.txtWa];
                foreach (var word in words) word.Active = false;
                Sprite[] digits = [Page.subTitleNum01UISprite, Page.subTitleNum02UISprite, Page.subTitleNum03UISprite];
                foreach (var digit in digits) ShowDigit(digit, "");
                Page.subTitleUITable.Arrange();
                break;
            default: Page.titleUILabel.Text = m_dataScenario.mText; break;
        }
        // Read now because the callback runs later, when the flag may have changed: a title begun
        // while sound is skipped stays without its voice.
        bool isSilent = m_engine.soundManager.soundSkipFlag;
        // StoryCommandTitleOff leaves the scale at zero, so without this a later title would play
        // its animation unseen.
        TitleAnimator.Object.Scale = Vector3.One;
        // Played as Wait whatever the row says, because the automatic branch of Wait below relies
        // on WaitAllWaitAnime to learn when it has ended.
        m_engine.animationManager.Play(StorySetting.WaitType.Wait, TitleAnimator, "In", () =>
        {
            if (m_dataScenario.mVoice != "" && !isSilent)
                m_engine.soundManager.SoundPlay(m_dataScenario, StorySetting.kSoundVoice, isRestored: false);
            HideUi();
        });
    }

    static void ShowDigit(Sprite sprite, string name)
    {
        // An empty name only hides the sprite, which keeps its former picture name.
        sprite.Object.Active = name != "";
        if (name != "") sprite.Name = name;
    }

    public override sbyte Wait()
    {
        if (!IsAuto) return m_engine.animationManager.WaitTap();
        if (!m_isAnimeEnd)
        {
            // The call that finds the animation finished still returns kWait; the pause is counted
            // from the next call on.
            m_isAnimeEnd = m_engine.animationManager.WaitAllWaitAnime() == StorySetting.kNoWait;
            return StorySetting.kWait;
        }
        m_currentTime += AppTime.deltaTime;
        // Goes on only once the sum is above WaitTime: with steps of 0.5 the sums 0.5 to 2 still
        // hold, and 2.5 lets the script go on.
        if (m_currentTime <= WaitTime) return StorySetting.kWait;
        // Cleared so that the animation and the pause are waited for afresh if this same command
        // is run again.
        m_isAnimeEnd = false;
        m_currentTime = 0;
        return StorySetting.kNoWait;
    }
}

sealed class StoryCommandTitleOff(StoryScenarioData row) : StoryCommandSystem(row)
{
    public override void DoCommand() =>
        m_engine.animationManager.Play(WaitType, TitleAnimator, "Out", () =>
        {
            // Done in the callback, since shrinking the title earlier would hide its "Out"
            // animation.
            TitleAnimator.Object.Scale = Vector3.Zero;
            if (!KeepsUiHidden) ShowUi();
        });

    public override sbyte Wait() => WaitAnime();
}

/// <summary>Shows the text window, the menu bar or both.</summary>
sealed class StoryCommandUi(StoryScenarioData row) : StoryCommandSystem(row)
{
    public override void DoCommand()
    {
        switch (SubjectLabel)
        {
            case "Window":
                // The flag is cleared only when both parts are wanted. After HideUi, a "Window"
                // row leaves it set, as the menu bar isn't wanted yet; a "Menu" row then finds the
                // window wanted and clears it.
                if (Ui.IsMenuBarWanted) Ui.IsTextWindowRemovedByScript = false;
                Ui.IsTextWindowWanted = true;
                Ui.BringInEmptyWindow();
                break;
            case "Menu":
                if (Ui.IsTextWindowWanted) Ui.IsTextWindowRemovedByScript = false;
                Ui.IsMenuBarWanted = true;
                Ui.menuBarIn();
                break;
            default: ShowUi(); break;
        }
    }

    public override sbyte Wait() => m_engine.animationManager.WaitAllWaitAnime();
}

sealed class StoryCommandUiOff(StoryScenarioData row) : StoryCommandSystem(row)
{
    public override void DoCommand()
    {
        switch (SubjectLabel)
        {
            case "Window":
                Ui.IsTextWindowWanted = false;
                // Hiding either part is enough to set the flag, whereas clearing it by single rows
                // takes both.
                Ui.IsTextWindowRemovedByScript = true;
                Ui.windowOut();
                break;
            case "Menu":
                Ui.IsMenuBarWanted = false;
                Ui.IsTextWindowRemovedByScript = true;
                Ui.menuBarOut();
                break;
            default: HideUi(); break;
        }
    }

    public override sbyte Wait() => m_engine.animationManager.WaitAllWaitAnime();
}

/// <summary>Shows a line on a page of its own, without the text window.</summary>
sealed class StoryCommandMonologue(StoryScenarioData row) : StoryCommandSystem(row)
{
    public override bool IsHistory() => true; // can the player step back to it?
    public override string GetVoice() => Voice;

    public override void DoCommand()
    {
        Ui.windowOut();
        // The wish for the menu bar is left as it was; only the text window is given up.
        Ui.IsTextWindowWanted = false;
        Ui.IsTextWindowRemovedByScript = true;
        m_engine.monologueManager.StartMonologue(m_dataScenario);
    }

    public override sbyte Wait() => m_engine.monologueManager.IsWaitMonologueCommand();
}

sealed class StoryCommandMonologueEnd(StoryScenarioData row) : StoryCommandSystem(row)
{
    public override void DoCommand()
    {
        // Stays off until Wait sees the end of the monologue and turns it on again, so that method
        // must be run to its end.
        m_engine.historyManager.SetRstore(isRestoring: false); // no step back for now
        m_engine.monologueManager.EndMonologue();
    }

    public override sbyte Wait()
    {
        if (m_engine.monologueManager.IsWaitMonologueEnd()) return StorySetting.kWait;
        // Done here and not in DoCommand, so that the window and the menu bar return only after
        // the monologue has gone. An mArg2 of "Out" keeps them away.
        if (!KeepsUiHidden) ShowUi();
        m_engine.historyManager.SetRstore(isRestoring: true); // the player can step back again
        return StorySetting.kNoWait;
    }
}

/// <summary>Hides the text window and the menu bar, so that the whole stage can be seen.</summary>
sealed class StoryCommandBlossom(StoryScenarioData row) : StoryCommandSystem(row)
{
    /// <summary>
    /// Unlike HideUi, this leaves IsTextWindowRemovedByScript alone.
    /// </summary>
    public override void DoCommand()
    {
        Ui.IsMenuBarWanted = false;
        Ui.IsTextWindowWanted = false;
        Ui.menuBarOut();
        Ui.windowOut();
    }
}

sealed class StoryCommandBlossomOff(StoryScenarioData row) : StoryCommandSystem(row)
{
    /// <summary>
    /// Doesn't clear IsTextWindowRemovedByScript either, so a value set by an earlier command
    /// outlasts this one; ShowUi would reset it.
    /// </summary>
    public override void DoCommand()
    {
        Ui.IsMenuBarWanted = true;
        Ui.IsTextWindowWanted = true;
        Ui.menuBarIn();
        Ui.BringInEmptyWindow();
    }
}
