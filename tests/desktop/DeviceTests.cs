/*
 * Checks what DesktopDevice keeps in its folder and what it asks of the session's timers. Each
 * test gives it a temporary folder and deletes that afterwards, also when an assertion fails. The
 * test of notices puts scripts of its own first in PATH, lets the device call them and compares
 * the arguments they wrote down.
 */
using Quorel.Desktop;

namespace Quorel.Tests.Desktop;

/// <summary>
/// xUnit runs the classes of one collection one after another; the PATH changed below belongs to
/// the whole process.
/// </summary>
[Collection("scene")]
public sealed class DeviceTests
{
    /// <summary>Every call to the server names the device's number, and a spoilt number would stop them all.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("0a1b2c3d")]
    [InlineData("\0\0\0\0")]
    [InlineData("\u00fc\u0007?")]
    public void A_power_cut_that_spoils_the_device_s_number_gives_it_a_new_one(string content)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "device"), content);
            string id = new DesktopDevice(folder, "").Id;
            Assert.Matches("^[0-9a-f]{32}$", id);
            // A second device on the same folder must read the same number, so the new one has to
            // be written to the file and not only kept in memory.
            Assert.Equal(id, new DesktopDevice(folder, "").Id);
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    /// <summary>Scripts in place of systemd's programs write down their arguments.</summary>
    [Fact]
    public void A_notice_for_later_is_left_to_the_session_and_taken_back()
    {
        if (!OperatingSystem.IsLinux()) return;
        string folder = Directory.CreateTempSubdirectory().FullName;
        string logFile = Path.Combine(folder, "heard");
        string usualPath = Environment.GetEnvironmentVariable("PATH")!;
        foreach (string name in (string[])["systemd-run", "systemctl"])
        {
            // Each argument is written with a bar after it. The text goes to a second file that is
            // then renamed, so the log appears only when it is complete and ReadLog can't catch
            // half of it.
            File.WriteAllText(Path.Combine(folder, name),
                $"#!/bin/sh\nprintf '%s|' \"$@\" >{logFile}.new; mv {logFile}.new {logFile}\n");
            File.SetUnixFileMode(Path.Combine(folder, name), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }
        try
        {
            // The folder comes first so that the scripts are found before the real programs; the
            // usual path stays because the scripts call mv.
            Environment.SetEnvironmentVariable("PATH", $"{folder}:{usualPath}");
            var device = new DesktopDevice(folder, "") { NoticesOutliveGame = true };
            string timer = $"quorel-{device.Id}-";
            // 03:04:05 at two hours ahead is 01:04:05 UTC. The text tries two traps: its leading
            // dash must come after "--" so as not to be read as an option, and its "$" must be
            // doubled because systemd expands variables.
            device.NotifyAt(new(2030, 1, 2, 3, 4, 5, TimeSpan.FromHours(2)), id: 1, "Quorel", "-For $5?");
            Assert.Equal(
                $"--user|--quiet|--collect|--unit={timer}1|--on-calendar=2030-01-02 01:04:05 UTC|notify-send|"
                + "--app-name=Quorel|--|Quorel|-For $$5?|", ReadLog());
            device.CancelNotices();
            Assert.Equal($"--user|stop|{timer}*.timer|", ReadLog());
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", usualPath);
            Directory.Delete(folder, recursive: true);
        }

        // Waits for a script to finish, then deletes the log so that the next call waits for the
        // next script instead of reading old words. If nothing arrives within 30 seconds,
        // ReadAllText throws.
        string ReadLog()
        {
            SpinWait.SpinUntil(() => File.Exists(logFile), TimeSpan.FromSeconds(30));
            string words = File.ReadAllText(logFile);
            File.Delete(logFile);
            return words;
        }
    }
}
