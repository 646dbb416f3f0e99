namespace Quorel.Features.Story.Select.Panels;

/// <summary>A troupe on the page of the stories that lessons tell. New stories aren't counted.</summary>
public sealed class StoryMini01ItemMain : StoryChr01ItemMain
{
    public void SetMiniItem01(StorySelectMain.SetMini02Delegate setMini02, int troupeId) =>
        Show(troupeId, AppSceneStory.Instance!.teamInfo.GetValueOrDefault(troupeId)?.charaList ?? [],
            StoryUtil.storyMiniTexture, SysString.GetCharaFirstName, countNew: static _ => 0,
            id => Run(setMini02(troupeId, id, static () => { })));
}
