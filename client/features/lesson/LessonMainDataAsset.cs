namespace Quorel.Features.Lesson;

/// <summary>What everybody says in lessons.</summary>
public sealed class LessonMainDataAsset
{
    public const string AssetPath = "DataAsset/Lesson/LessonMain.asset";
    public List<LessonMainChrMessage> argDataList = [];

    /// <summary>
    /// The colour of the ribbon with somebody's name; null when it isn't known, or the asset wasn't fetched.
    /// </summary>
    public static Colour? PlateOf(int chara, Tag tagName) =>
        AppResourceManager.Load<LessonMainDataAsset>(AssetPath, tagName)?.argDataList.Find(who => who.chrID == chara)
            is { } known
            ? Colour.Parse(known.plate)
            : null;
}

public sealed class LessonMainChrMessage
{
    public string chrName = "";
    public int chrID;

    /// <summary>The colour of the ribbon with the name.</summary>
    public string plate = "B52B3D";
    public string LessonStartWord = "", LessonEndWord = "";
    public string SlideInMessage01 = "", SlideInMessage02 = "", SlideInMessage03 = "", SlideInMessage04 = "",
        SlideInMessage05 = "", SlideInMessage06 = "", SlideInMessage07 = "", SlideInMessage08 = "",
        SlideInMessage09 = "", SlideInMessage10 = "", SlideInMessage11 = "", SlideInMessage12 = "",
        SlideInMessage13 = "";

    /// <summary>The face that goes with each of them, by the member's name.</summary>
    public Dictionary<string, string> faces = [];

    public string FaceOf(string member) => faces.GetValueOrDefault(member, "calm");

    /// <summary>Those that have words.</summary>
    public string[] SlideInMessages => [.. new[]
    {
        SlideInMessage01, SlideInMessage02, SlideInMessage03, SlideInMessage04, SlideInMessage05, SlideInMessage06,
        SlideInMessage07,
        SlideInMessage08, SlideInMessage09, SlideInMessage10, SlideInMessage11, SlideInMessage12, SlideInMessage13,
    }.Where(static word => word != "")];
}

/// <summary>What may be drawn into the notebook.</summary>
public sealed class LessonGraffitiDataAsset
{
    public const string AssetPath = "DataAsset/Lesson/LessonGraffiti.asset";
    public List<LessonGraffitiClass> argDataList = [];
}

/// <param name="startTime">From then on; as the server writes dates.</param>
public sealed record LessonGraffitiClass(int resourceID, string startTime);
