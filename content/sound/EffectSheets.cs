/*
 * Yields one job for the bank "start" and one for each sheet in sheets.txt. ReadSheets groups the
 * lines under their headers, ParseCue splits a line into cue and effect, and Write renders the
 * effects and packs them into a bank. The orchestra is lazy and its value is taken only inside the
 * jobs' writers, so listing the jobs doesn't load it.
 */
using Quorel.Content.Tool;
using Quorel.Engine.Sound;
using Quorel.Platform.Sound;

namespace Quorel.Content.Sound;

/// <summary>Packs the cue sheets of sound effects that sheets.txt lists.</summary>
static class EffectSheets
{
    public static IEnumerable<Job> All(string contentFolder, Lazy<Orchestra> orchestra)
    {
        var inputs = SoundFile.FindInputFiles(contentFolder);
        // The sheet "start" is delivered with the program, which plays it in its first seconds.
        yield return new("package/start.bank", inputs, Settings: "",
            path => Write(path, [(Cue: "harbour", Effect: "harbour")],
                new(orchestra.Value, SoundFile.MusicSampleRate)));
        foreach (var (numbers, lines) in ReadSheets(File.ReadLines(Path.Combine(contentFolder, "sound", "sheets.txt"))))
        {
            string bank = SoundFile.GetBankPath(SysSound.getCueSheetInfo(numbers[0], numbers[1], numbers[2]));
            yield return new(bank, inputs, string.Join('\n', lines), path =>
            {
                // A sheet whose only line is "*" gets every effect, each under its own name as
                // cue. Other lines are parsed only when the job writes, so a malformed one fails
                // then and not while jobs are listed.
                var cues = lines is ["*"]
                    ? [.. orchestra.Value.Effects.Keys.Select(name => (Cue: name, Effect: name))]
                    : lines.Select(ParseCue).ToArray();
                Write(path, cues, new(orchestra.Value, SoundFile.MusicSampleRate));
            });
        }
    }

    /// <summary>Lists the cues in sheets.txt whose effect is missing in effects.json.</summary>
    public static IEnumerable<string> FindUnknownEffects(string contentFolder, Orchestra orchestra) =>
        from sheet in ReadSheets(File.ReadLines(Path.Combine(contentFolder, "sound", "sheets.txt")))
        from line in sheet.Lines
        where line != "*" && !orchestra.Effects.ContainsKey(ParseCue(line).Effect)
        select $"sheets.txt: {line}: there is no such effect";

    /// <summary>
    /// Exactly one space must separate the two words; a second space makes a third, empty part and
    /// the line is refused.
    /// </summary>
    static (string Cue, string Effect) ParseCue(string line) =>
        line.Split(' ') is [var cue, var effect]
            ? (cue, effect)
            : throw new InvalidDataException($"sheets.txt: \"{line}\" isn't a cue and an effect");

    static void Write(string path, (string Cue, string Effect)[] cues, Studio studio)
    {
        var waves = new List<Wave>();
        var waveNumbers = new Dictionary<string, int>();
        var bankCues = new List<Cue>();
        foreach (var (cue, effect) in cues)
        {
            // Cues with the same effect share one wave: for the effects a, b, a the wave numbers
            // are 0, 1, 0, and a is rendered once.
            if (!waveNumbers.TryGetValue(effect, out int waveNumber))
            {
                var (sound, isLooped) = studio.RenderEffect(effect);
                // The number is taken before the wave is added, so it is the index that the wave
                // is about to get.
                waveNumbers[effect] = waveNumber = waves.Count;
                waves.Add(isLooped ? SoundFile.PackLoop(sound) : SoundFile.Pack(sound));
            }
            bankCues.Add(new(cue, CueKind.Effect, StreamNumber: 0, waveNumber, Loops: waves[waveNumber].LoopEnd > 0));
        }
        SoundFile.WriteBank(path, bankCues, streams: [], waves);
    }

    static List<(int[] SheetNumbers, List<string> Lines)> ReadSheets(IEnumerable<string> lines)
    {
        var sheets = new List<(int[] SheetNumbers, List<string> Lines)>();
        // A header such as "[1 2 3]" opens a sheet; All needs three numbers in it. Later lines
        // join the last sheet, so a cue before the first header throws.
        foreach (var line in lines)
            if (line.StartsWith('[')) sheets.Add(([.. line[1..line.IndexOf(']')].Split(' ').Select(int.Parse)], []));
            else if (line != "" && line[0] != '#') sheets[^1].Lines.Add(line);
        return sheets;
    }
}
