/*
 * Puts backgrounds, objects and illustrations on the story stage and takes them off again with
 * fades. The showing commands go through ShowPicture, which finds or creates the stage object, and
 * then give it a texture and fade it in. The removing commands look the object up by label and
 * deactivate it when its fade ends, so that a later row with the same label can use it again.
 * DoCommand only starts this work; Wait then holds the script for the fade or, with an
 * illustration, for a tap or the auto mode time.
 */
using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Commands;

/// <summary>The base of commands that show pictures.</summary>
abstract class StoryCommandPicture(StoryScenarioData row) : StoryCommandBase(row)
{
    /// <summary>
    /// Brings the row's picture onto the stage, still invisible. A label that was there before keeps its object.
    /// </summary>
    /// <param name="movesExisting">Whether an object that exists already moves to the place of this row.</param>
    /// <returns>Null when the picture is on the stage already, or when a table lacks it.</returns>
    protected (T StageObject, StoryTextureData Picture)? ShowPicture<T>(List<T> stageObjects, SceneObject parent,
        Func<StoryTextureData, Template?> getTemplate, bool movesExisting = false) where T : Component
    {
        // The row must name a known picture in its first cell and a known place in its third;
        // otherwise nothing is created and the caller gives up.
        if (!m_dataLoader.textureDatas.TryGetValue(SubjectLabel, out var picture) || Layer is not { } layer)
            return null;
        var stageObject = StoryEngine.GetStageObject(stageObjects, picture.mLabel);
        // Being active is what counts as being on the stage. A picture that still fades out counts
        // too, because the Off commands deactivate it only when the fade ends.
        if (stageObject is { Object.Active: true }) return null;
        if (stageObject == null)
        {
            // The template is asked for only here, so the picture's type matters just for the row
            // that creates the object. Later rows reuse it as it is.
            var newObject = AppUIManager.CreateInstance(getTemplate(picture), parent, AppSceneStoryMain.TagName);
            newObject.Name = picture.mLabel;
            newObject.Scale = Vector3.One;
            newObject.Position = PositionOn(layer);
            stageObjects.Add(stageObject = newObject.FindFirst<T>()!);
        }
        else if (movesExisting) stageObject.Object.Position = PositionOn(layer);
        StoryTweenManager.Get(stageObject.Object).ForceEndTween();
        stageObject.Object.Active = true;
        return (stageObject, picture);
    }

    /// <summary>
    /// The wait type is an argument because an illustration fades in without a wait, whatever its
    /// row says. The alpha goes to zero first, or the picture could be seen in full before the fade
    /// begins.
    /// </summary>
    protected void FadeIn(Widget sprite, Colour colour, string waitType)
    {
        sprite.Tint = colour.WithAlpha(0);
        m_engine.fadeManager.Fade(waitType, StoryFadePlayer.FadeType.FadeIn, sprite, FadeTime);
    }

    /// <summary>
    /// The call only starts the fade, so whatever makes the picture vanish belongs in onEnd and not
    /// after the call.
    /// </summary>
    protected void FadeOut(Widget sprite, Action? onEnd = null) =>
        m_engine.fadeManager.Fade(WaitType, StoryFadePlayer.FadeType.FadeOut, sprite, FadeTime, onEnd);
}

sealed class StoryCommandBg(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        var stage = m_engine.story3DMain;
        // Scripts may name a second template, which looks the same here.
        if (ShowPicture(stage.storyBgMainList, stage.storyContainerBg,
            getTemplate: picture => picture.mType == "Bg02" ? stage.storyBaseBg02 : stage.storyBaseBg)
            is not var (background, picture))
            return;
        // SetTextrue takes no argument, so the path has to be set before it.
        background.BgPath = picture.mFileName;
        background.SetTextrue();
        // This cell holds text here, not a type: the lines for the departures board.
        string boardLines = picture.mFileType;
        background.WriteDeparturesBoard(boardLines);
        FadeIn(background.spriteRenderer, Colour.White, WaitType);
    }

    public override sbyte Wait() => WaitFade();
}

sealed class StoryCommandBgOff(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (m_engine.GetBgMain(SubjectLabel) is { } background)
            FadeOut(background.spriteRenderer, () =>
            {
                background.Release();
                background.Object.Active = false;
            });
    }

    public override sbyte Wait() => WaitFade();
}

sealed class StoryCommandObj(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        // Unlike a background, an object that exists but is hidden moves to the place of this row,
        // so the same label can come back elsewhere.
        var stage = m_engine.story3DMain;
        if (ShowPicture(stage.storyObjMainList, stage.storyContainerObj,
            picture => picture.mType == "Obj02" ? stage.storyBaseObj02 : stage.storyBaseObj, movesExisting: true)
            is not var (stageObject, picture))
            return;
        stageObject.spriteTexture.Texture = m_engine.GetTexture(picture.mFileName);
        FadeIn(stageObject.spriteRenderer, Colour.White, WaitType);
    }

    public override sbyte Wait() => WaitFade();
}

sealed class StoryCommandObjOff(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (m_engine.GetObjMain(SubjectLabel) is { } stageObject)
            FadeOut(stageObject.spriteRenderer, () => stageObject.Object.Active = false);
    }

    public override sbyte Wait() => WaitFade();
}

/// <summary>Shows a picture over everything, which stays until a tap.</summary>
sealed class StoryCommandStill(StoryScenarioData row) : StoryCommandPicture(row)
{
    float m_waitdeltaTime;

    public override void DoCommand()
    {
        // The command can run again, and the time of an earlier run must not shorten this one.
        m_waitdeltaTime = 0;
        var stage = m_engine.story3DMain;
        if (ShowPicture(stage.storyIllustMainList, stage.storyContainerObj, _ => stage.storyBaseIllust)
            is not var (illustration, picture))
            return;
        illustration.spriteTexture.Texture = m_engine.GetTexture(picture.mFileName);
        // The new picture is active already, so the search has to leave it out. The result is null
        // if no other illustration is showing.
        var previousPicture = stage.storyIllustMainList.Find(other => other != illustration && other.Object.Active);
        illustration.WriteDeparturesBoard(lines: picture.mFileType, previousPicture);
        FadeIn(illustration.spriteRenderer, Colour.White, StorySetting.WaitType.NoWait);
        FadeIn(illustration.spriteRendererFilter, Colour.Black, StorySetting.WaitType.NoWait);
        // Set in auto mode too: if the player leaves auto mode while the picture shows, Wait turns
        // to the input manager, which then already waits for a tap.
        m_engine.inputManager.setStatusWait(); // for a tap
    }

    public override sbyte Wait()
    {
        // By hand the tap decides. In auto mode only the time counts, and it grows only in frames
        // that are spent in auto mode.
        if (!IsAuto) return WaitWhile(m_engine.inputManager.IsWaitInputCommand());
        m_waitdeltaTime += AppTime.deltaTime;
        return WaitWhile(m_waitdeltaTime < StorySetting.kAutoWaitTime);
    }
}

sealed class StoryCommandStillOff(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (m_engine.GetIllustMain(SubjectLabel) is not { } illustration) return;
        // The wait for a tap must end before the fade: after it the next picture may wait for a tap of its own already.
        m_engine.inputManager.setStatusNone(); // no longer waits for a tap
        FadeOut(illustration.spriteRendererFilter);
        FadeOut(illustration.spriteRenderer, () => illustration.Object.Active = false);
    }

    public override sbyte Wait() => WaitFade();
}
