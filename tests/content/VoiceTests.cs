using Quorel.Content.Sound;
using Quorel.Content.Tool;
using Quorel.Engine.Sound;

namespace Quorel.Tests.Content;

public sealed class VoiceTests
{
    [Fact]
    public void People_say_lines_in_their_own_time_and_equally_loud()
    {
        var path = Path.GetTempFileName();
        SoundJobs.CreateVoiceJob(ProjectFolder.Content, "",
            [new("quick", "Nell", "Parcel for the Keeper."), new("slow", "Milo", "Parcel for the Keeper."),
                new("sign", "Zigg", "No.")]).Make(path);
        var sheet = CueSheet.Read(path, "");
        File.Delete(path);
        double Seconds(string cue) => sheet.WaveOf(sheet.Find(cue)!) is var wave ? wave.Frames / (double)wave.Rate : 0;
        Assert.InRange(Seconds("quick"), 0.4, 1);
        Assert.InRange(Seconds("slow"), Seconds("quick") * 1.8, 3);
        Assert.InRange(Loudness(sheet, "quick") / Loudness(sheet, "slow"), 0.6, 1.6);
        Assert.InRange(Seconds("sign"), 0.2, 0.5);
    }

    static double Loudness(CueSheet sheet, string cue)
    {
        var wave = sheet.WaveOf(sheet.Find(cue)!);
        var (block, power, count) = (new float[Wave.BlockFrames], 0.0, 0);
        for (int i = 0; i < wave.Frames / Wave.BlockFrames; i++)
        {
            wave.Unpack(i, 0, block);
            foreach (float value in block)
                if (Math.Abs(value) > 0.01) (power, count) = (power + value * value, count + 1);
        }
        return Math.Sqrt(power / count);
    }
}
