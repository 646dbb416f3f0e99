namespace Quorel.Features.Event.Top;

/// <summary>The sign of the troupe that waits at a spot.</summary>
public sealed class EventTopOutingImgNextRewardPointTitle : CommonSpriteObject
{
    public void Init(int program_id, int spot) =>
        SetSpriteInt(SysMaster.GetProgramLessonSpotObjectBySpotId(program_id, spot)?.tmp_team_type ?? (int)Sys.TeamType.Others);
}
