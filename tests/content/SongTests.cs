/*
 * Puts one slip at a time into a small valid song and checks that the song check names it with
 * file and line. Each case builds a content folder of its own with the few files that the check
 * needs and a list with just this song, and deletes it afterwards.
 */
using Quorel.Content.Sound;
using Quorel.Content.Tool;

namespace Quorel.Tests.Content;

public sealed class SongTests
{
    const string Song = """
        Small Example
        time    3/4
        tempo   96
        form    Out Back
        chorus  Back

        part tune   accordion  0   left 15
        part pah    ukulele   -9   right 20  from c4
        part beat   snare     -9

        [Out]
        chords  F | Dm | Gm - C7 | F
        tune    a4 - c5 | d5 -,c5! a4 | ~g4 g5/a4' e4+g4 | f4 - - x2
        pah     . * 3
        beat    s g,. s+b

        [Back as Out up 2]
        tempo   96 70
        """;

    /// <summary>The right text, a wrong one in its place, and how the message about the fault must begin.</summary>
    [Theory]
    [InlineData("", "", null)]
    [InlineData("chorus  Back", "", "new.txt: the heading lacks \"chorus\"")]
    [InlineData("form    Out Back", "form    Out Home Back", "new.txt: form: there is no [Home]")]
    [InlineData("tempo   96\n", "tempo   fast\n", "new.txt:3: tempo is a number")]
    [InlineData("accordion", "acordion", "new.txt:7: no instrument \"acordion\"; there are ")]
    [InlineData("left 15", "up 15", "new.txt:7: no \"up\" for a part; there are left, ")]
    [InlineData("ukulele   -9", "ukulele", "new.txt:8: a part is a name, an instrument and a level")]
    [InlineData("chords  F | Dm", "chords  F | Dmoll", "new.txt:12: no chord \"Dmoll\"")]
    [InlineData("a4 - c5", "a4 - h5", "new.txt:13: no note \"h5\"")]
    [InlineData("\npah     .", "\nbah     .", "new.txt:14: no part \"bah\"; there are tune, pah, beat")]
    [InlineData("s g,. s+b", "s g,. s+z", "new.txt:15: \"s+z\" isn't played on this; there are ")]
    [InlineData("as Out up", "as In up", "new.txt:17: there is no [In] before this")]
    [InlineData("[Back as Out up 2]", "[Back]", "new.txt: the last section has no chords")]
    public void A_slip_is_named(string rightText, string wrongText, string? fault)
    {
        string contentFolder = Directory.CreateTempSubdirectory("songs").FullName;
        try
        {
            // Only these are copied from the real content, so the instruments and their sounds are
            // the true ones, but no real song can add a fault.
            string[] files =
                ["world/actors.json", "sound/instruments.json", "sound/effects.json", "sound/voices.json"];
            foreach (string file in files)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(contentFolder, file))!);
                File.Copy(Path.Combine(ProjectFolder.Content, file), Path.Combine(contentFolder, file));
            }
            File.WriteAllText(Path.Combine(contentFolder, "sound/music.txt"), "song 7 new\n");
            Directory.CreateDirectory(Path.Combine(contentFolder, "sound/songs"));
            // If the song no longer has the text, Replace would change nothing and the valid song
            // would be tested instead.
            Assert.Contains(rightText, Song);
            // The first case has an empty text and keeps the song as it is. Replace would throw on
            // an empty search text.
            File.WriteAllText(Path.Combine(contentFolder, "sound/songs/new.txt"),
                rightText == "" ? Song : Song.Replace(rightText, wrongText));

            var faults = SoundChecks.All(contentFolder)
                .Single(static check => check.Name == "songs can be played").Faults();
            // Only the beginning of the first fault counts, as one slip may cause more faults and
            // some messages end with a long list of choices.
            if (fault == null) Assert.Empty(faults);
            else Assert.StartsWith(fault, faults.First());
        }
        finally { Directory.Delete(contentFolder, recursive: true); }
    }
}
