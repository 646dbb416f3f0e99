using Quorel.Assets;
using Quorel.Content.Delivery;
using Quorel.Content.Tool;
using Quorel.Engine.Assets;

namespace Quorel.Tests.Content;

public sealed class PackerTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("packer").FullName;
    readonly List<string> m_made = [];

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    string In(string name) => Path.Combine(m_folder, name);

    Job Copy(string output, string input, string settings = "") => new(output, [In(input)], settings, path =>
    {
        lock (m_made) m_made.Add(output);
        File.Copy(In(input), path);
    });

    string Run(params Job[] jobs)
    {
        m_made.Clear();
        new ContentPacker(In("packed")).Run(() => jobs);
        return string.Join(' ', m_made.Order());
    }

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        File.WriteAllText(In("one"), "1");
        File.WriteAllText(In("two"), "2");
        Assert.Equal("a/one two", Run(Copy("a/one", "one"), Copy("two", "two")));
        Assert.Equal("", Run(Copy("a/one", "one"), Copy("two", "two")));

        // A file has another date after a change of branches.
        File.SetLastWriteTimeUtc(In("one"), DateTime.UtcNow.AddHours(1));
        Assert.Equal("", Run(Copy("a/one", "one"), Copy("two", "two")));

        File.WriteAllText(In("one"), "changed");
        Assert.Equal("a/one", Run(Copy("a/one", "one"), Copy("two", "two")));
        Assert.Equal("two", Run(Copy("a/one", "one"), Copy("two", "two", "larger")));

        File.Delete(In("packed/two"));
        Assert.Equal("two", Run(Copy("a/one", "one"), Copy("two", "two", "larger")));

        Run(Copy("two", "two", "larger"));
        Assert.False(File.Exists(In("packed/a/one")));
        Assert.Equal(0, new ContentPacker(In("packed")).Run(() => [Copy("two", "two", "larger")]).Removed);
    }

    [Fact]
    public void Somebody_can_begin_to_play_before_all_is_made()
    {
        File.WriteAllText(In("one"), "1");
        var seen = new List<string>();
        var patient = new ContentPacker(In("packed"))
        {
            Moment = TimeSpan.FromHours(1), Long = () => seen.Add("long"), CanBegin = () => seen.Add("begin")
        };
        var player = new ContentPacker(In("packed"))
        {
            Moment = TimeSpan.FromTicks(-1), Long = patient.Long, CanBegin = patient.CanBegin
        };
        var late = Copy("resource/late", "one") with { CanWait = true };
        late = late with { Make = path => { seen.Add(Listed()); File.Copy(In("one"), path); } };
        // The picture is for web pages, and the manifest lists only files that the client keeps.
        var picture = Copy("banner/late", "one") with { CanWait = true };
        player.Run(() => [Copy("resource/soon", "one"), late, picture]);
        player.Run(() => [Copy("resource/soon", "one"), late with { Settings = "changed" }, picture]);
        patient.Run(() => [Copy("resource/soon", "one"), late with { Settings = "changed again" }, picture]);
        string[] early = ["long", "begin", "late 0, soon 1, and more"];
        Assert.Equal([.. early, .. early, "late 1, soon 1", "begin"], seen);
        Assert.Equal("late 1, soon 1", Listed());
    }

    [Fact]
    public void What_changed_is_listed_anew_also_after_the_computers_date_was_ahead()
    {
        foreach (string content in new[] { "1", "22" })
        {
            File.WriteAllText(In("one"), content);
            Run(Copy("resource/one", "one"));
            Assert.Equal($"one {content.Length}", Listed());
            File.SetLastWriteTimeUtc(In("packed/manifest"), DateTime.UtcNow.AddDays(30));
        }
    }

    string Listed()
    {
        var list = (AppManifestData)AssetContainer.Open(In("packed/manifest"))!
            .Read(typeof(AppManifestData), new())!;
        return string.Join(", ", list.binarys.Select(one => $"{one.name} {one.size}"))
            + (File.Exists(In("packed/coming")) ? ", and more" : "");
    }

    [Fact]
    public void A_copied_folder_is_made_already()
    {
        File.WriteAllText(In("one"), "1");
        File.WriteAllText(In("two"), "2");
        Run(Copy("one", "one"), Copy("two", "two"));
        foreach (string name in new[] { "one", "two" })
            File.SetLastWriteTimeUtc(In("packed/" + name), DateTime.UtcNow.AddHours(1));
        File.WriteAllText(In("packed/two"), "3");
        Assert.Equal("two", Run(Copy("one", "one"), Copy("two", "two")));
        Assert.True(File.GetLastWriteTimeUtc(In("packed/one")) < DateTime.UtcNow.AddMinutes(1));
    }

    [Fact]
    public void What_somebody_waits_for_is_made_next()
    {
        using var wishes = new Wishes(m_folder);
        List<(Job Job, string)> jobs = [.. "abcd".Select(name => (Copy($"Img/{name}.png", "one"), ""))];
        var order = new List<string>();
        File.WriteAllText(In("wanted/resource+img+d.png"), "");
        Assert.Equal("Img/d.png", wishes.Only(jobs).First().Job.Output);
        foreach (var (job, _) in wishes.First(jobs))
        {
            order.Add(job.Output);
            if (order.Count == 1) File.WriteAllText(In("wanted/resource+img+c.png"), "");
        }
        Assert.Equal(["Img/a.png", "Img/c.png", "Img/b.png"], order);
    }

    [Fact]
    public void What_another_folder_has_is_taken_along()
    {
        File.WriteAllText(In("one"), "1");
        File.WriteAllText(In("two"), "2");
        Run(Copy("one", "one"), Copy("two", "two"));
        m_made.Clear();
        File.WriteAllText(In("two"), "changed");
        Assert.Empty(new ContentPacker(In("second"), In("packed"))
            .Run(() => [Copy("one", "one"), Copy("two", "two")]).Faults);
        Assert.Equal(["two"], m_made);
        Assert.Equal(["1", "changed"], [File.ReadAllText(In("second/one")), File.ReadAllText(In("second/two"))]);
        Assert.True(File.GetLastWriteTimeUtc(In("second/one")) > File.GetLastWriteTimeUtc(In("packed/one")));
    }

    [Fact]
    public void A_killed_run_leaves_no_half_file_and_keeps_what_was_whole()
    {
        File.WriteAllText(In("one"), "1");
        Run(Copy("one", "one"));
        // What a run leaves when it is killed while it writes one file and notes another.
        Directory.CreateDirectory(In("packed/.unfinished/ABC"));
        File.WriteAllText(In("packed/.unfinished/ABC/two"), "ha");
        File.AppendAllText(In("packed/jobs.tsv"), "two\tABC");

        Assert.Equal("two",
            Run(Copy("one", "one"),
                new Job("two", [], "", path => { m_made.Add("two"); File.WriteAllText(path, "whole"); })));
        Assert.Equal("whole", File.ReadAllText(In("packed/two")));
    }

    [Fact]
    public void A_second_run_waits_and_lists_its_jobs_afterwards()
    {
        File.WriteAllText(In("one"), "1");
        using var begun = new ManualResetEventSlim();
        var slow = new Job("two", [], "", path => { begun.Set(); Thread.Sleep(200); File.WriteAllText(path, "2"); });
        var first = new Thread(() => new ContentPacker(In("packed")).Run(() => [Copy("one", "one"), slow]));
        first.Start();
        begun.Wait();
        var second = new ContentPacker(In("packed")).Run(() => File.Exists(In("packed/two"))
            ? [Copy("one", "one"), slow]
            : []);
        first.Join();
        Assert.Equal((0, 2, 0), (second.Made, second.Kept, second.Faults.Count));
    }

    [Fact]
    public void One_job_may_make_several_files()
    {
        Job Pair(string beside) => new("a/one", [], beside, path =>
        {
            m_made.Add(beside);
            File.WriteAllText(path, "1");
            File.WriteAllText(Path.Combine(Path.GetDirectoryName(path)!, beside), "2");
        });
        Run(Pair("two"));
        File.Delete(In("packed/a/two"));
        Assert.Equal("two", Run(Pair("two")));
        Run(Pair("three"));
        Assert.Equal(["one", "three"], Directory.GetFiles(In("packed/a")).Select(Path.GetFileName).Order());

        // Another job takes over one of the files, and is done first.
        using var done = new ManualResetEventSlim();
        var other = new Job("a/three", [], "", path => { File.WriteAllText(path, "3"); done.Set(); });
        Run(other,
            new Job("a/one", [], "alone", path => { done.Wait(); Thread.Sleep(50); File.WriteAllText(path, "1"); }));
        Assert.Equal("3", File.ReadAllText(In("packed/a/three")));
    }

    [Fact]
    public void A_job_that_fails_is_reported_and_tried_again()
    {
        var job = new Job("broken", [], "",
            path => { File.WriteAllText(path, "ha"); throw new IOException("out of ink"); });
        Assert.Equal(["broken: out of ink"], new ContentPacker(In("packed")).Run(() => [job]).Faults);
        Assert.Equal(["jobs.tsv"], Directory.GetFileSystemEntries(In("packed")).Select(Path.GetFileName));
        Assert.Single(new ContentPacker(In("packed")).Run(() => [job]).Faults);
    }
}
