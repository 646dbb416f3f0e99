/*
 * Brings actors on stage, lets them speak, changes their looks and sends them off, and types the
 * pages of the script into the window. The speaking commands send text and voices in DoCommand;
 * Wait then holds the script until the typing, the sounds and, in auto mode, a reading time are
 * over. StoryCommandPage has that wait for pages that may have a voice, while StoryCommandText has
 * a simpler one of its own. The other commands act on the figure that the engine returns for the
 * label, and wait at most for a fade or an animation.
 */
using Quorel.Features.Story.Data;
using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story.Commands;

/// <summary>Types a page into the window, if the row has a text.</summary>
abstract class StoryCommandTyped(StoryScenarioData row) : StoryCommandBase(row)
{
    public override bool IsHistory() => m_dataScenario.mText != ""; // can the player step back to it?

    /// <summary>
    /// Without auto mode no reading time holds a typed page any more, so the text manager has to
    /// hold it until the tap. A row without a text has nothing to hold.
    /// </summary>
    public override void WaitForTap()
    {
        if (m_dataScenario.mText != "") m_engine.textManager.WaitForTap();
    }
}

/// <summary>A spoken page. In auto mode it stays a while after its voices, or after its last letter.</summary>
abstract class StoryCommandPage(StoryScenarioData row) : StoryCommandTyped(row)
{
    List<StorySoundPlayer> m_soundPlayerList = [];
    /// <summary>
    /// Speak picks the limit by whether the row has a voice. WaitPage adds to the time only after
    /// typing and sounds are over.
    /// </summary>
    float m_waitdeltaTime, m_autoWaitTime = StorySetting.kAutoWaitTime;

    public override string GetVoice() => Voice;

    /// <summary>
    /// Needed at the start of each DoCommand, because a command that runs again would otherwise
    /// begin with its reading time used up.
    /// </summary>
    protected void ResetWaitTime() => m_waitdeltaTime = 0;

    protected void Speak(bool stopOthers)
    {
        if (m_dataScenario.mVoice == "")
        {
            m_autoWaitTime = StorySetting.kAutoWaitTimeText;
            m_engine.storyUIManager.HideVoiceSign();
            return;
        }
        m_autoWaitTime = StorySetting.kAutoWaitTime;
        if (stopOthers) m_engine.soundManager.voiceAllOff();
        m_soundPlayerList =
            m_engine.soundManager.SoundPlay(m_dataScenario, StorySetting.kSoundVoice, isRestored: false);
        m_engine.storyUIManager.ShowVoiceSign();
    }

    /// <summary>
    /// Asks in turn what still holds the page, and the first thing that is busy answers, so the
    /// reading time can't run during typing or voices. By hand the page ends once the text manager
    /// and the sounds of the row's wait type are done, and voices that still speak are cut off.
    /// </summary>
    protected sbyte WaitPage()
    {
        const string waitForSounds = "Wait";
        if (m_engine.textManager.IsWaitTextCommand != StorySetting.kNoWait) return StorySetting.kWait;
        if (m_engine.soundManager.IsWaitSoundCommand(WaitType)) return StorySetting.kWait;
        if (!IsAuto)
        {
            foreach (var voice in m_soundPlayerList) voice.soundStop();
            m_soundPlayerList = [];
            return StorySetting.kNoWait;
        }
        // The voices may have started under another wait type, so they get the one that the next
        // check asks about. Otherwise auto mode could turn the page while they speak.
        foreach (var voice in m_soundPlayerList) voice.setWaitType(waitForSounds);
        if (m_engine.soundManager.IsWaitSoundCommand(waitForSounds)) return StorySetting.kWait;
        if (m_dataScenario.mText == "") return StorySetting.kNoWait;
        m_waitdeltaTime += AppTime.deltaTime;
        return WaitWhile(m_waitdeltaTime < m_autoWaitTime);
    }
}

/// <summary>An actor comes on stage, or says something, or both.</summary>
sealed class StoryCommandCharacter(StoryScenarioData row) : StoryCommandPage(row)
{
    public override void DoCommand()
    {
        ResetWaitTime();
        // An entrance needs a known actor and a known place. Any other row leaves the stage alone
        // and only speaks.
        if (m_dataLoader.charaDatas.TryGetValue(SubjectLabel, out var person) && Layer is { } layer)
            Enter(person, layer);
        if (m_dataScenario.mText != "") m_engine.textManager.SendText(m_dataScenario);
        Speak(stopOthers: true);
    }

    void Enter(StoryCharaData person, StoryLayerData layer)
    {
        var figure = m_engine.GetCharactor(SubjectLabel);
        // A running fade ends first, so that the check of Active below sees the state it leaves
        // behind and not one halfway.
        if (StoryFadePlayer.Get(figure.spriteRenderer.Object) is { isPlaying: true } fade)
        {
            StoryEngine.Log("フェード中強制停止", "yellow");
            fade.ForceEndFade();
        }
        // An actor who is on stage already keeps place and face; the row's place counts only for
        // an entrance.
        if (figure.Object.Active) return;
        // A tween that still ran could move the figure away from the position that Init gives it.
        StoryTweenManager.Get(figure.Object).ForceEndTween();
        figure.Init(person.mFileName, person.mFaceFileName, PositionOn(layer));
        figure.Object.Active = true;
        figure.FadeIn(WaitType, FadeTime);
    }

