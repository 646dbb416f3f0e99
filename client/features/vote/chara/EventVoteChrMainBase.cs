namespace Quorel.Features.Vote.Chara;

/// <summary>A part of a candidate's page.</summary>
public abstract class EventVoteChrMainBase : CommonAnimatorObject
{
    protected static Tag Tag => AppSceneEventVoteChrMain.TagName;

    protected static AppSceneEventVoteChrMain.EventData Data => AppSceneEventVoteChrMain.Instance!.Data!;
    protected static AppSceneEventVoteChrMain.EventString Words => AppSceneEventVoteChrMain.Instance!.StringData!;
    protected static AppSceneEventVoteChrMain.PathData Path => AppSceneEventVoteChrMain.Instance!.Path!;
    protected static int CharaId => AppSceneEventVoteChrMain.Instance!.SceneData.CharaId;

    /// <summary>Fills the part when the page is made.</summary>
    public virtual void Init() { }

    /// <summary>Shows what has changed since the page was made.</summary>
    public virtual void DisplayUpdate() { }
}
