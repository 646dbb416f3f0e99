namespace Quorel.Features.Story.Select.Panels;

/// <summary>The troupes and their people, for the stories that lessons tell.</summary>
public sealed class StoryCtrlMini01 : StoryTroupesPanel
{
    /// <summary>Creates the rows, one in each frame.</summary>
    public IEnumerator OnAwake(StorySelectMain.SetMini02Delegate setMini02)
    {
        for (int group = 1; group < AppSceneStory.ensembleId; group++)
        {
            Create<StoryMini01ItemMain>("Story_Mini01_Item", $"Mini{group}").SetMiniItem01(setMini02, group);
            yield return null;
        }
        ArrangeRows();
        SetLayerChildren();
    }
}
