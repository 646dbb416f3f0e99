/*
 * Runs ContentPacker on small jobs in a temporary folder and checks which outputs it makes, keeps,
 * removes or reports. Inputs lie in the folder itself and outputs in its subfolder "packed". Most
 * tests call RunAndListMade several times with slightly different jobs. The jobs made by Copy note
 * their output in m_madeOutputs when they are carried out, so the list tells made files from kept
 * ones. What one run knows of the run before can only come from the disk, as a new packer is
 * created for each.
 */
using Quorel.Assets;
using Quorel.Content.Delivery;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;

namespace Quorel.Tests.Content;

public sealed class PackerTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("packer").FullName;
    /// <summary>
    /// Jobs add to this while they are carried out, so an output that is missing here was kept. It
    /// must be cleared before a run whose jobs are to be counted.
    /// </summary>
    readonly List<string> m_madeOutputs = [];

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    string PathOf(string name) => Path.Combine(m_folder, name);

    /// <summary>
    /// The input is a name in the test's folder, while the output stays relative, for the packer to
    /// place. File.Copy doesn't overwrite, so the packer must hand over a path where no file is
    /// yet.
    /// </summary>
    Job Copy(string output, string input, string settings = "") => new(output, [PathOf(input)], settings, path =>
    {
        // Jobs may run on several threads, and a List can't take additions from two of them at
        // once.
        lock (m_madeOutputs) m_madeOutputs.Add(output);
        File.Copy(PathOf(input), path);
    });

    /// <summary>
    /// Returns the made outputs sorted and joined by spaces, so the order in which jobs finish
    /// doesn't matter. An empty string means that nothing was made. The report of the run is
    /// dropped, so tests that care about faults call the packer themselves.
    /// </summary>
    string RunAndListMade(params Job[] jobs)
    {
        m_madeOutputs.Clear();
        new ContentPacker(PathOf("packed")).Run(() => jobs);
        return string.Join(' ', m_madeOutputs.Order());
    }

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        File.WriteAllText(PathOf("one"), "1");
        File.WriteAllText(PathOf("two"), "2");
        Assert.Equal("a/one two", RunAndListMade(Copy("a/one", "one"), Copy("two", "two")));
        Assert.Equal("", RunAndListMade(Copy("a/one", "one"), Copy("two", "two")));

        // A file has another date after a change of branches.
        File.SetLastWriteTimeUtc(PathOf("one"), DateTime.UtcNow.AddHours(1));
        // Only the date differs and the content is the same, so nothing may be made.
        Assert.Equal("", RunAndListMade(Copy("a/one", "one"), Copy("two", "two")));

        File.WriteAllText(PathOf("one"), "changed");
        Assert.Equal("a/one", RunAndListMade(Copy("a/one", "one"), Copy("two", "two")));
        // The input of "two" is as before, but its settings went from "" to "larger", which is
        // enough to make it again.
        Assert.Equal("two", RunAndListMade(Copy("a/one", "one"), Copy("two", "two", "larger")));

        File.Delete(PathOf("packed/two"));
        Assert.Equal("two", RunAndListMade(Copy("a/one", "one"), Copy("two", "two", "larger")));

        // The job "a/one" is no longer in the list, so this run has to delete its output.
        RunAndListMade(Copy("two", "two", "larger"));
        Assert.False(File.Exists(PathOf("packed/a/one")));
        // The file went away in the run before, so a further run with the same list has nothing
        // left to remove.
        Assert.Equal(0, new ContentPacker(PathOf("packed")).Run(() => [Copy("two", "two", "larger")]).RemovedCount);
    }

    [Fact]
    public void Somebody_can_begin_to_play_before_all_is_made()
    {
        File.WriteAllText(PathOf("one"), "1");
        // Takes down the callbacks and, from within the late job, what the manifest says at that
        // moment, all in one order.
        var events = new List<string>();
        // An hour of silence is never reached here, so this packer must not announce long work.
        var patientPacker = new ContentPacker(PathOf("packed"))
        {
            MaxSilentDuration = TimeSpan.FromHours(1),
            OnLongWork = () => events.Add("long"),
            OnGameCanBegin = () => events.Add("begin")
        };
        var hastyPacker = new ContentPacker(PathOf("packed"))
        {
            MaxSilentDuration = TimeSpan.FromTicks(-1), // even work that takes no time is announced as long
            OnLongWork = patientPacker.OnLongWork,
            OnGameCanBegin = patientPacker.OnGameCanBegin
        };
        var lateJob = Copy("resource/late", "one") with { CanWait = true };
        lateJob = lateJob with
        {
            Make = path =>
            {
                // The manifest is read before the file is written, so the event shows what a
                // client would be told while this job is still unfinished.
                events.Add(ReadManifest());
                File.Copy(PathOf("one"), path);
            }
        };
        // The picture is for web pages, and the manifest lists only files that the client keeps.
        var pictureJob = Copy("banner/late", "one") with { CanWait = true };
        // The long work is announced, then the game can begin once "soon" is made, and only then
        // the late job runs. Until it is done, the manifest lists its file with size 0 and the
        // file "coming" says that more follows.
        hastyPacker.Run(() => [Copy("resource/soon", "one"), lateJob, pictureJob]);
        hastyPacker.Run(() => [Copy("resource/soon", "one"), lateJob with { Settings = "changed" }, pictureJob]);
        // Here the work isn't long, so the game begins only after the late job too. While that job
        // runs, the manifest is still the one of the run before, with size 1 for "late" and no ",
        // and more".
        patientPacker.Run(() =>
            [Copy("resource/soon", "one"), lateJob with { Settings = "changed again" }, pictureJob]);
        string[] firstRunEvents = ["long", "begin", "late 0, soon 1, and more"];
        Assert.Equal([.. firstRunEvents, .. firstRunEvents, "late 1, soon 1", "begin"], events);
        Assert.Equal("late 1, soon 1", ReadManifest());
    }

    [Fact]
    public void What_changed_is_listed_anew_also_after_the_computers_date_was_ahead()
    {
        // In the first round the manifest gets a date 30 days ahead. A packer that trusted dates
        // would take it for newer than the input of the second round and still list size 1 instead
        // of 2.
        foreach (string content in new[] { "1", "22" })
        {
            File.WriteAllText(PathOf("one"), content);
            RunAndListMade(Copy("resource/one", "one"));
            // The contents are plain digits, which take one byte each, so the length of the text
            // is the size of the file.
            Assert.Equal($"one {content.Length}", ReadManifest());
            File.SetLastWriteTimeUtc(PathOf("packed/manifest"), DateTime.UtcNow.AddDays(30));
        }
    }

    /// <summary>
    /// Writes the manifest as "name size" pairs joined by commas. The file "coming" beside it adds
    /// ", and more", which tells an unfinished state from a finished one.
    /// </summary>
    string ReadManifest()
    {
        var list = (AppManifestData)AssetContainer.Open(PathOf("packed/manifest"))!
            .Read(typeof(AppManifestData), new())!;
        return string.Join(", ", list.binarys.Select(file => $"{file.name} {file.size}"))
            + (File.Exists(PathOf("packed/coming")) ? ", and more" : "");
    }

    [Fact]
    public void A_copied_folder_is_made_already()
    {
        File.WriteAllText(PathOf("one"), "1");
        File.WriteAllText(PathOf("two"), "2");
        RunAndListMade(Copy("one", "one"), Copy("two", "two"));
        foreach (string name in new[] { "one", "two" })
            File.SetLastWriteTimeUtc(PathOf("packed/" + name), DateTime.UtcNow.AddHours(1));
        // Both outputs now have a date that the packer didn't give them, but only this one also
        // has another content.
        File.WriteAllText(PathOf("packed/two"), "3");
        Assert.Equal("two", RunAndListMade(Copy("one", "one"), Copy("two", "two")));
        // The date was an hour ahead, and "one" wasn't made again. The packer must therefore have
        // compared its content and then set the date back.
        Assert.True(File.GetLastWriteTimeUtc(PathOf("packed/one")) < DateTime.UtcNow.AddMinutes(1));
    }

    [Fact]
    public void What_somebody_waits_for_is_made_next()
    {
        // The test writes into "wanted" without creating it, so the folder must exist once this
        // object does.
        using var wantedFiles = new WantedFiles(m_folder);
        List<(Job Job, string)> jobs = [.. "abcd".Select(name => (Copy($"Img/{name}.png", "one"), ""))];
        var madeOutputs = new List<string>();
        // The name of a wish is the output's path in lower case with "resource" before it and plus
        // signs for slashes: Img/d.png becomes resource+img+d.png.
        File.WriteAllText(PathOf("wanted/resource+img+d.png"), "");
        Assert.Equal("Img/d.png", wantedFiles.TakeWantedOnly(jobs).First().Job.Output);
        // The sequence must look for wishes anew at each step. The wish for "c" is written while
        // "a" is in hand, so "c" overtakes "b". "d" was handed out above and must not come a
        // second time.
        foreach (var (job, _) in wantedFiles.TakeWantedFirst(jobs))
        {
            madeOutputs.Add(job.Output);
            if (madeOutputs.Count == 1) File.WriteAllText(PathOf("wanted/resource+img+c.png"), "");
        }
        Assert.Equal(["Img/a.png", "Img/c.png", "Img/b.png"], madeOutputs);
    }

    [Fact]
    public void What_another_folder_has_is_taken_along()
    {
        File.WriteAllText(PathOf("one"), "1");
        File.WriteAllText(PathOf("two"), "2");
        RunAndListMade(Copy("one", "one"), Copy("two", "two"));
        // This run has two folders and can't go through RunAndListMade, so the list is cleared by
        // hand.
        m_madeOutputs.Clear();
        File.WriteAllText(PathOf("two"), "changed");
        // The second argument is a folder to take finished files from. "one" fits its job there
        // and is only copied, while the input of "two" has changed since and must be made.
        Assert.Empty(new ContentPacker(PathOf("second"), PathOf("packed"))
            .Run(() => [Copy("one", "one"), Copy("two", "two")]).Faults);
        Assert.Equal(["two"], m_madeOutputs);
        Assert.Equal(["1", "changed"],
            [File.ReadAllText(PathOf("second/one")), File.ReadAllText(PathOf("second/two"))]);
        // A plain copy keeps the date of its source, so the packer must give the taken file a date
        // of its own.
        Assert.True(File.GetLastWriteTimeUtc(PathOf("second/one")) > File.GetLastWriteTimeUtc(PathOf("packed/one")));
    }

    [Fact]
    public void A_killed_run_leaves_no_half_file_and_keeps_what_was_whole()
    {
        File.WriteAllText(PathOf("one"), "1");
        RunAndListMade(Copy("one", "one"));
        // What the packer leaves when it is killed while it writes one file and notes another.
        Directory.CreateDirectory(PathOf("packed/.unfinished/ABC"));
        File.WriteAllText(PathOf("packed/.unfinished/ABC/two"), "ha");
        // The last line breaks off without a line end. The packer must pass over it and still
        // believe the whole lines before it, or "one" would be made again too.
        File.AppendAllText(PathOf("packed/jobs.tsv"), "two\tABC");

        Assert.Equal("two",
            RunAndListMade(Copy("one", "one"),
                new Job("two", Inputs: [], Settings: "", path =>
                {
                    m_madeOutputs.Add("two");
                    File.WriteAllText(path, "whole");
                })));
        Assert.Equal("whole", File.ReadAllText(PathOf("packed/two")));
    }

    /// <summary>
    /// The jobs are given as a function so that the packer can ask for them once it has its turn.
    /// The second run lists two jobs only if "packed/two" exists, so asking too early would give an
    /// empty list and a KeptCount of 0.
    /// </summary>
    [Fact]
    public void A_second_run_waits_and_lists_its_jobs_afterwards()
    {
        File.WriteAllText(PathOf("one"), "1");
        using var slowJobStarted = new ManualResetEventSlim();
        var slowJob = new Job("two", Inputs: [], Settings: "", path =>
        {
            slowJobStarted.Set();
            // Keeps the first run busy long enough for the second to arrive in the meantime.
            Thread.Sleep(200);
            File.WriteAllText(path, "2");
        });
        var firstRun = new Thread(() => new ContentPacker(PathOf("packed")).Run(() => [Copy("one", "one"), slowJob]));
        firstRun.Start();
        // The second run may start only when the first is surely in the middle of its work.
        slowJobStarted.Wait();
        var secondReport = new ContentPacker(PathOf("packed")).Run(() => File.Exists(PathOf("packed/two"))
            ? [Copy("one", "one"), slowJob]
            : []);
        firstRun.Join();
        Assert.Equal(0, secondReport.MadeCount);
        Assert.Equal(2, secondReport.KeptCount);
        Assert.Empty(secondReport.Faults);
    }

    [Fact]
    public void One_job_may_make_several_files()
    {
        // Only "a/one" is named as output. The second file is written beside the path that the
        // packer hands over, and its name is also the settings, so another name makes it a changed
        // job.
        Job CreatePairJob(string secondFile) => new("a/one", [], secondFile, path =>
        {
            m_madeOutputs.Add(secondFile);
            File.WriteAllText(path, "1");
            File.WriteAllText(Path.Combine(Path.GetDirectoryName(path)!, secondFile), "2");
        });
        RunAndListMade(CreatePairJob("two"));
        // The packer must know of the file that the job never declared, as its loss alone has to
        // bring the job back.
        File.Delete(PathOf("packed/a/two"));
        Assert.Equal("two", RunAndListMade(CreatePairJob("two")));
        RunAndListMade(CreatePairJob("three"));
        // "two" was made by the former settings of the job and must be gone now that "three" took
        // its place.
        Assert.Equal(["one", "three"], Directory.GetFiles(PathOf("packed/a")).Select(Path.GetFileName).Order());

        // One of the two files of a job is now made by another job, which is done before the first one.
        using var otherJobDone = new ManualResetEventSlim();
        var otherJob = new Job("a/three", Inputs: [], Settings: "", path =>
        {
            File.WriteAllText(path, "3");
            otherJobDone.Set();
        });
        RunAndListMade(otherJob, new Job("a/one", Inputs: [], Settings: "alone", path =>
        {
            // The other job is finished first, so its "a/three" should be in place when this job's
            // former files are cleared away. That clearing must spare a file which now belongs to
            // another job.
            otherJobDone.Wait();
            Thread.Sleep(50);
            File.WriteAllText(path, "1");
        }));
        Assert.Equal("3", File.ReadAllText(PathOf("packed/a/three")));
    }

    [Fact]
    public void A_job_that_fails_is_reported_and_tried_again()
    {
        var job = new Job("broken", Inputs: [], Settings: "",
            path => { File.WriteAllText(path, "ha"); throw new IOException("out of ink"); });
        Assert.Equal(["broken: out of ink"], new ContentPacker(PathOf("packed")).Run(() => [job]).Faults);
        // Neither the half-written "broken" nor a folder for unfinished files may remain after a
        // failure.
        Assert.Equal(["jobs.tsv"], Directory.GetFileSystemEntries(PathOf("packed")).Select(Path.GetFileName));
        // A failed job must not be noted as done, or this second run would keep it and report no
        // fault.
        Assert.Single(new ContentPacker(PathOf("packed")).Run(() => [job]).Faults);
    }
}
