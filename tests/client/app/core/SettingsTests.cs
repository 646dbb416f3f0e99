/*
 * Checks that the settings survive crashes, damaged files and failed writes. They are kept in
 * three files, each with a save count: loading takes the good file with the highest count, and a
 * save writes the two others, so that the loaded one stays whole. The tests play a restart with
 * ReloadSettings, look at the disk with ReadFiles and replace its content with WriteFiles. The
 * manager is reached through static members, so these steps must not be mixed up: finish writing
 * first, then touch the files, then reload.
 */
using Quorel.Assets;
using Quorel.Core;
using Quorel.Engine.Scenes;

namespace Quorel.Tests.Core;

[Collection("scene")]
public sealed class SettingsTests : IDisposable
{
    static readonly string[] s_fileNames =
        [AppSaveDataManager.FileNameA, AppSaveDataManager.FileNameB, AppSaveDataManager.FileNameC];
    readonly TestScene m_testScene = new();

    public void Dispose() => m_testScene.Dispose();

    static string PathOf(int fileIndex) => AppPath.Private + AppSaveDataManager.StorageName + s_fileNames[fileIndex];
    /// <summary>
    /// Gives the bytes by file index, with null for a file that doesn't exist. Finish comes first,
    /// so that the files are those of the last save.
    /// </summary>
    static byte[]?[] ReadFiles()
    {
        AppSaveDataManager.Finish();
        return [.. Enumerable.Range(0, s_fileNames.Length)
            .Select(i => File.Exists(PathOf(i)) ? File.ReadAllBytes(PathOf(i)) : null)];
    }

    /// <summary>
    /// Takes what ReadFiles gives; null deletes the file, so that the disk matches the array
    /// exactly.
    /// </summary>
    static void WriteFiles(byte[]?[] files)
    {
        for (int i = 0; i < s_fileNames.Length; i++)
            if (files[i] is { } bytes) File.WriteAllBytes(PathOf(i), bytes);
            else File.Delete(PathOf(i));
    }

    /// <summary>Loads the settings from the files, as a new start of the program does.</summary>
    static void ReloadSettings()
    {
        // The old manager must be gone at once: a second one in the same frame would be refused as
        // long as the first is there.
        AppSaveDataManager.Instance?.Object.DiscardNow();
        new SceneObject("Resource").Add<AppSaveDataManager>();
        AppSaveDataManager.Finish();
    }

    /// <summary>
    /// Gives 0 for a file that is missing or that SetMemory rejects, so 0 means that there is
    /// nothing to load.
    /// </summary>
    static uint ReadSaveCount(byte[]? bytes)
    {
        var data = new AppSaveData();
        return bytes != null && data.SetMemory(bytes) ? data.saveCount : 0;
    }

    [Fact]
    public void The_first_start_writes_two_files_and_each_save_spares_the_one_that_was_loaded()
    {
        ReloadSettings();
        const uint noFile = 0;
        Assert.Equal([noFile, 1, 1], ReadFiles().Select(ReadSaveCount));
        ReloadSettings();
        AppSaveDataManager.SetInt("a", 5);
        AppSaveDataManager.Save();
        // The value is the same as before, so the save after it writes nothing and the counts stay
        // at 2.
        AppSaveDataManager.SetInt("a", 5);
        AppSaveDataManager.Save();
        // The second start loaded file B, the first of two equals, so the save wrote A and C with
        // count 2 and left B at 1.
        Assert.Equal([2, 1, 2], ReadFiles().Select(ReadSaveCount));
    }

