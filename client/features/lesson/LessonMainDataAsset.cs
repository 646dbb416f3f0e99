namespace Quorel.Features.Lesson;

/// <summary>What each actor says in lessons.</summary>
public sealed class LessonMainDataAsset
{
    public const string AssetPath = "DataAsset/Lesson/LessonMain.asset";
    public List<LessonMainChrMessage> argDataList = [];

    /// <summary>
    /// Returns the colour of the ribbon with an actor's name; null when the asset doesn't have the actor, or wasn't
    /// fetched.
    /// </summary>
    public static Colour? FindPlateColour(int charaId, Tag tagName) =>
        AppResourceManager.Load<LessonMainDataAsset>(AssetPath, tagName)?.argDataList
            .Find(messages => messages.chrID == charaId) is { } actorMessages
                ? Colour.Parse(actorMessages.plate)
                : null;

    /// <summary>Gives the ribbon with an actor's name the actor's colour, if it is known.</summary>
    public static void TintPlate(Sprite plate, int charaId, Tag tagName)
    {
        if (FindPlateColour(charaId, tagName) is { } colour) plate.Tint = colour;
    }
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

    /// <summary>The face that goes with each line, by the name of the member that holds the line.</summary>
    public Dictionary<string, string> faces = [];

    public string FaceOf(string member) => faces.GetValueOrDefault(member, "calm");

    /// <summary>The lines of an actor who comes in, without the empty ones.</summary>
    public string[] SlideInMessages => [.. new[]
    {
        SlideInMessage01, SlideInMessage02, SlideInMessage03, SlideInMessage04, SlideInMessage05, SlideInMessage06,
        SlideInMessage07, SlideInMessage08, SlideInMessage09, SlideInMessage10, SlideInMessage11, SlideInMessage12,
        SlideInMessage13,
    }.Where(static word => word != "")];
}

/// <summary>The doodles that may appear in the notebook.</summary>
public sealed class LessonGraffitiDataAsset
{
    public const string AssetPath = "DataAsset/Lesson/LessonGraffiti.asset";
    public List<LessonGraffitiClass> argDataList = [];
}

/// <param name="startTime">The date from which the doodle may appear, as the server writes dates.</param>
public sealed record LessonGraffitiClass(int resourceID, string startTime);
