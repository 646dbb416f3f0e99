/*
 * Runs what happens on the stage besides pictures and speech: prefab effects, the corner filter,
 * speed lines, a colour over the screen, tweens and vibration. An effect is looked up by its label
 * and created only if it is missing, and m_effectMain keeps it for Wait. The corner filter, the
 * speed lines and the colour are single objects that a starting and an ending command share
 * through the engine and switch on and off. Commands with a fade, a tween or an effect animation
 * hold the script only if the row asks for it.
 */
using Quorel.Features.Story.Data;
using Quorel.Features.Story.Stage;

namespace Quorel.Features.Story.Commands;

/// <summary>
/// Starts an effect on the stage. The row's voice cell lists the sounds of the effect. The effect's animation names
/// them by their place in that list.
/// </summary>
class StoryCommandEffIn(StoryScenarioData row) : StoryCommandBase(row)
{
    /// <summary>
    /// Stays null if neither the stage nor the picture table knows the label, and Wait then doesn't
    /// hold the script.
    /// </summary>
    StoryEffectMain? m_effectMain;

    /// <summary>
    /// The step in which the kinds of effect differ. Nothing follows the entrance here, so the
    /// effect stays active until a StoryCommandEffOut row hides it.
    /// </summary>
    protected virtual void AnimePlay(StoryEffectMain effect) => effect.In(action: null);

    public override void DoCommand()
    {
        var stage = m_engine.story3DMain;
        m_effectMain = m_engine.GetEffectMain(SubjectLabel);
        if (m_effectMain == null && m_dataLoader.textureDatas.TryGetValue(SubjectLabel, out var picture))
        {
            var effectObject = m_engine.GetPrefab(picture.mFileName, stage.storyContainerEffect);
            effectObject.Name = SubjectLabel;
            m_effectMain = effectObject.FindFirst<StoryEffectMain>();
            // A prefab without a StoryEffectMain isn't listed, and the command ends below without
            // an effect.
            if (m_effectMain != null) stage.storyEffectMainList.Add(m_effectMain);
        }
        if (m_effectMain == null) return;
        // Set on each run, because a reused effect may still have the sounds of another row, and
        // before AnimePlay, whose animation asks for them.
        m_effectMain.SetcueSheet(Sounds(m_dataScenario, m_dataLoader));
        // The fourth and fifth cells are about the scale here and not x and y, so PositionOn
        // doesn't fit and the position comes from the layer alone.
        m_effectMain.SetLocalScale(sideways: m_dataScenario.mArg4, upsideDown: m_dataScenario.mArg5);
        // Only the word "Off" keeps the stage bright; an empty cell darkens it.
        bool darkensStage = m_dataScenario.mArg2 != "Off";
        m_effectMain.SetFilter(darkensStage);
        m_effectMain.Object.Active = true;
        if (Layer is { } layer) m_effectMain.SetPosition(layer);
        AnimePlay(m_effectMain);
    }

    public override sbyte Wait() => WaitWhile(Waits && m_effectMain is { IsAnimePlaying: true });

    /// <summary>
    /// Gives one entry for each label, an empty one if the sound table lacks it, because the
    /// animation goes by places. If the table lacks x, "a,x,b" still gives three entries and b
    /// keeps index 2; without the empty entry it would slip to 1.
    /// </summary>
    public static SoundPlayerEffectSe.CueSheetSet[] Sounds(StoryScenarioData row, StoryDataLoader data) =>
        [.. row.mVoice.Split(',')
            .Select(label => data.soundDatas.TryGetValue(label, out var sound)
                ? new SoundPlayerEffectSe.CueSheetSet { cueName = sound.mCueName, cueSheetName = sound.mCueSheet }
                : new())];
}

/// <summary>An effect that comes and goes by itself.</summary>
sealed class StoryCommandEffInOut(StoryScenarioData row) : StoryCommandEffIn(row)
{
    protected override void AnimePlay(StoryEffectMain effect) => effect.InOut(() => effect.Object.Active = false);
}

sealed class StoryCommandEffOut(StoryScenarioData row) : StoryCommandBase(row)
{
    StoryEffectMain? m_effectMain;

    public override void DoCommand()
    {
        m_effectMain = m_engine.GetEffectMain(SubjectLabel);
        if (m_effectMain is not { } effect) return;
        effect.SetcueSheet(StoryCommandEffIn.Sounds(m_dataScenario, m_dataLoader));
        // In StoryCommandEffIn the same word in the same cell is about the darkening; here it
        // skips the closing animation.
        bool isInstant = m_dataScenario.mArg2 == "Off";
        if (isInstant) effect.Off(Hide);
        else effect.Out(Hide);

        // Uses the local effect and not the field, which another run may have replaced by the time
        // the animation ends.
        void Hide() => effect.Object.Active = false;
    }

