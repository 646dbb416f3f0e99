/*
 * Makes a sound file of three spoken lines with SoundJobs, reads it back as a CueSheet and
 * measures the length and loudness of each cue. Most bounds are wide or relative to another cue,
 * so the voices may change a little without breaking the test.
 */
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
            [new("quick", "Nell", "Parcel for the Keeper."),
                new("slow", "Milo", "Parcel for the Keeper."), new("sign", "Zigg", "No.")]).Make(path);
        var sheet = CueSheet.Read(path, "");
        // The waves are unpacked only after this, so the sheet must hold all it needs once Read
        // returns.
        File.Delete(path);
        double GetSeconds(string cue)
        {
            var wave = sheet.WaveOf(sheet.Find(cue)!);
            return wave.Frames / (double)wave.Rate;
        }
        double quickSeconds = GetSeconds("quick");
        Assert.InRange(quickSeconds, low: 0.4, high: 1);
        // Both say the same words, so the voice alone makes the difference: if Nell takes 0.5 s,
        // Milo must take 0.9 to 3 s.
        Assert.InRange(GetSeconds("slow"), low: quickSeconds * 1.8, high: 3);
        Assert.InRange(MeasureLoudness(sheet, "quick") / MeasureLoudness(sheet, "slow"), 0.6, 1.6);
        Assert.InRange(GetSeconds("sign"), 0.2, 0.5);
    }

    /// <summary>
    /// Takes the root mean square of the samples above 0.01 only, so that the pauses of a slow
    /// speaker don't make him seem quieter. Frames after the last whole block are left out.
    /// </summary>
    static double MeasureLoudness(CueSheet sheet, string cue)
    {
        var wave = sheet.WaveOf(sheet.Find(cue)!);
        var block = new float[Wave.BlockFrames];
        double power = 0.0;
        int sampleCount = 0;
        for (int i = 0; i < wave.Frames / Wave.BlockFrames; i++)
        {
            wave.Unpack(i, channel: 0, block);
            foreach (float sample in block)
                if (Math.Abs(sample) > 0.01)
                {
                    power += sample * sample;
                    sampleCount++;
                }
        }
        return Math.Sqrt(power / sampleCount);
    }
}
