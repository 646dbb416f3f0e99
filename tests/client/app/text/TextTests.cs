/*
 * Checks the game's text system from packed files to screen: string databases, loading by
 * category, labels, version state, scrambling and the banned-word filter. Each test gets a new
 * instance, whose constructor builds the packages into the test scene's folder and adds the App
 * and AppSaveDataManager components, and whose Dispose ends the scene. Tests that need a
 * FixedStringManager add it themselves, so files and saved values can be changed before it starts.
 * Much state is reached through statics, so the class joins the "scene" collection, whose tests
 * xUnit runs one after another.
 */
using Quorel.Assets;
using Quorel.Content.Text;
using Quorel.Content.Tool;
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Text;
using TesselLib;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;

namespace Quorel.Tests.Client.Text;

[Collection("scene")]
public sealed class TextTests : IDisposable
{
    readonly TestScene m_testScene = new();

    public TextTests()
    {
        // Only jobs whose output lies under package/ are made; their folders must exist before
        // Make is called.
        foreach (var packingJob in TextJobs.All(ProjectFolder.Content)
            .Where(static job => job.Output.StartsWith("package/")))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(m_testScene.Folder, packingJob.Output))!);
            packingJob.Make(Path.Combine(m_testScene.Folder, packingJob.Output));
        }
        var resource = new SceneObject("Resource");
        resource.Add<App>();
        resource.Add<AppSaveDataManager>();
    }

    public void Dispose() => m_testScene.Dispose();

    /// <summary>
    /// LoadCategory hands back an enumerator that works in steps, so this drives it to the end by
    /// hand with a short pause after each step. Texts may be read once the returned task is done.
    /// </summary>
    static async Task LoadTexts(FixedStringAppCategory.ID[] categories)
    {
        for (var steps = SysString.LoadCategory(categories); steps.MoveNext();) await Task.Delay(1);
    }

    [Fact]
    public async Task Texts_are_read_by_category_and_static_ones_stay()
    {
        new SceneObject("Texts").Add<FixedStringManager>();
        Assert.True(FixedStringManager.IsStringVersion);
        Assert.Null(SysString.OK);
        await LoadTexts([FixedStringAppCategory.ID.Cmn, FixedStringAppCategory.ID.Menu]);
        Assert.Equal("OK", SysString.OK);
        Assert.Equal(SysString.OK, SysString.GetCommon(Common.Btn_Ok));
        // A number without a text gives null and does not throw.
        Assert.Null(SysString.GetCommon(-1));

        // Both categories are asked to go, but Cmn stays loaded and only Menu is dropped.
        SysString.UnloadCategory([FixedStringAppCategory.ID.Cmn, FixedStringAppCategory.ID.Menu]);
        Assert.True(FixedStringManager.Instance!.IsLoaded(FixedStringAppCategory.ID.Cmn));
        Assert.False(FixedStringManager.Instance!.IsLoaded(FixedStringAppCategory.ID.Menu));
    }

    [Fact]
    public async Task A_fixed_label_has_its_text_as_soon_as_it_is_seen()
    {
        new SceneObject("Texts").Add<FixedStringManager>();
        await LoadTexts([FixedStringAppCategory.ID.Cmn]);
        // The object stays inactive until label and tag are both in place, so switching it on is
        // what fills the text. The check follows at once, with no wait between.
        var buttonObject = new SceneObject("Button") { Active = false };
        var label = buttonObject.Add<Label>();
        buttonObject.Add(new FixedStringTagForUILabel
        {
            Category = FixedStringAppCategory.ID.Cmn, EnumString = (int)Common.Btn_Ok
        });
        buttonObject.Active = true;
        Assert.Equal("OK", label.Text);
    }

    [Fact]
    public void Rows_come_as_numbers_and_texts()
    {
        // Without a database the query gives null, whereas a query on a missing table, as with
        // nowhere below, gives a result of zero rows.
        Assert.Null(new SqliteAccessor("none", m_testScene.Folder).ExecuteQuery("SELECT 1"));
        var database = new SqliteAccessor("strings.sqlite3", AppPath.Streaming + "string");
        Assert.True(database.executeNonQuery("CREATE TABLE props (a, b, c, d, e)"));
        // Integers keep their low 32 bits: 4294967298 is 2^32 + 2 and reads back as 2. The NULL in
        // d stays as a key with a null value, while the blob in e leaves no key.
        Assert.True(database.executeNonQuery("INSERT INTO props VALUES (4294967298, 1.5, '潮', NULL, x'00')"));
        var rows = database.ExecuteQuery("SELECT * FROM props WHERE c = '潮'")!;
        Assert.Equal(1, rows.RecordCount);
        Assert.Equal(new() { ["a"] = 2, ["b"] = 1.5, ["c"] = "潮", ["d"] = null }, rows.GetRecord(0));
        Assert.Equal(0, database.ExecuteQuery("SELECT * FROM props WHERE a = 0")!.RecordCount);
        Assert.Equal(0, database.ExecuteQuery("SELECT * FROM nowhere")!.RecordCount);
        Assert.False(database.executeNonQuery("INSERT INTO nowhere VALUES (1)"));
    }

    [Fact]
    public void Every_text_has_a_name_and_a_number_of_its_own()
    {
        // Classes are found by name prefix, so a new category is covered without a change here.
        // Each needs a nested ID enum based on int, or the cast fails.
        var textClasses = typeof(FixedStringAppCategory).Assembly.GetTypes()
            .Where(type => type.Name.StartsWith("FixedStringAppString")).ToList();
        var textNumbers = textClasses.SelectMany(textClass =>
            Enum.GetValuesAsUnderlyingType(textClass.GetNestedType("ID")!).Cast<int>()).ToList();
        Assert.Equal(FixedStringAppCategory.CATEGORY_COUNT, textClasses.Count);
        // A number used twice, within one class or across two, makes the distinct count smaller.
        Assert.Equal(textNumbers.Count, textNumbers.Distinct().Count());
        Assert.Equal(796, FixedStringAppStringD_CardName.STRING_COUNT);
        Assert.Equal(500, FixedStringAppStringD_StoryEvent.STRING_COUNT);
        Assert.Equal("Acting", FixedStringAppCategory.GetCategoryAsString(0));
        Assert.Equal("D_Tour", FixedStringAppCategory.GetCategoryAsString((FixedStringAppCategory.ID)101));
        Assert.Null(FixedStringAppCategory.GetCategoryAsString((FixedStringAppCategory.ID)102));
    }

    [Fact]
    public void A_missing_package_is_told_as_such()
    {
        // The file must be gone before the manager is added. The saved version equals App.Version,
        // so this also shows that a matching version does not hide the missing file.
        File.Delete(AppPath.Streaming + "string/strings.sqlite3");
        AppSaveDataManager.SetString("SaveKeyStringVersion", App.Version); // earlier all was well
        new SceneObject("Texts").Add<FixedStringManager>();
        Assert.False(FixedStringManager.IsStringVersion);
        Assert.Equal(FixedStringManager.IsStringVersionState.StringCopyError, FixedStringManager.StringVersionState);
    }

    [Theory]
    [InlineData("")]
    [InlineData("OK")]
    [InlineData("座長、おはよう。\nThe ferry's late.")]
    public void Stored_texts_come_back(string text) =>
        Assert.Equal(text, StringScrambler.Unscramble(StringScrambler.Scramble(text)));

    [Fact]
    public void Banned_words_are_masked_up_to_the_first_empty_line()
    {
        string folder = AppPath.Private + "Asset/resource/string/";
        Directory.CreateDirectory(folder);
        // The blank line ends the list, so later is not banned. The second file holds exceptions:
        // fine is spared and crabs keeps Crabs whole, but the upper-case SAD does not spare Sad.
        File.WriteAllText(folder + "wordfilter.bin", "ab\r\nabc\nfine\nsad\n\nlater\n");
        File.WriteAllText(folder + "wordfilterout.bin", "fine\nSAD\ncrabs\n");
        var filter = new SceneObject("Filter").Add<GreatWallFilter>();
        Assert.False(filter.CheckHasFilterWord("ab"));
        filter.InitConfig();
        (string Text, string Masked)[] cases = [("xABc", "x***c"), ("fine later", "fine later"), ("abab", "******"),
            ("Sad aB", "*** ***"), ("座長ab", "座長***"), ("Crabs, crab", "Crabs, cr***"), ("", "")];
        // A match becomes three stars whatever its length, so abab gives six. In xABc the word ab
        // is taken before the longer abc, which leaves the c standing.
        foreach (var (text, masked) in cases)
        {
            Assert.Equal(masked, filter.ReplaceFilterWord(text));
            Assert.Equal(text != masked, filter.CheckHasFilterWord(text));
        }
        filter.Unload();
        Assert.Equal("ab", filter.ReplaceFilterWord("ab"));
    }
}
