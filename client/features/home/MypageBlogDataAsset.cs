namespace Quorel.Features.Home;

/// <summary>A page of the diary; a data asset. The first entry is its title.</summary>
public sealed class MypageBlogDataAsset
{
    public List<MypageMemberBlog> argDataList = [];

    /// <summary>The diary page's title, which is the first entry.</summary>
    public string Title => argDataList.Count > 0 ? argDataList[0].text : "";
    public IEnumerable<MypageMemberBlog> GetParagraphs() => argDataList.Skip(1);
}

/// <summary>A paragraph with the number of its picture.</summary>
/// <param name="hide">Whether this is the last paragraph, which has no picture.</param>
public sealed record MypageMemberBlog(string text, int number = 0, bool hide = false);
