using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Work;

/// <summary>The two who walk over the town, and talk to each other.</summary>
public sealed class ArbeitMapMainCharactor : Component
{
    /// <summary>Seconds of the way into the work, and back.</summary>
    public const float InGamePrevMoveTime = 1;

    /// <summary>For the talk they stand left and right of the middle, their feet below the window.</summary>
    const float TalkX = 404, TalkY = -380, TalkSize = 1.14f;

    /// <summary>Where sequences begin and end, as they count.</summary>
    const float StageX = 402.5f, StageY = -284, StageSize = 0.62f;

    [Authored] SceneObject[] m_linkChr = [];

    /// <summary>Left and right.</summary>
    public ArbeitMapMainCharactorMotion[] Figures { get; private set; } = [];
    public bool JumpState => Figures[0].Type == ArbeitMapMainCharactorMotion.MotionType.Jump;

    public IEnumerator Setting(ArbeitDataChara pair, Tag tagName)
    {
        var figures = new ArbeitMapMainCharactorMotion[pair.CardIds.Length];
        for (int i = 0; i < figures.Length; i++)
        {
            var figure = AppUIManager.CreateInstance(AppSceneArbeit.Path.GetSdChr(i + 1), m_linkChr[i], tagName);
            var script = figure.Get<CharactorSdScript>()!;
            script.SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(pair.CardIds[i]), tagName));
            figure.First<Puppet>()!.Who = pair.CharaIds[i];
            figures[i] = figure.Add<ArbeitMapMainCharactorMotion>();
            // One of them is loud enough.
            figures[i].Setting(i == 0, [.. new[] { AppSceneArbeit.Path.Emo07, AppSceneArbeit.Path.Emo12 }
                .Select(sign => AppUIManager.CreateInstance<EmoIconScript>(sign, script.linkEmoObj!, tagName))]);
            yield return null;
        }
        Figures = figures;
    }

    /// <summary>From the stage to the places where they talk.</summary>
    /// <param name="near">0 on the stage, 1 before us.</param>
    public static void Stand(SceneObject link, int who, float near)
    {
        float size = 1 + (TalkSize / StageSize - 1) * near, side = who == 0 ? -1 : 1;
        link.Size = new(size, size, 1);
        link.Place = new Vector3(side * (TalkX - StageX * TalkSize / StageSize), TalkY - StageY * TalkSize / StageSize,
            0) * near;
    }

    /// <summary>Back from the stage, to where they talk.</summary>
    public void Return()
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].Object.PutUnder(m_linkChr[i], Keep.Nothing);
        MotionStop();
    }

    /// <summary>They stand, and look at each other.</summary>
    public void MotionStop()
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].Rest(i == 1);
    }

    /// <param name="degrees">By which the town turned below them in this frame.</param>
    public void Control(float degrees, float step)
    {
        foreach (var figure in Figures) figure.Control(degrees, step);
    }

    /// <param name="result">When both have landed.</param>
    public void Jump(Action result)
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].ChangeJump(i == Figures.Length - 1 ? result : null);
    }

    public void Base()
    {
        foreach (var figure in Figures) figure.ChangeBase();
    }

    /// <summary>
    /// The first one walks to the left edge. The second stands still, and the ground brings them to the right one.
    /// </summary>
    public IEnumerator SetInGamePrevMove()
    {
        MotionStop();
        Figures[0].ChangeWalk(dirRight: false);
        yield return Wait.Seconds(InGamePrevMoveTime);
        MotionStop();
    }

    /// <summary>Back into the town.</summary>
    public IEnumerator SetSelectPrevMove()
    {
        Figures[0].ChangeWalk(dirRight: true);
        yield return Wait.Seconds(InGamePrevMoveTime);
        Base();
    }
}
