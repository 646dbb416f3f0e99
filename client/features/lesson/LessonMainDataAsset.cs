namespace Quorel.Features.Lesson;

/// <summary>What everybody says in lessons.</summary>
public sealed class LessonMainDataAsset
{
    public const string AssetPath = "DataAsset/Lesson/LessonMain.asset";
    public List<LessonMainChrMessage> argDataList = [];
}

public sealed class LessonMainChrMessage
{
    public string chrName = "";
    public int chrID;
    public string LessonStartWord = "", LessonEndWord = "";
    public string SlideInMessage01 = "", SlideInMessage02 = "", SlideInMessage03 = "", SlideInMessage04 = "", SlideInMessage05 = "", SlideInMessage06 = "", SlideInMessage07 = "",
        SlideInMessage08 = "", SlideInMessage09 = "", SlideInMessage10 = "", SlideInMessage11 = "", SlideInMessage12 = "", SlideInMessage13 = "";

    /// <summary>Those that have words.</summary>
    public string[] SlideInMessages => [.. new[]
    {
        SlideInMessage01, SlideInMessage02, SlideInMessage03, SlideInMessage04, SlideInMessage05, SlideInMessage06, SlideInMessage07,
        SlideInMessage08, SlideInMessage09, SlideInMessage10, SlideInMessage11, SlideInMessage12, SlideInMessage13,
    }.Where(static word => word != "")];
}