    [Fact]
    public void Settings_survive_a_crash_at_every_byte_of_a_save()
    {
        ReloadSettings();
        AppSaveDataManager.SetString("name", "before");
        AppSaveDataManager.Save();
        // Loading again settles which file is spared: now A with count 2, so the next save writes
        // B and C.
        ReloadSettings();
        var filesBefore = ReadFiles();
        // Each Japanese character takes several bytes, so some of the cuts below fall inside a
        // character.
        AppSaveDataManager.SetString("name", "after ありがとう");
        AppSaveDataManager.SetFloat("volume", -0.25f);
        AppSaveDataManager.Save();
        var filesAfter = ReadFiles();

        // The files written by the save are those whose count has grown; the spared one keeps its
        // count.
        int[] changedFileIndexes = [.. Enumerable.Range(0, s_fileNames.Length)
            .Where(i => ReadSaveCount(filesAfter[i]) > ReadSaveCount(filesBefore[i]))];
        Assert.Equal(2, changedFileIndexes.Length);
        int firstFileIndex = changedFileIndexes[0];
        // Plays a crash after each number of bytes, from an empty file to a whole one. The files
        // are taken to be written one after the other in index order, so while the second is being
        // written, the first is already complete.
        foreach (int fileIndex in changedFileIndexes)
            for (int writtenLength = 0; writtenLength <= filesAfter[fileIndex]!.Length; writtenLength++)
            {
                // A shallow copy is enough, because only the slots are replaced and never the
                // bytes in them.
                var filesAtCrash = (byte[]?[])filesBefore.Clone();
                bool isSecondFile = fileIndex != firstFileIndex;
                if (isSecondFile) filesAtCrash[firstFileIndex] = filesAfter[firstFileIndex];
                filesAtCrash[fileIndex] = filesAfter[fileIndex]![..writtenLength];
                WriteFiles(filesAtCrash);
                ReloadSettings();
                // As soon as one new file is whole, its higher count wins; until then the spared
                // file gives the old values, and the volume, not set before, gives its default 1.
                bool isFirstFileComplete = isSecondFile || writtenLength == filesAfter[firstFileIndex]!.Length;
                Assert.Equal(isFirstFileComplete ? "after ありがとう" : "before", AppSaveDataManager.GetString("name", ""));
                Assert.Equal(isFirstFileComplete ? -0.25f : 1, AppSaveDataManager.GetFloat("volume", 1));
            }
    }

    [Fact]
    public void A_changed_byte_makes_a_file_count_for_nothing()
    {
        ReloadSettings();
        const int uncheckedHeaderLength = 9;
        // Index 1 is used because the first start leaves file A unwritten.
        var wholeFile = ReadFiles()[1]!;
        for (int byteIndex = 0; byteIndex < wholeFile.Length; byteIndex++)
        {
            var changedFile = (byte[])wholeFile.Clone();
            // Flips one bit, the smallest change that a check can meet.
            changedFile[byteIndex] ^= 1;
            // The file begins with the tag and the version, which aren't checked.
            Assert.Equal(byteIndex < uncheckedHeaderLength, new AppSaveData().SetMemory(changedFile));
        }
    }

    [Fact]
    public void A_damaged_disk_may_tell_any_length()
    {
        ReloadSettings();
        AppSaveDataManager.SetInt("a", 5);
        AppSaveDataManager.Save();
        AppSaveDataManager.Finish();
        // More than a byte array can hold, so the file can't be read whole. The L is needed, since
        // the shift would overflow an int.
        const long threeGigabytes = 3L << 30;
        using (var file = File.OpenWrite(PathOf(fileIndex: 1))) file.SetLength(threeGigabytes);
        ReloadSettings();
        // The oversized file must be passed over, and the value must come from another one.
        Assert.Equal(5, AppSaveDataManager.GetInt("a", defaultValue: 0));
    }

