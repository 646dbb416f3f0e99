namespace Quorel.Ui.Chrome;

/// <summary>
/// The background of the screens that prepare a lesson, a show or an outing: a picture that fits the program's event.
/// </summary>
public sealed class AppPreGBg
{
    public enum BgType { Lesson, Digest, Performance, Outing }

    public const string PATH_ASSET = PreBgDataAsset.PATH_ASSET;

    /// <summary>The event id for plays that belong to no event.</summary>
    public const int Default_Key = 0;

    /// <summary>How far the background lies behind everything else in its layer.</summary>
    const float DepthOffset = 500;

    PreBgDataAsset.PathSet? m_pathSet;

    /// <summary>
    /// Downloads the background pictures for a program, as a coroutine. An event without pictures of its own gets no
    /// background.
    /// </summary>
    public IEnumerator DownloadPreBg(int program_id, Tag tagName)
    {
        yield return AppResourceManager.Download(SysPath.Bg.Prefab.PrepBgPath, tagName);
        var listRequest = AppResourceManager.Download(PATH_ASSET, tagName);
        while (listRequest is { IsDone: false }) yield return null;
        if (listRequest is { IsError: true }) yield break;
        m_pathSet = AppResourceManager.Load<PreBgDataAsset>(PATH_ASSET, tagName)?.GetPathSet(FindEventId(program_id));
        if (m_pathSet is not { } paths) yield break;
        foreach (string path in (string[])[paths.PathLesson, paths.PathDigest, paths.PathPerformance,
            paths.PathOutingSpot01, paths.PathOutingSpot02, paths.PathOutingSpot03, paths.PathOutingSpot04])
            if (!string.IsNullOrWhiteSpace(path)) yield return AppResourceManager.Download(path, tagName);
    }

    public void CreateInstancePrepBg(BgType bgType, Tag tagName) => Create(bgType switch
    {
        BgType.Performance => m_pathSet?.PathPerformance,
        BgType.Digest => m_pathSet?.PathDigest,
        BgType.Lesson => m_pathSet?.PathLesson,
        _ => null,
    }, tagName);

    /// <param name="spot_id">The outing's spot, 1 to 4.</param>
    public void CreateInstanceOutingPrepBg(int spot_id, Tag tagName) => Create(spot_id switch
    {
        1 => m_pathSet?.PathOutingSpot01,
        2 => m_pathSet?.PathOutingSpot02,
        3 => m_pathSet?.PathOutingSpot03,
        4 => m_pathSet?.PathOutingSpot04,
        _ => null,
    }, tagName);

    /// <summary>Creates the background. Without a path it keeps the template's own picture.</summary>
    void Create(string? path, Tag tagName)
    {
        if (m_pathSet == null) return;
        var background = AppUIManager.CreateInstancePanel(SysPath.Bg.Prefab.PrepBgPath, tagName);
        background.Position = new(0, 0, DepthOffset);
        if (!string.IsNullOrWhiteSpace(path)) background.Get<PrepBg>()?.SetBg(path, tagName);
    }

    /// <summary>
    /// The id of the event whose pictures fit a program. For a revival's program that is the event that the player
    /// chose.
    /// </summary>
    static int FindEventId(int program_id) =>
        SysMaster.GetProgramObject(program_id)?.program_type == (int)Sys.ProgramType.EventRevival
            ? SysUser.Instance.u_event_revival_select?.event_id ?? Default_Key
            : SysMaster.GetEventObject(program_id)?.event_id ?? Default_Key;
}
