namespace Quorel.Features.Story.Select.Panels;

/// <summary>The troupes and their people, for backstage stories.</summary>
public sealed class StoryCtrlBack01 : StoryTroupesPanel
{
    /// <summary>Creates the rows, one in each frame.</summary>
    public IEnumerator OnAwake(StorySelectMain.SetBack02Delegate setBack02)
    {
        for (int troupeId = 1; troupeId <= AppSceneStory.ensembleId; troupeId++)
        {
            Create<StoryBack01ItemMain>("Story_Back01_Item", $"Back{troupeId}").SetBackItem01(setBack02, troupeId);
            yield return null;
        }
        ArrangeRows();
        SetLayerChildren();
    }
}
