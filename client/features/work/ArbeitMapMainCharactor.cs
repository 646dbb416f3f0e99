using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Work;

/// <summary>The two actors who walk over the town and talk to each other.</summary>
public sealed class ArbeitMapMainCharactor : Component
{
    /// <summary>The seconds of the walk before the work, and of the walk back.</summary>
    public const float InGamePrevMoveTime = 1;

    /// <summary>The figures' places and size during the talk. Their feet are below the window.</summary>
    const float TalkX = 404, TalkY = -380, TalkScale = 1.14f;

    /// <summary>
    /// The figures' places and size on the stage, where the animated sequences of a shift begin and end, in units.
    /// </summary>
    const float StageX = 402.5f, StageY = -284, StageScale = 0.62f;

    [Authored] SceneObject[] m_linkChr = [];

    /// <summary>The left and the right figure.</summary>
    public ArbeitMapMainCharactorMotion[] Figures { get; private set; } = [];
    public bool JumpState => Figures[0].Type == ArbeitMapMainCharactorMotion.MotionType.Jump;

    public IEnumerator Setting(ArbeitDataChara workers, Tag tagName)
    {
        var figures = new ArbeitMapMainCharactorMotion[workers.CardIds.Length];
        for (int i = 0; i < figures.Length; i++)
        {
            var figure = AppUIManager.CreateInstance(AppSceneArbeit.Path.GetSdChr(i + 1), m_linkChr[i], tagName);
            var script = figure.Get<CharactorSdScript>()!;
            script.SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(workers.CardIds[i]), tagName));
            figure.FindFirst<Puppet>()!.CharacterId = workers.CharaIds[i];
            figures[i] = figure.Add<ArbeitMapMainCharactorMotion>();
            string[] signPaths = [AppSceneArbeit.Path.Emo07, AppSceneArbeit.Path.Emo12]; // a heart, a note
            EmoIconScript[] signs = Array.ConvertAll(signPaths,
                path => AppUIManager.CreateInstance<EmoIconScript>(path, script.linkEmoObj!, tagName));
            // Only the left figure's steps are heard, which are loud enough for two.
            figures[i].Setting(hasStepSounds: i == 0, signs);
            yield return null;
        }
        Figures = figures;
    }

    /// <summary>Puts a figure between its place on the stage and its place for the talk.</summary>
    /// <param name="progressToTalkPlace">0 for the place on the stage, 1 for the place of the talk.</param>
    public static void PlaceFigure(SceneObject figureParent, int figureIndex, float progressToTalkPlace)
    {
        float side = figureIndex == 0 ? -1 : 1;
        float talkToStageScale = TalkScale / StageScale;
        float offsetX = TalkX - StageX * talkToStageScale, offsetY = TalkY - StageY * talkToStageScale;
        var talkOffset = new Vector3(side * offsetX, offsetY, 0);
        float scale = 1 + (talkToStageScale - 1) * progressToTalkPlace;
        figureParent.Scale = new(scale, scale, 1);
        figureParent.Position = talkOffset * progressToTalkPlace;
    }

    /// <summary>Takes the figures off the stage, back to where they talk.</summary>
    public void LeaveStage()
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].Object.PutUnder(m_linkChr[i], NewPlace.OfParent);
        MotionStop();
    }

    /// <summary>Lets the figures stand and look at each other.</summary>
    public void MotionStop()
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].StandStill(looksLeft: i == 1);
    }

    /// <param name="degrees">The degrees by which the town turned below the figures in this frame.</param>
    public void Control(float degrees, float step)
    {
        foreach (var figure in Figures) figure.Control(degrees, step);
    }

    /// <param name="onLanded">Called when both figures have landed.</param>
    public void Jump(Action onLanded)
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].ChangeJump(i == Figures.Length - 1 ? onLanded : null);
    }

    public void Base()
    {
        foreach (var figure in Figures) figure.WaitOnSpot();
    }

    /// <summary>
    /// Moves the figures apart: the left one walks towards the left edge, and the ground carries the right one.
    /// </summary>
    public IEnumerator SetInGamePrevMove()
    {
        MotionStop();
        Figures[0].ChangeWalk(dirRight: false);
        yield return Wait.Seconds(InGamePrevMoveTime);
        MotionStop();
    }

    /// <summary>Lets the figures walk back into the town.</summary>
    public IEnumerator SetSelectPrevMove()
    {
        Figures[0].ChangeWalk(dirRight: true);
        yield return Wait.Seconds(InGamePrevMoveTime);
        Base(); // the figures stand still again
    }
}