    [Fact]
    public void The_newest_good_file_wins_and_of_equals_the_first()
    {
        ReloadSettings();
        byte[] CreateFile(uint saveCount)
        {
            var data = new AppSaveData { saveCount = saveCount };
            // The setting repeats the save count, so that reading it tells which file was loaded.
            data.SetInt("count", (int)saveCount);
            return data.GetMemory(); // the bytes of the saved file
        }
        WriteFiles([CreateFile(saveCount: 5), CreateFile(saveCount: 7), CreateFile(saveCount: 7)]);
        ReloadSettings();
        Assert.Equal(7, AppSaveDataManager.GetInt("count", defaultValue: 0));
        AppSaveDataManager.SetInt("count", 8);
        AppSaveDataManager.Save();
        // B won over C with the same count 7, so B is spared and A and C get 8.
        Assert.Equal([8, 7, 8], ReadFiles().Select(ReadSaveCount));
    }

    [Fact]
    public void What_could_not_be_written_is_written_by_the_next_save()
    {
        ReloadSettings();
        string folder = AppPath.Private + AppSaveDataManager.StorageName;
        Directory.Delete(folder, recursive: true);
        // A plain file with the folder's name keeps the folder from being created again, so the
        // save can't write.
        File.WriteAllText(folder.TrimEnd('/'), "in the way");
        AppSaveDataManager.SetInt("a", 5);
        AppSaveDataManager.Save();
        File.Delete(folder.TrimEnd('/'));
        // Nothing was set since the failed save, so this one writes only because the earlier
        // change still counts as unsaved.
        AppSaveDataManager.Save();
        ReloadSettings();
        Assert.Equal(5, AppSaveDataManager.GetInt("a", defaultValue: 0));
    }

    [Theory]
    [InlineData("00000000-0000-0000-0000-000000000000", false)]
    [InlineData("", false)]
    [InlineData("2f1c", true)]
    public void Every_file_gets_the_players_id(string uuid, bool isKnown)
    {
        ReloadSettings();
        AppSaveDataManager.SetString("uuid", uuid);
        Assert.Equal(isKnown, AppSaveDataManager.CheckUUID());
        // A save writes only two files, but a known ID must be in all three, so that it is there
        // whichever file is loaded. If the check fails, no file holds it.
        Assert.Equal(isKnown ? 3 : 0, ReadFiles().Count(file =>
        {
            var saveData = new AppSaveData();
            return file != null && saveData.SetMemory(file) && saveData.IsString("uuid");
        }));
    }

    [Fact]
    public void A_crash_report_waits_for_the_server_and_the_first_critical_one_stays()
    {
        new SceneObject("App").Add<App>();
        Assert.False(AppErrorReportManager.IsSend);
        // A report that isn't critical gets the mark in front, followed by the time, the versions
        // and the text.
        AppErrorReportManager.Write("first", isCritical: false);
        Assert.EndsWith(" first", AppErrorReportManager.Read());
        const string harmlessMark = "NotPro"; // begins the report of an error that the game survives
        const int contentVersion = 0;
        Assert.StartsWith($"{harmlessMark} 19/12/01 09:00:00 1.0.0 {contentVersion}", AppErrorReportManager.Read());
        // Of the errors that a running game survives, only the first is kept: the others follow from it, or come in
        // every frame.
        AppErrorReportManager.Write(new InvalidOperationException("the rope is gone"));
        AppErrorReportManager.Write(new InvalidOperationException("the curtain fell"));
        Assert.StartsWith(harmlessMark, AppErrorReportManager.Read());
        Assert.EndsWith("InvalidOperationException: the rope is gone", AppErrorReportManager.Read());
        // A fatal error replaces a harmless report, and its report has no mark. The one after it
        // is dropped, because the first fatal error is kept.
        App.LogFatal("second ✓");
        App.LogFatal("third");
        Assert.Equal("19/12/01 09:00:00 1.0.0 0 second ✓", AppErrorReportManager.Read());
        Assert.True(AppErrorReportManager.IsSend);
        // Removes the report and also resets IsSend, so nothing is left to send.
        AppErrorReportManager.Delete();
        Assert.False(AppErrorReportManager.IsSend);
        Assert.Null(AppErrorReportManager.Read());
    }
}
