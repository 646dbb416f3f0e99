using Quorel.Features.Cutscene.Acting;

namespace Quorel.Features.Work;

/// <summary>The two who walk over the town, and talk to each other.</summary>
public sealed class ArbeitMapMainCharactor : Component
{
    const string Icons = "Prefab/3D/ShowMain/EmoIcon/";

    /// <summary>All that can stand over a head.</summary>
    const int AllSigns = 12;

    /// <summary>Of those who wait.</summary>
    public static readonly string[] Signs = ["EmoIcon07", "EmoIcon12"];

    /// <summary>For the talk they stand left and right of the middle, their feet below the window.</summary>
    const float TalkX = 404, TalkY = -380, TalkSize = 1.14f;

    /// <summary>Where sequences begin and end, as they count.</summary>
    const float StageX = 402.5f, StageY = -284, StageSize = 0.62f;

    [Authored] SceneObject[] m_linkChr = [];

    public ArbeitMapMainCharactorMotion[] Figures { get; private set; } = [];
    public bool IsJumping => Figures[0].Type == ArbeitMapMainCharactorMotion.MotionType.Jump;

    public static string GetSdChr(int index) => $"Prefab/3D/ShowMain/SdChr/SdChr{index + 1:00}";
    public static IEnumerable<string> Paths(int[] cardIds) =>
        [.. cardIds.Select(SysPath.GetSdChr), .. cardIds.Select(static (_, i) => GetSdChr(i)), .. Enumerable.Range(1, AllSigns).Select(static sign => $"{Icons}EmoIcon{sign:00}.prefab")];

    public void Setting(ArbeitDataChara pair, string tagName)
    {
        Figures = [.. pair.CardIds.Select((card, i) =>
        {
            var figure = AppUIManager.CreateInstance(GetSdChr(i), m_linkChr[i], tagName);
            figure.Get<CharactorSdScript>()!.SetTexture(AppResourceManager.Load<Texture>(SysPath.GetSdChr(card), tagName));
            figure.First<Puppet>()!.Who = pair.CharaIds[i];
            var motion = figure.Add<ArbeitMapMainCharactorMotion>();
            // One of them is loud enough.
            motion.Setting(i == 0, [.. Signs.Select(sign => AppUIManager.CreateInstance(Icons + sign, figure.Get<CharactorSdScript>()!.linkEmoObj!, tagName).Get<EmoIconScript>()!)]);
            return motion;
        })];
    }

    /// <summary>From the stage to the places where they talk.</summary>
    /// <param name="near">0 on the stage, 1 before us.</param>
    public static void Stand(SceneObject link, int who, float near)
    {
        float size = 1 + (TalkSize / StageSize - 1) * near, side = who == 0 ? -1 : 1;
        link.Size = new(size, size, 1);
        link.Place = new Vector3(side * (TalkX - StageX * TalkSize / StageSize), TalkY - StageY * TalkSize / StageSize, 0) * near;
    }

    /// <summary>Back from the stage.</summary>
    public void Return()
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].Object.PutUnder(m_linkChr[i], Keep.Nothing);
        FaceEachOther();
    }

    public void FaceEachOther()
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].Rest(i == 1);
    }

    /// <param name="degrees">By which the town turned below them in this frame.</param>
    public void Follow(float degrees, float step)
    {
        foreach (var figure in Figures) figure.Follow(degrees, step);
    }

    public void Jump(Action landed)
    {
        for (int i = 0; i < Figures.Length; i++) Figures[i].Jump(i == Figures.Length - 1 ? landed : null);
    }

    public void Base()
    {
        foreach (var figure in Figures) figure.ChangeBase();
    }
}
