namespace Quorel.Features.Story.Data;

/// <summary>Who and what appears in an episode, by labels. One set that all share fills what an episode's own leaves blank.</summary>
public sealed class StoryBasicDataSet
{
    public List<StoryCharaData>? storyCharaDataList = [];
    public List<StoryTextureData>? storyTextureDataList = [];
    public List<StorySoundData>? storySoundDataList = [];
    public List<StoryLayerData>? storyLayerDataList = [];
    public List<StoryParamData>? storyParamDataList = [];
    public List<StoryLocalizeData>? storyLocalizeDataList = [];

    public void Clear() => (storyCharaDataList, storyTextureDataList, storySoundDataList, storyLayerDataList, storyParamDataList, storyLocalizeDataList) =
        ([], [], [], [], [], []);

    /// <summary>Puts the row into the list of its kind; other things are left out.</summary>
    public void Add(object row)
    {
        switch (row)
        {
            case StoryCharaData one: storyCharaDataList?.Add(one); break;
            case StoryTextureData one: storyTextureDataList?.Add(one); break;
            case StorySoundData one: storySoundDataList?.Add(one); break;
            case StoryLayerData one: storyLayerDataList?.Add(one); break;
            case StoryParamData one: storyParamDataList?.Add(one); break;
            case StoryLocalizeData one: storyLocalizeDataList?.Add(one); break;
        }
    }
}
