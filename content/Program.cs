using Quorel.Content.Pictures;
using Quorel.Content.Sound;
using Quorel.Content.Staging;
using Quorel.Content.Templates;
using Quorel.Content.Tool;

namespace Quorel.Content;

/// <summary>
/// The content tool: `pack` makes all files that the client downloads or ships with, `check` looks the content over,
/// `draw` shows a template or a picture, `strip` what happens in a scene, `watch` which faces and words are hidden in a
/// scene, `hear` what a sound is like, and `band` fetches recordings for the instruments.
/// </summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments is ["pack"]) return Pack(new(ProjectFolder.Packed, ProjectFolder.PackedForTests), Catalogue.Jobs);
        if (arguments is ["pack", "play"]) return PackToPlay();
        if (arguments is ["pack", "tests"])
            return Pack(new(ProjectFolder.PackedForTests, ProjectFolder.Packed), Catalogue.JobsWithEmptyPictures);
        if (arguments is ["pack", var folder]) return Pack(new(folder), Catalogue.Jobs);
        if (arguments is ["check"]) return Check();
        if (arguments is ["draw", var template, var picture, .. var drawOptions])
            return Draw(template, picture, drawOptions);
        if (arguments is ["strip", var stripScene, var stripPicture, .. var stripOptions])
            return StripPicture.Draw(ProjectFolder.Content,
                ProjectFolder.Packed, stripScene, stripPicture, stripOptions);
        if (arguments is ["watch", var watchedScene, .. var windowSizes])
            return StageWatch.Run(ProjectFolder.Content, ProjectFolder.Packed, watchedScene, windowSizes);
        if (arguments is ["hear", var soundKind, var soundName, var soundFile, .. var soundParts])
            return Hear(soundKind, soundName, soundFile, soundParts);
        if (arguments is ["band", var recordingsFile]) return FetchRecordings(recordingsFile);
        Console.Error.WriteLine("""
            usage: pack [FOLDER] | pack tests | pack play   says "begin" when the game can | check
                 | draw TEMPLATE[#PART] PICTURE.png [WIDTHxHEIGHT] [rows=TEMPLATE] [window=S|M|L|LL|W]
                   [state=In:SECONDS] [page]
                 | draw NAME PICTURE.png   a picture by the name that it gets when it is packed: StoryChr_001
                 | strip SCENE[:PART[+PART]] PICTURE.png [SECONDS|lines] [FROM-TO] [ID,ID,...] [WIDTHxHEIGHT]
                   a picture every so many seconds, with these actors
                 | watch SCENE|/ [WIDTHxHEIGHT...]   whose face and which words are hidden in it, or in any
                 | hear song|effect|INSTRUMENT|WHO NAME|NOTES|LINE SOUND.wav [PART...] [packed]
                   one sound, or some parts of a song alone
                 | band RECORDINGS.sf2   fetches what the instruments play
            """);
        return 2;
    }

    /// <summary>
    /// Packs while a player waits for the game. Only "begin" goes to the output, as soon as the game can start; the
    /// error stream tells the player why it takes long and what went wrong.
    /// </summary>
    static int PackToPlay()
    {
        var packer = new ContentPacker(ProjectFolder.Packed, ProjectFolder.PackedForTests)
        {
            OnLongWork = static () => Console.Error.WriteLine(
                "Painting the pictures and playing the music in. The game begins with the first of them"),
            OnWaiting = static () => Console.Error.WriteLine(
                "Waiting for another start, which paints the pictures. That takes some minutes"),
            OnGameCanBegin = static () => Console.WriteLine("begin"),
        };
        var report = packer.Run(static () => Catalogue.Jobs(ProjectFolder.Content));
        foreach (string fault in report.Faults) Console.Error.WriteLine(fault);
        return report.Faults.Count == 0 ? 0 : 1;
    }

    static int Pack(ContentPacker packer, Func<string, IEnumerable<Job>> jobs)
    {
        var report = packer.Run(() => jobs(ProjectFolder.Content));
        foreach (var fault in report.Faults) Console.Error.WriteLine(fault);
        Console.WriteLine(
            $"{report.MadeCount} made, {report.KeptCount} unchanged, {report.RemovedCount} removed,"
                + $" {report.Faults.Count} failed in {report.Seconds:0.0} s");
        return report.Faults.Count == 0 ? 0 : 1;
    }

    /// <param name="path">The end of a template's path, or a picture's name. With "#Name" behind it, that part of the
    /// template is switched on.</param>
    /// <param name="options">The picture's size, and what stands around the template in the game.</param>
    static int Draw(string path, string picture, string[] options)
    {
        string? part = path.Contains('#') ? path[(path.IndexOf('#') + 1)..] : null;
        path = path.Split('#')[0];
        var allTemplates = TemplateJobs.MakeTemplates(ProjectFolder.Content);
        var template = allTemplates.FirstOrDefault(
            candidate => candidate.Path.EndsWith(path, StringComparison.OrdinalIgnoreCase));
        if (template == null && OnePicture.Draw(ProjectFolder.Content, path, picture)) return 0;
        foreach (string fault in template?.Faults ?? [$"No template and no picture is called {path}"])
            Console.Error.WriteLine(fault);
        if (template is not { Faults.Count: 0 }) return 1;
        var size = TemplatePicture.DefaultSize;
        foreach (string option in options)
            if (option.Split('x') is [var widthText, var heightText] && int.TryParse(widthText, out int width)
                && int.TryParse(heightText, out int height))
                size = (width, height);
        TemplatePicture.Draw(template, part,
            new(GetOption("rows="), GetOption("window="), options.Contains("page"), GetOption("state=")),
            allTemplates, ProjectFolder.Content, ProjectFolder.Packed, picture, size);
        return 0;

        string? GetOption(string prefix) =>
            Array.Find(options, option => option.StartsWith(prefix, StringComparison.Ordinal))?[prefix.Length..];
    }

    static int Hear(string kind, string name, string soundFile, string[] parts)
    {
        try { return SoundPreview.Hear(ProjectFolder.Content, kind, name, soundFile, parts); }
        catch (InvalidDataException fault)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
    }

    static int FetchRecordings(string recordingsFile)
    {
        var notes = new Orchestra(ProjectFolder.Content).NotesWithRecording
            .Select(note => (note.Bank, note.Program, note.Key));
        string bandFile = Orchestra.GetRecordingsPath(ProjectFolder.Content);
        int count = new Recordings(recordingsFile).WriteSubset(notes, bandFile);
        Console.WriteLine($"{count} recordings");
        return 0;
    }

    static int Check()
    {
        int passed = 0, failed = 0;
        foreach (var check in Catalogue.Checks(ProjectFolder.Content))
        {
            var faults = new List<string>();
            // A check that breaks off doesn't keep the other checks from running.
            try { faults.AddRange(check.Faults()); }
            catch (Exception e) { faults.Add(e.ToString()); }
            if (faults.Count == 0) passed++; else failed++;
            Console.WriteLine($"{(faults.Count == 0 ? "ok  " : "FAIL")} {check.Name}");
            foreach (var fault in faults) Console.WriteLine("     " + fault);
        }
        Console.WriteLine($"{passed} passed, {failed} failed");
        return failed == 0 ? 0 : 1;
    }
}
