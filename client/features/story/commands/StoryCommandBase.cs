using Quorel.Features.Story.Data;

namespace Quorel.Features.Story.Commands;

/// <summary>
/// The command of a row in a script, which can run several times. Changes that it makes to its row are kept.
/// </summary>
public abstract class StoryCommandBase(StoryScenarioData row)
{
    protected readonly StoryEngine m_engine = StoryEngine.Current;
    protected readonly StoryScenarioData m_dataScenario = row;

    protected StoryDataLoader m_dataLoader => m_engine.dataLoader;

    public StoryScenarioData GetScenarioData => m_dataScenario;

    public abstract void DoCommand();

    /// <summary>Asked once a frame until it answers <see cref="StorySetting.kNoWait"/>.</summary>
    public virtual sbyte Wait() => StorySetting.kNoWait;

    /// <summary>Called when auto mode ends during the command: what it shows then stays until a tap.</summary>
    public virtual void WaitForTap() { }

    /// <summary>
    /// The label that names the part of the script which begins with this row; null for all other rows.
    /// </summary>
    public virtual string? GetScenarioLabel() => null;

    /// <summary>Whether the player can step back to the command, and reads it in the log.</summary>
    public virtual bool IsHistory() => false;

    /// <summary>The voices that the log can play again.</summary>
    public virtual string GetVoice() => "";

    public bool EndsEpisode => this is StoryCommandStoryClear or StoryCommandStoryContinue or StoryCommandStoryEnd;
    [ForPatches] public bool IsClearCommand() => EndsEpisode;

    /// <summary>The voices of the row; empty when voices aren't downloaded.</summary>
    protected string Voice => AppSceneStoryMain.Instance is { HasVoices: true } ? m_dataScenario.mVoice : "";

    /// <summary>What the command is about: the label of an actor, a picture or an effect, or a kind of title.</summary>
    protected string SubjectLabel => m_dataScenario.mArg1;

    /// <summary>The place on the stage that the row names; null if it names none.</summary>
    protected StoryLayerData? Layer => m_dataLoader.layerDatas.GetValueOrDefault(m_dataScenario.mArg3);

    /// <summary>
    /// Whether the script waits for what the command starts, as a text of <see cref="StorySetting.WaitType"/>.
    /// </summary>
    protected string WaitType => m_dataScenario.mPageCtrl;
    protected bool Waits => WaitType == StorySetting.WaitType.Wait;

    /// <summary>The label in the script to which the row leads. Its cell begins with a star.</summary>
    protected string JumpTarget => m_dataScenario.mArg1[1..];
    protected float FadeTime => ParseNumber(m_dataScenario.mArg6, StorySetting.kDefaultFade);
    protected bool IsAuto => m_engine.scenarioPlayer.isAuto;

    protected sbyte WaitFade() => WaitWhile(Waits && m_engine.fadeManager.MustWaitForFade());
    protected sbyte WaitAnime() => Waits ? m_engine.animationManager.WaitAllWaitAnime() : StorySetting.kNoWait;

    protected static sbyte WaitWhile(bool isBusy) => isBusy ? StorySetting.kWait : StorySetting.kNoWait;

    protected static float ParseNumber(string cell, float defaultValue = 0) =>
        float.TryParse(cell, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number
            : defaultValue;

    /// <summary>The place of a layer, with the row's own x and y if it has any.</summary>
    protected Vector3 PositionOn(StoryLayerData layer)
    {
        bool hasOwnPosition = m_dataScenario.mArg4 != "" || m_dataScenario.mArg5 != "";
        return new(ParseNumber(hasOwnPosition ? m_dataScenario.mArg4 : layer.mX),
            ParseNumber(hasOwnPosition ? m_dataScenario.mArg5 : layer.mY), ParseNumber(layer.mZ));
    }

    public override string ToString() => GetType().Name;
}
