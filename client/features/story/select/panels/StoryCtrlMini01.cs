namespace Quorel.Features.Story.Select.Panels;

/// <summary>The troupes and their people, for the stories that lessons tell.</summary>
public sealed class StoryCtrlMini01 : StoryTroupesPanel
{
    /// <summary>Creates the rows, one in each frame.</summary>
    public IEnumerator OnAwake(StorySelectMain.SetMini02Delegate setMini02)
    {
        for (int troupeId = 1; troupeId < AppSceneStory.ensembleId; troupeId++)
        {
            Create<StoryMini01ItemMain>("Story_Mini01_Item", $"Mini{troupeId}").SetMiniItem01(setMini02, troupeId);
            yield return null;
        }
        ArrangeRows();
        SetLayerChildren();
    }
}
