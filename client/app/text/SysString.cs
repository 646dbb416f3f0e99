using static Quorel.Text.FixedStringAppCategory.ID;

namespace Quorel.Text;

/// <summary>All texts that the game shows. A text is null while its category isn't loaded.</summary>
public static partial class SysString
{
    // Colour marks of labels: they colour what follows them.
    public const string LabelColor_Black = "[323232FF]";
    public const string LabelColor_Positive = "[FF0099FF]";
    public const string LabelColor_Negative = "[1374E1FF]";
    public const string LabelColor_Warning = "[FF0000FF]";
    public const string LabelColor_Yellow = "[FFFF00FF]";

    /// <summary>
    /// Texts name some of their colours by codes. The code for black is shown as the ink of all other texts, and the
    /// one for good news as the game's green.
    /// </summary>
    static SysString()
    {
        const string blackCode = "323232", textInk = "2D2145", positiveCode = "FF0099", gameGreen = "1D7353";
        var shownColours = Engine.Text.TextLayout.Palette;
        shownColours[Colour.Parse(blackCode)] = Colour.Parse(textInk);
        shownColours[Colour.Parse(positiveCode)] = Colour.Parse(gameGreen);
    }

    /// <summary>The key of the setting with the capsule box that was chosen last.</summary>
    public const string PEBBPON_BOX_KEY = "Pebbpon_Box_Key";

    /// <summary>The key of the setting with the revision of the server's data for which the news were opened.</summary>
    public const string MYPAGE_INFORMATION_KEY = "Mypage_Information_Key";

    /// <summary>The key of a value in memory: how far the home screen's notices of the day have come.</summary>
    public const string MYPAGE_NOTIFICATION_KEY = "Mypage_Notification_Key";

    /// <summary>The categories that any screen or dialog may need. They stay loaded as long as the game runs.</summary>
    public static readonly FixedStringAppCategory.ID[] staticCategory =
    [
        Card_Info, Cmn, Dialog, D_LastName, D_FirstName, D_Profile, D_CardName, D_LinkSkili, D_StoryBack, D_Item,
        D_ItemText, D_Flavor, D_LeadSkill, D_LeadSkill_Text, D_AdlibSkill, D_AdlibSkill_Text, D_LinkSkill_Text, D_Push,
        D_Error, RankUp, D_Title,
    ];

    public static readonly FixedStringAppCategory.ID[] Category_AppSceneTitle =
        [FixedStringAppCategory.ID.Title, Option, Menu, Support, Shop, Tutorial];
    public static readonly FixedStringAppCategory.ID[] Category_AppSceneFriend = [Friend];
    public static readonly FixedStringAppCategory.ID[] Category_AppSceneActing =
        [Acting, D_Lesson, D_Program, D_EventPointName];
    public static readonly FixedStringAppCategory.ID[] Category_AppSceneMenu =
        [Menu, Support, Option, FixedStringAppCategory.ID.Title];

    static string? Get(FixedStringAppCategory.ID category, int number) =>
        FixedStringManager.Instance!.GetString(category, number);

    public static List<FixedStringAppCategory.ID> GetStaticCategory() => [.. staticCategory];

    /// <summary>Loads several categories side by side. The caller moves the routine on once a frame.</summary>
    public static System.Collections.IEnumerator LoadCategory(FixedStringAppCategory.ID[] categories)
    {
        foreach (var category in categories) FixedStringManager.Instance!.LoadCategoryAsync(category);
        foreach (var category in categories) while (!FixedStringManager.Instance!.IsLoaded(category)) yield return null;
    }

    /// <summary>Unloads a category's texts for all screens. Those of a static category stay.</summary>
    public static void UnloadCategory(FixedStringAppCategory.ID category)
    {
        if (!staticCategory.Contains(category)) FixedStringManager.Instance?.UnloadCategory(category);
    }

    public static void UnloadCategory(FixedStringAppCategory.ID[] categories)
    {
        foreach (var category in categories) UnloadCategory(category);
    }

    /// <summary>Returns the letter itself when it may be typed, else "■".</summary>
    /// <param name="characterList_">Allowed code units, ascending.</param>
    [ForPatches] public static char CheckInputString(char char_, List<ushort> characterList_) =>
        characterList_.BinarySearch(CharacterDataSet.ConvertCharacter(char_)) >= 0 ? char_ : '■';
}