    /// <summary>
    /// WaitPage isn't asked during the fade, so the entrance uses up none of the reading time.
    /// </summary>
    public override sbyte Wait() => WaitFade() != StorySetting.kNoWait ? StorySetting.kWait : WaitPage();
}

/// <summary>Several actors say the same. The row's third to sixth cells name them.</summary>
sealed class StoryCommandSynchro(StoryScenarioData row) : StoryCommandPage(row)
{
    public override void DoCommand()
    {
        ResetWaitTime();
        if (m_dataScenario.mText == "") return;
        m_engine.textManager.SendText(m_dataScenario);
        // A cell can hold several names: "a,b", "c" and two empty cells give a, b and c. Names
        // aren't trimmed, so a blank after a comma becomes part of the name. Layer, PositionOn and
        // FadeTime read these same cells, so they can't be used in this command.
        foreach (string names in (string[])[m_dataScenario.mArg3,
            m_dataScenario.mArg4, m_dataScenario.mArg5, m_dataScenario.mArg6])
            foreach (string name in names.Split(',', StringSplitOptions.RemoveEmptyEntries))
                m_engine.GetCharactor(name).SetGreyedOut(isGreyedOut: false, isForBareStage: false);
        Speak(stopOthers: false);
    }

    public override sbyte Wait() => WaitPage();
}

/// <summary>
/// A line of the narrator or the player, without a voice. The script waits while the player has hidden the window.
/// </summary>
sealed class StoryCommandText(StoryScenarioData row) : StoryCommandTyped(row)
{
    float m_waitdeltaTime;

    public override void DoCommand()
    {
        m_waitdeltaTime = 0;
        if (m_dataScenario.mText != "") m_engine.textManager.SendText(m_dataScenario);
        m_engine.storyUIManager.HideVoiceSign();
    }

    public override sbyte Wait()
    {
        // A hidden window holds the script by hand and in auto mode alike, and the reading time
        // stands still meanwhile.
        if (m_engine.textManager.IsWaitTextCommand != StorySetting.kNoWait || !m_engine.storyUIManager.isWindow)
            return StorySetting.kWait;
        if (!IsAuto || m_dataScenario.mText == "") return StorySetting.kNoWait;
        m_waitdeltaTime += AppTime.deltaTime;
        return WaitWhile(m_waitdeltaTime < StorySetting.kAutoWaitTimeText);
    }
}

sealed class StoryCommandCharacterOff(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        var figure = m_engine.GetCharactor(SubjectLabel);
        // An actor who isn't on stage has no fade to wait for, so the row itself is set to NoWait.
        // The row keeps that change, so later runs don't wait either.
        if (figure.Object.Active) figure.FadeOut(WaitType, FadeTime);
        else m_dataScenario.mPageCtrl = StorySetting.WaitType.NoWait;
    }

    public override sbyte Wait() => WaitFade();
}

sealed class StoryCommandFace(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        // An empty cell leaves the face as it is. A cell that isn't a number gives the ordinary
        // face, and a fraction is cut off: "2.7" gives face 2.
        string faceNumber = m_dataScenario.mArg2;
        if (m_dataLoader.HasChara(SubjectLabel) && faceNumber != "")
            m_engine.GetCharactor(SubjectLabel).SetFace((int)ParseNumber(faceNumber, StoryChrMain.OrdinaryFace));
    }
}

sealed class StoryCommandFaceOff(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        if (m_dataLoader.HasChara(SubjectLabel)) m_engine.GetCharactor(SubjectLabel).SetFace(StoryChrMain.OrdinaryFace);
    }
}

/// <summary>Shows a mark beside an actor's head.</summary>
sealed class StoryCommandEmotion(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        string markNumber = m_dataScenario.mArg2;
        if (markNumber != "")
            m_engine.GetCharactor(SubjectLabel).PlayEmotion(WaitType, (int)ParseNumber(markNumber),
                isOnRightSide: m_dataScenario.mArg3 == StorySetting.ArgsEmotionRight,
                isMirroredBack: m_dataScenario.mArg4 == StorySetting.ArgsEmotionReverse);
    }

    public override sbyte Wait() => WaitAnime();
}

sealed class StoryCommandEmotionOff(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => m_engine.GetCharactor(SubjectLabel).StopEmotion();
}

sealed class StoryCommandAnime(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        if (!m_dataLoader.HasChara(SubjectLabel)) return;
        // Translates the word of the script into the name of an animation. For an unknown word the
        // name is null, and nothing plays.
        string? name = m_dataScenario.mArg2 switch
        {
            StorySetting.AnimeCommand.Jump01 => StorySetting.AnimeCommand.Jump01_animeName,
            StorySetting.AnimeCommand.Jump02 => StorySetting.AnimeCommand.Jump02_animeName,
            StorySetting.AnimeCommand.Jump03 => StorySetting.AnimeCommand.Jump03_animeName,
            _ => null,
        };
        if (name != null) m_engine.GetCharactor(SubjectLabel).PlayJump(WaitType, name);
    }

    public override sbyte Wait() => WaitAnime();
}

sealed class StoryCommandAnimeOff(StoryScenarioData row) : StoryCommandBase(row)
{
    /// <summary>
    /// The row has no effect, and the inherited Wait lets the script go on.
    /// </summary>
    public override void DoCommand() { }
}
