namespace Quorel.Features.Story;

/// <summary>Stands between two episodes for a moment, so that the next one begins on an empty stage.</summary>
[ScreenOf(AppSceneType.SceneType.StoryMainLoad)]
public sealed class AppSceneStoryMainLoad() : AppScene<AppSceneStoryMainLoad>(new("StoryMainLoad"))
{
    /// <summary>The names of the arguments that are handed on to the next episode.</summary>
    static readonly string[] s_passedArguments =
    [
        "storyType", "storyId", "storyEpisodeId", "storySoundDL", "storyProgramId", "storyInitial", "itemEventInfo",
        "isAuto",
    ];

    readonly Procedure m_proc = new();
    (string Key, object? Value)[] m_args = [];

    public override void FromNext(ScreenType screen, Dictionary<string, object?>? args) =>
        m_args = [.. s_passedArguments.Where(key => args?.ContainsKey(key) == true).Select(key => (key, args![key]))];

    public override IEnumerator DownloadResource() { yield return null; }
    public override IEnumerator Init() { yield return null; }

    public override void UpdateStart() => m_proc.Func = () =>
    {
        m_proc.Func = null;
        AppSceneManager.Next(ScreenType.Story_Game, m_args);
    };

    protected override void Tick(float step) => m_proc.Update();
}