    public override sbyte Wait() => WaitWhile(Waits && m_effectMain is { IsAnimePlaying: true });
}

/// <summary>Softens the corners of the screen, for a memory.</summary>
sealed class StoryCommandReflection(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        var stage = m_engine.story3DMain;
        // The first row creates the filter and leaves it on the stage; later rows only switch it
        // on again.
        if (stage.storyEffectCornerFilter is { } filter) filter.Active = true;
        else
            stage.storyEffectCornerFilter = m_engine.GetPrefab("Prefab/3D/StoryMain/CornerFilter",
                stage.storyContainerEffect);
    }
}

sealed class StoryCommandReflectionOff(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        if (m_engine.story3DMain.storyEffectCornerFilter is { } filter) filter.Active = false;
    }
}

sealed class StoryCommandSpeedLine(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        var stage = m_engine.story3DMain;
        var speedLines = stage.storyEffectSpeedLine ??= m_engine.GetPrefab("Prefab/3D/StoryMain/SpeedLine",
            stage.storyContainerEffect);
        speedLines.Active = true;
        // Reused speed lines were last set to "Off", so the loop has to be started anew, from its
        // beginning.
        speedLines.FindFirst<StoryEmoMain>()!.animator.Play("Loop", startProgress: 0);
    }
}

sealed class StoryCommandSpeedLineOff(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        if (m_engine.story3DMain.storyEffectSpeedLine is not { } speedLines) return;
        speedLines.FindFirst<StoryEmoMain>()!.animator.Play("Off");
        speedLines.Active = false;
    }
}

/// <summary>Covers the screen with a colour.</summary>
sealed class StoryCommandFadeIn(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        var colourFilter = m_engine.storyFilterMain;
        string givenColour = m_dataScenario.mArg2;
        // Only the length is checked. "1a2b3c" is taken, while an empty cell or "#1a2b3c", which
        // has seven characters, gives the default colour.
        string colour = givenColour.Length == 6 ? givenColour : StorySetting.kDefaultMaskColor;
        colourFilter.filterUISprite.Tint = Colour.Parse(colour).WithAlpha(0); // invisible until the fade
        colourFilter.Object.Active = true;
        colourFilter.filterBoxCollider.Enabled = true;
        m_engine.fadeManager.Fade(WaitType, StoryFadePlayer.FadeType.FadeIn, colourFilter.filterUIWidget, FadeTime);
    }

    public override sbyte Wait() => WaitFade();
}

/// <summary>Removes the colour that covers the screen.</summary>
sealed class StoryCommandFadeOut(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        var colourFilter = m_engine.storyFilterMain;
        // The old page is wiped while the colour still covers it, or its text, name and voice sign
        // would appear again as the colour fades.
        m_engine.storyMain.ClearWindowText();
        m_engine.storyMain.windowName.Active = m_engine.storyMain.VoiceSign.Active = false;
        m_engine.fadeManager.Fade(WaitType, StoryFadePlayer.FadeType.FadeOut, colourFilter.filterUIWidget,
            FadeTime, () =>
            {
                // The colour can be seen until the fade ends, so the filter and its collider are
                // switched off only then.
                colourFilter.Object.Active = false;
                colourFilter.filterBoxCollider.Enabled = false;
            });
    }

    public override sbyte Wait() => WaitFade();
}

/// <summary>Moves, turns, scales or tints something on the stage.</summary>
sealed class StoryCommandTween(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand()
    {
        if (FindTarget() is { } target) m_engine.tweenManager.play(m_dataScenario, StoryTweenManager.Get(target));
    }

    SceneObject? FindTarget()
    {
        // Actors come first, so a label that names both an actor and a picture means the actor.
        // For a picture its type decides where to look; with another type, or if it isn't found
        // there, the result is null and the row moves nothing.
        if (m_dataLoader.HasChara(SubjectLabel)) return m_engine.GetCharactor(SubjectLabel).Object;
        if (!m_dataLoader.textureDatas.TryGetValue(SubjectLabel, out var picture)) return null;
        return picture.mType switch
        {
            "Bg" or "Bg02" => m_engine.GetBgMain(picture.mLabel)?.Object,
            "Obj" => m_engine.GetObjMain(picture.mLabel)?.Object,
            "Effect" => m_engine.GetEffectMain(picture.mLabel)?.Object,
            _ => null,
        };
    }

    public override sbyte Wait() => Waits ? m_engine.tweenManager.WaitAllTween() : StorySetting.kNoWait;
}

sealed class StoryCommandVibrate(StoryScenarioData row) : StoryCommandBase(row)
{
    public override void DoCommand() => Scene.Current.Device.Vibrate();
}
