namespace Quorel.Features.Outing;

/// <summary>
/// Creates and holds all that lies over the stage of an outing. Added while belts of cloth still hide the stage.
/// </summary>
public sealed class OutingCtrlManager : Component
{
    static Tag Tag => AppSceneOutingMain.TagName;
    const string Folder = "Prefab/UI/OutingMain/OutingMain";
    public const string PathMain = Folder, PathStartMask = Folder + "_StartMask",
        PathResultClear = Folder + "_ResultClear", PathResultFailure = Folder + "_ResultFailure",
        PathCutIn = Folder + "_OutingCutin", PathResult = Folder + "_Result", PathBalloon = Folder + "_Balloon",
        PathResultEvEnd = Folder + "_Result2", PathTapArea = Folder + "_TapArea";

    public static readonly string[] Paths = [PathMain, PathStartMask, PathResultClear, PathResultFailure, PathCutIn,
        PathResult, PathBalloon, PathResultEvEnd, PathTapArea];

    public OutingCtrlStartMask StartMask { get; private set; } = null!;
    public OutingCtrlMain CtrlMain { get; private set; } = null!;
    public OutingCtrlLinkSkill LinkSkill { get; } = new();

    /// <summary>The word at the end of a cleared outing.</summary>
    public OutingCtrlResultClear ResultClear { get; private set; } = null!;

    /// <summary>The word at the end of a failed outing.</summary>
    public OutingCtrlResultFailure ResultFilure { get; private set; } = null!;
    public OutingCtrlBalloon Balloon { get; private set; } = null!;

    /// <summary>The paper with what the outing has brought, while the event runs.</summary>
    public OutingCtrlResult Result { get; private set; } = null!;

    /// <summary>The paper with what the outing has brought, after the event's end.</summary>
    public OutingCtrlResult_EvEnd ResultEvEnd { get; private set; } = null!;
    public OutingCtrlCutIn CutIn { get; private set; } = null!;
    public OutingMainTapArea TapArea { get; private set; } = null!;

    /// <summary>Creates the belts of cloth first: they hide the stage while the rest is made.</summary>
    public void CreateMask() => StartMask = Make<OutingCtrlStartMask>(PathStartMask, App.UI.Main, isActive: true);

    public void Create()
    {
        CtrlMain = Make<OutingCtrlMain>(PathMain, App.UI.Main, isActive: true);
        ResultClear = Make<OutingCtrlResultClear>(PathResultClear, App.UI.Main, isActive: false);
        ResultFilure = Make<OutingCtrlResultFailure>(PathResultFailure, App.UI.Main, isActive: false);
        Balloon = Make<OutingCtrlBalloon>(PathBalloon, App.UI.Main, isActive: true);
        Result = Make<OutingCtrlResult>(PathResult, App.UI.Main, isActive: false);
        ResultEvEnd = Make<OutingCtrlResult_EvEnd>(PathResultEvEnd, App.UI.Main, isActive: false);
        CutIn = Make<OutingCtrlCutIn>(PathCutIn, App.UI.Front, isActive: false);
        TapArea = Make<OutingMainTapArea>(PathTapArea, App.UI.Fore, isActive: false);
    }

    static T Make<T>(string path, App.UI layer, bool isActive) where T : Component
    {
        var instance = AppUIManager.CreateInstance(path, layer, Tag);
        instance.Active = isActive;
        return instance.FindFirst<T>()!;
    }
}
