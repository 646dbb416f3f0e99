namespace Quorel.Features.Story.Select.Panels;

/// <summary>The troupes and their people, for backstage stories.</summary>
public sealed class StoryCtrlBack01 : StoryTroupesPanel
{
    /// <summary>Creates the rows, one in each frame.</summary>
    public IEnumerator OnAwake(StorySelectMain.SetBack02Delegate setBack02)
    {
        for (int group = 1; group <= AppSceneStory.ensembleId; group++)
        {
            Create<StoryBack01ItemMain>("Story_Back01_Item", $"Back{group}").SetBackItem01(setBack02, group);
            yield return null;
        }
        ArrangeRows();
        SetLayerChildren();
    }
}
