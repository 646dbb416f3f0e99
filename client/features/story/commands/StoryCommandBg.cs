namespace Quorel.Features.Story.Commands;

/// <summary>What the commands that show pictures have in common.</summary>
abstract class StoryCommandPicture(StoryScenarioData row) : StoryCommandBase(row)
{
    protected bool Find(out StoryTextureData picture, out StoryLayerData layer)
    {
        bool found = m_dataLoader.textureDatas.TryGetValue(m_dataScenario.mArg1, out picture!);
        return m_dataLoader.layerDatas.TryGetValue(m_dataScenario.mArg3, out layer!) && found;
    }

    protected T Make<T>(Template? template, SceneObject under, StoryTextureData picture, StoryLayerData layer, List<T> list) where T : Component
    {
        var thing = AppUIManager.CreateInstance(template, under, AppSceneStoryMain.TagName);
        (thing.Name, thing.Size, thing.Place, thing.Active) = (picture.mLabel, Vector3.One, PlaceOn(layer), false);
        var made = thing.First<T>()!;
        list.Add(made);
        return made;
    }

    protected void FadeIn(Widget sprite, string waitType)
    {
        sprite.Alpha = 0;
        m_engine.fadeManager.Fade(waitType, StoryFadePlayer.FadeType.FadeIn, sprite, FadeTime);
    }

    protected void FadeOut(Widget sprite, Action? end = null) =>
        m_engine.fadeManager.Fade(m_dataScenario.mPageCtrl, StoryFadePlayer.FadeType.FadeOut, sprite, FadeTime, end);
}

sealed class StoryCommandBg(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (!Find(out var picture, out var layer)) return;
        var stage = m_engine.story3DMain;
        var place = m_engine.GetBgMain(picture.mLabel);
        if (place is { Object.Active: true }) return;
        if (place == null)
        {
            place = Make(picture.mType == "Bg02" ? stage.storyBaseBg02 : stage.storyBaseBg, stage.storyContainerBg, picture, layer, stage.storyBgMainList);
            place.BgPath = picture.mFileName;
        }
        place.SetTextrue();
        StoryTweenManager.Get(place.Object).ForceEndTween();
        place.spriteRenderer.Tint = Colour.White;
        place.Object.Active = true;
        FadeIn(place.spriteRenderer, m_dataScenario.mPageCtrl);
    }

    public override sbyte Wait() => WaitFade();
}

sealed class StoryCommandBgOff(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (m_engine.GetBgMain(m_dataScenario.mArg1) is { } place)
            FadeOut(place.spriteRenderer, () =>
            {
                place.Release();
                place.Object.Active = false;
            });
    }

    public override sbyte Wait() => WaitFade();
}

sealed class StoryCommandObj(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (!Find(out var picture, out var layer)) return;
        var stage = m_engine.story3DMain;
        var thing = m_engine.GetObjMain(picture.mLabel);
        if (thing is { Object.Active: true }) return;
        thing ??= Make(picture.mType == "Obj02" ? stage.storyBaseObj02 : stage.storyBaseObj, stage.storyContainerObj, picture, layer, stage.storyObjMainList);
        thing.Object.Place = PlaceOn(layer);
        thing.spriteTexture.Texture = m_engine.GetTexture(picture.mFileName);
        StoryTweenManager.Get(thing.Object).ForceEndTween();
        thing.spriteRenderer.Tint = Colour.White;
        thing.Object.Active = true;
        FadeIn(thing.spriteRenderer, m_dataScenario.mPageCtrl);
    }

    public override sbyte Wait() => WaitFade();
}

sealed class StoryCommandObjOff(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (m_engine.GetObjMain(m_dataScenario.mArg1) is { } thing) FadeOut(thing.spriteRenderer, () => thing.Object.Active = false);
    }

    public override sbyte Wait() => WaitFade();
}

/// <summary>A picture over everything. It waits until it has been looked at.</summary>
sealed class StoryCommandStill(StoryScenarioData row) : StoryCommandPicture(row)
{
    float m_waitdeltaTime;

    public override void DoCommand()
    {
        m_waitdeltaTime = 0;
        if (!Find(out var picture, out var layer)) return;
        var stage = m_engine.story3DMain;
        var still = m_engine.GetIllustMain(picture.mLabel);
        if (still is { Object.Active: true }) return;
        if (still == null)
        {
            still = Make(stage.storyBaseIllust, stage.storyContainerObj, picture, layer, stage.storyIllustMainList);
            still.spriteTexture.Texture = m_engine.GetTexture(picture.mFileName);
        }
        (still.spriteRenderer.Tint, still.spriteRendererFilter.Tint) = (Colour.White, Colour.Black);
        still.Object.Active = true;
        still.Write(picture.mFileType);
        FadeIn(still.spriteRenderer, StorySetting.WaitType.NoWait);
        FadeIn(still.spriteRendererFilter, StorySetting.WaitType.NoWait);
        m_engine.inputManager.setStatusWait();
    }

    public override sbyte Wait()
    {
        if (!IsAuto) return Not(m_engine.inputManager.IsWaitInputCommand());
        m_waitdeltaTime += AppTime.deltaTime;
        return Not(m_waitdeltaTime < StorySetting.kAutoWaitTime);
    }
}

sealed class StoryCommandStillOff(StoryScenarioData row) : StoryCommandPicture(row)
{
    public override void DoCommand()
    {
        if (m_engine.GetIllustMain(m_dataScenario.mArg1) is not { } still) return;
        FadeOut(still.spriteRendererFilter);
        FadeOut(still.spriteRenderer, () =>
        {
            still.Object.Active = false;
            m_engine.inputManager.setStatusNone();
        });
    }

    public override sbyte Wait() => WaitFade();
}
