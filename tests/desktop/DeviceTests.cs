using Quorel.Desktop;

namespace Quorel.Tests.Desktop;

[Collection("scene")]
public sealed class DeviceTests
{
    /// <summary>A program in systemd's place writes down what it is told.</summary>
    [Fact]
    public void A_notice_for_later_is_left_to_the_session_and_taken_back()
    {
        if (!OperatingSystem.IsLinux()) return;
        string folder = Directory.CreateTempSubdirectory().FullName, heard = Path.Combine(folder, "heard"),
            usual = Environment.GetEnvironmentVariable("PATH")!;
        foreach (string name in (string[])["systemd-run", "systemctl"])
        {
            File.WriteAllText(Path.Combine(folder, name),
                $"#!/bin/sh\nprintf '%s|' \"$@\" >{heard}.new; mv {heard}.new {heard}\n");
            File.SetUnixFileMode(Path.Combine(folder, name), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }
        try
        {
            Environment.SetEnvironmentVariable("PATH", $"{folder}:{usual}");
            var device = new DesktopDevice(folder, "") { KeepsNotices = true };
            string timer = $"quorel-{device.Id}-";
            device.NotifyAt(new(2030, 1, 2, 3, 4, 5, TimeSpan.FromHours(2)), 1, "Quorel", "-For $5?");
            Assert.Equal(
                $"--user|--quiet|--collect|--unit={timer}1|--on-calendar=2030-01-02 01:04:05 UTC|notify-send|"
                + "--app-name=Quorel|--|Quorel|-For $$5?|", Heard());
            device.CancelNotices();
            Assert.Equal($"--user|stop|{timer}*.timer|", Heard());
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", usual);
            Directory.Delete(folder, true);
        }

        string Heard()
        {
            SpinWait.SpinUntil(() => File.Exists(heard), TimeSpan.FromSeconds(30));
            string words = File.ReadAllText(heard);
            File.Delete(heard);
            return words;
        }
    }
}
