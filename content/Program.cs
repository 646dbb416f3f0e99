using Quorel.Content.Tool;

namespace Quorel.Content;

/// <summary>`pack` makes all files that the client downloads or ships with; `check` looks the content over.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments is ["pack"]) return Pack(ProjectFolder.Packed);
        if (arguments is ["pack", var folder]) return Pack(folder);
        if (arguments is ["check"]) return Check();
        Console.Error.WriteLine("usage: pack [FOLDER] | check");
        return 2;
    }

    static int Pack(string folder)
    {
        var report = new Packer(folder).Run(Catalogue.Jobs(ProjectFolder.Content));
        foreach (var fault in report.Faults) Console.Error.WriteLine(fault);
        Console.WriteLine($"{report.Made} made, {report.Kept} unchanged, {report.Removed} removed, {report.Faults.Count} failed in {report.Seconds:0.0} s");
        return report.Faults.Count == 0 ? 0 : 1;
    }

    static int Check()
    {
        int passed = 0, failed = 0;
        foreach (var check in Catalogue.Checks(ProjectFolder.Content))
        {
            var faults = check.Faults().ToList();
            if (faults.Count == 0) passed++; else failed++;
            Console.WriteLine($"{(faults.Count == 0 ? "ok  " : "FAIL")} {check.Name}");
            foreach (var fault in faults) Console.WriteLine("     " + fault);
        }
        Console.WriteLine($"{passed} passed, {failed} failed");
        return failed == 0 ? 0 : 1;
    }
}
